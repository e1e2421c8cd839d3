using static GameLogic.UiCaptions;

namespace GameLogic;

public sealed class XianYuanController : UiController
{
    public override void RegUIMessage()
    {
        On(IXianYuanMainUI_Event.ShowXianYuanUI, id =>
        {
            if (!Ui.Refuse(!Game.IsOpen(ActivityType.ACTIVITY_TYPE_XIANYUAN), ID_LABEL_XIANYUAN_RESET_TIP))
                Ui.Open<XianYuanUI>(w => w.Init(id));
        });
        Fights(
            ChapterType.CHAPTER_TYPE_XIANYUAN,
            () => GameEvent.Get<IXianYuanMainUI>().ShowXianYuanUI(XianYuanDataMgr.Instance.ChallangeXianYuanID),
            place: Mood.Sky
        );
        On(IXianYuanMainUI_Event.ShowXianYuanRecordUI, () => Ui.Open<XianYuanRecordUI>());
        On(IXianYuanMainUI_Event.XianYuanBuyGiftUI, () => Ui.Open<XianYuanBuyGiftUI>());
    }
}

/// <summary>Who sits where. Whoever is tapped may be asked to get up.</summary>
public sealed partial class XianYuanUI() : RankingWindow(Mood.Island)
{
    public const uint Mountain = 1;
    const float KeeperTall = 62;

    readonly Dictionary<ulong, CSRoleModelInfoRes> m_looks = [];
    uint m_id = Mountain;

    static XianYuanDataMgr Data => XianYuanDataMgr.Instance;
    static XianYuanConfigMgr Tables => XianYuanConfigMgr.Instance;
    static XianYuanNetMgr Requests => XianYuanNetMgr.Instance;

    List<XianYuanRankConfig> Seats =>
        [.. Tables.GetXianYuanRankTopThreeConfigList(m_id), .. Tables.GetXianYuanRankNotTopThreeConfigList(m_id)];

    protected override void RegisterEvent()
    {
        RefreshOn(IXianYuanMainUI_Event.UpdateXianYuanGiftData);
        On(IXianYuanMainUI_Event.UpdateXianYuanData, Ask); // somebody may have taken the player's seat
        On(IXianYuanMainUI_Event.UpdateGlobalXianYuanData, () =>
        {
            foreach (var seat in Tables.GetXianYuanRankTopThreeConfigList(m_id))
                if (Data.GetXianYuanGlobalDataEntry(seat.XianYuanRank) is { } holder && !m_looks.ContainsKey(holder.RoleID))
                    Requests.RoleModelInfoReq(holder.RoleID);
            RefreshLater();
        });
        On(IXianYuanMainUI_Event.UpdatXianYuanRoleModel, look =>
        {
            m_looks[look.RoleID] = look;
            RefreshLater();
        });
    }

    protected override void OnCreate()
    {
        Ask();
        if (!Data.CheckResetTip())
            return;
        UISys.Mgr.ShowTipMsg(Translate("新的一轮开始了，大家都站起来了|A new round: everybody has had to get up"));
        Requests.XianYuanClearRedNodeReq(XianYuanRedNodeType.XIANYUAN_RED_NODE_TYPE_WEEK_RESET);
    }

    public void Init(uint id)
    {
        if (id == 0 || id == m_id)
            return; // whoever has come back to a fight has not told where it began
        m_id = id;
        Ask();
    }

    void Ask()
    {
        if (Seats is [.., var last])
            Requests.NotifyGlobalXianYuanDataReq(m_id, 1, last.XianYuanRank);
        RefreshLater();
    }

