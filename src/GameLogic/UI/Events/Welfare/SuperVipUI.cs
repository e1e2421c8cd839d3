namespace GameLogic;

/// <summary>What the house offers a guest of honour, and the way to somebody who answers.</summary>
public sealed partial class SuperVipUI() : StallWindow(Mood.Lanterns, new(5814))
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageSuperVipGiftBtn", FuncType.FUNC_TYPE_SUPER_VIP, Door.Ask(IWelfareUI_Event.ShowSuperVipUI))
        {
            Caption = "贵宾|Guest",
            ShowIf = () =>
                Game.IsOpen(ActivityType.ACTIVITY_TYPE_VIP_SERVICE)
                && SuperVipDataMgr.Instance.CurVipCfg != null
                && !Edition.Is("NoSuperVip"),
            Chimes = true,
        };

    const float CloseDelay = 6;
    static readonly string[] s_pictures = [".jpg", ".jpeg", ".png", ".gif"],
        s_icons = ["lantern", "mail", "crown"];

    CSNotifyVipServiceCfg? m_notice;

    public void Init()
    {
        m_notice = SuperVipDataMgr.Instance.CurVipCfg;
        if (m_notice is not { } notice)
        {
            Close();
            return;
        }
        Say(UiCaptions.Translate("茶已经泡上了，\n您慢慢说。|The tea is ready.\nTake your time."));
        m_rows.Fill(notice.NoticeList.Take(notice.NoticeCnt), (row, line, i) =>
        {
            row.m_imgIcon.Set(s_icons[i % s_icons.Length]);
            row.m_textTitle.Set(line.Title);
            row.m_textInfo.Set(line.ShowText);
        });
    }

    /// <summary>Without an address of his own the landlord reads what players write to the house.</summary>
    void OnClickOpenUrlBtn()
    {
        if (m_notice is { Url: "" })
            Ui.Open<FeedBackUI>();
        else if (m_notice is { } notice)
            GameEvent
                .Get<IWelfareUI>()
                .ShowQuestionUI(
                    Ui.GetText(ID_TIPS_SUPER_VIP_URL_TITLE),
                    notice.Url,
                    CloseDelay,
                    s_pictures.Contains(Path.GetExtension(notice.Url).ToLowerInvariant())
                );
    }
}

public sealed class SuperVipController : UiController
{
    public override void RegUIMessage() => On(IWelfareUI_Event.ShowSuperVipUI, () => Ui.Open<SuperVipUI>(w => w.Init()));
}
