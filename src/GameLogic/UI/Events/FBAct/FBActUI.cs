using static net.FBActStatus;

namespace GameLogic;

/// <summary>Rewards for telling others of the game.</summary>
public sealed partial class FBActUI : PanelWindow
{
    protected override void RegisterEvent() => RefreshOn(IFBActUI_Event.RefreshFBActUI, IWeChatShareActUI_Event.RefreshWeChatShareActUI);

    /// <summary>Rows stay while nothing is known.</summary>
    public override void Refresh()
    {
        if (FBActNetMgr.Instance.GetFBActBeanList() is { Count: > 0 } beans)
            m_rows.Fill(beans, (row, bean) => row.OnInit(bean));
    }
}

/// <summary>One way: first the deed, then its reward.</summary>
public sealed partial class FBActItem : UIWindowWidget
{
    FBActType m_actType;
    bool m_isGetAward;

    protected override void OnCreate() => m_btn.Click(() => FBActNetMgr.Instance.Do(m_actType));

    public void OnInit(FBActBean bean)
    {
        (m_actType, m_isGetAward) = (bean.Type, bean.Status == HaveCollected);
        var (picture, deed) = bean.Type switch
        {
            FBActType.Share => ("fenxiang", ID_LABEL_FB_SHARE),
            FBActType.ThumbUp => ("dianzang", ID_LABEL_FB_THUMBUP),
            FBActType.Invite => ("yaoqing", ID_LABEL_FB_INVITED),
            _ => ("", default(TextDefine)),
        };
        m_imgBg.Set(picture == "" ? "" : "fb_banner_" + picture);
        m_imgType.Set(
            picture switch
            {
                "" => "",
                "dianzang" => "fb_icon_zang",
                _ => "fb_icon_" + picture,
            }
        );
        m_text.Set(picture == "" ? "" : Ui.GetText(deed));
        m_getText.Set(m_isGetAward ? ID_LABEL_FB_ALREADY_GET : ID_LABEL_ACHIEVE_GET);
        if (FBActNetMgr.Instance.GetFBActAwardListByType(bean.Type) is { } awards)
            m_awards.Fill(awards, (cell, award) => cell.SetAward(award));
        m_btn.Show(bean.Status is not (UnCollected or HaveCollected));
        m_btnGet.Show(bean.Status is UnCollected or HaveCollected);
        m_btnGet.Gray(m_isGetAward);
    }

    void OnClickGetBtn()
    {
        if (!m_isGetAward)
            FBActNetMgr.Instance.Take(m_actType);
    }
}
