namespace GameLogic;

using static GoodsFuncType;

/// <summary>Everything about one item, from its head to its buttons.</summary>
public sealed partial class EquipPropertyTipsWidget : UIWindowWidget
{
    static readonly Color s_name = UICommonCfg.ParseColor("a9c6c2"),
        s_value = UICommonCfg.ParseColor("ffe9a6"),
        s_level = UICommonCfg.ParseColor("7bf13c"),
        s_star = UICommonCfg.ParseColor("ffb057");

    GoodsInfo? m_goodsInfo,
        m_otherGoodsInfo;
    bool m_showBtn,
        m_isOtherPlayer,
        m_showNum = true,
        m_lock = true;

    /// <summary>Where in the bag it was tapped; -1: elsewhere.</summary>
    public int LoopBagItemIndex { get; set; } = -1;

    static ItemConfigMgr Tables => ItemConfigMgr.Instance;

    protected override void RegisterEvent() => On(IActorLogicEvent_Event.OnMainPlayerEquipChange, RefreshLockState);

    public void Init(GoodsInfo? info, bool showBtn, bool isOtherPlayer)
    {
        if (info == null)
            return;
        m_goodsInfo = info;
        m_otherGoodsInfo = null;
        m_showBtn = showBtn;
        m_isOtherPlayer = isOtherPlayer;
        m_itemEquip.Init(info);
        ShowInfo(showBtn);
    }

    public void SetOtherGoodInfo(GoodsInfo info)
    {
        m_otherGoodsInfo = info;
        ShowInfo(m_showBtn);
    }

    public void ForceFresh() => ShowInfo(m_showBtn);

    public void SetIconNumActive(bool shown) => m_itemEquip.SetTextNumState(shown);

    public void SetShowNum(bool shown)
    {
        m_showNum = shown;
        ShowInfo(m_showBtn);
    }

    public void SetEquipLockState(bool state)
    {
        m_lock = state;
        RefreshLockState();
    }

    public void RefreshLockState()
    {
        m_btnLock.Show(m_lock && GoodsInfo.IsEquip(m_goodsInfo) && m_goodsInfo.ItemGID != 0);
        if (m_goodsInfo != null)
            m_btnLock.Set(m_goodsInfo.EquipLockState ? "juese_btn_lock" : "juese_btn_unlock");
    }

    void ShowInfo(bool showBtn)
    {
        if (m_goodsInfo is not { } info || GoodsInfo.IsNull(info))
            return;
        var (equip, goods) = (info.ConfigData?.EquipCfg, info.ConfigData?.GoodsConfig);
        ShowHead(info, equip, goods);
        m_textWeaCharacter.SetOrHide(
            equip is { Type: (int)EquipPosDefine.EquipWeapon, TendencyDescription: not "" } ? equip.TendencyDescription : null
        );
        m_fashionStarNode.Show(equip != null && info.EquipStarLv > 0);
        if (equip != null)
            UICommonCfg.SetEquipStar(info, m_fashionStarNode);
        m_textReforge.Show(equip != null && info.ReforgeReturnQiHun > 0);
        ShowBase(info, equip);
        ShowExtra(info);
        ShowStones(info, equip);
        ShowSuit(info);
        ShowGoods(info, goods);
        ShowButtons(info, equip, goods, showBtn);
    }

