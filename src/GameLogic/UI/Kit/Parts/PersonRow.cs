namespace GameLogic;

/// <summary>Somebody in a list: head, name and a line about him, with his rank where there is one.</summary>
public partial class PersonRow : UIWindowWidget
{
    Sprite? m_here;
    Color? m_plain;

    protected override void BindMemberProperty()
    {
        UiGround.SuitPaper(m_imgGround, Root);
        m_here = m_imgGround.Sprite;
    }

    public void SetAway(bool away) =>
        m_imgGround.Sprite = away ? UiSprites.Find(UiGround.IsDark(m_imgGround.Node) ? "strip-away" : "row-off") : m_here;

    /// <param name="rank">1 to 3 are medals; 0: the list has no ranks.</param>
    public void Set(string name, string line, int rank = 0)
    {
        m_textName.Set(name);
        m_textLine.Set(line);
        m_goRank.Show(rank > 0);
        m_imgRank.Show(rank <= 3);
        m_textRank.Show(rank > 3);
        m_textRank.Set(rank);
        if (rank is > 0 and <= 3)
            m_imgRank.Set($"medal-{rank}");
    }

    /// <summary>Somebody is online: green, on whatever the line stands.</summary>
    internal static string Here(Text line, TextDefine word) =>
        $"<color=#{(UiGround.IsDark(line.Node) ? "8ff0c0" : "1f7a5f")}>{Ui.GetText(word)}</color>";

    /// <summary>Who holds a token of the season is seen to.</summary>
    public void Gild(bool golden) => m_textName.Gild(golden, m_plain ??= m_textName.Color);
}
