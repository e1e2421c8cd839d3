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
    public bool IsVaried => m_entry.IsVaried != 0;
    public bool IsLocked => m_entry.IsLock == 1;
    public bool IsPlace => m_entry.IsPlace != 0;

    /// <summary>What it gives, besides its own grade, when another one eats it.</summary>
    public uint PetTotalScore => (uint)(ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.PetSwallowRate) * m_entry.TotalScore);

    static PetConfigMgr Cfg => PetConfigMgr.Instance;
    public PetBaseConfig? GetPetBaseConfig => Cfg.GetPetBaseConfig(PetID);
    public PetQualityConfig? GetPetQualityConfig => Cfg.GetPetQualityConfig(PetID, PetQuality, PetPrefix);
    public PetLvUpConsumeConfig? GetPetLvUpConsumeConfig => Cfg.GetPetLvUpConfig(PetLevel);
    public PetComposeConfig? GetPetComposeConfig => Cfg.GetPetCompoundConfig(PetQuality, PetPrefix);
    public PetComposeConfig? GetInitComposeConfig() => m_entry is { InitQuality: > 0, InitPrefix: > 0 } ? Cfg.GetPetCompoundConfig(m_entry.InitQuality, m_entry.InitPrefix) : GetPetComposeConfig;

    public bool IsRarePet => GetPetBaseConfig?.IsRarePet > 0;
    public bool IsMaxQualityAndPrefix() => PetQuality == BestQuality && PetPrefix == (uint)PrefixType.PREFIX_ZHUOYUE;
    public bool IsArrivedMostLevel() => PetLevel >= GetPetQualityConfig?.MaxLevel;
    public static bool IsFighting(uint petGid) => Ui.Me?.PetData is { } pets && (pets.GetFightPetGID(PET_FIGHT_SLOT.PET_FIGHT_FIRST_SLOT) == petGid || pets.GetFightPetGID(PET_FIGHT_SLOT.PET_FIGHT_SECOND_SLOT) == petGid);

    public void UpdateInfo(CSPetEntry entry) => (m_entry, PetFight) = (entry, entry.Fight);
    public void UpdatePetFight(uint fight) => PetFight = fight;

    /// <summary>What it gives at a level.</summary>
    public List<ResAttrImpactData> AttrsAt(uint level)
        => [.. (GetPetQualityConfig?.Attr ?? []).Where(attr => attr.DataType != 0).Select(attr => AttrHelper.Data(attr.DataType, attr.AddType, attr.Value + attr.LvAddValue * level))];
}
