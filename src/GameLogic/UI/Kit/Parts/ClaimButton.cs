namespace GameLogic;

/// <param name="Grey">Not yet.</param>
public sealed record ClaimLook(TextDefine Label, bool Grey = false, bool Dot = false);

/// <summary>Gives something once; afterwards a mark stands in its place.</summary>
public sealed partial class ClaimButton : UIWindowWidget
{
    Action? m_click;

    /// <param name="look">null: taken.</param>
    public void Set(ClaimLook? look, Action click)
    {
        m_click = click;
        m_btnClaim.Show(look != null);
        m_goTaken.Show(look == null);
        if (look == null) return;
        m_textLabel.Set(look.Label);
        m_btnClaim.Gray(look.Grey);
        m_dot.Show(look.Dot);
    }

    void OnClickClaimBtn() => m_click?.Invoke();
}
