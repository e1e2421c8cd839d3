namespace GameLogic;

public sealed class GuideSys : Singleton<GuideSys>
{
    public bool HavePassGuide() => DataCenterSys.Instance.CurPlayerData?.IsFinGuide ?? false;
    public void GotoGuideChapter() { }
}
