namespace GameLogic;

/// <summary>Gear that nobody wears any more goes into the fire, by choice or by measure.</summary>
public sealed partial class EquipDecomposeUI() : SceneWindow(Mood.Workshop, GoldAndDiamonds | Souls)
{
    /// <summary>What gear leaves, and what stones leave.</summary>
    const int Souls = 1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_QIHUN,
        Seals = 1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_LINGSHI;

    const int Most = 64,
        Gear = 0;

    readonly HashSet<uint> m_chosen = [];
    List<GoodsInfo> m_all = [];
    int m_tab;

    static readonly Door s_exchange = Door.Ask(IMenPaiUI_Event.ShowMenPaiExchangeUI, ExchangeShopType.EXCHANGE_SHOP_FENJIE);

    static readonly News s_goods = News.GoodsOf(ExchangeShopType.EXCHANGE_SHOP_FENJIE);

    static CommFlagSaveData Saved => ClientSaveData.Instance.GetSaveData<CommFlagSaveData>();
    static PlayerEquipData? Bag => Game.Me?.EquipData;

    protected override void RegisterEvent()
    {
        On(IActorLogicEvent_Event.OnMainPlayerEquipChange, () =>
        {
            if (!m_fire.Burns)
                RefreshLater();
        });
        On(IEquipUI_Event.OnEquipDecomposeSuccess, () => RunSteps(
                m_fire.Burn(() =>
                {
                    m_chosen.Clear();
                    RefreshLater();
                }),
                m_goMask
            ));
        On(IEquipUI_Event.SetDecomposeEffectFlag, burns => m_fire.Burns = burns);
    }

    protected override void OnCreate()
    {
        GameEvent.Get<ICommUI>().ShowEquipPageModel(false);
        m_tabs.SetTabs([Ui.GetText(ID_LABEL_CHAT_TAB_EQUIP), Ui.GetText(ID_LABEL_EQUIP_OTHER)], tab =>
        {
            m_tab = tab;
            m_counters.SetShowType(GoldAndDiamonds | (tab == Gear ? Souls : Seals));
            RefreshLater();
        });
        int grade = Saved.Equip_DecomposePinJie >= 0 ? Saved.Equip_DecomposePinJie : (int)(Game.Me?.Level ?? 1) / 10;
        string[] grades =
        [
            Ui.GetText(ID_LABEL_COMM_NONE),
            .. Numbers(FuncIdDef.DecomposeMaxStage)
                .Select(i => Ui.GetText(ID_LABEL_EQUIP_PINJIE_DOWN, UICommonCfg.GetEquipPinJieName((uint)i))),
        ];
        string[] qualities =
        [
            Ui.GetText(ID_LABEL_XIALV_TAB_ALL),
            .. Numbers(FuncIdDef.DecomposeMaxQuality)
                .Select(i => Ui.GetText(ID_LABEL_EQUIP_DOWN, UICommonCfg.GetColorName((ColorQuality)i))),
        ];
        m_grades.Set(grades, grade, i => Keep(() => Saved.Equip_DecomposePinJie = i));
        m_qualities.Set(qualities, Math.Max(0, Saved.Equip_DecomposeQuality), i => Keep(() => Saved.Equip_DecomposeQuality = i));
        TakeGear();
        ChooseByMeasure();
    }

    static IEnumerable<int> Numbers(FuncIdDef most) => Enumerable.Range(1, Math.Max(0, ParamConfigMgr.Instance.GetIntParam(most) - 1));

    protected override void OnDestroy() => GameEvent.Get<ICommUI>().ShowEquipPageModel(true);

    void Keep(Action change)
    {
        change();
        Saved.Save();
        ChooseByMeasure();
        RefreshLater();
    }

    void TakeGear()
    {
        m_all = Bag?.GetItemListByType(ItemType.ITEM_EQUIP).FindAll(piece => !piece.EquipLockState) ?? [];
        Bag?.SortByQuality(m_all);
    }

    /// <summary>
    /// Everything up to the grade and quality asked for, but what he had better wear, now or some levels later,
    /// and what has stars: they do not come back.
    /// </summary>
    void ChooseByMeasure()
    {
        m_chosen.Clear();
        if (m_grades.Value == 0 && m_qualities.Value == 0)
            return;
        m_chosen.UnionWith(
            m_all
                .Where(piece =>
                    (m_grades.Value == 0 || piece.Grade <= m_grades.Value)
                    && (m_qualities.Value == 0 || piece.EquipQuality <= m_qualities.Value)
                    && piece.EquipStarLv == 0
                    && piece.ConfigData?.WearMinLv <= Game.Me?.Level
                    && Bag?.CheckCanChangeEquippingEquip(piece) != true
                )
                .Take(Most)
                .Select(piece => piece.ItemGID)
        );
    }

