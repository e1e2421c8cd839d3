namespace GameLogic;

/// <summary>The operator's notice.</summary>
public sealed partial class NotifyWidget
{
    public void Init(string title, string content)
    {
        m_textTitle.Set(title);
        WebPage.Show(m_textContent, m_goLink, content);
    }

    void OnClickKnowBtn() => Dismiss();

    public void Dismiss()
    {
        DEventLogReport.CloseNotice();
        Show(false);
    }
}
