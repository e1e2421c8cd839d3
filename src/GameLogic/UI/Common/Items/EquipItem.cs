namespace GameLogic;

/// <summary>Where a cell stands: what it says about its item besides the picture.</summary>
public enum EquipItemShowType
{
    Equipped = 0,
    BagEquip = 1,
    BagItem = 2,
    Forge = 3,
    Tips = 4,
    BagSacredEquip = 5,
    Max = 6,
}

/// <summary>A cell for an item the player has or could have.</summary>
public partial class EquipItem : RewardItemEx
{
    const float AboveLevel = 17;

    /// <summary>Set by the forms that know an item, not only a kind of it.</summary>
    public GoodsInfo? m_curInfo { get; set; }

    public uint GetItemID() => m_curInfo?.ItemID ?? 0;

    // ---- what it shows; without data the cell is hidden
    public void RefreshData(GoodsInfo? data, bool showPinJie = true)
    {
        m_curInfo = data;
        Show(!GoodsInfo.IsNull(data));
        if (!GoodsInfo.IsNull(data))
            RefreshData(data.ConfigData, data.ItemNum, data.Level, showPinJie);
    }

    public void RefreshData(ItemConfigData? cfgData, uint count, uint level, bool showPinJie)
    {
        Show(cfgData != null);
        if (cfgData == null)
            return;
        bool equip = GoodsInfo.IsEquip(m_curInfo);
        var quality = (ColorQuality)(equip ? m_curInfo!.EquipQuality : cfgData.Quality);
        InitItem(
            new BootyBaseShowData
            {
                ItemId = (int)cfgData.ItemID,
                Icon = cfgData.IconName,
                ItemName = cfgData.ItemName,
                Quality = quality,
                QualityIconName = UICommonCfg.GetItemQualityImgName(quality),
            }
        );
        ShowAmount(count, level, "Lv.");
        ShowMarks(equip ? m_curInfo : null, cfgData.EquipCfg, showPinJie);
    }

    public void RefreshData(BootyBaseShowData? cfgData, uint count, uint level, int[]? runParam = null)
    {
        if (cfgData == null)
            return;
        m_curInfo = new();
        m_curInfo.UpdateData(cfgData.type, (uint)cfgData.ItemId, (uint)cfgData.Num, runParam);
        InitItem(cfgData);
        ShowAmount(count, level, "Lv.");
        ShowMarks(m_curInfo, ItemConfigMgr.Instance.GetEquipCfg((uint)cfgData.ItemId), true);
    }

    public void RefreshData(CSBootyAwardItem? srvData)
    {
        Show(srvData != null);
        if (srvData != null)
            RefreshData(BootyHelper.GetBaseShowData(srvData), (uint)srvData.AwardItemCnt, 0);
    }

    public void RefreshDataByItemId(uint itemId, uint count, BootyItemType bootyType) =>
        RefreshData(BootyHelper.GetBaseShowData(itemId, (int)count, bootyType), count, 0);

    /// <summary>Something to wear, owned or not.</summary>
    public void RefreshDataByFashionInfo(FashionInfo? data)
    {
        Show(data != null);
        if (data?.FashionCfgData is not { } look)
            return;
        m_curInfo = null;
        Picture(look.FashionIcon, (ColorQuality)look.FashionQuality, "");
        SetEquipFashionRange(data.FashionID);
    }

    /// <param name="isShowNum">The last number counts pets; else it is the level.</param>
    public void RefreshDataByPetId(uint petId, uint quality, uint level, bool isShowNum, bool isVaried)
    {
        var pet = PetConfigMgr.Instance.GetPetBaseConfig(petId);
        Show(pet != null);
        if (pet != null)
            Picture(isVaried ? pet.VariationIcon : pet.Icon, (ColorQuality)quality, isShowNum ? $"x{level}" : $"Lv.{level}");
    }

