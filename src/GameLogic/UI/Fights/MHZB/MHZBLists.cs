using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>What each island pays: by the week, by the day, for all when somebody of this world is there, and once.</summary>
public sealed partial class MHZBAwardUI : PanelWindow
{
    static readonly (TextDefine Name, Func<MHZBRankBootyConfig, int> Booty, string Hint)[] s_tabs =
    [
        (ID_LABEL_MHZB_TAB_RANK_AWARD, row => (int)row.RankBootyID, "一周结束时寄出|Sent when the week ends"),
        (ID_LABEL_MHZB_TAB_OCCUPY_AWARD, row => (int)row.OccupyBootyID, "每天第一次收取时一起给|With the first harvest of each day"),
        (
            ID_LABEL_MHZB_TAB_EXTTRA_AWARD,
            row => (int)row.ExtraBootyID,
            "本服有人坐到这里，人人有份|For everybody, when somebody of this world sits there"
        ),
        (ID_LABEL_MHZB_TAB_ACHIEVE_AWARD, row => (int)row.AchiveBootyID, "第一次坐到这里时给|Once, for getting there"),
    ];

    const int Extra = 2,
        Best = 3;

    int m_tab;

    /// <summary>The best island that somebody of this world holds, if it is one of those that all are paid for.</summary>
    static string Ours() =>
        MHZBDataMgr.Instance.MHZBMatchPlayerList.FirstOrDefault(lord =>
            !lord.IsRobot && lord.Rank <= Best && lord.ShowData.WorldID == Game.Me?.WorldID
        )
            is { } lord
            ? Ui.GetText(ID_LABEL_MHZB_SERVER_INTERVAL, MHZBConfigMgr.Instance.GetBaseConfig(lord.Rank)?.Title ?? "")
            : Ui.GetText(ID_LABEL_MHZB_OTHER_SERVER);

    protected override void OnCreate() => m_tabs.SetTabs([.. s_tabs.Select(tab => Ui.GetText(tab.Name))], tab =>
        {
            m_tab = tab;
            RefreshLater();
        });

    public override void Refresh()
    {
        var (_, booty, hint) = s_tabs[m_tab];
        int rank = MHZBDataMgr.Instance.GetMyRank();
        m_textTime.CountDown(MHZBDataMgr.Instance.ActEndTime, left =>
            Ui.GetText(ID_LABEL_MHZB_REWARD_COUNT_DOWN, TimeLeft.Auto(Math.Max(0, left)))
        );
        m_textHint.Set(Translate(hint));
        m_textOwn.Set(m_tab == Extra ? Ours() : string.Format(Translate("你现在：{0}|You are here: {0}"), MHZBDataMgr.RankText(rank)));
        m_rows.Fill(MHZBConfigMgr.Instance.GetMHZBRankBootyConfigList().Where(row => booty(row) != 0), (cell, row) =>
        {
            cell.Draw(
                row.RankMin == row.RankMax ? $"{row.RankMin}" : $"{row.RankMin}-{row.RankMax}",
                LeagueWelfareUI.Awards(booty(row)),
                new(ID_LABEL_ACHIEVE_UNDONE, Grey: true),
                () => { },
                prize: row.RankMin <= rank && rank <= row.RankMax
            );
            cell.m_claim.Show(false); // they come by themselves
        });
    }
}

/// <summary>Who sat best when the last week ended.</summary>
public sealed partial class MHZBRankUI : PanelWindow
{
    public override void Refresh()
    {
        var top = MHZBDataMgr.Instance.TopList.ConvertAll(entry => new LordInfoData(entry));
        m_textCongratulationTip.SetOrHide(top is [var first, ..] ? Ui.GetText(ID_LABEL_MHZB_CONGRATULATION_TIP, first.NameAndWorld) : null);
        m_rows.Fill(top, (row, lord) => row.SetValue(lord));
        m_textDuringTimeTip.Set(ID_LABEL_MHZB_DURING_TIME_TIP);
    }

    protected override void OnDestroy()
    {
        MHZBDataMgr.Instance.TopList.Clear();
        GameEvent.Get<IMHZBUI>().CloseMHZBRankUI();
    }
}

public sealed partial class MHZBRankItem : PersonRow
{
    public void SetValue(LordInfoData lord)
    {
        Selected = lord.IsSelf;
        Set(lord.NameAndWorld, MHZBConfigMgr.Instance.GetBaseConfig(lord.Rank)?.Title ?? "", lord.Rank);
        m_head.SetValue(lord.ShowData, false, lord.IsRobot);
        if (lord.IsRobot)
            m_head.BinkAction(() => UISys.Mgr.ShowTipMsg(ID_LABEL_MHZB_RANK_ROBOT_TIP));
        else
            m_head.LeadTo(lord.ShowData.RoleID);
        m_textFight.Set(TextConfigMgr.Instance.GetThousandFormatStr(lord.FightVal));
    }
}

/// <summary>Whom the player has driven out, and who has driven him out.</summary>
public sealed partial class MHZBChallengeRecordUI : PanelWindow
{
    protected override void RegisterEvent() => On(IMHZBUI_Event.MHZBGetBattleRecordData, res =>
        {
            m_goNone.Show(res.BattleRecordCnt < 1);
            m_rows.Fill(res.BattleRecordList.Take(res.BattleRecordCnt), (row, fight) => row.SetValue(fight));
        });

    protected override void OnCreate()
    {
        m_goNone.Show(false);
        MHZBNetMgr.Instance.MHZBGetBattleRecordReq();
        RedNodeDataMgr.Instance.ClearRedDataByType(RedNodeType.RedNodeTypeMHZBBattleRecord, 0, true);
    }
}

public sealed partial class MHZBRecordUIItem : PersonRow
{
    public void SetValue(CSMHZBBattleRecordEntry fight)
    {
        bool isRobot = fight.RoleBaseData.RoleID == 0;
        string what = Translate(
            (fight.IsActiveBattle == 1, fight.IsVictory == 1) switch
            {
                (true, true) => "你去抢岛，赢了|You took the fight there and won",
                (true, false) => "你去抢岛，没抢到|You took the fight there and lost",
                (false, true) => "来抢岛，被打回去了|Came for your island and was sent home",
                _ => "来抢岛，抢走了|Came for your island and got it",
            }
        );
        Set(
            isRobot
                ? Ui.GetText(ID_LABEL_MHZB_GUARD_NAME)
                : Ui.SafeName(TextConfigMgr.Instance.SetPlayerNameFormat(fight.RoleBaseData.RoleName, (uint)fight.RoleBaseData.WorldID)),
            $"{what} · {UICommonCfg.GetTimeString(fight.RecordTime)}"
        );
        m_head.SetValue(fight.RoleBaseData, isRobot, 0);
        if (isRobot)
            m_head.BinkAction(() => UISys.Mgr.ShowTipMsg(ID_LABEL_MHZB_NOT_EXAMINE));
        else
            m_head.LeadTo(fight.RoleBaseData.RoleID);
        m_textMoved.Set(fight.LastRank == fight.Rank ? Island(fight.Rank) : $"{Island(fight.LastRank)} → {Island(fight.Rank)}");
        m_textMoved.SetGood(fight.Rank <= fight.LastRank);
    }

    static string Island(int rank) => MHZBDataMgr.HasIsland(rank) ? $"{rank}" : Ui.GetText(ID_LABEL_MHZB_NOT_IN_LIST);
}
