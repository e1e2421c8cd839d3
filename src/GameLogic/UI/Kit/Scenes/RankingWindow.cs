namespace GameLogic;

/// <summary>One line of a ranking.</summary>
/// <param name="Line">His sect or guild.</param>
/// <param name="Head">Draws his face.</param>
public sealed record Ranked(string Name, string Line, string Value, Action<PlayerHeadItem> Head)
{
    /// <summary>Of the first three: puts him on the pedestal.</summary>
    public Action<UIActorWidget>? Stand { get; init; }

    /// <summary>His name shines.</summary>
    public bool Gilt { get; init; }
    public Action? Click { get; init; }

    /// <summary>Nobody holds this place yet.</summary>
    public static Ranked Free(string takes = "") =>
        new(UiCaptions.Translate("虚位以待|Still free"), "", takes, head => head.SetIconActive(false));
}

/// <summary>Who is best.</summary>
public abstract partial class RankingWindow(Mood mood) : SceneWindow(mood)
{
    static readonly (string Pedestal, float Tall)[] s_places = [("gold", 110), ("silver", 86), ("bronze", 84)];

    /// <param name="rank">The player's own.</param>
    protected void Draw(string kind, string value, IReadOnlyList<Ranked> all, Ranked own, int rank)
    {
        m_textChangeName.Set(kind);
        m_textValueTitle.Set(value);
        RankChampion[] champions = [m_first, m_second, m_third];
        for (int i = 0; i < champions.Length; i++)
        {
            champions[i].Show(i < all.Count);
            if (i < all.Count)
                Stand(champions[i], all[i], i);
        }
        m_rows.Fill(all.Skip(champions.Length), (row, who, i) => row.Set(who, i + champions.Length + 1));
        m_own.Set(rank > 0 ? own : own with { Line = $"{own.Line}  {Ui.GetText(ID_LABEL_RANK_NONUM)}".Trim() }, rank);
        m_own.Selected = true;
    }

    static void Stand(RankChampion at, Ranked who, int place)
    {
        at.m_imgPedestal.Set("pedestal-" + s_places[place].Pedestal);
        at.m_imgRank.Set($"medal-{place + 1}");
        at.m_textName.Set(who.Name);
        at.m_textValue.Set(who.Value);
        at.m_figure.ChangeScale(s_places[place].Tall);
        at.m_figure.Show(who.Stand != null);
        who.Stand?.Invoke(at.m_figure);
        at.Click(who.Click);
    }

    protected virtual void OnClickChangeRankBtn() { }
}

/// <summary>One player of a ranking, and what he is ranked by.</summary>
public sealed partial class RankRow : PersonRow
{
    internal void Set(Ranked who, int rank)
    {
        Set(who.Name, who.Line, rank);
        Gild(who.Gilt);
        who.Head(m_head);
        m_head.BinkAction(who.Click);
        Click(who.Click);
        m_textValue.Set(who.Value);
    }
}
