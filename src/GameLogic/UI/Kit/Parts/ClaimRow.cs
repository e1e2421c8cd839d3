namespace GameLogic;

/// <summary>One thing to earn, as lists of events have it: bright while it can be taken, quiet before, sunk into the glass afterwards.</summary>
public sealed partial class ClaimRow : UIWindowWidget
{
    static readonly Color s_bright = new(1, 1, 1),
        s_quiet = UICommonCfg.ParseColor("d0a8c0"),
        s_done = UICommonCfg.ParseColor("8a80a0"),
        s_ink = UICommonCfg.ParseColor("7a3210"),
        s_light = UICommonCfg.ParseColor("f4ecd8");

    /// <param name="tag">A day, a level, an amount.</param>
    /// <param name="look">null: taken.</param>
    /// <param name="prize">The best of the list.</param>
    public void Draw(string tag, CSBootyAwardList? awards, ClaimLook? look, Action claim, string? title = null, bool prize = false)
    {
        bool waits = look is { Grey: true };
        Selected = look is { Grey: false, Price: null };
        m_imgGlass.Set(
            prize && look != null ? "row-prize"
            : UiGround.IsDark(Root) ? "chip"
            : "row"
        );
        m_textTag.Set(tag);
        m_imgTag.Color =
            look == null ? s_done
            : waits && !prize ? s_quiet
            : s_bright;
        m_goTitle.Show(title != null);
        m_textTitle.Set(title ?? "");
        m_textTitle.Color = !Selected && (prize && look != null || UiGround.IsDark(Root)) ? s_light : s_ink;
        m_awards.FillAwards(awards);
        m_awards.Root.Need<Group>().Alpha = look == null ? 0.45f : 1;
        m_claim.Show(true);
        m_claim.Set(look, claim);
        m_claim.Root.Need<Group>().Alpha = look == null ? 0.75f : 1;
    }

    /// <summary>In a popup: what cannot be taken yet says nothing, for the tag tells what it needs.</summary>
    public void DrawOnPaper(string tag, CSBootyAwardList? awards, bool taken, bool reached, Action claim, string? title = null)
    {
        Draw(
            tag,
            awards,
            taken ? null
                : reached ? new(ID_LABEL_ACHIEVE_GET, Dot: true)
                : new(ID_LABEL_ACHIEVE_UNDONE, Grey: true),
            claim,
            title
        );
        m_claim.Show(taken || reached);
    }
}
