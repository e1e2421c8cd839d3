using static ResDef.FuncType;

namespace GameLogic;

/// <summary>The pets of a role, and which of them fight.</summary>
public sealed class PlayerPetData
{
    readonly OrderedDictionary<uint, PetInfo> m_dictGidPetMaps = [];
    readonly Dictionary<uint, uint> m_altars = [];
    uint m_firstFightPetGID,
        m_secondFightPetGID;

    public PetDomesticateData Taming { get; } = new();

    /// <summary>Books of tricks, those of one kind together.</summary>
    public IReadOnlyList<CSPetSkillEntry> Books { get; private set; } = [];

    /// <summary>Those that windows show stay the same objects; the others go.</summary>
    public void UpdateAll(CSPetDataRes all)
    {
        CSPetEntry[] pets = [.. all.PetList.Take(all.PetCnt)];
        foreach (uint gone in m_dictGidPetMaps.Keys.Except(pets.Select(pet => pet.PetGID)).ToArray())
            m_dictGidPetMaps.Remove(gone);
        foreach (var pet in pets)
            UpdatePetData(pet);
        SetFightPetGID(all.FirstFightPetGID, all.SecondFightPetGID, true);
    }

    public void UpdatePetData(CSPetEntry data)
    {
        if (!m_dictGidPetMaps.TryGetValue(data.PetGID, out var pet))
            m_dictGidPetMaps.Add(data.PetGID, pet = new());
        pet.UpdateInfo(data);
    }

    public void SetFightPetGID(uint first, uint second, bool needNotify)
    {
        (m_firstFightPetGID, m_secondFightPetGID) = (first, second);
        if (needNotify)
            GameEvent.Get<IPetUI>().UpdatePetData();
    }

    /// <summary>More values than pets are left out.</summary>
    public void UpdatePetFightValue(CSNotifyPetFightData data)
    {
        foreach (var one in data.PetList.Take((int)Math.Min(data.PetCnt, (uint)GetPetCnt())))
            GetPetInfoByGid(one.PetGID)?.UpdatePetFight(one.Fight);
    }

    public PetInfo? GetPetInfoByGid(uint gid) => m_dictGidPetMaps.GetValueOrDefault(gid);

    public int GetPetCnt() => m_dictGidPetMaps.Count;

    public uint GetFightPetGID(PET_FIGHT_SLOT slot) =>
        slot == PET_FIGHT_SLOT.PET_FIGHT_SECOND_SLOT ? m_secondFightPetGID : m_firstFightPetGID;

    public bool IsFighting(uint gid) => gid != 0 && (gid == m_firstFightPetGID || gid == m_secondFightPetGID);

    public uint GetFightingPetPower() =>
        (GetPetInfoByGid(m_firstFightPetGID)?.PetFight ?? 0) + (GetPetInfoByGid(m_secondFightPetGID)?.PetFight ?? 0);

    public List<PetInfo> GetAllPetInfos(bool getFightingPet, bool getPlacePet) =>
        [
            .. m_dictGidPetMaps.Values.Where(pet =>
                (getPlacePet || !pet.IsPlace) && (getFightingPet || pet.PetGID != m_firstFightPetGID && pet.PetGID != m_secondFightPetGID)
            ),
        ];

    public void SortPetInfos(List<PetInfo> pets) =>
        pets.SortBy(pet => (!pet.IsRarePet, !pet.IsVaried, -(int)pet.PetQuality, -(int)pet.PetPrefix, -(int)pet.PetLevel, pet.PetID));

    // ---- tricks
    public void UpdatePetSkillData(CSNotifyPetSkillBagData data)
    {
        Books = [.. data.SkillGridList.Take((int)data.SkillGridCnt)];
        GameEvent.Get<IPetUI>().PetBagSkillChange();
    }

    /// <summary>It knows as many of that kind as it can.</summary>
    public bool IsCanLimitEquipSkill(uint petGid, uint skillId)
    {
        var cfg = PetConfigMgr.Instance;
        return GetPetInfoByGid(petGid) is { } pet
            && pet.PetSkillSlotEntries.Count(own =>
                own.SkillID != 0 && cfg.GetSkillTypeBySkillId(own.SkillID) == cfg.GetSkillTypeBySkillId(skillId)
            ) >= cfg.GetSkillMaxEquipNum(skillId);
    }

    public bool CanLearn(PetInfo pet) =>
        Enumerable.Range(0, (int)pet.SlotCount).Any(slot => pet.IsSlotOpen((uint)slot) && pet.SkillIn((uint)slot) == null)
        && Books.Any(book => !IsCanLimitEquipSkill(pet.PetGID, book.SkillID));