    public override void Refresh()
    {
        SetTitle(Tables.GetXianYuanBaseConfig(m_id)?.Name ?? "");
        uint own = Data.XianYuanData?.XianYuanRank ?? 0;
        Draw(
            string.Format(Translate("还能挑战{0}次|Fights left: {0}"), Data.XianYuanData?.LeftBattleNum ?? 0),
            Translate("每日仙晶|Jade a day"),
            [.. Seats.Select(Holder)],
            new(
                Game.Me?.roleName ?? "",
                Power(Game.Me?.FightVal ?? 0),
                $"{Tables.GetXianYuanRankConfig(m_id, own)?.OccupyXianJingCnt ?? 0}",
                head => head.SetSelfValue()
            ),
            (int)own
        );
        m_ways.Fill(
            [
                new Way("pouch", Translate("收取|Collect"), Collect, Data.CheckCollectReward()),
                new Way("red-packet", Translate("礼包|Gifts"), () => Ui.Open<XianYuanBuyGiftUI>(), Data.CheckChallangeGift()),
                new Way("book", Translate("战报|Fights"), () => Ui.Open<XianYuanRecordUI>(), Data.CheckChallangeRecord()),
                Way.To(ExchangeShopType.EXCHANGE_SHOP_XIANYUAN_ACT, "seat-jade"),
            ],
            (entrance, way) => entrance.Set(way)
        );
    }

    static string Power(ulong value) => $"{Translate("战力|Power")} {TextConfigMgr.Instance.GetMillionFormatStr(value)}";

    Ranked Holder(XianYuanRankConfig seat)
    {
        string pays = $"{seat.OccupyXianJingCnt}";
        if (Data.GetXianYuanGlobalDataEntry(seat.XianYuanRank) is not { } holder)
            return new(seat.MonsterName, Power(seat.MonsterFightVal), pays, head =>
            {
                head.SetValue(new PlayerHeadInfo());
                head.m_imgIcon.Set(seat.MonsterIconName);
            })
            {
                Stand = figure =>
                {
                    figure.ChangeScale(KeeperTall * seat.MonsterModelScale);
                    figure.UpdateMonsterModel(MonsterCfgMgr.Instance.GetMonsterCfg(seat.MonsterID)?.ModelID ?? 0);
                },
                Click = () => Challenge(seat.XianYuanRank, seat.MonsterName),
            };
        bool self = ActorHelper.IsSelfRoleId(holder.RoleID);
        return new(Ui.SafeName(holder.Name), Power(holder.FightVal), pays, head =>
            head.SetValue(PlayerHeadInfo.Of(holder.Head, holder.HeadSex, holder.HeadFrame), (RoleBodyType)holder.HeadSex)
        )
        {
            Stand = figure =>
            {
                if (self)
                    figure.UpdateMainPlayerModel();
                else if (m_looks.GetValueOrDefault(holder.RoleID) is { } look)
                    figure.UpdatePlayerModel((RoleBodyType)look.BodyType, (uint)look.ClothID, (uint)look.WeaponID, wingID: look.WingID);
            },
            Click = self ? null : () => Challenge(seat.XianYuanRank, Ui.SafeName(holder.Name)),
        };
    }

    void Challenge(uint rank, string name)
    {
        bool lower = Data.XianYuanData?.XianYuanRank is > 0 and var own && own < rank;
        string question = Translate(
            lower
                ? "{0}坐得比你低，赢了也还是坐你自己的。还要请吗？|{0} sits below you: even if you win, you keep your own seat. Ask anyway?"
                : "请{0}起身？|Ask {0} to get up?"
        );
        if (Data.XianYuanData?.LeftBattleNum > 0)
            Ui.Confirm(string.Format(question, name), () => Requests.XianYuanBattleReq(m_id, rank));
        else
            OnClickChangeRankBtn();
    }

    /// <summary>One more fight today.</summary>
    protected override void OnClickChangeRankBtn()
    {
        int price = Tables.GetIntParam(XianYuanParam.XIANYUAN_PARAM_BATTLE_NUM_PRICE);
        Ui.Confirm(
            Ui.GetText(
                ID_LABEL_XIANYUAN_BUY_FIGHT_TIP,
                price,
                UICommonCfg.GetCurrencyIconName(CurrencyType.CURRENCY_DIAMOND, isRichText: true)
            ),
            () =>
            {
                if (
                    !Ui.Refuse(!Game.IsOpen(ActivityType.ACTIVITY_TYPE_XIANYUAN), ID_LABEL_WELFARE_ACTIVE_TIME_END)
                    && ActorHelper.CheckCurrencyEnough(CurrencyType.CURRENCY_DIAMOND, (uint)price, true)
                )
                    Requests.BuyXianYuanBattleCountReq();
            }
        );
    }