    // ---- head
    void ShowHead(GoodsInfo info, EquipConfig? equip, GoodsConfig? goods)
    {
        int least = info.ConfigData?.WearMinLv ?? 1;
        var quality = (ColorQuality)(equip != null ? info.EquipQuality : goods?.Quality ?? 0);
        string prefix = equip == null ? "" : info.GetEquipPrefixParamConfig?.PrefixName ?? "",
            level = Ui.GetText(ID_LABEL_EQUIP_LEVEL, least);
        m_textEquipName.Set(Ui.FullName(prefix, info.ItemName));
        UICommonCfg.SetQualityColor(m_textEquipName, quality);
        if ((Game.Me?.Level ?? 1) < least)
            level = Ui.GetText(ID_LABEL_CHOOSE_BOX_DES_COLOR, "ff4040", level);
        string condition = Ui.GetText(ID_LABEL_EQUIP_SUIT_CONDITION, level);
        string[] facts =
            equip != null
                ?
                [
                    Ui.GetText(ID_LABEL_EQUIP_PRO_PINJIE, UICommonCfg.GetEquipPinJieName((uint)equip.PinJie)),
                    Ui.GetText(ID_LABEL_EQUIP_PRO_POS, UICommonCfg.GetEquipPosName(info.EquipPos)),
                    condition,
                ]
                :
                [
                    Ui.GetText(ID_LABEL_EQUIP_PRO_TYPE, UICommonCfg.GetGoodTypeName((GoodsTypeDefine)(goods?.ItemType ?? 1))),
                    Ui.GetText(ID_LABEL_EQUIP_PRO_QUALITY, UICommonCfg.GetEquipQualityName(quality)),
                    .. least > 1 ? [condition] : Array.Empty<string>(),
                ];
        m_facts.Fill(facts, (row, fact) => row.m_textFact.Set(fact));
        m_goPower.Show(equip != null);
        var gear = Game.Me?.EquipData;
        m_textSuitPower.Set(
            (long)((m_otherGoodsInfo is { } worn ? gear?.GetFightOnceWorn(info, worn) : gear?.GetFightByGoodsInfo(info, 0, true)) ?? 0)
        );
        m_goGoodNum.Show(equip == null && m_showNum);
        m_textGoodNum.Set(Game.Have(info.ItemID));
        RefreshLockState();
    }

    // ---- attributes
    static float Param(GoodsInfo info) => info.GetEquipPrefixParamConfig?.LevelParam ?? 0;

    /// <summary>A prefix makes less of what was drawn than of the piece's own.</summary>
    static float ExtraParam(GoodsInfo info) => info.GetEquipPrefixParamConfig?.AttachAttrParam ?? 0;

    sealed record Line(string Name, double Value, double Change, bool Percent, Color NameColor, Color ValueColor, bool Gain = false);

    static void Draw(EquipProTipItem row, Line line)
    {
        row.Init(
            new()
            {
                m_proName = line.Name,
                m_val = line.Value,
                m_changeVal = line.Change,
                m_change = line.Change != 0,
                m_isPercent = line.Percent,
                m_isShowChangeVal = false,
                m_autoSetArrowIcon = true,
            }
        );
        row.SetNameColor(line.NameColor);
        row.SetValColor(line.ValueColor);
        if (line.Gain)
            row.SetExtraAttr();
    }

    static Line Plain(AttrDataConfig? row, double value, double change = 0) =>
        new(row?.AttrName ?? "", value, change, row?.IsShowPercent == 1, s_name, s_value);

    void ShowBase(GoodsInfo info, EquipConfig? equip)
    {
        List<Line> lines = [];
        if (equip != null)
        {
            uint level = Math.Min(
                info.Level,
                Tables.GetEquipMaxUpLevelConfig(info.Grade, (uint)info.EquipQuality)?.MaxLevel ?? uint.MaxValue
            );
            var (levels, star) = (Tables.GetEquipUpLevelCfg((uint)info.EquipPos, level), info.GetEquipUpStarLvConfig);
            foreach (var attr in equip.ImpactData)
            {
                if (attr.DataType == 0 || attr.Value <= 0)
                    continue;
                var row = AttrDataConfigMgr.Instance.GetAttrDataConfigByAttrID((int)attr.DataType);
                float value = attr.Value * (1 + Param(info));
                var same = m_otherGoodsInfo?.ConfigData?.EquipCfg?.ImpactData.FirstOrDefault(other => other.DataType == attr.DataType);
                lines.Add(Plain(row, value, same == null ? 0 : value - same.Value * (1 + Param(m_otherGoodsInfo!))));
                float byLevel =
                    m_otherGoodsInfo != null ? 0 : levels?.ImpactData.LastOrDefault(bonus => bonus.DataType == attr.DataType)?.Value ?? 0;
                float byStar =
                    star == null
                        ? 0
                        : star.ImpactData.Where(bonus => bonus.DataType == attr.DataType).Sum(bonus => bonus.Value)
                            + value * star.AttrAddRate;
                if (byLevel > 0)
                    lines.Add(new(Ui.GetText(ID_LABEL_EQUIP_LEVELUP), byLevel, 0, row?.IsShowPercent == 1, s_level, s_level, true));
                if (byStar > 0)
                    lines.Add(new(Ui.GetText(ID_LABEL_EQUIP_UPSTAR), byStar, 0, row?.IsShowPercent == 1, s_star, s_star, true));
            }
        }
        else
            lines.AddRange(
                StoneWords
                    .Attributes(info.ItemID)
                    .Select(attr => Plain(AttrDataConfigMgr.Instance.GetAttrDataConfigByAttrID((int)attr.DataType), attr.Value))
            );
        m_basePros.Fill(lines, Draw);
        m_basePros.Root.Show(lines.Count > 0);
    }

