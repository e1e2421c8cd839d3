using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>Everybody's place after a fight, and what it was worth.</summary>
public sealed partial class PvpBattleResultUI : UIWindow
{
    const float Tall = 150,
        Foot = 205,
        Won = -180,
        Lost = -150;

    static readonly Mood s_won = new("dawn", "wine", Mood.GoldDust),
        s_lost = new("stage-moon", "moon", Mood.Petals);

    public override bool IsFixedUI() => true;

    public override bool HoldsNews => true;

    public override bool Back()
    {
        OnClickBackBtn();
        return true;
    }

    public void Init(CSPvpBattleFinRes res)
    {
        var players = res.StatisticResult.PlayerData.Take(res.StatisticResult.PlayerCount).OrderBy(player => player.Rank).ToList();
        m_players.Fill(players, (row, player) => row.SetValue(player));
        if (players.Find(player => ActorHelper.IsSelfRoleId(player.RoleID)) is not { } own)
            return;
        bool won = own.ScoreDelta > 0;
        var mood = won ? s_won : s_lost;
        m_imgPlace.Set(mood.Place);
        UiGround.Fit(Root, mood);
        Drift(m_tfAir, mood.Air);
        m_goGround.Show(won);
        if (won)
            SetEffect(m_effNode, CommonEffectID.EffectGetRewardUI);
        new Who().Stand(m_figure, Tall, Foot, won ? Won : Lost);
        m_figure.SetBool(AnimatorParamDefine.Show, won);
        m_textWon.Set(string.Format(Translate("第{0}名|Place {0}"), own.Rank));
        UiMotion.Rise(m_textWon.Node);
        m_textScore.Set((PvpSys.Instance.GetBattlePlayerData(own.RoleID)?.SvrData.Score ?? 0) + own.ScoreDelta);
        m_textChange.Set($"{own.ScoreDelta:+0;-0;0}");
        AudioSys.GameMgr.HushBgm();
        AudioSys.GameMgr.PlayUISoundEffect(won ? SysEffectSoundID.SysSoundBattleResult : SysEffectSoundID.SysSoundJieMiBaoDefeat);
    }

    void OnClickBackBtn()
    {
        Close();
        BattleSys.Instance.LeaveBattle(true, null);
    }

    void OnClickAgainBtn()
    {
        PvpDataMgr.Instance.IsOpenAutoMatch = true;
        OnClickBackBtn();
    }
}

public sealed partial class PvpBattleResultUIItem : PersonRow
{
    public void SetValue(PvpBattlePlayerStatisticData player)
    {
        var who = PvpSys.Instance.GetBattlePlayerData(player.RoleID);
        var fought = BattleSys.Instance.LogicVisual.GetBattleLogicData()?.m_battlePvpLevelData.GetPlayerBattleInfo(player.RoleID);
        Selected = ActorHelper.IsSelfRoleId(player.RoleID);
        Set(
            Ui.SafeName(who?.BaseShowData.RoleName ?? ""),
            who == null ? "" : PvpConfigMgr.Instance.GetPvpDivisionCfgById(who.SvrData.DivisionID)?.Name ?? "",
            player.Rank
        );
        if (who != null)
            m_head.SetValue(who.BaseShowData, true);
        m_textSkillCount.Set(player.KillCnt);
        m_textDiedCount.Set(fought?.BattleRecore.DiedCnt ?? 0);
        m_textJiFen.Set(PvpScore.Of((who?.SvrData.Score ?? 0) + player.ScoreDelta, player.ScoreDelta, gain: "9FF5B4"));
    }
}

static class PvpScore
{
    /// <summary>The score after a fight, and what that has changed.</summary>
    /// <param name="gain">Colour of what was won: the ground may be paper, or green.</param>
    public static string Of(int score, int change, string gain = "30AB6D") =>
        change <= 0 ? $"{Ui.Number(score)} ({change})" : $"{Ui.Number(score)} (<color=#{gain}>+{change}</color>)";
}

/// <summary>Higher than ever.</summary>
public sealed partial class PvpDivisionUpUI : UIWindow
{
    public void Init(int division)
    {
        if (PvpConfigMgr.Instance.GetPvpDivisionCfgById(division) is not { } row)
        {
            Close();
            return;
        }
        m_imgDiovisionIcon.Set(row.Icon);
        m_textDivisionName.Set(row.Name);
        SetEffect(m_tfEffect, CommonEffectID.EffectGetRewardUI);
        UiMotion.Rise(m_imgDiovisionIcon.Node);
    }
}

/// <summary>All parts of the ladder, and what it takes to stand there.</summary>
public sealed partial class PvpDuaWeiUI : PanelWindow
{
    public override void Refresh() => m_parts.Fill(PvpConfigMgr.Instance.GetPvpDivisionList(), (item, row) => item.SetValue(row));
}

public sealed partial class PvpDuaWeiItem : UIWindowWidget
{
    public void SetValue(PvpDivisionConfig row)
    {
        Selected = row.DivisionID == PvpDataMgr.Instance.GetCurDivisionID();
        m_imgDuanwei.Set(row.Icon);
        m_textDuanwei.Set(row.Name);
        m_textDesc.Set(
            row switch
            {
                { MaxRank: 0 } when PvpConfigMgr.Instance.GetPvpDivisionCfgById(row.DivisionID + 1) is not { MaxRank: 0 } => string.Format(
                    Translate("积分{0}以上|Score {0} and above"),
                    row.MinScore
                ),
                { MaxRank: 0 } => Ui.GetText(ID_LABEL_PVP_DUANWEI_SCORE1, row.MinScore, row.MaxScore),
                { MinRank: 0 } => Ui.GetText(ID_LABEL_PVP_DUANWEI_SCORE2, row.MinScore, row.MaxRank),
                _ when row.MinRank != row.MaxRank => Ui.GetText(ID_LABEL_PVP_DUANWEI_SCORE3, row.MinScore, row.MinRank, row.MaxRank),
                _ => Ui.GetText(ID_LABEL_PVP_DUANWEI_SCORE4, row.MinScore, row.MinRank),
            }
        );
    }
}

/// <summary>The worlds whose people meet here.</summary>
public sealed partial class PvpZoneUI : PanelWindow
{
    public override void Refresh()
    {
        SetTitle(Ui.GetText(ID_LABEL_PVP_TITLE_ZONE, PvpDataMgr.Instance.GetCurPvpAreaID()));
        m_worlds.Fill(PvpDataMgr.Instance.GetAreaInfoList(), (item, world) =>
        {
            item.m_textSort.Set(ID_LABEL_PVP_ZONE_SERVER, world);
            item.m_textName.Set(DataCenterSys.Instance.DirMgr.GetWorldInfo(world)?.name ?? $"{world}");
        });
    }
}

public sealed partial class PvpZoneUIItem : UIWindowWidget;
