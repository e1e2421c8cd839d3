namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ILevelUI
{
    void OnSelectChapter(int chapterId, LevelDifficultType difficultType, int section); // chapter or section selected
    void ShowZevevOvavMainUI(CSPlayerRankData rankData); // opens ZevevOvav
    void OnUnlockNewChapterUIClose(); // new-chapter window closed
    void OnTargetGiftUIClose(); // target-gift window closed
    void OnMijingTopRankDataChange(CSPlayerRankData rankData); // secret-realm ranking stored
}
