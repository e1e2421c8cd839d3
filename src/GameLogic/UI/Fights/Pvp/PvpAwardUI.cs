using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>What a season brings: for fights, for each part of the ladder, and at its end.</summary>
public sealed partial class PvpAwardUI : PanelWindow
{
    static readonly TextDefine[] s_tabs = [ID_LABEL_PVP_TAB_HUOYUE, ID_LABEL_PVP_TAB_DUANWEI, ID_LABEL_PVP_TAB_SAIJI];

    int m_tab;

    static PvpDataMgr Data => PvpDataMgr.Instance;
    static PvpNetMsgMgr Ask => PvpNetMsgMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(IPvpUI_Event.PvpAwardDataChange);

    protected override void OnCreate() =>
        m_tabs.SetTabs(
            [.. s_tabs.Select(tab => Ui.GetText(tab))],
            tab =>
            {
                m_tab = tab;
                RefreshLater();
            },
            tab => tab == 0 ? Data.HuoYueAwardIsNeedRed() : tab == 1 && Data.DuanweiAwardIsNeedRed()
        );

    public override void Refresh()
    {
        m_goFoot.Show(m_tab < 2);
        m_btnQuickGet.Gray(!Data.HuoYueAwardIsNeedRed() && !Data.DuanweiAwardIsNeedRed());
        m_textHint.Set(
            m_tab switch
            {
                0 => Translate($"本赛季已战{Data.GetCurSeasonBattleNum()}场|{Data.GetCurSeasonBattleNum()} fights this season"),
                1 => Translate("每一级只领一次，掉下来也作数|Once for each rung, even after a fall"),
                _ => Translate("赛季结束时按所在段位寄给出过手的人|Sent at the end of the season to all who have fought"),
            }
        );
        if (m_tab == 0)
            m_rows.Fill(Data.GetPvpHuoYueAwardcfg(), (row, entry) =>
                row.Draw(
                    $"{entry.SeasonBattleNum}",
                    entry.BootyAwardList,
                    ClaimLook.Of(Data.HuoYueAwardIsGet(entry), Data.HuoYueAwardIsCanGet(entry)),
                    () => Ask.SendPvpGetAwardReq(PvpAward.Season, entry.SeasonBattleNum),
                    Ui.GetText(ID_LABEL_PVP_TITLE_HUOYUE_ITEM, entry.SeasonBattleNum)
                )
            );
        else if (m_tab == 1)
            m_rows.Fill(Data.GetPvpDuanWeiAwardcfg(), (row, entry) =>
                row.Draw(
                    $"{entry.DivisionID}",
                    entry.BootyAwardList,
                    ClaimLook.Of(Data.DuanWeiAwardIsGet(entry), Data.DuanWeiAwardIsCanGet(entry)),
                    () => Ask.SendPvpGetAwardReq(PvpAward.Division, entry.DivisionID),
                    Ui.GetText(ID_LABEL_PVP_TITLE_DUANWEI_ITEM, Name(entry))
                )
            );
        else
            m_rows.Fill(Data.GetSaijiAwardcfg(), (row, entry) =>
            {
                row.Draw(
                    $"{entry.DivisionID}",
                    entry.BootyAwardList,
                    new(ID_LABEL_ACHIEVE_UNDONE, Grey: true),
                    () => { },
                    Name(entry),
                    prize: entry.DivisionID == Data.GetCurDivisionID()
                );
                row.m_claim.Show(false); // they come by letter
            });
    }

    static string Name(CSPvpAwardDivisionCfgEntry entry) => PvpConfigMgr.Instance.GetPvpDivisionCfgById((int)entry.DivisionID)?.Name ?? "";

    void OnClickQuickGetBtn() => Ask.PvpAllAwardReq(PvpAward.Division, PvpAward.Season);
}

/// <summary>What a day on the ladder brings.</summary>
public sealed partial class PvpDailyAwardUI : PanelWindow
{
    static PvpDataMgr Data => PvpDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(IPvpUI_Event.PvpAwardDataChange);

    public override void Refresh()
    {
        m_btnQuickGet.Gray(!Data.DailyAwardIsNeedRed());
        m_rows.Fill(Data.GetPvpDailyAwardcfg(), (row, entry) =>
            row.Draw(
                $"{entry.FuncVal}",
                entry.BootyAwardList,
                ClaimLook.Of(Data.DailyAwardIsGet(entry), Data.DailyAwardIsCanGet(entry)),
                () => PvpNetMsgMgr.Instance.SendPvpGetAwardReq(PvpAward.Daily, (uint)entry.PvpDailyFuncID, entry.FuncVal),
                TextConfigMgr.Fill(entry.FuncName, Data.GetPvpAwardDailyDataCnt(entry), entry.FuncVal)
            )
        );
    }

    void OnClickQuickGetBtn()
    {
        if (Data.DailyAwardIsNeedRed())
            PvpNetMsgMgr.Instance.PvpAllAwardReq(PvpAward.Daily);
    }
}

/// <summary>The last fights, and all of them in four numbers.</summary>
public sealed partial class PvpFightHistoryUI : PanelWindow
{
    public override void Refresh()
    {
        var past = PvpDataMgr.Instance.GetPvpNotifyStatisticData() ?? new();
        m_first.Set("medal-1", Translate("夺魁|First places"), $"{past.Rank1stCnt}");
        m_won.Set("arrow-up", Translate("得分场次|Fights won"), $"{past.WinCnt}");
        m_beaten.Set("battle", Translate("击败|Beaten"), $"{past.KillCnt}");
        m_streak.Set("star", Translate("最长连胜|Longest streak"), $"{past.MaxCumuWin}");
        m_fights.Fill(past.HisBattleDataList.Take(past.HisBattleDataCnt), (row, fight) => row.SetValue(fight));
        m_goNoData.Show(past.HisBattleDataCnt < 1);
    }
}

public sealed partial class PvpFightHistoryUIItem : UIWindowWidget
{
    const int Medals = 3;

    public void SetValue(CsPvpHisBattleDataEntry fight)
    {
        m_imgRankQs.Show(fight.Rank <= Medals);
        if (fight.Rank <= Medals)
            m_imgRankQs.Set($"medal-{fight.Rank}");
        m_textRankNum.SetOrHide(fight.Rank > Medals ? $"{fight.Rank}" : null);
        m_textWhen.Set(
            DateTimeOffset
                .FromUnixTimeSeconds(fight.RecordTime)
                .LocalDateTime.ToString("MM-dd HH:mm", System.Globalization.CultureInfo.InvariantCulture)
        );
        m_textSkillCount.Set(string.Format(Translate("击败 {0}|Beaten {0}"), fight.KillCnt));
        m_textDiedCount.Set(string.Format(Translate("倒下 {0}|Fallen {0}"), fight.DiedCnt));
        m_textJiFen.Set(PvpScore.Of(fight.Score, fight.ScoreDelta));
    }
}
