namespace GameLogic;

/// <summary>What the level page remembers of a role, and marks of things done once.</summary>
public sealed class ActorSaveData : BaseClientData
{
    [Saved("LastSelectChapterID")]
    public int LastSelectChapterID = -1;

    [Saved("LastSelectDifficult")]
    public int LastSelectDifficult = 1;

    [Saved("HavePassGuide")]
    public int HavePassGuide;

    [Saved("IsNeedShowFirstCharge")]
    public int IsNeedShowFirstCharge = 1;

    [Saved("CurCustomBossID")]
    public int CurCustomBossID;

    [Saved("IsCreateUserInfoButton")]
    public int IsCreateUserInfoButton;

    [Saved("IsClickSaoDangBtn")]
    public int IsClickSaoDangBtn;

    [Saved("IsClickChapterIconAfterUnlockFisChapter")]
    public int IsClickChapterIconAfterUnlockFisChapter;

    [Saved("LastSelectBeastTideChapterID")]
    public int LastSelectBeastTideChapterID = 1;

    [Saved("LastSelectBeastTideChapterSection")]
    public int LastSelectBeastTideChapterSection = 1;

    [Saved("BeastTideAutoSelectSkill")]
    public int BeastTideAutoSelectSkill;

    [Saved("IsClickTerrActiveItem")]
    public int IsClickTerrActiveItem;

    [Saved("IsFirstOpenLeagueFunc")]
    public int IsFirstOpenLeagueFunc;

    [Saved("IsFirstOpenDispatchFunc")]
    public int LastClickMazeActivityItemTime;

    [Saved("LastSelectMazeDifficult")]
    public int LastSelectMazeDifficult;

    [Saved("LastDailyAutoShowTime")]
    public int LastDailyAutoShowTime;

    [Saved("FirstCheckChangeSex")]
    public int FirstCheckChangeSex;

    /// <summary>When he last looked at what is marked as new: functions by their number, activities by theirs below 0.</summary>
    [Saved("Looks")]
    public Dictionary<int, int> Looks = [];

    [Saved("HaveFirstSubscribe")]
    public int HaveFirstSubscribe;

    [Saved("LastSubscribeTime")]
    public int LastSubscribeTime;
}