    void ShowExtra(GoodsInfo info)
    {
        var lines = Extras(info)
            .Select(extra =>
            {
                float value = extra.AttrValue * (1 + ExtraParam(info));
                var same =
                    m_otherGoodsInfo == null
                        ? null
                        : Extras(m_otherGoodsInfo)
                            .LastOrDefault(other =>
                                extra.ZhaoShiID != 0 ? other.ZhaoShiID == extra.ZhaoShiID : other.AttrID == extra.AttrID
                            );
                double change = same == null ? 0 : value - same.AttrValue * (1 + ExtraParam(m_otherGoodsInfo!));
                return extra.ZhaoShiID != 0 && Tables.GetZhaoShiAttrConfig(extra.ZhaoShiID) is { } move
                    ? new Line(move.ZhaoShiName, value, change, move.IsShowPercent == 1, s_name, s_value)
                    : Plain(AttrDataConfigMgr.Instance.GetAttrDataConfigByAttrID(extra.AttrID), value, change);
            })
            .ToList();
        m_goAddPro.Show(lines.Count > 0);
        m_addPros.Fill(lines, Draw);
    }

    static IEnumerable<CSExtraAttrEntry> Extras(GoodsInfo info) =>
        info.ExtraAttrData is { } data
            ? data.ExtraAttrList.Take(data.ExtraAttrCount).Where(extra => extra is { AttrID: not 0, AttrValue: > 0 })
            : [];

    // ---- stones
    void ShowStones(GoodsInfo info, EquipConfig? equip)
    {
        var holes = equip?.OpenHoleList.Select((hole, i) => (hole.StoneType, Id: i + 1)).Where(hole => hole.StoneType != 0).ToList() ?? [];
        var stones = holes
            .Select(hole => info.EquipHoleStone.FirstOrDefault(stone => stone.HoleID == hole.Id)?.StoneID ?? 0)
            .Where(id => Tables.GetStoneCfg(id)?.ImpactData is [{ DataType: not 0 }, ..])
            .ToList();
        m_goStonePro.Show(holes.Count > 0 && info.ItemGID != 0);
        m_textStones.Set($"{stones.Count}/{holes.Count}");
        m_stones.Fill(stones, (row, id) =>
        {
            var stone = Tables.GetStoneCfg(id)!;
            row.Init(
                AttrDataConfigMgr.Instance.GetAttributeNameByAttrId((int)stone.ImpactData[0].DataType),
                stone.ImpactData[0].Value,
                UICommonCfg.ItemCfgIconNameBySex(Tables.GetGoodsConfig((int)id)),
                (ColorQuality)stone.Quality
            );
        });
    }

    // ---- suit
    void ShowSuit(GoodsInfo info)
    {
        var suit = info.GetEquipSuitConfig;
        m_goSuitPro.Show(suit != null);
        if (suit == null)
            return;
        var steps = suit.SuitActiveList.Where(step => step.Num > 0).ToList();
        uint worn = (info.Owner?.EquipData ?? Game.Me?.EquipData)?.GetEquippedSuitNum(info) ?? 0;
        m_textSuitName.Set(suit.SuitName);
        m_textActiveSuitCnt.SetOrHide(
            worn == 0 ? null : Ui.GetText(ID_LABEL_EQUIP_HAS_ACTIVE_SUIT_CNT_RGB, worn, steps.Max(step => step.Num))
        );
        m_suits.Fill(steps, (row, step) =>
        {
            var attr = AttrDataConfigMgr.Instance.GetAttrDataConfigByAttrID((int)step.ImpactData.DataType);
            string value = attr?.IsShowPercent == 1 ? $"{step.ImpactData.Value * 100:0.##}%" : $"{Math.Floor(step.ImpactData.Value)}",
                line = Ui.GetText(ID_LABEL_EQUIP_JIAN, step.Num, $"{attr?.AttrName} +{value}");
            row.Init(worn >= step.Num ? Ui.GetText(ID_LABEL_EQUIP_PRO_SUIT_RGB, line, "") : line, worn >= step.Num);
        });
    }

