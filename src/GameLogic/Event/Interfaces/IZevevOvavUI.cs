namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IZevevOvavUI
{
    void OnZevevOvavRankUIShow(); // ranking opened
    void OnZevevOvavRankUIClose(); // ranking closed
    void OnZevevOvavAwardUIShow(); // rewards opened
    void OnZevevOvavAwardUIClose(); // rewards closed
    void OnZevevOvavRuleUIShow(); // rules opened
    void OnZevevOvavRuleUIClose(); // rules closed
    void OnPlayerRankChanged(); // ranking stored
    void OnZevevOvavTopDataUpdate(CSPlayerRankData data); // first of the ranking
}
