namespace GameLogic;

public sealed class PengPengTuTengDataMgr : BaseLogicSys<PengPengTuTengDataMgr>
{
    public bool CheckScoreAwardIsHave() => false;
    /// <summary>The role has opened the game today.</summary>
    public bool IsTodayFirstClick() => false;
}