    // ---- goods
    void ShowGoods(GoodsInfo info, GoodsConfig? goods)
    {
        string use = goods?.FuncDesc ?? "",
            tale = goods?.Desc ?? info.ConfigData?.EquipCfg?.Description ?? "";
        var func = (GoodsFuncType)(goods?.Func.FuncValue ?? 0);
        bool choice = func == GOODS_FUNCTYPE_ITEM_PACKAGE;
        if (use != "" && tale != "" && tale != use)
            tale = $"{use}\n<color=#A9C6C2>{tale}</color>"; // what it does, then what is said of it
        m_textGoodDes.SetOrHide(
            tale != "" ? tale
            : use != "" ? use
            : null
        );
        m_preview.Fill(choice ? BootyConfigMgr.Instance.GetBootyConfigByBootyID(goods!.Func.ArrFuncParam[0]) : null, (cell, booty) =>
        {
            var shown = BootyHelper.GetBaseShowData(booty);
            cell.InitItem(shown);
            cell.Click(() => EquipItem.SimpleClickBootyFunc(shown, hasRemain: true));
        });
        m_preview.Root.Show(m_preview.Count > 0);
        ShowRates(info.ItemID, func == GOODS_FUNCTYPE_BOOTY, (ColorQuality)(goods?.Quality ?? 0));
    }

    /// <summary>The server knows them; the tip is drawn again when they come.</summary>
    void ShowRates(uint item, bool random, ColorQuality quality)
    {
        var rates = random ? ItemConfigDataMgr.Instance.GetCsClickBoxItemRes(item) : null;
        if (random && rates == null)
            EquipNetMgr.Instance.ClickBoxItemReq(item);
        m_desItems.Fill(rates?.ItemShowRateList, (row, rate) =>
        {
            row.Init(
                BootyHelper
                    .GetBaseShowData(new CSBootyAwardItem { AwardItemType = (int)rate.BootyType, AwardItemID = (int)rate.BootyID })
                    .ItemName,
                rate.ShowRate
            );
            row.SetColor(quality);
        });
        m_goDes.Show(m_desItems.Count > 0);
    }

    // ---- buttons
    void ShowButtons(GoodsInfo info, EquipConfig? equip, GoodsConfig? goods, bool showBtn)
    {
        bool worn = GoodsInfo.IsWearing(info),
            own = showBtn && !m_isOtherPlayer;
        m_btnWear.Show(own && equip != null && !(worn && info.EquipPos == EquipPosDefine.EquipWeapon)); // nobody walks about unarmed
        m_textWear.Set(worn ? Ui.GetText(ID_LABEL_UNLOAD) : UiCaptions.Translate("穿上|Put on"));
        m_btnResolve.Show(own && equip != null && !worn);
        m_btnForge.Show(own && equip != null && worn && Game.IsOpen(FuncType.FUNC_TYPE_DUANZAO));
        bool stone = HolesOf(info) != null;
        m_btnUse.Show(own && goods?.ItemType == (int)GoodsTypeDefine.GOODS_TYPE_CONSUMABLE);
        m_btnCompound.Show(
            own
                && (
                    GoodsInfo.IsFashionDebris(info)
                    || info.ConfigData!.CanCompose && (stone || GoodsInfo.IsWuXingLingStoneChip(info, out _))
                )
        );
        m_btnStoneSet.Show(own && stone);
        m_btnUseJump.Show(own && !stone && goods?.ItemType == (int)GoodsTypeDefine.GOODS_TYPE_RES && Tables.GetUseWay(goods) != null);
        m_goBtn.Show(
            m_btnWear.Node.Active
                || m_btnForge.Node.Active
                || m_btnUse.Node.Active
                || m_btnCompound.Node.Active
                || m_btnStoneSet.Node.Active
                || m_btnUseJump.Node.Active
        );
        List<GetGoodsWayConfig> ways = goods != null && !m_isOtherPlayer ? GeGoodsWayItem.Of(info.ItemID) : [];
        m_goGetWay.Show(ways.Count > 0);
        m_ways.Fill(ways, (row, way) => row.Init(way, info.ItemID));
    }

