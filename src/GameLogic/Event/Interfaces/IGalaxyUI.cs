/*
 * UI events for the galaxy: windows open by galaxyID or composeType, while changes and bulk
 * compounds are signalled without data.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IGalaxyUI
{
    void ShowGalaxyUI();
    void ShowGalaxyBaseUI(uint galaxyID);
    void ShowCopoundTipsUI(uint composeType); // opens the composing of many
    void OnGalaxyChanged();
    void OnMultyItemCompound();
    void ShowRuleUI(string content);
    void CloseEffect_GuoChang();
}
