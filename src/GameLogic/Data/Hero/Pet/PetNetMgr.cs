namespace GameLogic;

/// <summary>What the player asks for his pets.</summary>
public sealed class PetNetMgr : NetModule<PetNetMgr>
{
    public const int MostPets = 200,
        MostCakes = 10;

    static PlayerPetData? Pets => Game.Me?.PetData;

    public override void Init()
    {
        On<CSPetDataRes>(m => Pets?.UpdateAll(m));
        On<CSNotifyPetFightData>(m => Pets?.UpdatePetFightValue(m));
        On<CSPetAltarDataRes>(m => Pets?.UpdatePetAltarData(m));
        On<CSNotifyPetSkillBagData>(m => Pets?.UpdatePetSkillData(m));
        On<CSNotifyPetDomesticateData>(m => Pets?.Taming.Init(m));
    }

    /// <summary>The answer is heard as any other list of pets.</summary>
    public void PetDataReq() => Send(new CSPetDataReq());

    public void PetAltarDataReq() => Send(new CSPetAltarDataReq());

    public void PetFightReq(uint petGid, PET_FIGHT_SLOT slot) =>
        Request(new CSPetFightReq { PetGID = petGid, Slot = (byte)slot }, m =>
            Pets?.SetFightPetGID(m.FirstFightPetGID, m.SecondFightPetGID, true)
        );

    public void PetRestReq(PET_FIGHT_SLOT slot) =>
        Request(new CSPetRestReq { Slot = (byte)slot }, m => Pets?.SetFightPetGID(m.FirstFightPetGID, m.SecondFightPetGID, true));

    public void PetLockReq(uint petGid, bool bLock) => Request(new CSPetLockReq { PetGID = petGid, IsLock = (byte)(bLock ? 1 : 0) });

    public void PetLvUpReq(uint petGid, Action? grown = null) =>
        Request(new CSPetLvUpReq { PetGID = petGid }, m => Take(m.PetEntry, grown));

    public void PetResetReq(uint petGid) =>
        Request(new CSPetResetReq { PetGID = petGid }, m =>
            Take(m.PetEntry, () => GameEvent.Get<IPetUI>().PetResetSuccess(m.PetEntry.PetGID))
        );

    /// <param name="cakes">Stacks of the bag; each goes as a whole.</param>
    public void PetComboundReq(IEnumerable<uint> petGidList, IEnumerable<GoodsInfo> cakes, PetInfo main, Action? grown = null)
    {
        uint[] pets = [.. petGidList.Take(MostPets)];
        CSPetQualityUpItemInfo[] items =
        [
            .. cakes.Take(MostCakes).Select(cake => new CSPetQualityUpItemInfo { ItemID = cake.ItemID, ItemCnt = (uint)cake.ItemNum }),
        ];
        var before = main.Copy();
        Request(
            new CSPetQualityUpReq
            {
                MainPetGID = main.PetGID,
                PetCnt = (byte)pets.Length,
                PetGIDList = pets,
                UseItemCnt = (byte)items.Length,
                UseItemInfo = items,
            },
            m =>
            {
                Take(m.MainPet, grown);
                if ((main.PetQuality, main.PetPrefix) != (before.PetQuality, before.PetPrefix))
                    GameEvent.Get<IPetUI>().ShowPetCompoundResultUI(main, (PET_QUALITY_UP_RET)m.QualityUpRet, before);
            }
        );
    }

    // ---- tricks; the new state arrives by itself
    public void EquipPetSkillReq(uint petGid, uint skillId, uint slotId) =>
        Request(
            new CSPetEquipSkillReq
            {
                PetGID = petGid,
                SkillID = skillId,
                SlotID = slotId,
            }
        );

    public void PetUnEquipSkillReq(uint petGid, uint slotId) => Request(new CSPetUnEquipSkillReq { PetGID = petGid, SlotID = slotId });

    public void PetSkillCompoundReq(uint[] skills) =>
        Request(new CSPetSkillComposeReq { SkillNum = (ushort)skills.Length, SkillList = skills }, m =>
            GameEvent.Get<IPetUI>().PetSkillCompoundFinish(m.Ret, m.SkillID)
        );

    // ---- taming
    /// <param name="pleased">Shows what that has brought.</param>
    public void PetDomesticateTaskReq(uint taskId, Action<CSBootyAwardList> pleased) =>
        Request(new CSReceivePetDomesticateTaskReq { TaskID = taskId }, reply => pleased(reply.BootyAwardList), awards: false);

    public void DomesticateLevelUpReq(Action risen) => Request(new CSPetDomesticateLvUpReq(), _ => risen());

    // ---- altars
    public void PetAltarPlaceReq(uint altarId, uint petGid, Action placed) =>
        Request(new CSPetAltarPlaceReq { AltarID = altarId, PetGID = petGid }, _ => placed());

    public void PetAltarRemoveReq(uint altarId) => Request(new CSPetAltarRemoveReq { AltarID = altarId });

    static void Take(CSPetEntry pet, Action? then)
    {
        Pets?.UpdatePetData(pet);
        GameEvent.Get<IPetUI>().UpdatePetData();
        then?.Invoke();
    }
}