    static void Collect()
    {
        if (Data.CheckCollectReward())
            Requests.XianYuanAwardBoxReq();
        else if (Data.NextCollect is { } next)
            UISys.Mgr.ShowTipMsg(
                string.Format(
                    Translate("椅子还没坐热，再坐{0}|The seat is not warm yet. Sit on for {0}"),
                    TimeLeft.Hours(next - TimeUtil.GetServerSeconds() + 1)
                )
            );
        else
            UISys.Mgr.ShowTipMsg(Translate("先请一位起身，坐下再说|Win a seat first: only whoever sits is paid"));
    }
}

/// <summary>One for nothing, one for a price.</summary>
public sealed partial class XianYuanBuyGiftUI : PanelWindow
{
    static XianYuanDataMgr Data => XianYuanDataMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(IXianYuanMainUI_Event.UpdateXianYuanGiftData, IXianYuanMainUI_Event.UpdateXianYuanGiftCfg);

    public override void Refresh() => m_rows.Fill(Data.Gifts, (row, gift) =>
        {
            bool taken = Data.IsTaken(gift.GiftID);
            row.m_awards.FillAwards(gift.BootyAwardList);
            row.m_btnGet.Show(!taken);
            row.m_richTextPrice.Set(
                gift.MoneyCnt == 0 ? Translate("领取|Claim") : Ui.PriceMark((CurrencyType)gift.MoneyType, gift.MoneyCnt)
            );
            row.m_btnGet.Click(() =>
            {
                if (gift.MoneyCnt == 0 || ActorHelper.CheckCurrencyEnough((CurrencyType)gift.MoneyType, gift.MoneyCnt, true))
                    XianYuanNetMgr.Instance.XianYuanBuyGiftReq(gift.GiftID);
            });
            row.m_textState.Set(taken ? Translate("已领取|Claimed") : "");
        });
}

/// <summary>Whom he fought for a seat, and who came for his.</summary>
public sealed partial class XianYuanRecordUI : PanelWindow
{
    protected override void RegisterEvent() => On(IXianYuanMainUI_Event.UpdateXianYuanRecord, data =>
        {
            m_goEmptyTip.Show(data.RecordCnt == 0);
            m_rows.Fill(data.RecordList.Take((int)data.RecordCnt).OrderByDescending(fight => fight.RecordTime), (row, fight) =>
            {
                row.m_textDec.Set(Words(fight));
                row.m_textTime.Set(
                    DateTimeOffset
                        .FromUnixTimeSeconds(fight.RecordTime)
                        .LocalDateTime.ToString("yyyy-M-d HH:mm:ss", System.Globalization.CultureInfo.InvariantCulture)
                );
            });
            if (data.RecordCnt > 0)
                XianYuanNetMgr.Instance.XianYuanClearRedNodeReq(XianYuanRedNodeType.XIANYUAN_RED_NODE_TYPE_RECORD);
        });

    protected override void OnCreate()
    {
        m_goEmptyTip.Show(false);
        XianYuanNetMgr.Instance.GetXianYuanRecordReq();
    }

    static string Words(CSXianYuanBattleRecordEntry fight)
    {
        string place = XianYuanConfigMgr.Instance.GetXianYuanBaseConfig(fight.XianYuanID)?.Name ?? "",
            name = Ui.SafeName(fight.Name);
        return (XianYuanRecordType)fight.Status switch
        {
            XianYuanRecordType.WonAgainst => Ui.GetText(ID_LABEL_XIANYUAN_STATUS_BATTLE_PLAYER_SUCC, name, place, fight.XianYuanRank),
            XianYuanRecordType.Won => Ui.GetText(ID_LABEL_XIANYUAN_STATUS_BATTLE_NPC_SUCC, place, fight.XianYuanRank),
            XianYuanRecordType.LostAgainst => Ui.GetText(ID_LABEL_XIANYUAN_STATUS_BATTLE_PLAYER_FAIL, name, place, fight.XianYuanRank),
            XianYuanRecordType.Lost => Ui.GetText(ID_LABEL_XIANYUAN_STATUS_BATTLE_NPC_FAIL, place, fight.XianYuanRank),
            XianYuanRecordType.Kept => Ui.GetText(ID_LABEL_XIANYUAN_STATUS_GUARD_SUCC, name),
            _ => Ui.GetText(ID_LABEL_XIANYUAN_STATUS_TATUS_GUARD_FAIL, name, place),
        };
    }
}
