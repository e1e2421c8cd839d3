namespace GameLogic;

/// <summary>A dialog with one button, which may show a price.</summary>
public sealed partial class NotEnoughConfirmParam
{
    public string? m_title,
        m_content,
        BtnText;
    public TextDefine m_titleId,
        m_contenId;

    /// <summary>Adds something of the caller's own below the text.</summary>
    public Action<NotEnoughConfirmUI, Node>? CreateExtraAction;
    public Action? m_cancelCallback,
        m_confirmCallback;
    public int m_cost;
    public CurrencyType m_currencyType;
    public bool CloseWhenClickConfirm = true,
        NeedCommonEffect = true;
}
