namespace GameLogic;

/// <summary>A piece of dragon gear, worn or in the bag.</summary>
public sealed class LongHunInfo(CSLongHunItemEntry entry)
{
    static LongHunConfigMgr Cfg => LongHunConfigMgr.Instance;

    /// <summary>One that nobody has yet.</summary>
    public static LongHunInfo Of(uint id, ColorQuality quality) =>
        new(
            new()
            {
                ItemID = id,
                Level = 1,
                Quality = (byte)Math.Max(1, (int)quality),
                Prefix = 1,
            }
        );

    public uint ItemGID => entry.ItemGID;
    public uint ItemID => entry.ItemID;
    public uint Level => entry.Level;
    public uint EquipQuality => entry.Quality;
    public uint EquipPrefix => entry.Prefix;
    public uint EquipStarLv => entry.StarLv;
    public uint EquipWishVal => entry.WishVal;
    public bool EquipLockState => entry.IsLock != 0;
    public uint MingKeSuitType => (uint)entry.MingKeSuitType;
    public IEnumerable<CSExtraAttrEntry> ExtraAttrs => entry.ExtraAttrData.ExtraAttrList.Take(entry.ExtraAttrData.ExtraAttrCount);

    /// <summary>Refined attributes that wait for a decision; null: there are none.</summary>
    public IEnumerable<CSExtraAttrEntry>? RefinedAttrs =>
        entry.HaveXiLianTmpData == 0 ? null : entry.XiLianTmpExtraAttrData.ExtraAttrList.Take(entry.XiLianTmpExtraAttrData.ExtraAttrCount);

    public static List<ResAttrImpactData> Words(IEnumerable<CSExtraAttrEntry>? attrs) =>
        [.. (attrs ?? []).Select(attr => AttrHelper.Data(attr.AttrID, attr.AddType, attr.AttrValue))];

    public IEnumerable<uint> Stones => entry.EquipHoleStone.Take(entry.StoneCnt).Select(stone => stone.StoneID);

    public uint StoneIn(int hole) => entry.EquipHoleStone.Take(entry.StoneCnt).FirstOrDefault(stone => stone.HoleID == hole)?.StoneID ?? 0;

    /// <summary>A hole is open and empty, and a stone for it lies in the bag.</summary>
    public bool CanTakeStone =>
        (GetLongHunEquipConfig?.OpenHoleList ?? [])
            .Where(
                (hole, i) =>
                    hole.StoneType != 0
                    && Level >= hole.OpenLevel
                    && StoneIn(i + 1) == 0
                    && Cfg.GetStoneConfigDict().RawList.Exists(row => row.Type == hole.StoneType && Ui.Have(row.ItemID) > 0)
            )
            .Any();

    // ---- rows
    public LongHunEquipConfig? GetLongHunEquipConfig => Cfg.GetLongHunEquipCfg(ItemID);
    public LongHunEquipPosDefine EquipPos => (LongHunEquipPosDefine)(GetLongHunEquipConfig?.Type ?? 0);
    public string EquipName => GetLongHunEquipConfig?.Name ?? "";
    public string EquipIcon => GetLongHunEquipConfig?.Icon ?? "";
    public uint PinJie => (uint)(GetLongHunEquipConfig?.PinJie ?? 0);
    public int WearMinLv => Math.Max(1, GetLongHunEquipConfig?.WearMinLv ?? 1);
    public ColorQuality Quality => (ColorQuality)EquipQuality;
    public LongHunEquipMingKeSuitCfg? GetEquipMingKeSuitConfig =>
        Cfg.GetMingKeSuitCfg((uint)(GetLongHunEquipConfig?.MingKeSuitID ?? 0), MingKeSuitType);

    LongHunEquipReforgeConfig? ReforgeRow(uint quality, uint prefix) => Cfg.GetEquipReforgeCfg(PinJie, quality, prefix);

    static uint Dragon => Ui.Me?.LongHunData.GetLongHunLevel() ?? 1;

    // ---- steps
    public Step LevelUp => DragonGear.Level(Cfg.GetEquipUpLevelCfg(Level), Level, Dragon);
    public Step StarUp => DragonGear.Star(Cfg.GetUpStarLvCfg(EquipPos, EquipStarLv + 1), Dragon);
    public (byte Quality, byte Prefix) Reforged => DragonGear.AfterReforging(entry.Quality, entry.Prefix);
    public Step Reforge => DragonGear.Reforge(ReforgeRow(EquipQuality, EquipPrefix), ReforgeRow(Reforged.Quality, Reforged.Prefix));
    public Step Refine =>
        DragonGear.Refine(ReforgeRow(EquipQuality, EquipPrefix), Cfg.GetEquipPrefixParamCfg(EquipQuality, EquipPrefix)?.ExtraAttrNum > 0);
    public Step Engrave => DragonGear.Engrave(Cfg.GetMingKeActiveCfg((uint)(GetLongHunEquipConfig?.MingKeSuitID ?? 0)));

    /// <summary>Dragon stones and copper that it leaves when taken apart: as it was found, and a part of what reforging has cost. That tells how many steps lower it began.</summary>
    public (long Stones, long Gold) Leaves
    {
        get
        {
            var (quality, prefix, spent) = (EquipQuality, EquipPrefix, 0L);
            while (spent < entry.ReforgeUseQiHun && (quality, prefix) != (1, 1))
            {
                (quality, prefix) = prefix > 1 ? (quality, prefix - 1) : (quality - 1, (uint)DragonGear.Prefixes);
                spent += ReforgeRow(quality, prefix)?.MoneyNum ?? 0;
            }
            var found = ReforgeRow(quality, prefix);
            return (
                (found?.DecomposeMoneyNum ?? 0)
                    + (long)(entry.ReforgeUseQiHun * ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.LongHunEquipReforgeQiHunBackRate)),
                (found?.DecomposeGoldNum ?? 0) + (Cfg.GetEquipUpLevelCfg(Level)?.DecomposeMoneyNum ?? 0)
            );
        }
    }

    // ---- what it gives
    public List<ResAttrImpactData> Gives() => Gives(Level, EquipStarLv, entry.Quality, entry.Prefix);

    public List<ResAttrImpactData> Gives(uint level, uint star, byte quality, byte prefix) =>
        [
            .. DragonGear
                .Gives(
                    GetLongHunEquipConfig,
                    Cfg.GetEquipPrefixParamCfg(quality, prefix)?.ReforgeParam ?? 0,
                    Cfg.GetUpStarLvCfg(EquipPos, star)?.AttrAddRate ?? 0,
                    level
                )
                .Select(attr => AttrHelper.Data(attr.DataType, attr.AddType, attr.Value)),
        ];

    public float GetFight(uint level = 0) =>
        Gives(Math.Max(Level, level), EquipStarLv, entry.Quality, entry.Prefix)
            .Sum(attr => attr.Value * AttrDataConfigMgr.Instance.GetFightWeight(attr.DataType))
        + ExtraAttrs
            .Where(attr => attr.ZhaoShiID == 0)
            .Sum(attr => attr.AttrValue * AttrDataConfigMgr.Instance.GetFightWeight(attr.AttrID));
}
