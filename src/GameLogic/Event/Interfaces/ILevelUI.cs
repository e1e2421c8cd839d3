/*
 * UI events for levels: a chapter choice needs chapter, difficulty and section together, and rank
 * data travels with its event.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ILevelUI
{
    void OnSelectChapter(int chapterId, LevelDifficultType difficultType, int section);
    void ShowZevevOvavMainUI(CSPlayerRankData rankData);
    void OnUnlockNewChapterUIClose();
    void OnTargetGiftUIClose();
    void OnMijingTopRankDataChange(CSPlayerRankData rankData);
}