    void OnClickLockBtn()
    {
        if (m_goodsInfo is not { } info)
            return;
        if (info.EquipLockState)
            EquipNetMgr.Instance.EquipUnLockReq(info.ItemGID);
        else
            EquipNetMgr.Instance.EquipLockReq(info.ItemGID);
    }

    void OnClickWearBtn()
    {
        if (m_goodsInfo is not { } info)
            return;
        if (GoodsInfo.IsWearing(info))
        {
            EquipNetMgr.Instance.UnWearEquipReq(info.ItemGID);
            return;
        }
        int least = info.ConfigData?.WearMinLv ?? 1;
        if (!Ui.Refuse((Game.Me?.Level ?? 1) < least, ID_LABEL_EQUIP_MIN_PLAYER_LV, least))
            EquipNetMgr.Instance.WearEquipReq(info.ItemGID);
    }

    void OnClickForgeBtn()
    {
        var piece = m_goodsInfo;
        Ui.Open<EquipForgeUI>(window => window.Init(piece));
        Ui.Close<EquipPropertyTipsUI>();
    }

    void OnClickResolveBtn()
    {
        var (piece, at) = (m_goodsInfo, LoopBagItemIndex);
        if (Ui.Refuse(piece?.EquipLockState == true, ID_LABEL_EQUIP_CAN_NOT_DEC_LOCK_ITEM))
            return;
        Ui.Open<EquipSingleDecomposeUI>(window =>
        {
            window.Init(piece);
            window.LoopItemBagIndex = at;
        });
        Ui.Close<EquipPropertyTipsUI>();
    }

    void OnClickUseBtn()
    {
        if (m_goodsInfo is not { ConfigData.GoodsConfig.Func: var func } info || Game.Me is not { } me)
            return;
        int first = func.ArrFuncParam.ElementAtOrDefault(0),
            least = info.ConfigData.WearMinLv;
        switch ((GoodsFuncType)func.FuncValue)
        {
            case GOODS_FUNCTYPE_WUXUE when Ui.Refuse(me.Level < least, ID_LABEL_EQUIP_MIN_PLAYER_LV, least):
            case GOODS_FUNCTYPE_RENAME when !ActorHelper.CheckCanChangeName(true):
                return;
        }
        Ui.Close<EquipPropertyTipsUI>();
        switch ((GoodsFuncType)func.FuncValue)
        {
            case GOODS_FUNCTYPE_ITEM_PACKAGE:
                Ui.Open<ChooseBoxUI>(window => window.Init(info, first));
                break;
            case GOODS_FUNCTYPE_WUXUE when me.WuXueData.CheckIsActive((uint)first):
                Exchange(info, ID_LABEL_WUXUE_EXCHANGE_GOOD, WuXueConfigMgr.Instance.GetWuXueConfigByWuXueID((uint)first)?.Name);
                break;
            case GOODS_FUNCTYPE_WUXUE:
                WuXueNetMgr.Instance.StudyWuXueReq((uint)first);
                break;
            case GOODS_FUNCTYPE_FABAO when me.FaBaoData.CheckFaBaoActive((uint)first):
                Exchange(info, ID_LABEL_FABAO_EXCHANGE_GOOD, FaBaoConfigMgr.Instance.GetFaBaoBaseConfig((uint)first)?.FaBaoName);
                break;
            case GOODS_FUNCTYPE_FABAO:
                FaBaoNetMgr.Instance.ActivateFaBaoReq((uint)first);
                break;
            case GOODS_FUNCTYPE_SPIRIT_SKILL when me.SpiritData.CheckSpiritSkillIsActive((uint)first):
                Exchange(info, ID_LABEL_WUXUE_EXCHANGE_GOOD, SpiritConfigMgr.Instance.GetSpiritSkillLvUpConfig((uint)first)?.SKillName);
                break;
            case GOODS_FUNCTYPE_RENAME:
                GameEvent.Get<ICommUI>().ShowChangeNameUI();
                break;
            case GOODS_FUNCTYPE_BODY_TYPE_CHANGE:
                ChangeSexUI.AskTwice(me.BodyType);
                break;
            default:
                if (info.ItemNum < 2)
                    Use(info);
                else
                    UseGoodsUI.Ask(info);
                break;
        }
    }

