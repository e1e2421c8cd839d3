using static GameLogic.TopDisplayItemType;

namespace GameLogic;

/// <summary>Counters at the top of a window, always up to date. A touch buys more or tells what it is.</summary>
public sealed partial class CurrencyDisplayBlock
{
    const int Usual = 1 << (int)TOP_DIS_ITEM_TYPE_STMA | 1 << (int)TOP_DIS_ITEM_TYPE_GOLD | 1 << (int)TOP_DIS_ITEM_TYPE_DIAMOND,
        NoLevel = 20;

    int m_mask = Usual,
        m_blocked;
    uint? m_gold,
        m_diamond;

    protected override void RegisterEvent() =>
        RefreshOn(
            IActorLogicEvent_Event.OnMainPlayerSTMAChange,
            IActorLogicEvent_Event.OnMainPlayerLastAddStmaTimeChange,
            IActorLogicEvent_Event.OnMainPlayerLevelChange,
            IActorLogicEvent_Event.OnMainPlayerExpChange,
            IActorLogicEvent_Event.OnMainPlayerGoldChange,
            IActorLogicEvent_Event.OnMainPlayerDiamondChange,
            IActorLogicEvent_Event.OnMainPlayerQiHunChange,
            IActorLogicEvent_Event.OnMainPlayerSuiJiaoYinChange,
            IActorLogicEvent_Event.OnMainPlayerQunYingBiChange,
            IActorLogicEvent_Event.OnMainPlayerCurrencyChange,
            IActorLogicEvent_Event.OnMainPlayerQiYuanZhenQiChange,
            IActorLogicEvent_Event.OnMainPlayerQiHunZhenQiChange,
            IActorLogicEvent_Event.OnMainPlayerLongShiChange,
            IADLogic_Event.OnADDataChange,
            IADLogic_Event.AdCfgChg,
            ICommUI_Event.UpdataGuaJiData,
            ISacredEquipUI_Event.UpdateSacredEquipNormalData,
            IEquipUI_Event.OnUpdateBagItemData,
            ILeagueUI_Event.OnLeagueDataChanged,
            IFrostTreasureUI_Event.OnMainPlayerAdventureReelChange,
            ILeagueUI_Event.OnLeagueMazeMapDataChg
        );

    /// <param name="mask">One bit for each counter.</param>
    public void SetShowType(int mask)
    {
        m_mask = mask;
        RefreshLater();
    }

    public void SetNotShowTopDisplayItemType(List<TopDisplayItemType> typeList) =>
        SetShowType(Counter.All.Where(counter => !typeList.Contains(counter.Type)).Sum(counter => 1 << (int)counter.Type));

    /// <summary>Touches do nothing.</summary>
    public void NoClickCB() => Block(~0);

    public void BlockClickCB(TopDisplayItemType type, bool block) =>
        Block(block ? m_blocked | 1 << (int)type : m_blocked & ~(1 << (int)type));

    void Block(int mask)
    {
        m_blocked = mask;
        RefreshLater();
    }

    IEnumerable<Counter> Shown => Counter.All.Where(counter => (m_mask >> (int)counter.Type & 1) != 0);

    /// <summary>Where things fly to that add to this counter; the middle of the world if it is not shown.</summary>
    public Vector3 GetItemPosByType(TopDisplayItemType type) =>
        Shown.Select((counter, i) => (counter.Type, i)).FirstOrDefault(shown => shown.Type == type) is { Type: not 0 } found
        && found.i < m_items.Count
            ? m_items[found.i].Root.Position
            : default;

