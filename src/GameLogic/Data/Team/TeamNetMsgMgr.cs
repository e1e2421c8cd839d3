namespace GameLogic;

/// <summary>Requests of battle teams. Who is alone is his own team.</summary>
public sealed class TeamNetMsgMgr : NetModule<TeamNetMsgMgr>
{
    public void TeamChangeSelectChapterReq(int chapterId, LevelDifficultType difficulty, int section)
        => Request(new CSTeamChangeSelectChapterReq { Chapter = new() { ChapterID = chapterId, Difficult = (int)difficulty, Section = section } },
            _ => SelectChapterDataMgr.Instance.ChangeSelectChpater(chapterId, difficulty, section));
}
