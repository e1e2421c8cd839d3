namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ITianGongUI
{
    void TianGongDataChange(); // heavenly works changed
    void ShowTianGongUI(); // opens the heavenly works
    void SetCurSelectTianGong(uint tianGongID); // work selected
    void UpdateTianGongSublimationData(); // tempered or broken through
}
