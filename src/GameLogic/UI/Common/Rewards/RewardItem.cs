namespace GameLogic;

/// <summary>The cell that shows an amount of anything: icon or card, frame of its quality, number, and a name if asked.</summary>
public partial class RewardItem : UIWindowWidget
{
    ColorQuality m_itemQuality;

    /// <summary>For the owner, who may count its cells.</summary>
    public int Index { get; set; } = -1;

    // ---- what it shows
    public void InitItem(BootyBaseShowData? showData, bool isShowEffect = false, bool isShowNum = true)
    {
        if (showData == null)
            return;
        m_imgIcon.Set(showData.Icon);
        m_textNum.Set(TextConfigMgr.Instance.GetThousandFormatStr((ulong)Math.Max(0, showData.Num)));
        ActiveNum(isShowNum);
        m_imgQuality.Set(
            showData.QualityIconName != "" ? showData.QualityIconName : UICommonCfg.GetItemQualityImgName(ColorQuality.COLOR_NONE)
        );
        m_itemQuality = showData.Quality;
        m_textName.Set(UICommonCfg.GetColorDesc(showData.ItemName, showData.Quality));
        bool card = showData.type == BootyItemType.BOOTY_ITEM_TYPE_CARD;
        m_imgIcon.Show(!card);
        m_goCardType.Show(card);
        m_imgCard.Set(showData.Icon);
        StartShowEffect(showData.ItemId, isShowEffect);
        SetEffect(
            m_imgQuality.Node,
            UICommonCfg.CheckCreateQualityEffect(m_itemQuality) ? UICommonCfg.GetCommonEffectIDByQuality(m_itemQuality) : 0
        );
    }

    public void InitItem(CSBootyAwardItem? data, bool isShowEffect = false)
    {
        if (data != null)
            InitItem(BootyHelper.GetBaseShowData(data), isShowEffect);
    }

    public void InitItem(BootyConfig? cfg)
    {
        if (cfg != null)
            InitItem(BootyHelper.GetBaseShowData(cfg));
    }

    public void InitItem(uint itemId, int num, BootyItemType bootyType) => InitItem(BootyHelper.GetBaseShowData(itemId, num, bootyType));

    // ---- its parts
    public void ActiveNum(bool isActive) => m_textNum.Show(isActive);

    public void ActiveName(bool isActive) => m_textName.Show(isActive);

    public void EnableIcon(bool isEnabled) => m_imgIcon.Enabled = isEnabled;

    public void ShowNum(string num) => m_textNum.Set(num);

    public void ShowQuality(bool show) => m_imgQuality.Show(show);

    public void ReplaceQualityImage(string imageName) => UICommonCfg.SetSprite(m_imgQuality, imageName, true);

    public void SetIconGray(bool gray)
    {
        UISpriteHelper.Instance.SetGray(m_imgIcon, gray);
        UISpriteHelper.Instance.SetGray(m_imgQuality, gray);
    }

    // ---- its effects
    /// <summary>Frames for heads are shown as they will shine.</summary>
    public void StartShowEffect(int itemId, bool showEffect)
    {
        if (ItemConfigMgr.Instance.GetGoodsConfig(itemId) is not { } goods)
            return;
        uint effect = goods.Func is { FuncValue: (int)GoodsFuncType.GOODS_FUNCTYPE_HEAD_FRAME, ArrFuncParam: [>= 1, ..] }
            ? (uint)(HeadConfigMgr.Instance.GetHeadFrameCfgByItemId(itemId)?.EffectID ?? 0)
            : 0;
        if (effect != 0 || !showEffect)
            SetEffect(m_tfEffectRoot, effect);
    }

    /// <summary>A glow around the cell in the colour of what it shows; plain things have none.</summary>
    public void ShowEffect(bool isShow) => SetEffect(Root, isShow ? UICommonCfg.GetRewardItemQualityEffectID(m_itemQuality) : 0);
}

/// <summary>A cell that can be tapped and picked.</summary>
public partial class RewardItemEx : RewardItem
{
    Node? m_goSelect;

    /// <summary>Whatever the owner wants to find again.</summary>
    public object? ExtraParam { get; private set; }

    protected override void BindMemberProperty()
    {
        base.BindMemberProperty();
        m_goSelect = Root.Find("goSelect");
    }

    public void SetCallBack(Action<RewardItemEx>? action) => Click(action == null ? null : () => action(this));

    public void SetDefalutCB(uint itemId) => SetCallBack(_ => EquipItem.SimpleClickFunc(itemId, 0, true, 1));

    public void SetExtraParam(object? param) => ExtraParam = param;

    public void ShowLock(bool locked) => m_goLock.Show(locked);

    public void ShowHideSelect(bool isShow) => m_goSelect?.Show(isShow);

    public bool GetSelectState() => m_goSelect?.Shown == true;
}
