namespace GameLogic;

/// <summary>Who has beaten how many: the first of them, or all when the player wants to see it.</summary>
public sealed partial class BattleMainPvpWidget : UIWindowWidget
{
    const float Shown = 3,
        BelowCards = -660;

    readonly Dictionary<ulong, int> m_streaks = [];
    GameTimer? m_curGameTimer;
    bool m_isOpen;

    static BattleSys Battle => BattleSys.Instance;
    static List<BattleCore.BattlePvpPlayerInfo> Players =>
        Battle.LogicVisual.GetBattleLogicData()?.m_battlePvpLevelData.PlayerBattleInfos ?? [];

    protected override void RegisterEvent()
    {
        On(IBattleLogic_Event.OnStartLevel, _ => RefreshLater());
        On(IPvpUI_Event.SendBattlePvpPlayerInfo, info =>
        {
            RefreshLater();
            SetPvpBroadcast(info);
        });
        On(IBattleLogic_Event.StartTouchMove, () => Open(false));
    }

    protected override void OnDestroy() => GameTimerMgr.Instance.DestroyTimer(m_curGameTimer);

    void OnClickRanksBtn() => Open(!m_isOpen);

    void Open(bool open)
    {
        m_isOpen = open;
        RefreshLater();
    }

    /// <summary>Of two who have beaten as many, whoever did so first stands above.</summary>
    public override void Refresh()
    {
        m_imgXiala.Show(!m_isOpen);
        m_imgShangla.Show(m_isOpen);
        var players = Players
            .OrderByDescending(player => player.BattleRecore.KillCnt)
            .ThenBy(player => player.BattleRecore.LastKillTime)
            .ToList();
        var own = players.Find(player => ActorHelper.IsSelfRoleId(player.RoleId))?.BattleRecore;
        m_textKillCount.Set(own?.KillCnt ?? 0);
        m_textDieCount.Set(own?.DiedCnt ?? 0);
        m_ranks.Fill(players.Take(m_isOpen ? players.Count : 1), (row, player, i) => row.SetValue(i + 1, player));
    }

    void SetPvpBroadcast(BattleCore.BattlePvpPlayerInfo info)
    {
        int streak = info.BattleRecore.KeepKillCnt;
        bool grows = streak > m_streaks.GetValueOrDefault(info.RoleId);
        m_streaks[info.RoleId] = streak;
        if (!grows || PvpConfigMgr.Instance.GetCurKillTip(streak) is not { } tip || Battle.GetRunData(info.RoleId) is not { } run)
            return;
        m_textPvpBroadcast.Set(Ui.SafeName(run.GetPlayerParam().roleName) + tip.TipText);
        m_goPvpBroadcast.MoveTo(0, SkillCards.Lie ? BelowCards : 0);
        m_goPvpBroadcast.Show(true);
        UiMotion.Rise(m_goPvpBroadcast);
        GameTimerMgr.Instance.DestroyTimer(m_curGameTimer);
        m_curGameTimer = GameTimerMgr.Instance.CreateUnscaleOnceTimer(nameof(BattleMainPvpWidget), Shown, () =>
            m_goPvpBroadcast.Show(false)
        );
    }
}

public sealed partial class BattleMainPvpRankItem : UIWindowWidget
{
    static readonly Color[] s_colors =
    [
        UICommonCfg.ParseColor("ffd76a"),
        UICommonCfg.ParseColor("dfe9f5"),
        UICommonCfg.ParseColor("e0a878"),
        UICommonCfg.ParseColor("a9c6c2"),
    ];

    public void SetValue(int rank, BattleCore.BattlePvpPlayerInfo player)
    {
        m_textRank.Set(rank);
        m_textName.Set(Ui.SafeName(BattleSys.Instance.GetRunData(player.RoleId)?.GetPlayerParam().roleName ?? ""));
        m_textRank.Color = m_textName.Color = s_colors[Math.Min(rank, s_colors.Length) - 1];
        m_textKillCount.Set(player.BattleRecore.KillCnt);
    }
}
