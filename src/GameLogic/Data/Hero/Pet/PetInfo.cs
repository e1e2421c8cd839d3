namespace GameLogic;

/// <summary>One pet, as the server last described it.</summary>
public sealed class PetInfo
{
    const uint BestQuality = 6;

    CSPetEntry m_entry = new();

    public uint PetGID => m_entry.PetGID;
    public uint PetID => m_entry.PetID;
    public uint PetQuality => m_entry.Quality;
    public uint PetPrefix => m_entry.Prefix;
    public uint PetLevel => m_entry.Level;
    public uint PetFight { get; private set; }
    public uint PetScore => m_entry.Score;
    public string Picture => (IsVaried ? GetPetBaseConfig?.VariationIcon : GetPetBaseConfig?.Icon) ?? "";
    public uint Model => (IsVaried ? GetPetBaseConfig?.VariationModelID : GetPetBaseConfig?.ModelID) ?? 0;
    public string Name => (IsVaried ? Ui.GetText(ID_LABEL_PET_VARIED) + UiCaptions.Translate("·| ") : "") + GetPetBaseConfig?.PetName;
    public bool IsVaried => m_entry.IsVaried != 0;
    public bool IsLocked => m_entry.IsLock == 1;
    public bool IsPlace => m_entry.IsPlace != 0;

    /// <summary>What it gives, besides its own grade, when another one eats it.</summary>
    public uint PetTotalScore => (uint)(ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.PetSwallowRate) * m_entry.TotalScore);

    static PetConfigMgr Tables => PetConfigMgr.Instance;
    public PetBaseConfig? GetPetBaseConfig => Tables.GetPetBaseConfig(PetID);
    public PetQualityConfig? GetPetQualityConfig => Tables.GetPetQualityConfig(PetID, PetQuality, PetPrefix);
    public PetLvUpConsumeConfig? GetPetLvUpConsumeConfig => Tables.GetPetLvUpConfig(PetLevel);
    public PetComposeConfig? GetPetComposeConfig => Tables.GetPetCompoundConfig(PetQuality, PetPrefix);

    public PetComposeConfig? GetInitComposeConfig() =>
        m_entry is { InitQuality: > 0, InitPrefix: > 0 }
            ? Tables.GetPetCompoundConfig(m_entry.InitQuality, m_entry.InitPrefix)
            : GetPetComposeConfig;

    public bool IsRarePet => GetPetBaseConfig?.IsRarePet > 0;
    public static readonly (uint Quality, uint Prefix) Top = (BestQuality, (uint)PrefixType.PREFIX_ZHUOYUE);

    public bool IsMaxQualityAndPrefix() => (PetQuality, PetPrefix) == Top;

    public static (uint Quality, uint Prefix) After(uint quality, uint prefix)
    {
        if ((quality, prefix) == Top)
            return Top;
        if (prefix == Top.Prefix)
            return (quality + 1, 1);
        return (quality, prefix + 1);
    }

    /// <summary>How far so many points would carry it.</summary>
    public (uint Quality, uint Prefix) Reaches(uint points)
    {
        var at = (Quality: PetQuality, Prefix: PetPrefix);
        while (
            at != Top && Tables.GetPetCompoundConfig(at.Quality, at.Prefix) is { QualityUpNeedScore: > 0 and var need } && points >= need
        )
        {
            points -= need;
            at = After(at.Quality, at.Prefix);
        }
        return at;
    }

    /// <summary>The next quality in which it finds more in itself, and how much more; null: there is none.</summary>
    public (uint Quality, uint More)? NextGifts
    {
        get
        {
            uint now = GetPetQualityConfig?.AttachAttrCnt ?? 0;
            for (uint quality = PetQuality + 1; quality <= BestQuality; quality++)
                if (Tables.GetPetQualityConfig(PetID, quality, PetPrefix)?.AttachAttrCnt is { } then && then > now)
                    return (quality, then - now);
            return null;
        }
    }

    public bool IsArrivedMostLevel() => PetLevel >= GetPetQualityConfig?.MaxLevel;

    public static bool IsFighting(uint petGid) => Game.Me?.PetData.IsFighting(petGid) == true;

    /// <summary>As it is now, whatever becomes of it.</summary>
    public PetInfo Copy() => (PetInfo)MemberwiseClone();

    public void UpdateInfo(CSPetEntry entry) => (m_entry, PetFight) = (entry, entry.Fight);

    public void UpdatePetFight(uint fight) => PetFight = fight;

    // ---- tricks
    public IReadOnlyList<CSPetSkillSlotEntry> PetSkillSlotEntries => m_entry.SkillSlotList;
    public uint SlotCount => (IsVaried ? GetPetBaseConfig?.VariedSkillSlotCnt : GetPetBaseConfig?.SkillSlotCnt) ?? 0;

    public PetSkillConfig? SkillIn(uint slot) =>
        Tables.GetPetSkillConfig(m_entry.SkillSlotList.FirstOrDefault(entry => entry.SlotID == slot)?.SkillID ?? 0);

    public bool IsSlotOpen(uint slot) => slot < SlotCount && PetLevel >= GetPetBaseConfig?.OpenSkillSlotLev[slot];

    /// <summary>What it was born with; strange ones have more of it.</summary>
    public IEnumerable<PetTalentConfig> Talents =>
        m_entry.VariedSkillList.Prepend(PetID).Select(Tables.GetPetTalentConfig).OfType<PetTalentConfig>();

    IEnumerable<PetSkillConfig?> Tricks => m_entry.SkillSlotList.Select(entry => Tables.GetPetSkillConfig(entry.SkillID));

    /// <summary>How hard it strikes beside its master.</summary>
    public long Bite => PetRules.Bite(Game.Me?.AttrData.Damage ?? 0, (int)PetQuality, Game.Me?.PetData.Taming.Row, Tricks);

    /// <summary>What it gives at a level.</summary>
    public List<ResAttrImpactData> AttrsAt(uint level) => AttrsAt(level, Game.Me?.PetData.Taming.Row);

    /// <param name="taming">What its master has reached with all his pets.</param>
    public List<ResAttrImpactData> AttrsAt(uint level, DomesticateLevelConfig? taming) =>
        AttrSum.Of(
            [.. PetRules.Lends(GetPetQualityConfig, level, taming, Talents, Tricks)],
            [.. m_entry.AttachAttrList.Select(gift => AttrHelper.Data((short)gift.AttrID, (byte)gift.AddType, gift.AttrVal))]
        );
}
