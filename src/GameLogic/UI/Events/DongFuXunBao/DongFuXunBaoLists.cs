using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>What the present cave can hold; what was found bears a stamp.</summary>
public sealed partial class DongFuXunBaoAwardPreViewUI : PanelWindow
{
    static DongFuXunBaoDataMgr Data => DongFuXunBaoDataMgr.Instance;

    internal static string Chance(string probability) => $"{probability}%";

    public override void Refresh()
    {
        var aim = Data.GetCSBootyAwardByPoolID();
        m_final.SetAward(aim);
        m_textFinal.Set(aim == null ? Translate("还没说要挖什么|Nothing chosen yet") : BootyHelper.GetBaseShowData(aim).ItemName);
        m_textFinalChance.Set(
            Data.IsOpenFinalAward ? Translate("已经挖到了|You have found it")
            : Data.GetCaveTreasurePoolCfgEntryByPoolID(Data.CurFinalPoolID) is { } prize
                ? string.Format(Translate("你在挖的，每格都有{0}|You dig for it: {0} in each cell"), Chance(prize.Probability))
            : Translate("先选一件，再挖|Choose it, then dig")
        );
        m_list.Fill(Data.GetCurrPoolListCfg(), (row, entry) => row.SetValue(entry));
    }
}

public sealed partial class PreviewRewardItem : UIWindowWidget
{
    public void SetValue(CSCaveTreasurePoolCfgEntry entry)
    {
        m_reward.SetAward(entry.BootyAwardList.AwardItem.FirstOrDefault());
        bool found = DongFuXunBaoDataMgr.Instance.IsRewardReceived(entry.PoolID);
        m_goIsReceived.Show(found);
        m_reward.Root.Need<Group>().Alpha = found ? 0.45f : 1;
        m_textChooseChance.Set(DongFuXunBaoAwardPreViewUI.Chance(entry.Probability));
    }
}

/// <summary>Better treasures wait in deeper caves.</summary>
public sealed partial class DongFuXunBaoFinalAwardChooseUI : PanelWindow
{
    uint m_chosen;

    static DongFuXunBaoDataMgr Data => DongFuXunBaoDataMgr.Instance;

    public override void Refresh() =>
        m_prizes.Fill(Data.GetFinalPrizeCfgListCfg(), (cell, prize) =>
            cell.SetValue(prize, m_chosen == 0 ? Data.CurFinalPoolID : m_chosen, id =>
            {
                m_chosen = id;
                RefreshLater();
            })
        );

    void OnClickCancelBtn() => Dismiss();

    void OnClickConfirmBtn()
    {
        if (m_chosen == 0 && Ui.Refuse(Data.CurFinalPoolID == 0, ID_LABEL_CHOOSE_BOX_CHOOSE_USE_BOX))
            return;
        if (m_chosen != 0 && m_chosen != Data.CurFinalPoolID)
        {
            Data.LastFinalPoolId = Data.CurFinalPoolID;
            DongFuXunBaoNetMgr.Instance.DongFuXunBaoSelectFinalReq(m_chosen);
        }
        Dismiss();
    }
}

public sealed partial class FinalRewardItem : UIWindowWidget
{
    public void SetValue(CSCaveTreasurePoolCfgEntry entry, uint chosen, Action<uint> choose)
    {
        bool locked = DongFuXunBaoDataMgr.Instance.CurrTurningTimes < entry.Round;
        var award = entry.BootyAwardList.AwardItem.FirstOrDefault();
        if (award != null)
            m_card.Set(BootyHelper.GetBaseShowData(award));
        Selected = entry.PoolID == chosen;
        m_imgLock.Show(locked);
        m_textTurningTimes.Set(ID_LABEL_DONFXUNBAO_TURNING_REAWRD, entry.Round);
        Click(() =>
        {
            if (!locked)
                choose(entry.PoolID);
        });
        Hold(held =>
        {
            if (held && award != null)
                Ui.ShowItem(award);
        });
    }
}

public sealed partial class DongFuXunBaoBuyGiftUI() : StallWindow(Mood.Forge, new(5825))
{
    static DongFuXunBaoDataMgr Data => DongFuXunBaoDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(IDongFuXunBaoUI_Event.DongFuXunBaoDataChange, IShopUI_Event.OnQueryGoodsInfoRes);

    protected override void OnCreate()
    {
        ShopDataMgr.Instance.UpdateDataFromSrv();
        Say(Translate("师兄借走的，我都重新磨过了。|Whatever he has borrowed, I had to sharpen again."));
    }

