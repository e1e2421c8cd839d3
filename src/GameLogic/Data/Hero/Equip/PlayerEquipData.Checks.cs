namespace GameLogic;

// What the role could do with its equipment now: the answers light red points.
public sealed partial class PlayerEquipData
{
    const int Holes = 6,
        StarMaterials = 3,
        FullSet = 6;

    static uint RoleLevel => Game.Me?.Level ?? 1;
    static PlayerEquipData? Own => Game.Me?.EquipData;
    static IEnumerable<EquipPosDefine> Positions =>
        Enumerable.Range((int)EquipPosDefine.EquipWeapon, FullSet).Select(pos => (EquipPosDefine)pos);

    // ---- wearing
    public bool CheckCanEquip() => Positions.Any(CheckCanEquipByPos);

    /// <summary>The place is empty, and the first piece for it may be worn.</summary>
    public bool CheckCanEquipByPos(EquipPosDefine pos) =>
        !GoodsInfo.IsWearing(m_equipList[(int)pos])
        && GetEquipItemDataByPos(pos) is { ConfigData: { } config }
        && RoleLevel >= config.WearMinLv;

    /// <summary>Better than everything else for its place, worn or not.</summary>
    public bool CheckCanChangeEquippingEquip(GoodsInfo? info)
    {
        if (!GoodsInfo.IsEquip(info) || RoleLevel < info.ConfigData?.WearMinLv)
            return false;
        var worn = m_equipList[(int)info.EquipPos];
        float Now(GoodsInfo piece) => GetFightByGoodsInfo(piece, Math.Max(piece.Level, worn.Level), false);
        float fight = Now(info);
        return fight > GetFightByGoodsInfo(worn, 0, false)
            && !m_dictGidItemMaps
                .Values.Concat(Worn)
                .Any(other => other.EquipPos == info.EquipPos && RoleLevel >= other.ConfigData?.WearMinLv && fight < Now(other));
    }

    // ---- making it stronger
    public bool CheckCanStronger() => Worn.Any(CheckCanLevelUpByData) || CheckCanInlay();

    public bool CheckCanLevelUpByData(GoodsInfo? data) =>
        GoodsInfo.IsEquip(data)
        && !(data.Level >= Tables.GetEquipMaxUpLevelConfig(data.Grade, (uint)data.EquipQuality)?.MaxLevel)
        && data.GetEquipUpLevelConfig is { } row
        && ActorHelper.CheckCurrencyEnough((CurrencyType)row.MoneyType, (uint)row.MoneyNum, false, null);

    public bool CheckCanUpStar() => GetEquippedData().Exists(CheckCanUpStarByData);

    /// <summary>One of the materials is enough.</summary>
    public bool CheckCanUpStarByData(GoodsInfo? data) =>
        GoodsInfo.IsEquip(data)
        && data.GetNextEquipUpStarLvConfig is { } next
        && ActorHelper.CheckCurrencyEnough((CurrencyType)next.CostMoneyType, next.CostMoneyCnt, false, null)
        && next.EquipUpStarCostList.Take(StarMaterials).Any(cost => ActorHelper.GetItemNum(cost.ItemID) >= cost.ItemCnt);

    // ---- stones
    public bool CheckCanInlay() => GetEquippedData().Exists(CheckCanInlayByData);

    /// <summary>An empty hole can be filled, or a stone replaced by a better one.</summary>
    public bool CheckCanInlayByData(GoodsInfo? data)
    {
        if (!GoodsInfo.IsEquip(data) || data.ConfigData?.EquipCfg is not { } row)
            return false;
        for (uint hole = 1; hole <= Math.Min(Holes, row.OpenHoleList.Length); hole++)
        {
            if (CheckCanInlayByDataAndHoleID(data, hole))
                return true;
            if (
                StoneIn(data, hole) is { } stone
                && row.OpenHoleList[hole - 1].StoneType != 0
                && Tables.GetGoodsConfig((int)stone.StoneID) is { } goods
                && CheckBagHaveHigherQualituStone(goods.Quality, (uint)row.OpenHoleList[hole - 1].StoneType)
            )
                return true;
        }
        return false;
    }

    public bool CheckCanInlayByDataAndHoleID(GoodsInfo? data, uint holeID) =>
        GoodsInfo.IsEquip(data)
        && holeID is >= 1 and <= Holes
        && data.ConfigData?.EquipCfg?.OpenHoleList.ElementAtOrDefault((int)holeID - 1) is { StoneType: not 0 } hole
        && StoneIn(data, holeID) == null
        && data.Level >= hole.OpenLevel
        && Own?.GetStoneConfigsByStoneType((StoneType)hole.StoneType) is { Count: > 0 };

    static CSEquipHoleStone? StoneIn(GoodsInfo data, uint hole) => data.EquipHoleStone.FirstOrDefault(stone => stone.HoleID == hole);

    public bool CheckBagHaveHigherQualituStone(int quality, uint stoneType) =>
        Own?.GetStoneConfigsByStoneType((StoneType)stoneType).Exists(row => Tables.GetGoodsConfig((int)row.ItemID)?.Quality > quality)
        == true;

    // ---- joining
    public bool CheckCanCompoundByType(ComposeType type) =>
        type switch
        {
            ComposeType.StoneCompose => GetAllStoneInfos().Exists(CanJoin),
            ComposeType.DanYaoCompose => CheckCanComboundDanYao(),
            ComposeType.HorseSkillCompose => CheckCanComboundHorseSkill(),
            ComposeType.MagicStoneCompose => GetAllSacredStoneInfos().Exists(CanJoin),
            _ => false,
        };

    bool CanJoin(GoodsInfo stone) => CheckCanCompoundByData(stone, false);

    public bool HaveStoneCanCombound() =>
        CheckCanCompoundByType(ComposeType.StoneCompose)
        || Game.IsOpen(FuncType.FUNC_TYPE_SACRED_STONE) && CheckCanCompoundByType(ComposeType.MagicStoneCompose);

    /// <summary>All stacks of the item count together.</summary>
    public bool CheckCanCompoundByData(GoodsInfo? data, bool isShowTips)
    {
        if (data?.ConfigData is not { GoodsConfig: not null, CanCompose: true })
            return false;
        if (Tables.GetItemComposCfg(data.ItemID) is not { } row)
        {
            if (isShowTips)
                Ui.Tip(ID_LABEL_PET_SKILL_MOST_LEVEL);
            return false;
        }
        bool enough = ActorHelper.GetItemNum(data.ItemID) >= row.SrcItemCount;
        if (!enough && isShowTips)
            Ui.Tip(ID_LABEL_GALAXY_NOENOUGH_STONE);
        return enough;
    }

    public bool CheckCanCompoundByDanYaoData(DanYaoConfig data) =>
        data.DanYaoComposeItemList.All(need => ActorHelper.GetItemNum(need.ItemID) >= need.ItemCnt);

    public bool CheckCanComboundDanYao() => DanYaoDataMgr.Stewed.Exists(CheckCanCompoundByDanYaoData);

    public bool CheckCanComboundHorseSkill(GoodsInfo? goodsInfo) =>
        goodsInfo?.ConfigData?.CanCompose == true
        && HorseCfgMgr.Instance.GetHorseSkillComposeConfigByItemID(goodsInfo.ItemID) is { } row
        && goodsInfo.ItemNum >= row.NeedSkillNum;

    public bool CheckCanComboundHorseSkill() => GetAllHorseSkillItemInfos(true).Exists(CheckCanComboundHorseSkill);
}
