namespace GameLogic;

/// <summary>A piece of sacred gear, worn or in the bag.</summary>
public sealed class SacredEquipData(CSSacredItemEntry entry)
{
    static SacredEquipCfgMgr Tables => SacredEquipCfgMgr.Instance;
    static SacredEquipDataMgr Mine => SacredEquipDataMgr.Instance;

    /// <summary>One that nobody has yet.</summary>
    public static SacredEquipData Of(uint id, ColorQuality quality, SacredEquipBootyConfig? made) =>
        new(
            new()
            {
                ItemID = id,
                Level = Math.Max(1, made?.Level ?? 1),
                Quality = (byte)Math.Max(1, (int)quality),
                Prefix = (byte)Math.Max(1, made?.Prefix ?? 1),
            }
        );

    public uint ItemGId => entry.ItemGID;
    public uint ItemId => entry.ItemID;
    public int Level => entry.Level;
    public ColorQuality Quality => (ColorQuality)entry.Quality;
    public int Prefix => entry.Prefix;
    public bool IsLocked => entry.LockStatus != 0;

    /// <summary>Reforging has made it better than it was found.</summary>
    public bool IsRaised => entry.Quality > entry.InitQuality;
    public bool IsNew => entry.IsNew != 0;
    public List<ResAttrImpactData> Extras =>
        [
            .. entry
                .ExtraAttrData.ExtraAttrList.Take(entry.ExtraAttrData.ExtraAttrCount)
                .Select(attr => AttrHelper.Data(attr.AttrID, attr.AddType, attr.AttrValue)),
        ];

    public uint StoneIn(int hole) => entry.EquipHoleStone.Take(entry.StoneCnt).FirstOrDefault(stone => stone.HoleID == hole)?.StoneID ?? 0;

    IEnumerable<uint> Stones => entry.EquipHoleStone.Take(entry.StoneCnt).Select(stone => stone.StoneID);

    // ---- rows
    public SacredEquipConfig? SacredEquipCfg => Tables.GetSacredEquipCfg(ItemId);
    public string Name => SacredEquipCfg?.Name ?? "";
    public string IconName => ItemConfigData.BodyIcon(SacredEquipCfg?.Icon ?? "", SacredEquipCfg?.IconFemale ?? "");
    public SacredTypeDefine Type => (SacredTypeDefine)(SacredEquipCfg?.Type ?? 0);
    public int PinJie => SacredEquipCfg?.PinJie ?? 0;
    public int WearMinLv => SacredEquipCfg?.WearMinLv ?? 0;
    public int MaxUpLevel => Most?.MaxLevel ?? 0;
    public string PrefixName => Make(entry.Quality, entry.Prefix)?.PrefixName ?? "";
    public SacredEquipSuitConfig? SacredEquipSuitCfg => Tables.GetSacredEquipSuitCfg(SacredEquipCfg?.SuitID ?? 0);
    public SacredEquipOpenHoleConfig[] OpenHoleCfg => SacredEquipSteps.Holes(SacredEquipCfg);
    SacredEquipMaxUpLevelConfig? Most => Tables.GetSacredEquipMaxUpLevelCfg((uint)PinJie, (uint)entry.Quality);

    static SacredEquipPrefixParamConfig? Make(int quality, int prefix) => Tables.GetSacredEquipPrefixParamCfg((uint)quality, (uint)prefix);

    SacredEquipUpLevelConfig? LevelRow(int level) => Tables.GetSacredEquipUpLevelCfg((uint)Type, (uint)level);

    SacredReforgeDecomposeConfig? ReforgeRow(int quality, int prefix) =>
        Tables.GetSacredReforgeDecomposeCfg((uint)PinJie, (uint)quality, (uint)prefix);

    // ---- steps
    public Step LevelUp => LevelUpAt(Level);

    public Step LevelUpAt(int level) => SacredEquipSteps.Level(LevelRow(level), LevelRow(level + 1), Most);

    public (byte Quality, byte Prefix) Reforged => LongHunRules.AfterReforging((byte)entry.Quality, (byte)entry.Prefix);
    public Step Reforge => SacredEquipSteps.Reforge(ReforgeRow(entry.Quality, entry.Prefix), ReforgeRow(Reforged.Quality, Reforged.Prefix));

    /// <summary>A part of what its reforging has cost.</summary>
    public long Returned => (long)(entry.UpQualityConsume * ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.SacredEquipReforgeBackRate));

    /// <summary>Silver and copper that it leaves when taken apart.</summary>
    public (long Ore, long Gold) Leaves =>
        (
            (ReforgeRow(entry.InitQuality, entry.InitPrefix)?.DecomposeMoneyNum ?? 0)
                + Returned
                + (LevelRow(Level)?.Consume.ElementAtOrDefault(1)?.DecomposeMoneyNum ?? 0),
            ReforgeRow(entry.InitQuality, entry.InitPrefix)?.DecomposeGoldNum ?? 0
        );

    // ---- what it gives
    public List<ResAttrImpactData> Gives() => Gives(Level, entry.Quality, entry.Prefix);

    public List<ResAttrImpactData> Gives(int level, int quality, int prefix) =>
        [
            .. SacredEquipSteps.Gives(
                SacredEquipCfg,
                LevelRow(level),
                Tables.GetSacredEquipSeriesCfg((uint)PinJie, (uint)(SacredEquipCfg?.SerialNumber ?? 0), (uint)quality, (uint)Type),
                Make(quality, prefix)?.BaseAttrAddRate ?? 0
            ),
        ];

    /// <summary>What pieces worn together give: their own, their stones and their sets.</summary>
    public static List<ResAttrImpactData> Together(IReadOnlyCollection<SacredEquipData> worn) =>
        AttrSum.Of(
            [.. worn.SelectMany(piece => piece.Gives().Concat(piece.Extras))],
            [
                .. worn.SelectMany(piece => piece.Stones)
                    .Select(Tables.GetSacredStoneCfg)
                    .OfType<SacredStoneConfig>()
                    .SelectMany(row => row.ImpactData.Concat(row.SpecialImpactData)),
            ],
            [
                .. worn.GroupBy(piece => piece.SacredEquipSuitCfg)
                    .SelectMany(same =>
                        same.Key?.SuitActiveList.Where(step => step.Num > 0 && step.Num <= same.Count()).Select(step => step.ImpactData)
                        ?? []
                    ),
            ]
        );

    /// <param name="level">What it would take over from the piece in its place.</param>
    public int GetFight(int level = 0) =>
        (int)
            Math.Round(
                Gives(Math.Max(Level, level), entry.Quality, entry.Prefix)
                    .Concat(Extras)
                    .Sum(attr => attr.Value * AttrDataConfigMgr.Instance.GetFightWeight(attr.DataType))
            );

    public bool IsWear() => Mine.GetSacredEquipDataById(ItemGId) != null;

    public bool CanReplace() =>
        !IsWear()
        && Game.Me?.Level >= WearMinLv
        && (Mine.GetSacredEquipDataByType(Type) is not { } worn || GetFight(worn.Level) > worn.GetFight());
}
