namespace GameLogic;

public static class MessageBox
{
    public static void Show(string title, string content, string textOk, string textCancel, Action? okCb, Action? cancelCb = null) =>
        Ui.Open<MessageBoxUI>(box => box.Init(title, content, textOk, textCancel, okCb, cancelCb));
}

/// <summary>A question with two answers.</summary>
public sealed partial class MessageBoxUI : PanelWindow
{
    Action? m_okCb,
        m_cancelCb;

    public override Button? MainButton => m_btnOK;

    public override bool IsFixedUI() => true;

    protected override void OnCreate() => m_btnClose.Show(false);

    public void Init(string title, string content, string textOk, string textCancel, Action? okCb, Action? cancelCb)
    {
        SetTitle(title);
        m_textContent.Set(content);
        m_textOK.Set(textOk);
        m_textCancel.Set(textCancel);
        (m_okCb, m_cancelCb) = (okCb, cancelCb);
    }

    void OnClickOKBtn() => Answer(m_okCb);

    void OnClickCancelBtn() => Answer(m_cancelCb);

    /// <summary>Closed first: the answer may open the next box.</summary>
    void Answer(Action? callback)
    {
        Close();
        callback?.Invoke();
    }
}