    // ---- altars
    public void UpdatePetAltarData(CSPetAltarDataRes all)
    {
        m_altars.Clear();
        foreach (var altar in all.AltarList.Take((int)all.AltarCnt))
            m_altars[altar.AltarID] = altar.PetGID;
        GameEvent.Get<IPetUI>().UpdatePetData();
    }

    public PetInfo? OnAltar(uint altar) => GetPetInfoByGid(m_altars.GetValueOrDefault(altar));

    public int ActiveAltars => m_altars.Count;

    /// <summary>Of each kind only one can sit there.</summary>
    bool CheckCanTypeAndArrived(PetInfo pet, uint altar) =>
        !m_altars.Any(other =>
            other.Key != altar && GetPetInfoByGid(other.Value)?.GetPetBaseConfig?.PetType == pet.GetPetBaseConfig?.PetType
        );

    public List<PetInfo> GetAltarCanPlacePet(PetAltarConfig altar) =>
        Game.Me?.Level < altar.UnlockLevel
            ? []
            : GetAllPetInfos(false, false)
                .FindAll(pet =>
                    pet.GetPetBaseConfig is { } kind
                    && CheckCanTypeAndArrived(pet, altar.AltarID)
                    && PetRules.Fits(altar, kind, (int)pet.PetQuality, (int)pet.PetLevel, pet.IsVaried)
                );

    public bool CheckPetAltarRed() =>
        Game.IsOpen(FUNC_TYPE_PET_ALTAR)
        && PetConfigMgr
            .Instance.GetAllPetAltarConfigs()
            .Exists(altar => OnAltar(altar.AltarID) == null && GetAltarCanPlacePet(altar).Count > 0);

    // ---- red dots
    public bool CheckHasPetCanFight() => GetAllPetInfos(false, false).Count > 0;

    public bool CheckPetCanFight() =>
        CheckHasPetCanFight()
        && (
            m_firstFightPetGID == 0 && Game.IsOpen(FUNC_TYPE_PET_FIRST_POS)
            || m_secondFightPetGID == 0 && Game.IsOpen(FUNC_TYPE_PET_SECOND_POS)
        );

    public bool CheckFirstFightPetCanLevelUp() => Game.IsOpen(FUNC_TYPE_PET_FIRST_POS) && CanLevelUp(m_firstFightPetGID);

    public bool CheckSecondFightPetCanLevelUp() => Game.IsOpen(FUNC_TYPE_PET_SECOND_POS) && CanLevelUp(m_secondFightPetGID);

    public bool CheckFightersCanLearn() =>
        GetPetInfoByGid(m_firstFightPetGID) is { } first && CanLearn(first)
        || GetPetInfoByGid(m_secondFightPetGID) is { } second && CanLearn(second);

    /// <summary>Only those that fight call for levels and tricks.</summary>
    public bool HasRed(PetInfo pet) => PetInfo.IsFighting(pet.PetGID) && (Game.Can(NextLevel(pet)) || CanLearn(pet));

    /// <summary>Something can be done for them.</summary>
    public bool NeedRed() =>
        CheckPetCanFight()
        || CheckFirstFightPetCanLevelUp()
        || CheckSecondFightPetCanLevelUp()
        || CheckFightersCanLearn()
        || Taming.NeedRed()
        || CheckPetAltarRed();

    bool CanLevelUp(uint gid) => GetPetInfoByGid(gid) is { } pet && Game.Can(NextLevel(pet));

    /// <summary>A pet never outgrows its master.</summary>
    public static Step NextLevel(PetInfo pet) =>
        new(
            !pet.IsArrivedMostLevel() && pet.GetPetLvUpConsumeConfig != null,
            pet.PetLevel < Game.Me?.Level,
            pet.GetPetLvUpConsumeConfig?.Consume[0] is { } food ? new(food.ItemID, food.ItemNum) : default
        );

    public string GetPetPrefixName(PrefixType prefix) =>
        Ui.GetText(
            prefix switch
            {
                PrefixType.PREFIX_CHUSE => ID_LABEL_PET_CHUSE,
                PrefixType.PREFIX_YOUXIU => ID_LABEL_PET_YOUXIU,
                PrefixType.PREFIX_ZHUOYUE => ID_LABEL_PET_ZHUOYUE,
                _ => ID_LABEL_PET_PUTONG,
            }
        );
}