    /// <summary>A thing that is no item: its picture in the frame of its quality, and a word.</summary>
    public void Picture(string icon, ColorQuality quality, string number)
    {
        InitItem(
            new BootyBaseShowData
            {
                Icon = icon,
                Quality = quality,
                QualityIconName = UICommonCfg.GetItemQualityImgName(quality),
            }
        );
        ShowMarks(null, null, false);
        m_goHasGet.Show(false);
        ActiveNum(number != "");
        ShowNum(number);
        SetEquipFashionRange(0);
    }

    /// <summary>The frame that a fashion puts round a piece; 0: none.</summary>
    public void SetEquipFashionRange(uint fashionID)
    {
        string frame = ItemConfigMgr.Instance.GetFashionRangeCfg(fashionID)?.Icon ?? "";
        m_imgFahionRange.Show(frame != "");
        if (frame != "")
            m_imgFahionRange.Set(frame);
    }

    /// <summary>A frame tried on round the piece that the player wears in its place; without one it lies there alone.</summary>
    internal void ShowFramed(uint frame)
    {
        var type = (FashionType)(ItemConfigMgr.Instance.GetFashionConfig(frame)?.FashionType ?? 0);
        var worn = Game.Me?.EquipData.GetEquippedEquipDataByPos(GoodsInfo.PlaceOf(type));
        if (GoodsInfo.IsEquip(worn))
        {
            RefreshData(worn);
            ShowMarks(null, null, false);
            ActiveNum(false);
        }
        else
            Picture("", ColorQuality.COLOR_BAI, "");
        SetEquipFashionRange(frame);
    }

    /// <summary>The frame that its owner has chosen for pieces in this place.</summary>
    public void SetEquipFashionRange() =>
        SetEquipFashionRange(
            m_curInfo is { } piece && (piece.Owner?.FashionData ?? Game.Me?.FashionData) is { } looks
                ? looks.GetWearingWeaponFashion(GoodsInfo.GetEquipRangeFashionType(piece.EquipPos))
                : 0
        );

    void ShowAmount(uint count, uint level, string sign)
    {
        ActiveNum(true);
        ShowNum(
            count >= 2 ? TextConfigMgr.Instance.GetThousandFormatStr(count)
            : level != 0 ? sign + level
            : ""
        );
    }

    /// <summary>Worn pieces show their stars in place of the lock.</summary>
    void ShowMarks(GoodsInfo? piece, EquipConfig? config, bool showPinJie)
    {
        m_textPinJie.SetOrHide(config != null ? UICommonCfg.GradeMark((uint)config.PinJie) : null);
        m_textPinJie.Show(config != null && showPinJie);
        string suit = config == null ? "" : GetSuitWords(ItemConfigMgr.Instance.GetEquipSuitCfg((uint)config.SuitID)?.SuitName ?? "");
        m_textSuit.Set(suit);
        m_goSuit.Show(suit != "" && showPinJie);
        m_goSuit.MoveTo(0, piece is { Level: > 0 } ? AboveLevel : 0);
        bool stars = config != null && piece is { EquipStarLv: > 0 } && GoodsInfo.IsWearing(piece);
        m_imgStar.Show(stars);
        if (stars)
        {
            m_imgStar.Set(UICommonCfg.GetEquipStarImageName(piece!.EquipWakeUpLv));
            m_textStar.Set(piece.EquipStarLv - piece.EquipWakeUpMinStarLv);
        }
        m_goLock.Show(config != null && piece is { EquipLockState: true } && !stars);
        if (config != null && GoodsInfo.IsWearing(piece))
            SetEquipFashionRange();
        else
            SetEquipFashionRange(GoodsInfo.IsFashionRangeItem(m_curInfo) ? m_curInfo!.ConfigData!.GoodsConfig!.ActiveFashionID : 0);
    }

    static readonly string[] s_around = ["·", "套装"],
        s_aroundEnglish = [" ", "set"];

