namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ITianGongUI
{
    void TianGongDataChange();
    void ShowTianGongUI();
    void SetCurSelectTianGong(uint tianGongID);
    void UpdateTianGongSublimationData(); // tempered or broken through
}
