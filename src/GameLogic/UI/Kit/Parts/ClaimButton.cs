namespace GameLogic;

/// <param name="Grey">Not yet.</param>
/// <param name="Price">In place of the label: it is bought, not claimed.</param>
public sealed record ClaimLook(TextDefine Label, bool Grey = false, bool Dot = false, string? Price = null)
{
    /// <summary>What is earned; null: taken.</summary>
    public static ClaimLook? Of(bool taken, bool reached) =>
        taken ? null
        : reached ? new(ID_LABEL_ACHIEVE_GET, Dot: true)
        : new(ID_LABEL_ACHIEVE_UNDONE, Grey: true);
}

/// <summary>Gives something once; before that a quiet word stands in its place, afterwards a mark.</summary>
public sealed partial class ClaimButton : UIWindowWidget
{
    static readonly Color s_word = UICommonCfg.ParseColor("fffef4"),
        s_wordBelow = UICommonCfg.ParseColor("e8fff6"),
        s_price = UICommonCfg.ParseColor("4a1c08");

    Action? m_click;

    /// <param name="look">null: taken.</param>
    public void Set(ClaimLook? look, Action click)
    {
        m_click = click;
        bool waits = look is { Grey: true };
        m_btnClaim.Show(look != null && !waits);
        m_btnWait.Show(waits);
        m_goTaken.Show(look == null);
        if (look == null)
            return;
        if (waits)
            m_textWait.Set(look.Price ?? Ui.GetText(look.Label));
        bool paid = look.Price != null;
        m_btnClaim.SetQuiet(!paid);
        // light words and thin digits drown in gold
        m_richTextLabel.Serif = !paid;
        m_richTextLabel.Color = paid ? s_price : s_word;
        m_richTextLabel.Bottom = paid ? null : s_wordBelow;
        m_richTextLabel.Node.Get<TextOutline>()!.Enabled = !paid;
        if (look.Price == null)
            m_richTextLabel.Set(look.Label);
        else
            m_richTextLabel.Set(look.Price);
        m_dot.Show(look.Dot);
    }

    void OnClickClaimBtn() => m_click?.Invoke();

    void OnClickWaitBtn() => m_click?.Invoke();
}
