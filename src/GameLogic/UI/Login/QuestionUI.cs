namespace GameLogic;

/// <summary>A page of the operator's, or a picture to scan. Some close by themselves.</summary>
public sealed partial class QuestionUI : PanelWindow
{
    GameTimer? m_delyCloseTimer;

    public void Init(string title, string contentUrl, float delayCloseTime, bool isImageUrl)
    {
        SetTitle(title);
        m_scrollContent.Show(!isImageUrl);
        GameTimerMgr.Instance.DestroyTimer(m_delyCloseTimer);
        if (isImageUrl)
        {
            Own(
                ImageLoaderMgr.Instance.AddImagePath(
                    contentUrl,
                    picture =>
                    {
                        m_imgQRCode.Sprite = picture;
                        m_imgQRCode.Show(true);
                    },
                    true
                )
            );
            return;
        }
        WebPage.Show(m_textContent, m_goLink, contentUrl);
        if (delayCloseTime > 0)
            m_delyCloseTimer = GameTimerMgr.Instance.CreateUnscaleOnceTimer("page close", delayCloseTime, Close);
    }

    protected override void OnDestroy() => GameTimerMgr.Instance.DestroyTimer(m_delyCloseTimer);

    void OnClickAgreeBtn() => Close();
}
