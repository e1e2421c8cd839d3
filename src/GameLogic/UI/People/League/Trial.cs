using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>The boss of the week, and how much of him the league has knocked off.</summary>
public sealed partial class LeagueChallengeUI() : SceneWindow(Mood.Arena, GoldAndDiamonds)
{
    static LeagueDataMgr Data => LeagueDataMgr.Instance;
    static LeagueConfigMgr Tables => LeagueConfigMgr.Instance;
    static ILeagueUI Windows => GameEvent.Get<ILeagueUI>();

    protected override void RegisterEvent()
    {
        RefreshOn(ILeagueUI_Event.OnLeagueBossDataChange);
        On(ILeagueUI_Event.OnLeaveLeague, Close);
    }

    protected override void OnCreate()
    {
        m_stage.m_goPower.Show(false);
        m_stage.SetWays(
            new("func_308", Translate("排行|Ranks"), () =>
                GameEvent.Get<IPlayerRankUI>().ShowPlayerRankUI(CSRankIDCommonList.RANKID_LEAGUE_BOSS_RANK, true)
            ),
            new("chest", Translate("奖励|Prizes"), Windows.ShowLeagueAwardUI),
            new("quest", Translate("规则|Rules"), Windows.ShowLeagueRuleUI)
        );
        m_textHarmReset.CountDownAgain(() => LeagueDataMgr.WeekEnd, TimeLeft.In(ID_LABEL_LEAGUE_BOSS_DAMAGE_RESET, TimeLeft.Chinese));
    }

    public override void Refresh()
    {
        if (Data.Boss is not { } boss)
            return;
        if (Tables.GetBossConfig((uint)boss.BossID) is { } row)
        {
            m_stage.Set(row.ModelID, row.BossName, "", default, 0);
            m_stage.m_figure.Root.MoveTo(0, row.ModelPosY);
        }
        m_textLeagueHarm.Set(Short(boss.LeagueDamage));
        m_own.Set("battle", Translate("我的伤害|By me"), Short(boss.Damage));
        m_best.Set("star", Translate("最高一次|My best fight"), Short(boss.SingleMaxBossDamage));
        m_blows.Fill(boss.RecordList.Take((int)boss.RecordCnt).Reverse(), (line, blow) =>
        {
            line.m_textName.Set(Ui.SafeName(blow.RoleName));
            line.m_textDamage.Set($"-{Short(blow.Damage)}");
        });
        m_textNone.Set(boss.RecordCnt == 0 ? Translate("还没有人动手|Nobody has begun") : "");
        m_textLeft.Set(ID_LABEL_ELEMENT_TEAM_CHALLENGE_LEFT, Data.FightsLeft, Tables.GetIntParam(LeagueFuncID.LEAGUE_DAILY_CHALLENGE_CNT));
        m_btnChallenge.Gray(Data.FightsLeft < 1);
        m_btnSaoDang.Gray(Data.FightsLeft < 1 || boss.SingleMaxBossDamage == 0);
    }

    static string Short(ulong damage) => TextConfigMgr.Instance.GetThousandFormatStr(damage, 1000000, 1);

    void OnClickChallengeBtn()
    {
        if (!Ui.Refuse(Data.FightsLeft < 1, ID_LABEL_WORLD_BOSS_FIGHT_LIMIT))
            LevelNetMsgMgr.Instance.StartChapterReq(LevelCfgMgr.Instance.LeagueBossChapterID, LevelDifficultType.DifficultNormal);
    }

    void OnClickSaoDangBtn()
    {
        if (
            Ui.Refuse(Data.FightsLeft < 1, ID_LABEL_WORLD_BOSS_FIGHT_LIMIT)
            || Ui.Refuse(Data.Boss is not { SingleMaxBossDamage: > 0 }, ID_LABEL_LEAGUE_MUST_CHALLENGE_ONE)
        )
            return;
        Ui.Confirm(Ui.GetText(ID_LABEL_LEAGUE_SAO_DANG_TIPS, Data.Boss!.SingleMaxBossDamage), LeagueNetMgr.Instance.LeagueBossSaoDangReq);
    }
}

/// <summary>They come by letter on Monday.</summary>
public sealed partial class LeagueTrialAwardUI : PanelWindow
{
    const CSRankIDCommonList Ranking = CSRankIDCommonList.RANKID_LEAGUE_BOSS_RANK;

    int m_rank;

    protected override void RegisterEvent() => On(IPlayerRankUI_Event.OnPlayerRankChangedByType, type =>
        {
            if (type != Ranking)
                return;
            m_rank = PlayerRankDataMgr.Instance.SelfLeagueRank;
            RefreshLater();
        });

    protected override void OnCreate() => PlayerRankNetMgr.Instance.GetLeagueRankReq(Ranking, 1);

    public override void Refresh()
    {
        string place = m_rank > 0 ? $"{m_rank}" : Ui.GetText(ID_LABEL_RANK_NONUM);
        m_textHint.Set(Translate($"每周一寄给出过手的成员 · 本联盟：{place}|Sent on Monday to all who have fought · Your league: {place}"));
        m_rows.Fill(LeagueConfigMgr.Instance.LeagueRankList, (row, prize) =>
            row.Draw(
                (int)prize.MinRank,
                (int)prize.MaxRank,
                (int)prize.AwardID,
                prize.MinRank <= m_rank && m_rank <= prize.MaxRank,
                medal: true
            )
        );
    }
}
