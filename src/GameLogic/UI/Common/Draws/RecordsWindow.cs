namespace GameLogic;

/// <summary>What was drawn lately, the newest first; somebody has written it down.</summary>
public abstract partial class RecordsWindow(Mood mood, Who who) : StallWindow(mood, who)
{
    /// <param name="records">When it was, or who it was; newest last.</param>
    protected void Draw(IEnumerable<(string When, CSBootyAwardList Won)> records)
    {
        var all = records.Reverse().ToList();
        m_textNone.Show(all.Count == 0);
        m_rows.Root.Show(all.Count > 0);
        m_rows.Fill(all, (row, one) =>
        {
            row.m_textWhen.Set(one.When);
            row.m_awards.FillAwards(one.Won);
            row.m_textName.Set(one.Won.AwardItem is [var award, ..] ? BootyHelper.GetBaseShowData(award).ItemName : "");
        });
    }
}
