namespace GameLogic;

/// <summary>A cell for an item the player has or could have.</summary>
public partial class EquipItem : RewardItemEx
{
    /// <summary>Set by the forms that know an item, not only a kind of it.</summary>
    public GoodsInfo? m_curInfo { get; set; }

    public uint GetItemID() => m_curInfo?.ItemID ?? 0;

    // ---- what it shows; without data the cell is hidden
    public void RefreshData(GoodsInfo? data, bool showPinJie = true)
    {
        m_curInfo = data;
        Show(!GoodsInfo.IsNull(data));
        if (!GoodsInfo.IsNull(data)) RefreshData(data.ConfigData, data.ItemNum, data.Level, showPinJie);
    }

    public void RefreshData(ItemConfigData? cfgData, uint count, uint level, bool showPinJie)
    {
        Show(cfgData != null);
        if (cfgData == null) return;
        bool equip = GoodsInfo.IsEquip(m_curInfo);
        var quality = (ColorQuality)(equip ? m_curInfo!.EquipQuality : cfgData.Quality);
        InitItem(new BootyBaseShowData { ItemId = (int)cfgData.ItemID, Icon = cfgData.IconName, ItemName = cfgData.ItemName, Quality = quality, QualityIconName = UICommonCfg.GetItemQualityImgName(quality) });
        ShowAmount(count, level, "Lv");
        ShowMarks(equip ? m_curInfo : null, cfgData.EquipCfg, showPinJie);
    }

    public void RefreshData(BootyBaseShowData? cfgData, uint count, uint level, int[]? runParam = null)
    {
        if (cfgData == null) return;
        m_curInfo = new();
        m_curInfo.UpdateData(cfgData.type, (uint)cfgData.ItemId, (uint)cfgData.Num, runParam);
        InitItem(cfgData);
        ShowAmount(count, level, "LV");
        ShowMarks(m_curInfo, ItemConfigMgr.Instance.GetEquipCfg((uint)cfgData.ItemId), true);
    }

    public void RefreshData(CSBootyAwardItem? srvData)
    {
        Show(srvData != null);
        if (srvData != null) RefreshData(BootyHelper.GetBaseShowData(srvData), (uint)srvData.AwardItemCnt, 0);
    }

    public void RefreshDataByItemId(uint itemId, uint count, BootyItemType bootyType) => RefreshData(BootyHelper.GetBaseShowData(itemId, (int)count, bootyType), count, 0);

    void ShowAmount(uint count, uint level, string sign)
    {
        ActiveNum(true);
        ShowNum(count >= 2 ? TextConfigMgr.Instance.GetThousandFormatStr(count) : level != 0 ? sign + level : "");
    }

    /// <summary>Worn pieces show their stars in place of the lock.</summary>
    void ShowMarks(GoodsInfo? piece, EquipConfig? config, bool showPinJie)
    {
        m_textPinJie.SetOrHide(config != null && showPinJie ? UICommonCfg.GetEquipPinJieName((uint)config.PinJie) : null);
        bool stars = config != null && piece is { EquipStarLv: > 0 } && GoodsInfo.IsWearing(piece);
        m_imgStar.Show(stars);
        if (stars)
        {
            m_imgStar.Set(UICommonCfg.GetEquipStarImageName(piece!.EquipWakeUpLv));
            m_textStar.Set(piece.EquipStarLv - piece.EquipWakeUpMinStarLv);
        }
        m_goLock.Show(config != null && piece is { EquipLockState: true } && !stars);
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
    public static void SimpleClickFunc(uint itemId, int yOffset, bool activeCloseBtn, uint count)
        => SimpleClickBootyFunc(BootyHelper.GetBaseShowData(itemId, (int)count, BootyItemType.BOOTY_ITEM_TYPE_GOODS), yOffset, activeCloseBtn, false, true, false);

    /// <param name="yOffset">Above the middle of the screen.</param>
    public static void SimpleClickBootyFunc(BootyBaseShowData? data, int yOffset, bool activeCloseBtn, bool activeLock, bool isShowNum, bool hasRemain)
    {
        if (data != null) Ui.Open<EquipPropertyTipsUI>(tip => tip.Init(data, yOffset, activeCloseBtn, isShowNum));
    }

    public static void ClickItemFunc(BootyConfig? bootyCfg, CSBootyAwardItem? bootyAward, int yOffset, bool activeCloseBtn, bool activeLock)
        => SimpleClickBootyFunc(BootyHelper.GetBaseShowData(bootyCfg) ?? (bootyAward == null ? null : BootyHelper.GetBaseShowData(bootyAward)), yOffset, activeCloseBtn, activeLock, true, false);
}