    /// <summary>The word that tells a suit from others; the whole name where it has no such word.</summary>
    static string GetSuitWords(string suit) =>
        suit.Split(BaseConfigInfo.LocalAreaType == LocalAreaType.US ? s_aroundEnglish : s_around, StringSplitOptions.None)
            is [_, var word, ..]
            ? word
            : suit;

    /// <summary>After a refresh: what a cell says at this place.</summary>
    public void ShowType(EquipItemShowType type)
    {
        if (m_curInfo is not { } info || type >= EquipItemShowType.BagSacredEquip)
            return;
        bool suit = info.GetEquipSuitConfig != null;
        m_textPinJie.Show(type is EquipItemShowType.Equipped or EquipItemShowType.BagEquip or EquipItemShowType.Forge);
        m_goSuit.Show(suit && (type == EquipItemShowType.Equipped || type == EquipItemShowType.BagEquip && !info.EquipLockState));
        m_goSuit.MoveTo(0, type == EquipItemShowType.Equipped ? AboveLevel : 0);
        m_goLock.Show(type == EquipItemShowType.BagEquip && info.EquipLockState);
        if (type is EquipItemShowType.Equipped or EquipItemShowType.Tips)
            m_imgStar.Show(false);
        else if (type == EquipItemShowType.Forge)
            m_imgStar.Show(info.EquipStarLv > 0);
        ActiveNum(
            type switch
            {
                EquipItemShowType.BagEquip => false,
                EquipItemShowType.BagItem => true,
                EquipItemShowType.Tips => Game.Me?.EquipData.GetItemDataByGID(info.ItemGID, false) == null,
                _ => info.Level != 0,
            }
        );
    }

    public void SetHasGetItemState(bool got) => m_goHasGet.Show(got);

    public void SetTextNumState(bool shown) => ActiveNum(shown);

    public void SetTextNumString(string text) => ShowNum(text);

    public void SetLockState(bool locked) => m_goLock.Show(locked);

    public void SetStarState(bool shown) => m_imgStar.Show(shown);

    public void SetIconActive(bool shown) => m_imgIcon.Show(shown);

    public void SetItemScale(float scale) => Root.LocalScale = new(scale);

    public void SetGray(bool gray) => SetIconGray(gray);

    // ---- what a tap on an item anywhere shows
    /// <param name="yOffset">Above the middle of the screen.</param>
    /// <param name="hasRemain">Beside the tip that is open already.</param>
    public static void CommonClickFunc(
        GoodsInfo? info,
        int yOffset = 0,
        bool activeCloseBtn = true,
        bool isOtherPlayer = false,
        bool activeLock = false,
        bool isShowNum = true,
        bool hasRemain = false,
        bool isShowBtn = false
    )
    {
        if (info == null)
            return;
        if (IsWorn(info) && GameEvent.IsHeard(IFashionUI_Event.ShowFashionTipsUI))
            GameEvent.Get<IFashionUI>().ShowFashionTipsUI(info, 1, false);
        else if (info.ConfigData?.GoodsConfig?.ItemType == (int)GoodsTypeDefine.GOODS_TYPE_FOR_SHOW)
            Ui.Open<HeadItemTipsUI>(tip =>
            {
                tip.Init(info);
                tip.NeedBG(!isShowBtn);
            });
        else if (hasRemain && UISys.Mgr.GetWindow<EquipPropertyTipsUI>() is { } open)
            open.SetOtherInfo(info, false);
        else
            Ui.Open<EquipPropertyTipsUI>(tip =>
            {
                tip.Init(info, isShowBtn, isOtherPlayer);
                tip.SetPosY(yOffset);
                tip.SetIconNumActive(isShowNum);
                tip.SetCloseBtnState(activeCloseBtn);
                tip.SetLockState(activeLock);
                tip.SetShowNum(isShowNum);
            });
    }

