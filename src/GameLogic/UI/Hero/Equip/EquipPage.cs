namespace GameLogic;

/// <summary>The hero among the pieces he wears, what else makes him stronger, and his bag.</summary>
public sealed partial class EquipPage : HomeChildPage
{
    const int Poses = 4,
        LeastLines = 4;
    const float FigureSize = 170,
        RiderSize = 128,
        PetSize = 72;

    static readonly Door s_details = Door.Ask(ICommUI_Event.ShowPropertyDetailUI, EquipPropertyDetailUIType.player, 0u);

    EquipPageEquipItem[] m_equippedEquipItems = [];
    List<GoodsInfo> m_allGoodsInfos = [];
    EquipPageTapType m_curTapType;
    uint m_pet;

    protected override void RegisterEvent()
    {
        RefreshOn(
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IActorLogicEvent_Event.OnMainPlayerLevelChange,
            IActorLogicEvent_Event.OnMainPlayerFightValChange,
            IActorLogicEvent_Event.OnMainPlayerCurrencyChange,
            IActorLogicEvent_Event.OnMainPlayerGoldChange,
            IFashionUI_Event.UpdateFashionData,
            IHeadSettingUI_Event.UpdateRoleTitleData,
            IHorseLogic_Event.OnHorseRideStateChange,
            IHorseLogic_Event.OnHorseDataChange,
            IWingUI_Event.OnWingDataChange,
            IFaBaoUI_Event.UpdateFaBaoData,
            IPetUI_Event.UpdatePetData,
            IJingMaiUI_Event.RefreshJingMaiData
        );
        On(IEquipUI_Event.CloseEquipProTipUI, Ui.Close<EquipPropertyTipsUI>);
        On(ICommUI_Event.ShowEquipPageModel, shown => m_goModelNode.Show(shown));
    }

    protected override void OnCreate()
    {
        m_equippedEquipItems = [m_itemWeapon, m_itemRing, m_itemCloth, m_itemNecklace, m_itemTrousers, m_itemShoe];
        m_mainActorModel.ChangeScale(FigureSize);
        CreateFuncs();
        m_taps.SetTabs([.. s_taps.Select(text => Ui.GetText(text))], i => ShowChooseTapTypeItems((EquipPageTapType)i));
    }

    protected override void OnVisible() => ChangePose();

    void ChangePose() => m_mainActorModel.SetInteger(AnimatorParamDefine.UIIdleIdx, Calc.Random(1, Poses + 1));

    public override void OnCenterOn(bool isSelf)
    {
        if (!isSelf)
            return;
        ChangePose();
        RefreshLater();
    }

    public override void Refresh()
    {
        if (Game.Me is not { } me)
            return;
        var equipment = me.EquipData;
        for (int i = 0; i < m_equippedEquipItems.Length; i++)
        {
            var (slot, pos) = (m_equippedEquipItems[i], EquipPosDefine.EquipWeapon + i);
            var piece = equipment.GetEquippedEquipDataByPos(pos);
            slot.Init(piece, pos);
            slot.Click(GoodsInfo.IsEquip(piece) ? () => Ui.Open<EquipPropertyTipsUI>(tip => tip.Init(piece, true, false)) : null);
        }
        ShowHero(me);
        m_playerTitleItem.InitSelfTitle(true);
        m_textPower.Set((long)me.FightVal);
        var title = Game.IsOpen(FuncType.FUNC_TYPE_JING_MAI) ? JingMaiSys.Instance.GetCurChengHao() : null;
        m_textJingMaiChengHao.SetOrHide(title == null ? null : Ui.Quoted(title.ChengHaoName));
        if (title != null)
            m_textJingMaiChengHao.Color = UICommonCfg.ParseColor(title.TopColor);
        ShowSuits(equipment);
        ShowChooseTapTypeItems(m_curTapType);
        m_textBagNum.Set(ID_LABEL_BAG_NUM, equipment.GetAllBagItemCnt());
        m_funcs.RefreshLater();
    }

