using GameLogic;
using Xunit;

public class CaptionTests
{
    [Theory]
    [InlineData("1 diamonds", "1 diamond")]
    [InlineData("Spend 1 more diamonds", "Spend 1 more diamond")]
    [InlineData("1 film tickets, 11 tickets, 0/1 days", "1 film ticket, 11 tickets, 0/1 days")]
    [InlineData("Level 1 brings 1 points", "Level 1 brings 1 point")]
    public void One_thing_is_not_many(string text, string said)
    {
        ClientTables.Instance.English = true;
        try
        {
            Assert.Equal(said, UiCaptions.Translate("一|" + text));
        }
        finally
        {
            ClientTables.Instance.English = false;
        }
    }
}
