namespace GameLogic;

/// <summary>What a box holds, over the page; a tap beside it closes it.</summary>
public sealed partial class AwardTip : UIWindowWidget
{
    public void Set(CSBootyAwardList awards)
    {
        m_awards.FillAwards(awards);
        Show(true);
    }

    void OnClickBesideBtn() => Show(false);
}

/// <summary>The same where there is no page to lie over.</summary>
public sealed partial class AwardTipUI : UIWindow
{
    /// <param name="line">What is still missing.</param>
    public void Init(CSBootyAwardList awards, string? line = null)
    {
        m_awards.FillAwards(awards);
        m_textLine.SetOrHide(line);
    }

    protected override void OnFirstVisible() => UiMotion.Rise(m_panel);
}
