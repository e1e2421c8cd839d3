/*
 * UI events for sacred equipment: bag, type and currency data refresh separately, as do the red
 * dot and the decomposing choice.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "UpdateSacredEquipBagUI")]
public interface ISacredEquipUI
{
    void UpdateSacredEquipBagData();
    void UpdateSacredEquipTypeData();
    void UpdateSacredEquipNormalData(); // currencies stored
    void ShowSacredEquipMainUI();
    /// <summary>
    /// signals success only and does not name the pieces.
    /// </summary>
    void SacredEquipResolveSuccess();
    void ShowSacredEquipForgeUI();
    void UpdateSacredEquipBagRedState();
    void ShowSacredEquipResolveUI();
    void UpdateSacredEquipResolveUI(); // choice for decomposing changed
    void CloseSacredEquipTipUI();
}