    /// <summary>On his mount, if he rides, with his treasures and the pet that fights first beside him.</summary>
    void ShowHero(PlayerData me)
    {
        uint mount = HorseSys.Instance.InUse ? HorseSys.Instance.Look : 0;
        m_mainActorModel.UpdateMainPlayerModel(horseID: mount, treasures: true);
        m_mainActorModel.ChangeScale(mount == 0 ? FigureSize : RiderSize);
        var pet = me.PetData.GetPetInfoByGid(me.PetData.GetFightPetGID(PET_FIGHT_SLOT.PET_FIGHT_FIRST_SLOT));
        m_petModel.Show(pet != null);
        if (pet == null || m_pet == pet.Model)
            return;
        m_pet = pet.Model;
        m_petModel.UpdateMonsterModel(m_pet);
        m_petModel.ChangeScale((ModelConfigMgr.Instance.GetModelConfig(m_pet)?.UIScale ?? 1) * PetSize);
    }

    void ShowSuits(PlayerEquipData equipment)
    {
        var quality = ItemConfigMgr.Instance.GetEquipQualitySuitCfg(
            equipment.GetEquippedMinPinJie(),
            (uint)equipment.GetEquippedMinQuality()
        );
        m_textPinZhi.SetOrHide(quality == null ? null : $"{quality.Level}");
        var stars = equipment.GetMinStarLvInfo().GetEquipStarLvSuitConfig;
        m_textCuiLian.SetOrHide(stars == null ? null : Ui.GetText(ID_TIPS_HORSESKILL_LV_TEXT, stars.Level));
        m_imgCuiLian.Gray(!equipment.CheckEquipWakeUp());
    }

    void OnClickPowerBtn() => s_details.Open();

    void OnClickPinZhiBtn() => Ui.Open<EquipQualitySuitUI>(window => window.SwitchTab(EnumSuitUITabType.TYPE_PINZHI));

    void OnClickCuiLianBtn() => Ui.Open<EquipQualitySuitUI>(window => window.SwitchTab(EnumSuitUITabType.TYPE_CUILIAN));

    // ---- the bag
    static readonly TextDefine[] s_taps =
    [
        ID_LABEL_XIALV_TAB_ALL,
        ID_LABEL_CHAT_TAB_EQUIP,
        ID_LABEL_EQUIP_GOODS_TYPE_RES,
        ID_LABEL_EQUIP_GOODS_TYPE_CONSUMABLE,
    ];

    public void ShowChooseTapTypeItems(EquipPageTapType tapType)
    {
        if (Game.Me?.EquipData is not { } equipment)
            return;
        m_curTapType = tapType;
        m_allGoodsInfos = equipment.GetItemListByTapType(tapType);
        if (tapType is EquipPageTapType.All or EquipPageTapType.Equip)
            equipment.UltimateSort(m_allGoodsInfos);
        else
            equipment.SortByID(m_allGoodsInfos);
        m_bag.FillPlaces(
            m_allGoodsInfos,
            (cell, info, i) =>
            {
                cell.Init(info);
                cell.Click(() => OnClickBagItem(info.ItemGID, i));
            },
            cell => cell.Init(null),
            LeastLines
        );
    }

    /// <summary>That item's row comes to the top.</summary>
    public void RefreshListToTargetItemIndex(int itemIndex) => m_bag.ScrollTo(itemIndex);

    public void OnClickBagItem(uint itemGid, int loopItemIndex)
    {
        if (Game.Me?.EquipData is not { } equipment || equipment.GetItemDataByGID(itemGid, false) is not { } info)
            return;
        if (!GoodsInfo.IsEquip(info))
        {
            EquipItem.CommonClickFunc(info, isShowBtn: true);
            return;
        }
        Ui.Open<EquipPropertyTipsUI>(tip =>
        {
            tip.Init(info, true, false);
            tip.SetLoopItemIndex(loopItemIndex);
            if (equipment.CheckHasSameEquipEquippedByPos(info.EquipPos))
                tip.SetOtherInfo(equipment.GetEquippedEquipDataByPos(info.EquipPos), true);
        });
        equipment.RemoveNewEquipItemGid(itemGid);
    }
}
