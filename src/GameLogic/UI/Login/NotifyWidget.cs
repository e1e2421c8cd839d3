namespace GameLogic;

/// <summary>The operator's notice. A web address opens in the system's browser.</summary>
public sealed partial class NotifyWidget
{
    public void Init(string title, string content)
    {
        m_textTitle.Set(title);
        m_textContent.Set(content);
    }

    void OnClickKnowBtn()
    {
        DEventLogReport.CloseNotice();
        Show(false);
    }
}
