namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IPetUI
{
    void UpdatePetData(); // pets changed
    void PetLvUpResult(uint petGid); // outcome of a level-up
    void PetResetSuccess(uint petGid); // pet reset
    void ShowSelectPetChange(uint petGid); // opens the exchange of fighters
    void CloseSelectPetChange(); // closes the exchange of fighters
    void PetCompoundResult(bool success, uint petGid); // outcome of merging pets
    void ShowPetCompoundResultUI(PetInfo curInfo, PET_QUALITY_UP_RET ret, PetInfo preInfo); // opens the merged pet
    void PetDomesticateDataChange(); // domestication stored
    void PetBagSkillChange(); // pet skills stored
    void PetSkillCompoundFinish(byte succeed, uint skillId); // outcome of merging skills
    void ShowPetUIModel(bool isShow); // pet model on or off
    void ShowProcessSlideEffect(); // task effect arrived
    void DomesticateLevelUp(); // domestication task done
    void FreshPetAltarSelectLight(uint altarId); // altar tapped
    void FreshAltarSelectPet(uint petGid); // pet for the altar tapped
    void OnClosePetInfoPage(); // pet page closed
}
