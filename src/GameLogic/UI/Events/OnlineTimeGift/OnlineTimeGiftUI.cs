using static GameLogic.UiCaptions;

namespace GameLogic;

public sealed class OnlineTimeGiftUIController : UiController
{
    public override void RegUIMessage() => On(IOnlineTimeGiftUI_Event.ShowOnlineTimeGiftUI, () => Ui.Open<OnlineTimeGiftUI>());
}

/// <summary>Moss has something for whoever does not leave at once.</summary>
public sealed partial class OnlineTimeGiftUI() : OfferWindow(Mood.Sunrise)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageOnlineTimeGiftBtn", FuncType.FUNC_TYPE_NEWBIE_ONLINE_ACT, Door.Ask(IOnlineTimeGiftUI_Event.ShowOnlineTimeGiftUI))
        {
            ShowIf = () =>
                Game.IsOpenOrLingers(ActivityType.ACTIVITY_TYPE_NEWBIE_ONLINE_ACT) && !OnlineTimeGiftDataMgr.Instance.IsGetAllAward(),
            RedIf = () => OnlineTimeGiftDataMgr.Instance.IsHaveAward(),
            Hears = [IOnlineTimeGiftUI_Event.OnOnlineTimeDataChange, IOnlineTimeGiftUI_Event.RefreshRedDot, ICommUI_Event.UpdateRedData],
        };

    static OnlineTimeGiftDataMgr Data => OnlineTimeGiftDataMgr.Instance;

    protected override Who Who => new(5814, 0.92f);

    protected override void RegisterEvent() => RefreshOn(IOnlineTimeGiftUI_Event.OnOnlineTimeDataChange);

    protected override void OnCreate()
    {
        if (RedNodeDataMgr.Instance.GetRedDataByType(RedNodeType.RedNodeTypeNewBieOnline))
            RedNodeDataMgr.Instance.ClearRedDataByType(RedNodeType.RedNodeTypeNewBieOnline, 0, true);
        OnlineTimeGiftNetMgr.Instance.NewbieOnlineActDataReq();
    }

    public override void Refresh()
    {
        base.Refresh();
        m_textTime.Node.Parent?.Show(Data.NextAt != 0);
        m_textTime.CountDown(Data.NextAt != 0 ? Data.NextAt : null, TimeLeft.In(ID_LABEL_ONLINETIME_AWARDTIME, TimeLeft.Auto), () => { });
        m_gifts.Fill(Data.Gifts, (cell, gift, i) =>
            cell.Set(gift, taken: i < Data.RecvCnt, open: i < Data.UnLockCnt, next: i == Data.RecvCnt)
        );
        m_btnTake.Show(Data.IsHaveAward());
        m_btnTake.SetLabel(Translate(Data.UnLockCnt > Data.RecvCnt + 1 ? "全部领取|Claim all" : "收下|Take it"));
        m_textWait.Show(!Data.IsHaveAward());
        m_textWait.Set(
            Translate(
                !Data.IsGetAllAward() ? "茶还热着，再坐坐|The tea is still warm. Stay a little"
                : Game.ActivityEnd(ActivityType.ACTIVITY_TYPE_NEWBIE_ONLINE_ACT) > TimeUtil.NextMidnight
                    ? "今天的都给你了，明天见|That was all for today. See you tomorrow"
                : "都给你了，一路顺风|That was all. Safe travels"
            )
        );
    }

    protected override void OnFirstVisible()
    {
        base.OnFirstVisible();
        UiMotion.Breathe(m_btnTake.Node);
    }

    void OnClickRuleBtn() => Ui.ShowRule(ID_LABEL_ONLINETIME_GIFT_RULE);

    void OnClickTakeBtn()
    {
        var claims = new ManyClaims();
        foreach (var gift in Data.Gifts.Take((int)Data.UnLockCnt).Skip((int)Data.RecvCnt).ToList())
            claims.Ask(new CSNewbieOnlineActRecvReq { DangWei = gift.DangWei });
    }
}

public sealed partial class OnlineTimeGiftAwardItem : UIWindowWidget
{
    /// <param name="next">They are taken one after the other.</param>
    internal void Set(CSNewbieOnlineActCfgEntry gift, bool taken, bool open, bool next)
    {
        if (gift.BootyAwardList.AwardItem is not [var award, ..])
            return;
        bool ready = open && !taken;
        m_cell.SetAward(award);
        m_cell.Root.Need<Group>().Alpha = taken ? 0.5f : 1;
        m_cell.Click(() =>
        {
            if (!ready)
                Ui.ShowItem(award);
            else if (!Ui.Refuse(!next, ID_LABEL_ONLINETIME_GETAWARDFRONT))
                OnlineTimeGiftNetMgr.Instance.NewbieOnlineActRecvReq(gift.DangWei);
        });
        m_goReady.Show(ready);
        m_dot.Show(ready && next);
        m_goTaken.Show(taken);
        m_textWhen.Set(
            taken ? ""
            : ready ? Translate("给你|For you")
            : Translate("再等等|Soon")
        );
    }
}
