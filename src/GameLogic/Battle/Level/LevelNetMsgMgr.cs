namespace GameLogic;

/// <summary>What the client asks and hears about chapters and their stages.</summary>
public sealed partial class LevelNetMsgMgr : NetModule<LevelNetMsgMgr>
{
    public void StartChapterReq(int chapterID, LevelDifficultType difficult, int section = 0)
        => Request(new CSStartChapterReq { Chapter = new() { ChapterID = chapterID, Difficult = (int)difficult, Section = section } });
}
