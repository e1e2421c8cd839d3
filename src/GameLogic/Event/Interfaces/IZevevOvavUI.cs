namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IZevevOvavUI
{
    void OnZevevOvavRankUIShow();
    void OnZevevOvavRankUIClose();
    void OnZevevOvavAwardUIShow();
    void OnZevevOvavAwardUIClose();
    void OnZevevOvavRuleUIShow();
    void OnZevevOvavRuleUIClose();
    void OnPlayerRankChanged();
    void OnZevevOvavTopDataUpdate(CSPlayerRankData data);
}
