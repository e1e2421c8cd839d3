namespace GameLogic;

/// <summary>All challenge modes in one list: when each is open, what it gives, and the way in.</summary>
public sealed partial class MainActivityUI() : SceneWindow(Mood.Arena)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPagChallengeActivityBtn", FuncType.FUNC_TYPE_CHALLENGE_ACTIVITY, Door.Ask(ICommUI_Event.ShowMainActivityUI))
        {
            RedIf = ChallengeRed.Any,
            News = ChallengeRed.All,
            Hears = ChallengeRed.Changes,
        };

    protected override void RegisterEvent()
    {
        OnAny(ChallengeRed.Changes, RefreshRedPoint);
    }

    public override void Refresh() =>
        m_rows.Fill(
            MainActivityConfigMgr
                .Instance.GetChallengActivityCfgsList()
                .Where(mode => Game.Me?.Level >= mode.UnlockedPreviewLv && FuncOpenCfgMgr.Instance.GetFuncOpenCfg(mode.ChallengeID) != null)
                .OrderBy(mode => (mode.SortingID, mode.ChallengeID)),
            (row, mode) => row.RefreshUI(mode)
        );

    void RefreshRedPoint()
    {
        foreach (var row in m_rows)
            row.RefreshRed();
    }
}
