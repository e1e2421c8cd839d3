namespace GameLogic;

/// <summary>A piece of dragon gear, worn or in the bag.</summary>
public sealed class LongHunInfo(CSLongHunItemEntry entry)
{
    static LongHunConfigMgr Tables => LongHunConfigMgr.Instance;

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

    /// <summary>Extra attributes as they count on a piece of that make.</summary>
    public List<ResAttrImpactData> Extras(IEnumerable<CSExtraAttrEntry>? attrs, uint quality, uint prefix)
    {
        float reforged = Tables.GetEquipPrefixParamCfg(quality, prefix)?.ReforgeParam ?? 0;
        return
        [
            .. (attrs ?? [])
                .Where(attr => attr.ZhaoShiID == 0)
                .Select(attr => AttrHelper.Data(attr.AttrID, attr.AddType, attr.AttrValue * (1 + reforged))),
        ];
    }

    public List<ResAttrImpactData> Extras(IEnumerable<CSExtraAttrEntry>? attrs) => Extras(attrs, EquipQuality, EquipPrefix);

    public IEnumerable<uint> Stones => entry.EquipHoleStone.Take(entry.StoneCnt).Select(stone => stone.StoneID);

    public uint StoneIn(int hole) => entry.EquipHoleStone.Take(entry.StoneCnt).FirstOrDefault(stone => stone.HoleID == hole)?.StoneID ?? 0;

    /// <summary>A hole is open and empty, and a stone for it lies in the bag.</summary>
    public bool CanTakeStone =>
        (GetLongHunEquipConfig?.OpenHoleList ?? [])
            .Where(
                (hole, i) =>
                    hole.StoneType != 0
                    && Dragon >= hole.OpenLevel
                    && StoneIn(i + 1) == 0
                    && Tables.GetStoneConfigDict().RawList.Exists(row => row.Type == hole.StoneType && Game.Have(row.ItemID) > 0)
            )
            .Any();

    // ---- rows
    public LongHunEquipConfig? GetLongHunEquipConfig => Tables.GetLongHunEquipCfg(ItemID);
    public LongHunEquipPosDefine EquipPos => (LongHunEquipPosDefine)(GetLongHunEquipConfig?.Type ?? 0);
    public string EquipName => GetLongHunEquipConfig?.Name ?? "";

    /// <summary>With what reforging and the graver have made of it.</summary>
    public string FullName
    {
        get
        {
            string name = Ui.FullName(Tables.GetEquipPrefixParamCfg(EquipQuality, EquipPrefix)?.PrefixName ?? "", EquipName);
            return GetEquipMingKeSuitConfig is { } engraved ? $"{name} · {engraved.SuitName}" : name;
        }
    }

    /// <summary>What skin it is of; pieces of one place look alike.</summary>
    public static string GradeName(uint grade) =>
        UiCaptions.Translate(
            grade switch
            {
                1 => "石皮|Stony",
                2 => "玉皮|Jade",
                _ => "墨皮|Inky",
            }
        );

    public string EquipIcon => GetLongHunEquipConfig?.Icon ?? "";
    public uint PinJie => (uint)(GetLongHunEquipConfig?.PinJie ?? 0);
    public int WearMinLv => Math.Max(1, GetLongHunEquipConfig?.WearMinLv ?? 1);
    public ColorQuality Quality => (ColorQuality)EquipQuality;
    public LongHunEquipMingKeSuitCfg? GetEquipMingKeSuitConfig =>
        Tables.GetMingKeSuitCfg((uint)(GetLongHunEquipConfig?.MingKeSuitID ?? 0), MingKeSuitType);

    /// <summary>One, or none.</summary>
    public IEnumerable<LongHunEquipMingKeSuitCfg> Engraved => GetEquipMingKeSuitConfig is { } suit ? [suit] : [];

    LongHunEquipReforgeConfig? ReforgeRow(uint quality, uint prefix) => Tables.GetEquipReforgeCfg(PinJie, quality, prefix);

    static uint Dragon => Game.Me?.LongHunData.GetLongHunLevel() ?? 1;

    // ---- steps
    public Step LevelUp => LevelUpAt(Level);

    public Step LevelUpAt(uint level) => LongHunRules.Level(Tables.GetEquipUpLevelCfg(level), level, Dragon);

    public Step StarUp => LongHunRules.Star(Tables.GetUpStarLvCfg(EquipPos, EquipStarLv + 1), Dragon);
    public (byte Quality, byte Prefix) Reforged => LongHunRules.AfterReforging(entry.Quality, entry.Prefix);
    public Step Reforge => LongHunRules.Reforge(ReforgeRow(EquipQuality, EquipPrefix), ReforgeRow(Reforged.Quality, Reforged.Prefix));
    public Step Refine =>
        LongHunRules.Refine(
            ReforgeRow(EquipQuality, EquipPrefix),
            Tables.GetEquipPrefixParamCfg(EquipQuality, EquipPrefix)?.ExtraAttrNum > 0
        );
    public Step Engrave => LongHunRules.Engrave(Tables.GetMingKeActiveCfg((uint)(GetLongHunEquipConfig?.MingKeSuitID ?? 0)));

    /// <summary>
    /// What it leaves when taken apart: as it was found, and a part of what
    /// reforging and engraving have cost. That tells how many steps lower it began.
    /// Stones end with the day's measure.
    /// </summary>
    public (long Stones, long Back, long Gold, uint Graver, long Gravers) Leaves
    {
        get
        {
            var (quality, prefix, spent) = (EquipQuality, EquipPrefix, 0L);
            while (spent < entry.ReforgeUseQiHun && (quality, prefix) != (1, 1))
            {
                (quality, prefix) = prefix > 1 ? (quality, prefix - 1) : (quality - 1, (uint)LongHunRules.Prefixes);
                spent += ReforgeRow(quality, prefix)?.MoneyNum ?? 0;
            }
            var found = ReforgeRow(quality, prefix);
            var engraved = MingKeSuitType == 0 ? null : Tables.GetMingKeActiveCfg((uint)(GetLongHunEquipConfig?.MingKeSuitID ?? 0));
            return (
                found?.DecomposeMoneyNum ?? 0,
                (long)(entry.ReforgeUseQiHun * ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.LongHunEquipReforgeQiHunBackRate)),
                (found?.DecomposeGoldNum ?? 0) + (Tables.GetEquipUpLevelCfg(Level)?.DecomposeMoneyNum ?? 0),
                engraved?.ActiveItemID ?? 0,
                engraved?.DecomposeFanHuanCnt ?? 0
            );
        }
    }

    // ---- what it gives
    public List<ResAttrImpactData> Gives() => Gives(Level, EquipStarLv, entry.Quality, entry.Prefix);

    public List<ResAttrImpactData> Gives(uint level, uint star, byte quality, byte prefix) =>
        [
            .. LongHunRules.Gives(
                GetLongHunEquipConfig,
                Tables.GetEquipPrefixParamCfg(quality, prefix)?.LevelParam ?? 0,
                Tables.GetUpStarLvCfg(EquipPos, star)?.AttrAddRate ?? 0,
                level
            ),
        ];

    public float GetFight(uint level = 0) =>
        Gives(Math.Max(Level, level), EquipStarLv, entry.Quality, entry.Prefix)
            .Sum(attr => attr.Value * AttrDataConfigMgr.Instance.GetFightWeight(attr.DataType))
        + Extras(ExtraAttrs).Sum(attr => attr.Value * AttrDataConfigMgr.Instance.GetFightWeight(attr.DataType));
}
