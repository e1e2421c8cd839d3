namespace GameLogic;

/// <summary>A new player fights one stage before he sees the hub. The server only hears that it is done.</summary>
public sealed class GuideSys : Singleton<GuideSys>
{
    const int GuideChapter = 0,
        GuidePassed = 24;

    /// <summary>The server has taken note, and the hub has not been seen since.</summary>
    public bool JustFinishGuide { get; private set; }

    public bool HavePassGuide() => Game.Me?.IsFinGuide ?? false;

    public int GetGuideChapterId() => GuideChapter;

    public bool CheckIsGuideChapter(int chapterId) => chapterId == GuideChapter;

    public int GetGuideEventMapId() => ParamConfigMgr.Instance.GetIntParam(FuncIdDef.GuideEventMapID);

    public void GotoGuideChapter() => BattleSys.Instance.StartBattleClient(GuideChapter, 0);

    /// <summary>The role's own mark comes with its data.</summary>
    public void PassGuide() => Net.Request(new CSFinGuideReq(), _ =>
        {
            DZylLib.DealMessage(GuidePassed, "");
            JustFinishGuide = true;
        });

    public void GuideOverFirstOpenMainUI()
    {
        if (!JustFinishGuide)
            return;
        JustFinishGuide = false;
        DZylLib.DealCustomData("GuideOverFirstOpenMainUI");
    }
}