    public override void Refresh()
    {
        if (Game.Me is not { } me)
            return;
        bool closed = WelfareDataMgr.Instance.IsShieldCharge || ShopClosed;
        m_items.Fill(Shown, (item, counter) =>
        {
            bool blocked = closed || (m_blocked >> (int)counter.Type & 1) != 0;
            item.m_imgIcon.Set(counter.Picture);
            item.m_imgCanBuy.Show(counter.Buys && !closed);
            item.Click(blocked ? null : counter.Touch);
            item.m_dot.Show(counter.Red);
            item.m_imgProgress.Show(counter.Type is TOP_DIS_ITEM_TYPE_EXP or TOP_DIS_ITEM_TYPE_STMA);
            item.m_textTime.SetOrHide(null);
            switch (counter.Type)
            {
                case TOP_DIS_ITEM_TYPE_EXP:
                    DrawLevel(item, me);
                    break;
                case TOP_DIS_ITEM_TYPE_STMA:
                    DrawStamina(item, me);
                    break;
                case TOP_DIS_ITEM_TYPE_FROST_ADVENTURE_REEL:
                    item.m_textVal.Set(counter.Have);
                    break;
                default:
                    item.m_textVal.Set(TextConfigMgr.Instance.GetThousandFormatStr((ulong)counter.Have));
                    break;
            }
            if (counter.Type == TOP_DIS_ITEM_TYPE_GOLD)
                CurrencyDiplayBlockMgr.Gained(item, ref m_gold, me.Gold, CommonEffectID.EffectGetGold, SysEffectSoundID.SysSoundGetGold);
            if (counter.Type == TOP_DIS_ITEM_TYPE_DIAMOND)
                CurrencyDiplayBlockMgr.Gained(
                    item,
                    ref m_diamond,
                    me.Diamond,
                    CommonEffectID.EffectGetDiamond,
                    SysEffectSoundID.SysSoundGetDiamond
                );
        });
    }

    static bool ShopClosed =>
        DataCenterSys.Instance.DirMgr.GetWorldInfo(DataCenterSys.Instance.DirMgr.LoginWorldId)?.IsNotCanShowShop == true;

    static void DrawLevel(CurrencyDisplayBlockItem item, PlayerData me)
    {
        item.m_textVal.Set($"Lv {me.Level}");
        if (PlayerExpConfigMgr.Instance.GetPlayerExpConfig(me.Level) is { } level)
            item.m_imgProgress.Fill = Ui.Ratio(me.Exp, level.Exp);
    }

    static void DrawStamina(CurrencyDisplayBlockItem item, PlayerData me)
    {
        var levels = PlayerExpConfigMgr.Instance;
        uint most = (uint)((levels.GetPlayerExpConfig(me.Level) ?? levels.GetPlayerExpConfig(me.Level - 1))?.MaxStma ?? NoLevel);
        item.m_textVal.Set($"{me.Stma}/{most}");
        item.m_imgProgress.Fill = Ui.Ratio(me.Stma, most);
        long due = me.LastAddStmaTime + ParamConfigMgr.Instance.GetIntParam(FuncIdDef.StmaRecoveryInterval);
        if (me.Stma >= most || due <= TimeUtil.GetServerSeconds())
            return;
        item.m_textTime.Show(true);
        item.m_textTime.CountDown(due, TimeLeft.Hours, () => item.m_textTime.Set(""));
    }
}

/// <summary>Money that comes in is seen and heard, once for all bars.</summary>
public static class CurrencyDiplayBlockMgr
{
    static bool s_showGetEff = true;
    static long s_heard;

    /// <summary>Windows that hand it out by the dozen switch this off while they are open.</summary>
    public static void SetShowGetEffect(bool show) => s_showGetEff = show;

    internal static void Gained(CurrencyDisplayBlockItem item, ref uint? known, uint now, CommonEffectID effect, SysEffectSoundID sound)
    {
        if (known < now && s_showGetEff)
        {
            TopEffectUIMgr.PlayUIEffect((uint)effect, effect.ToString(), item.m_imgIcon.Node.Position);
            if (s_heard != Time.Frame)
                AudioSys.GameMgr.PlayUISoundEffect(sound);
            s_heard = Time.Frame;
        }
        known = now;
    }
}
