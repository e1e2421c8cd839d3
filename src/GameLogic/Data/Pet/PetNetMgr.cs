namespace GameLogic;

/// <summary>What the player asks for his pets.</summary>
public sealed class PetNetMgr : NetModule<PetNetMgr>
{
    static PlayerPetData? Pets => Ui.Me?.PetData;

    public override void Init()
    {
        On<CSPetDataRes>(m => Pets?.UpdateAll(m));
        On<CSNotifyPetFightData>(m => Pets?.UpdatePetFightValue(m));
    }

    /// <summary>The answer is heard as any other list of pets.</summary>
    public void PetDataReq() => Send(new CSPetDataReq());
    public void PetFightReq(uint petGid, PET_FIGHT_SLOT slot) => Request(new CSPetFightReq { PetGID = petGid, Slot = (byte)slot }, m => Pets?.SetFightPetGID(m.FirstFightPetGID, m.SecondFightPetGID, true));
    public void PetRestReq(PET_FIGHT_SLOT slot) => Request(new CSPetRestReq { Slot = (byte)slot }, m => Pets?.SetFightPetGID(m.FirstFightPetGID, m.SecondFightPetGID, true));
    public void PetLockReq(uint petGid, bool bLock) => Request(new CSPetLockReq { PetGID = petGid, IsLock = (byte)(bLock ? 1 : 0) });
    public void PetLvUpReq(uint petGid, Action? grown = null) => Request(new CSPetLvUpReq { PetGID = petGid }, m => Take(m.PetEntry, grown));
    public void PetResetReq(uint petGid) => Request(new CSPetResetReq { PetGID = petGid }, m => Take(m.PetEntry, () => GameEvent.Get<IPetUI>().PetResetSuccess(m.PetEntry.PetGID)));

    public void PetComboundReq(IReadOnlyCollection<uint> petGidList, uint mainPetGid, Action? grown = null)
        => Request(new CSPetQualityUpReq { MainPetGID = mainPetGid, PetCnt = (byte)petGidList.Count, PetGIDList = [.. petGidList] }, m => Take(m.MainPet, grown));

    static void Take(CSPetEntry pet, Action? then)
    {
        Pets?.UpdatePetData(pet);
        GameEvent.Get<IPetUI>().UpdatePetData();
        then?.Invoke();
    }
}
