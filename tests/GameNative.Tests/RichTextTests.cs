/*
 * Checks how a rich text label turns tokens into links and pictures. The constructor fills the
 * static hooks of RichTextCfgHelper and then boots a game with one label on a canvas; the tests
 * set its content, let frames pass and look at the parts created below the label. Dispose clears
 * the creator and sprite hooks, for they outlive the game.
 */
using Engine;

namespace GameNative.Tests;

public sealed class RichTextTests : IDisposable
{
    /// <summary>
    /// Records each click with the value given to UpdateExData and the whole token, so a test sees
    /// that both arrive.
    /// </summary>
    sealed class Note(List<string> clicks) : IZylLinkParam
    {
        string m_token = "";
        object? m_from;

        public void InitParam(string strFormat, object? parmValue) => (m_token, m_from) = (strFormat, parmValue);

        /// <summary>
        /// The second field of the token is what the reader sees, in brackets and red.
        /// </summary>
        public string GetText() => $"<color=#FF0000>[{m_token.Split('|')[1]}]</color>";

        public void LinkOnClick() => clicks.Add($"{m_from}:{m_token}");
    }

    readonly List<string> m_clicks = [];
    RichTextItem m_label = null!;

    public RichTextTests()
    {
        RichTextCfgHelper.LinkParamCreator = () => new Note(m_clicks);
        // The second picture is registered before the first, yet the animation must begin with
        // smile_1: the number decides, not the order of calls.
        RichTextCfgHelper.AddExpressData("[smile]", "smile_2", 2);
        RichTextCfgHelper.AddExpressData("[smile]", "smile_1", 1);
        RichTextCfgHelper.SpriteTool = (image, sprite) => image.Name = sprite;
        Dev.Boot(new("Rich text", AppMode.Headless, "", ""), () =>
        {
            var camera = new Node("Camera").Add<Camera>();
            var canvas = new Node("Canvas").Add<Canvas>();
            (canvas.Camera, canvas.Design) = (camera, new(640, 1138));
            // A width of 200 at size 20 holds about ten full characters, so a link that starts
            // after six of them has to break into a second line.
            m_label = new Node("Label", canvas.Node) { ExtraSize = new(200, 400) }.Add<RichTextItem>();
            (m_label.Size, m_label.Align) = (20, Align.UpperLeft);
        });
    }

    string Parts<T>()
        where T : Graphic
    {
        // The parts are only made while frames pass, so they are counted after two steps.
        Dev.Step(2);
        return string.Join(" ", m_label.Node.AllBelow<T>().Where(part => part != m_label).Select(part => part.Name));
    }

    [Fact]
    public void A_link_is_clicked_in_each_of_its_lines_and_nowhere_else()
    {
        const string token = "[1|青锋剑与明月刀|7|0|0|42]";
        m_label.UpdateExData("crane");
        m_label.Content = $"请看一看我的{token}怎么样";
        Assert.Equal(2, Parts<ZylLinkText>().Split(' ').Length);
        // Each part gets a name of its own, so that the click path means exactly one of them.
        foreach (var part in m_label.Node.AllBelow<ZylLinkText>())
            Assert.Null(Dev.Click($"Label/{part.Node.Name = $"link{part.Id}"}"));
        Assert.Equal([$"crane:{token}", $"crane:{token}"], m_clicks);
        var places = m_label.Node.AllBelow<ZylLinkText>().Select(part => (part.Node.ExtraSize.X, part.Node.LocalPosition.Y)).ToArray();
        Assert.True(places[0].Y > places[1].Y);
        Assert.InRange(places.Sum(place => place.X), 7 * 20, 9 * 20); // seven characters and two narrow brackets

        // This token has three fields only and remains plain text.
        m_label.Content = "[1|no link|7] and [smile] [icon_gold]";
        Assert.Equal("", Parts<ZylLinkText>());
        Assert.Equal("smile_1 gold", Parts<Image>());
        // Long enough for the animation to reach its second picture; the still icon keeps its own.
        Dev.Step(10);
        Assert.Equal("smile_2 gold", Parts<Image>());
    }

    public void Dispose() => (RichTextCfgHelper.LinkParamCreator, RichTextCfgHelper.SpriteTool) = (null, null);
}
