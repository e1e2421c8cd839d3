namespace Game.Tests;

[Collection("game")]
public class PvpTests : IDisposable
{
    public PvpTests() => GameRun.Enter("climber");

    public void Dispose() => GameRun.Leave();

    /// <summary>The result of the fight would hide it.</summary>
    [Fact]
    public void A_new_rung_is_announced_on_the_ladder_and_only_once()
    {
        PvpDataMgr.Instance.HandPvpAwarGetInfo(new() { DivisionID = 1, BestDivisionID = 1 });
        PvpDataMgr.Instance.HandPvpAwarGetInfo(new() { DivisionID = 3, BestDivisionID = 3 });
        Assert.False(UISys.Mgr.CheckWindowValid<PvpDivisionUpUI>(false));
        Ui.Open<PvpMainUI>();
        GameRun.Until<PvpDivisionUpUI>();
        Ui.Close<PvpDivisionUpUI>();
        PvpDataMgr.Instance.HandPvpAwarGetInfo(new() { DivisionID = 2, BestDivisionID = 3 });
        PvpDataMgr.Instance.HandPvpAwarGetInfo(new() { DivisionID = 3, BestDivisionID = 3 });
        PvpDataMgr.Instance.TellNewDivision();
        Assert.False(UISys.Mgr.CheckWindowValid<PvpDivisionUpUI>(false));
    }
}