    static void Use(GoodsInfo info) => ShopNetMsgMgr.Instance.ItemUseReq(info.ItemGID, 1, info.ItemID, 0, []);

    /// <summary>He knows already what it teaches: it can still become something else.</summary>
    static void Exchange(GoodsInfo info, TextDefine words, string? name)
    {
        var gift = BootyHelper.GetBaseShowData(
            BootyConfigMgr
                .Instance.GetBootyConfigByBootyID(info.ConfigData!.GoodsConfig!.Func.ArrFuncParam.ElementAtOrDefault(1))
                ?.FirstOrDefault()
        );
        Ui.Confirm(Ui.GetText(words, name ?? "", gift?.ItemName ?? "", gift?.Num ?? 0), () => Use(info));
    }

    /// <summary>What opens the holes that a stone fits into; null: it is no stone.</summary>
    static Action? HolesOf(GoodsInfo info)
    {
        if (GoodsInfo.IsStone(info))
            return () => Ui.Open<EquipForgeUI>(window => window.Init(EquipForgeType.Inlay));
        if (GoodsInfo.IsSacredEquipStone(info))
            return () => Ui.Open<SacredEquipForgeUI>(window => window.ShowHoles());
        if (GoodsInfo.IsLongHunStone(info))
            return () => UIJumpMsg.Instance.JumpUI([(uint)UiWindowIdEnum.LongHunUI, LongHunUI.GearPage]);
        return null;
    }

    static FuncType HolderOf(GoodsInfo info)
    {
        if (GoodsInfo.IsStone(info))
            return FuncType.FUNC_TYPE_DUANZAO;
        if (GoodsInfo.IsSacredEquipStone(info))
            return FuncType.FUNC_TYPE_SACRED_EQUIP;
        return FuncType.FUNC_TYPE_LONGHUN;
    }

    void OnClickStoneSetBtn()
    {
        if (m_goodsInfo is not { } info || !Game.IsOpen(HolderOf(info), tip: true))
            return;
        Ui.Close<EquipPropertyTipsUI>();
        HolesOf(info)?.Invoke();
    }

    void OnClickCompoundBtn()
    {
        if (m_goodsInfo is not { } info)
            return;
        if (GoodsInfo.IsFashionDebris(info))
            UseGoodsUI.Join(info);
        else if (GoodsInfo.IsWuXingLingStoneChip(info, out _))
            GameEvent.Get<IWuXingLingUI>().ShowWuXingLingComposeUI(info.ItemID);
        else if (Game.IsOpen(FuncType.FUNC_TYPE_STONE_COMPOUND, tip: true))
            Ui.Open<StoneCompoundUI>(window =>
                window.Init(GoodsInfo.IsSacredEquipStone(info) ? ComposeType.MagicStoneCompose : ComposeType.StoneCompose)
            );
        else
            return;
        Ui.Close<EquipPropertyTipsUI>();
    }

    void OnClickUseJumpBtn()
    {
        if (
            m_goodsInfo?.ConfigData?.GoodsConfig is { } goods
            && Tables.GetUseWay(goods) is { } way
            && Game.IsOpen((FuncType)way.FuncID, tip: true)
        )
            UIJumpMsg.Instance.JumpUI(way.ParameterList);
    }
}

/// <summary>A stone in its hole, or the empty hole.</summary>
public sealed partial class EquipProStoneItem : UIWindowWidget
{
    public void Init()
    {
        m_imgIcon.Show(false);
        m_textName.Set(ID_LABEL_EQUIP_NOT_INLAY);
        m_textValue.Set("");
        m_textName.Color = UICommonCfg.ParseColor("8f9492");
    }

    public void Init(string proName, float val, string imgName, ColorQuality quality)
    {
        m_imgIcon.Show(true);
        m_imgIcon.Set(imgName);
        m_textName.Set(proName);
        m_textValue.Set(val < 1 ? $"{val * 100:0.##}%" : $"{val:0.##}");
        m_textName.Color = m_textValue.Color = UICommonCfg.GetQualityColor(quality);
    }
}

/// <summary>What so many pieces of a suit give.</summary>
public sealed partial class EquipProSuitItem : UIWindowWidget
{
    public void Init(string text, bool isActive)
    {
        m_textSuit.Set(text);
        m_textSuit.Color = UICommonCfg.ParseColor(isActive ? "ffe9a6" : "8f9492");
    }
}