    List<GoodsInfo> Chosen => m_all.FindAll(piece => m_chosen.Contains(piece.ItemGID));

    public override void Refresh()
    {
        bool gear = m_tab == Gear;
        if (gear)
            TakeGear();
        else
        {
            m_all = Bag?.GetItemListByType(ItemType.ITEM_GOODS)
                .FindAll(item => item.ConfigData?.GoodsConfig is { DecomposeMoneyType: not 0 })
                ?? [];
            Bag?.SortByAll(m_all);
        }
        m_goChoose.Show(gear);
        m_btnDecompose.Show(gear);
        m_btnExchange.Show(s_exchange.Exists());
        m_dotExchange.Show(false, s_goods);
        m_goods.FillPlaces(
            m_all,
            (cell, item, _) =>
            {
                cell.m_equipItem.Show(true);
                cell.m_equipItem.RefreshData(item);
                cell.m_equipItem.ShowType(gear ? EquipItemShowType.BagEquip : EquipItemShowType.BagItem);
                cell.Selected = gear && m_chosen.Contains(item.ItemGID);
                cell.Click(() => Take(item, cell));
                cell.Hold(held =>
                {
                    if (held)
                        EquipItem.CommonClickFunc(item, yOffset: -100);
                });
            },
            cell => cell.m_equipItem.Show(false)
        );
        ShowReturns();
    }

    void ShowReturns()
    {
        var chosen = m_tab == Gear ? Chosen : [];
        int back = chosen.Sum(piece => piece.ReforgeReturnQiHun);
        Salvage.Fill(m_fire.m_returns, chosen, false);
        m_fire.m_textTip.SetOrHide(
            chosen.Count > 0 ? null : Ui.GetText(m_tab == Gear ? ID_LABEL_EQUIP_EQUIP_DECOMPOSE_TIP : ID_LABEL_EQUIP_ITEM_DECOMPOSE_TIP)
        );
        m_textReturn.SetOrHide(
            back > 0
                ? Ui.GetText(ID_LABEL_EQUIP_REFORGE_RETURN, UICommonCfg.GetCurrencyIconName(CurrencyType.CURRENCY_EQUIP_QIHUN, true), back)
                : null
        );
    }

    void Take(GoodsInfo item, DecomposeBagEquipItem cell)
    {
        if (m_tab != Gear)
        {
            GameEvent
                .Get<IEquipUI>()
                .ShowUseGoodsUI(
                    new()
                    {
                        m_GoodsInfo = item,
                        m_UseGoodsType = UseGoodsType.DecomposeGoods,
                        m_textBtnName = Ui.GetText(ID_LABEL_EQUIP_DECOMPOSE),
                        m_textTitle = Ui.GetText(ID_LABEL_EQUIP_BATCH_DECOMPOSE),
                    }
                );
            return;
        }
        if (Ui.Refuse(item.EquipLockState, ID_LABEL_EQUIP_CAN_NOT_DEC_LOCK_ITEM))
            return;
        if (!m_chosen.Remove(item.ItemGID))
        {
            if (Ui.Refuse(m_chosen.Count >= Most, ID_LABEL_EQUIP_MAX_DECOMPOSE_NUM))
                return;
            m_chosen.Add(item.ItemGID);
        }
        cell.Selected = m_chosen.Contains(item.ItemGID);
        ShowReturns();
    }

    void OnClickDecomposeBtn()
    {
        var chosen = Chosen;
        if (Ui.Refuse(chosen.Count == 0, ID_LABEL_EQUIP_CHOOSE_DECOMPOSE_EQUIP))
            return;
        int asks = ParamConfigMgr.Instance.GetIntParam(FuncIdDef.DecomposeTipQuality);
        void Send() => EquipNetMgr.Instance.EquipDecomposeReq(chosen.Count, [.. chosen.Select(piece => piece.ItemGID)]);
        if (asks > 0 && chosen.Exists(piece => piece.EquipQuality >= asks))
            Ui.Confirm(Ui.GetText(ID_LABEL_EQUIP_ITEM_DECOMPOSE_SURE_TIP), () => Salvage.Ask(chosen, "EquipDecompose", Send));
        else
            Salvage.Ask(chosen, "EquipDecompose", Send);
    }

    void OnClickExchangeBtn()
    {
        s_goods.Look();
        m_dotExchange.Show(false);
        s_exchange.Open();
    }
}
