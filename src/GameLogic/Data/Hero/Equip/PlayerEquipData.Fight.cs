namespace GameLogic;

// What equipment is worth, alone and as a set.
public sealed partial class PlayerEquipData
{
    // an arrow beside each piece of the bag compares it with all others: each is weighed once until something changes
    readonly Dictionary<(uint Gid, uint Level), float> m_fights = [];

    static float Weight(int attribute) => AttrDataConfigMgr.Instance.GetFightWeight(attribute);

    /// <param name="level">0: the level that it has.</param>
    public float GetFightByGoodsInfo(GoodsInfo? info, uint level, bool includeStone)
    {
        if (GoodsInfo.IsNull(info))
            return 0;
        if (includeStone || info.ItemGID == 0 || GetItemDataByGID(info.ItemGID, true) != info)
            return Weigh(info, level, includeStone);
        if (!m_fights.TryGetValue((info.ItemGID, level), out float fight))
            m_fights[(info.ItemGID, level)] = fight = Weigh(info, level, false);
        return fight;
    }

    /// <summary>Whoever puts it on takes over the level and the stones of what he wears there.</summary>
    public float GetFightOnceWorn(GoodsInfo info, GoodsInfo worn) =>
        GetFightByGoodsInfo(info, Math.Max(info.Level, worn.Level), false)
        + GetFightByGoodsInfo(worn, 0, true)
        - GetFightByGoodsInfo(worn, 0, false);

    static float Weigh(GoodsInfo info, uint level, bool includeStone)
    {
        float sum = 0;
        var prefix = info.GetEquipPrefixParamConfig;
        if (info.ConfigData?.EquipCfg is { } row)
        {
            uint at = Math.Min(
                level != 0 ? level : info.Level,
                Tables.GetEquipMaxUpLevelConfig(info.Grade, (uint)info.EquipQuality)?.MaxLevel ?? uint.MaxValue
            );
            var (levelRow, star) = (Tables.GetEquipUpLevelCfg((uint)info.EquipPos, at), info.GetEquipUpStarLvConfig);
            foreach (var own in row.ImpactData)
            {
                if (own.DataType == 0)
                    continue;
                float value = own.Value * (1 + (prefix?.LevelParam ?? 0));
                float byLevel = levelRow?.ImpactData.LastOrDefault(bonus => bonus.DataType == own.DataType)?.Value ?? 0;
                float byStar =
                    star == null
                        ? 0
                        : star.AttrAddRate * value
                            + star.ImpactData.Where(bonus => bonus.DataType == own.DataType).Sum(bonus => bonus.Value);
                sum += Weight((int)own.DataType) * (value + byLevel + byStar);
            }
        }
        if (includeStone)
            foreach (var stone in info.EquipHoleStone)
                sum += Tables
                    .GetStoneCfg(stone.StoneID)
                    ?.ImpactData.Where(bonus => bonus.DataType > 0)
                    .Sum(bonus => Weight((int)bonus.DataType) * bonus.Value)
                    ?? 0;
        if (info.ExtraAttrData is { } extras)
            foreach (var extra in extras.ExtraAttrList.Take(extras.ExtraAttrCount))
                if (extra is { AttrValue: > 0, ZhaoShiID: 0 })
                    sum += extra.AttrValue * (1 + (prefix?.AttachAttrParam ?? 0)) * Weight(extra.AttrID);
        return sum;
    }

    // ---- the set
    /// <summary>Worn pieces of the same suit.</summary>
    public uint GetEquippedSuitNum(GoodsInfo? info) =>
        info?.ConfigData?.EquipCfg is { SuitID: not 0 } row ? (uint)Worn.Count(item => item.ConfigData?.EquipCfg?.SuitID == row.SuitID) : 0;

    public uint GetEquippedCount() => (uint)Worn.Count(item => item.ItemGID != 0);

    public uint GetEquippedMinPinJie() =>
        m_equipList[(int)EquipPosDefine.EquipWeapon].ConfigData?.EquipCfg == null
            ? 0
            : Worn.Where(item => item.ConfigData?.EquipCfg != null).Min(item => item.Grade);

    public ColorQuality GetEquippedMinQuality() => (ColorQuality)m_equipList.Skip(1).Min(slot => slot.EquipQuality);

    public GoodsInfo GetMinStarLvInfo() => m_equipList.Skip(1).MinBy(slot => slot.EquipStarLv)!;

    public bool CheckEquipWakeUp() => GetEquippedCount() >= FullSet;

    public uint GetEquipSuitStarLv() => CheckEquipWakeUp() ? GetMinStarLvInfo().EquipWakeUpStarLv : 0;

    /// <summary>Star levels of the stage that the piece is in.</summary>
    public uint EquipMaxUpStarNum(GoodsInfo? info) =>
        info == null ? 0 : EquipMaxUpStarNum(info.GetEquipUpStarLvConfig?.WakeUpLv ?? 1, info.EquipPos);

    public uint EquipMaxUpStarNum(int wakeUpLv, EquipPosDefine equipPos) =>
        (uint)Tables.GetDictEquipStarLvConfig().RawList.Count(row => row.WakeUpLv == wakeUpLv && row.EquipType == (uint)equipPos);

    /// <summary>Attack speed is shown against that of the worn weapon.</summary>
    public void SetAttackStepVal(int attrId, ref float val)
    {
        if (attrId != ParamConfigMgr.Instance.GetIntParam(FuncIdDef.AttackStepID))
            return;
        var weapon = (WeaponType)(m_equipList[(int)EquipPosDefine.EquipWeapon].ConfigData?.EquipCfg?.WeaponType ?? 0);
        if (Tables.GetWeaponConfig(weapon) is { AttackSpeed: > 0 and var usual })
            val = (val - usual) / usual;
    }
}
