using static ResDef.FuncType;

namespace GameLogic;

/// <summary>The pets of a role, and which of them fight.</summary>
public sealed class PlayerPetData
{
    readonly OrderedDictionary<uint, PetInfo> m_dictGidPetMaps = [];
    uint m_firstFightPetGID, m_secondFightPetGID;

    /// <summary>Those that windows show stay the same objects; the others go.</summary>
    public void UpdateAll(CSPetDataRes all)
    {
        CSPetEntry[] pets = [.. all.PetList.Take(all.PetCnt)];
        foreach (uint gone in m_dictGidPetMaps.Keys.Except(pets.Select(pet => pet.PetGID)).ToArray()) m_dictGidPetMaps.Remove(gone);
        foreach (var pet in pets) UpdatePetData(pet);
        SetFightPetGID(all.FirstFightPetGID, all.SecondFightPetGID, true);
    }

    public void UpdatePetData(CSPetEntry data)
    {
        if (!m_dictGidPetMaps.TryGetValue(data.PetGID, out var pet)) m_dictGidPetMaps.Add(data.PetGID, pet = new());
        pet.UpdateInfo(data);
    }

    public void SetFightPetGID(uint first, uint second, bool needNotify)
    {
        (m_firstFightPetGID, m_secondFightPetGID) = (first, second);
        if (needNotify) GameEvent.Get<IPetUI>().UpdatePetData();
    }

    /// <summary>More values than pets are left out.</summary>
    public void UpdatePetFightValue(CSNotifyPetFightData data)
    {
        foreach (var one in data.PetList.Take((int)Math.Min(data.PetCnt, (uint)GetPetCnt()))) GetPetInfoByGid(one.PetGID)?.UpdatePetFight(one.Fight);
    }

    public PetInfo? GetPetInfoByGid(uint gid) => m_dictGidPetMaps.GetValueOrDefault(gid);
    public int GetPetCnt() => m_dictGidPetMaps.Count;
    public uint GetFightPetGID(PET_FIGHT_SLOT slot) => slot == PET_FIGHT_SLOT.PET_FIGHT_SECOND_SLOT ? m_secondFightPetGID : m_firstFightPetGID;
    public uint GetFightingPetPower() => (GetPetInfoByGid(m_firstFightPetGID)?.PetFight ?? 0) + (GetPetInfoByGid(m_secondFightPetGID)?.PetFight ?? 0);

    public List<PetInfo> GetAllPetInfos(bool getFightingPet, bool getPlacePet)
        => [.. m_dictGidPetMaps.Values.Where(pet => (getPlacePet || !pet.IsPlace) && (getFightingPet || pet.PetGID != m_firstFightPetGID && pet.PetGID != m_secondFightPetGID))];

    public void SortPetInfos(List<PetInfo> pets) => pets.SortBy(pet => (!pet.IsRarePet, !pet.IsVaried, -(int)pet.PetQuality, -(int)pet.PetPrefix, -(int)pet.PetLevel, pet.PetID));

    // ---- red dots
    public bool CheckHasPetCanFight() => GetAllPetInfos(false, false).Count > 0;
    public bool CheckPetCanFight() => CheckHasPetCanFight() && (m_firstFightPetGID == 0 && Ui.IsOpen(FUNC_TYPE_PET_FIRST_POS) || m_secondFightPetGID == 0 && Ui.IsOpen(FUNC_TYPE_PET_SECOND_POS));
    public bool CheckFirstFightPetCanLevelUp() => Ui.IsOpen(FUNC_TYPE_PET_FIRST_POS) && CanLevelUp(m_firstFightPetGID);
    public bool CheckSecondFightPetCanLevelUp() => Ui.IsOpen(FUNC_TYPE_PET_SECOND_POS) && CanLevelUp(m_secondFightPetGID);
    bool CanLevelUp(uint gid) => GetPetInfoByGid(gid) is { } pet && Ui.Can(NextLevel(pet));

    /// <summary>A pet never outgrows its master.</summary>
    public static Step NextLevel(PetInfo pet)
        => new(!pet.IsArrivedMostLevel() && pet.GetPetLvUpConsumeConfig != null, pet.PetLevel < Ui.Me?.Level, pet.GetPetLvUpConsumeConfig?.Consume[0] is { } food ? new(food.ItemID, food.ItemNum) : default);

    public string GetPetPrefixName(PrefixType prefix) => Ui.GetText(prefix switch
    {
        PrefixType.PREFIX_CHUSE => ID_LABEL_PET_CHUSE,
        PrefixType.PREFIX_YOUXIU => ID_LABEL_PET_YOUXIU,
        PrefixType.PREFIX_ZHUOYUE => ID_LABEL_PET_ZHUOYUE,
        _ => ID_LABEL_PET_PUTONG,
    });
}
