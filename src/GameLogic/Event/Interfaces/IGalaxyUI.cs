namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IGalaxyUI
{
    void ShowGalaxyUI(); // opens the galaxies
    void ShowGalaxyBaseUI(uint galaxyID); // opens a galaxy
    void ShowCopoundTipsUI(uint composeType); // opens the composing of many
    void OnGalaxyChanged(); // galaxies refreshed
    void OnMultyItemCompound(); // many composed
    void ShowRuleUI(string content); // opens a rule text
    void CloseEffect_GuoChang(); // closes the transition effect
}