    public override void Refresh() => m_rows.Fill(Data.GetBuyGiftListCfg(), (row, gift) =>
        {
            bool free = gift.SalePrice == 0,
                gone = Data.Bought(gift.GiftID) >= gift.LimitCnt;
            row.Draw(
                free
                    ? Ui.GetText(ID_LABEL_AD_FREE)
                    : Ui.GetText(ID_LABEL_SHOP_LEFT_CNT, gift.LimitCnt - Math.Min(gift.LimitCnt, Data.Bought(gift.GiftID))),
                gift.BootyAwardList,
                gone ? null
                    : free ? new(ID_LABEL_ACHIEVE_GET, Grey: !Data.HasFreeGift(), Dot: Data.HasFreeGift())
                    : new(0, Price: Ui.PriceMark(gift.GiftID, gift.SalePrice)),
                () =>
                {
                    if (gone)
                        return;
                    if (free && !Ui.Refuse(!Data.HasFreeGift(), ID_LABEL_WELFARE_ACTIVE_TIME_END))
                        ImmortalCelebrationNetMgr.Instance.SendImmortalCelebrationBuyGiftReq(gift.GiftID);
                    else if (!free)
                        ShopNetMsgMgr.Instance.ChargeCheckReq(gift.GiftID, true);
                },
                gift.GiftName
            );
        });
}

public sealed partial class DongFuXunBaoGetGiftUI() : StallWindow(Mood.Court, new(5823))
{
    static DongFuXunBaoDataMgr Data => DongFuXunBaoDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(IDongFuXunBaoUI_Event.DongFuXunBaoDataChange);

    protected override void OnCreate() =>
        Say(
            Translate("架子上还有几把。你先忙完，我再起来拿。|There are some on the shelf. See to your things first, then I shall get up.")
        );

    public override void Refresh() =>
        m_rows.Fill(
            Data.GetTaskListCfg().OrderBy(task => Data.GetTaskDataById(task.TaskID)?.HaveDrawn == 1).ThenBy(task => !Data.CanTake(task)),
            (row, task) =>
            {
                var state = Data.GetTaskDataById(task.TaskID);
                void Finish() => DongFuXunBaoNetMgr.Instance.DongFuXunBaoTaskFinishReq(task.TaskID);
                if (task.BuyCurType == 0)
                    row.Draw(
                        ClaimRow.Share(Math.Clamp(state?.Progress ?? 0, 0, task.MaxProgress), task.MaxProgress),
                        task.BootyAwardList,
                        ClaimLook.Of(state?.HaveDrawn == 1, Data.CanTake(task)),
                        () =>
                        {
                            if (Data.CanTake(task))
                                Finish();
                        },
                        task.TaskDesc
                    );
                else
                {
                    uint bought = state?.BuyCnt ?? 0;
                    var money = (CurrencyType)task.BuyCurType;
                    row.Draw(
                        $"{bought}/{task.BuyLimitCnt}",
                        task.BootyAwardList,
                        bought >= task.BuyLimitCnt ? null : new(0, Price: Ui.PriceMark(money, task.BuyCurCnt)),
                        () =>
                        {
                            if (bought < task.BuyLimitCnt)
                                Ui.Spend(0, 0, money, task.BuyCurCnt, Finish);
                        },
                        task.TaskDesc
                    );
                }
            }
        );
}

public sealed partial class DongFuXunBaoTimesGiftUI() : StallWindow(Mood.Dig)
{
    static DongFuXunBaoDataMgr Data => DongFuXunBaoDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(IDongFuXunBaoUI_Event.DongFuXunBaoDataChange);

    public override void Refresh()
    {
        m_btnReceiveAll.Gray(!Data.CouldReceive());
        m_rows.Fill(Data.GetTimesGiftListCfg().OrderBy(gift => Data.IsReceived(gift.OpenCnt)).ThenBy(gift => gift.OpenCnt), (row, gift) =>
            row.Draw(
                $"{gift.OpenCnt}",
                gift.BootyList,
                ClaimLook.Of(Data.IsReceived(gift.OpenCnt), gift.OpenCnt <= Data.OpenGiftTimes),
                () =>
                {
                    if (gift.OpenCnt <= Data.OpenGiftTimes && !Data.IsReceived(gift.OpenCnt))
                        DongFuXunBaoNetMgr.Instance.DongFuXunBaoOpenCountAwardReq(false, gift.OpenCnt);
                }
            )
        );
    }

    void OnClickReceiveAllBtn()
    {
        if (Data.CouldReceive())
            DongFuXunBaoNetMgr.Instance.DongFuXunBaoOpenCountAwardReq(true, 0);
    }
}
