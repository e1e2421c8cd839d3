namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "UpdateSacredEquipBagUI")]
public interface ISacredEquipUI
{
    void UpdateSacredEquipBagData(); // bag stored
    void UpdateSacredEquipTypeData(); // worn pieces stored
    void UpdateSacredEquipNormalData(); // currencies stored
    void ShowSacredEquipMainUI(); // opens the sacred equipment
    void SacredEquipResolveSuccess(); // pieces decomposed
    void ShowSacredEquipForgeUI(); // opens the forge
    void UpdateSacredEquipBagRedState(); // red marks of the bag
    void ShowSacredEquipResolveUI(); // opens the decomposing
    void UpdateSacredEquipResolveUI(); // choice for decomposing changed
    void CloseSacredEquipTipUI(); // closes the tip
}
