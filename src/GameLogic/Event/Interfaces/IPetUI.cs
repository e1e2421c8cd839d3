/*
 * UI events for pets: growth, compounding, skills, domestication and the altar. Most name the pet
 * by petGid, so listeners can ignore other pets.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IPetUI
{
    void UpdatePetData();
    void PetLvUpResult(uint petGid);
    void PetResetSuccess(uint petGid);
    void ShowSelectPetChange(uint petGid);
    void CloseSelectPetChange();
    void PetCompoundResult(bool success, uint petGid);
    /// <summary>
    /// takes the pet before and after, so the window can compare both.
    /// </summary>
    void ShowPetCompoundResultUI(PetInfo curInfo, PET_QUALITY_UP_RET ret, PetInfo preInfo);
    void PetDomesticateDataChange();
    void PetBagSkillChange();
    /// <summary>
    /// succeed is a byte here, not a bool as in PetCompoundResult.
    /// </summary>
    void PetSkillCompoundFinish(byte succeed, uint skillId);
    void ShowPetUIModel(bool isShow);
    void ShowProcessSlideEffect(); // task effect arrived
    void DomesticateLevelUp();
    void FreshPetAltarSelectLight(uint altarId); // altar tapped
    void FreshAltarSelectPet(uint petGid); // pet for the altar tapped
    void OnClosePetInfoPage();
}