    /// <summary>Clothes and companions have a tip with their figure.</summary>
    static bool IsWorn(GoodsInfo info) =>
        info.ConfigData?.GoodsConfig is { } goods
        && (
            goods.ActiveFashionID != 0
            || (GoodsFuncType)goods.Func.FuncValue
                is GoodsFuncType.GOODS_FUNCTYPE_PET
                    or GoodsFuncType.GOODS_FUNCTYPE_FABAO
                    or GoodsFuncType.GOODS_FUNCTYPE_BIANSHEN
                    or GoodsFuncType.GOODS_FUNCTYPE_SPIRIT
                    or GoodsFuncType.GOODS_FUNCTYPE_SUMMON
                    or GoodsFuncType.GOODS_FUNCTYPE_ELVES
        );

    public static void SimpleClickFunc(uint itemId, int yOffset, bool activeCloseBtn, uint count)
    {
        var info = new GoodsInfo();
        info.UpdateData(itemId, 0, count);
        CommonClickFunc(info, yOffset, activeCloseBtn);
    }

    public static void SimpleClickBootyFunc(
        BootyBaseShowData? data,
        int yOffset = 0,
        bool activeCloseBtn = true,
        bool activeLock = false,
        bool isShowNum = true,
        bool hasRemain = false
    )
    {
        if (data == null)
            return;
        uint id = (uint)data.ItemId;
        switch (data.type)
        {
            case BootyItemType.BOOTY_ITEM_TYPE_CARD:
                GameEvent.Get<IQunYingLuUI>().ShowCardInfoTipUI(id, false);
                return;
            case BootyItemType.BOOTY_ITEM_TYPE_PET:
                Ui.Open<FashionItemTipsUI>(tip => tip.Init(Preview.OfPet(id, data.Quality)));
                return;
            case BootyItemType.BOOTY_ITEM_TYPE_LONGHUN_EQUIP:
                Ui.Open<LongHunEquipAttrTipsUI>(tip => tip.Init(LongHunInfo.Of(id, data.Quality)));
                return;
            case BootyItemType.BOOTY_ITEM_TYPE_SACRED_EQUIP or BootyItemType.BOOTY_ITEM_TYPE_SACRED_EQUIP_FIX:
                Ui.Open<SacredEquipPropertyTipsUI>(tip =>
                    tip.Init(SacredEquipData.Of(id, data.Quality, data.SacredEqBtyCfg), SacredEquipDataMgr.Instance.GetWorn())
                );
                return;
            case BootyItemType.BOOTY_ITEM_TYPE_SPIRIT_SKILL:
                UISys.Mgr.ShowTipMsg($"{data.ItemName}\n{data.Des}");
                return;
            case BootyItemType.BOOTY_ITEM_TYPE_FABAO_SPIRIT:
                id = FaBaoConfigMgr.Instance.GetFaBaoHunLingConfig(data.ItemId)?.ItemID ?? id;
                break;
        }
        var info = new GoodsInfo();
        info.UpdateData(id, 0, (uint)data.Num);
        info.SetBootyQuality((int)data.Quality);
        if (data.EqBtyCfg is { } piece)
        {
            info.EquipPrefix = piece.EquipPrefix;
            info.SetExtraAttrData(piece.EquipExtraAttr);
        }
        CommonClickFunc(info, yOffset, activeCloseBtn, isOtherPlayer: true, activeLock, isShowNum, hasRemain);
    }

    public static void ClickItemFunc(
        BootyConfig? bootyCfg,
        CSBootyAwardItem? bootyAward,
        int yOffset,
        bool activeCloseBtn,
        bool activeLock
    ) =>
        SimpleClickBootyFunc(
            BootyHelper.GetBaseShowData(bootyCfg) ?? (bootyAward == null ? null : BootyHelper.GetBaseShowData(bootyAward)),
            yOffset,
            activeCloseBtn,
            activeLock
        );
}
