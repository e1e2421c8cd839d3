namespace GameLogic;

public sealed partial class BeastTideResultUI : BattleResultUI
{
    protected override void OnInit(CSFinChapterRes resData)
    {
        m_textChapter.Set(
            $"{m_textChapter.Content} {resData.Chapter.ChapterID - BeastTideConfigMgr.Instance.ChapterIDOffset}-{resData.Chapter.Section}"
        );
        m_goNight.Show(BattleSys.Instance.IsInBattle()); // whoever gives up at the door has not seen it
        m_textChallengeTime.Set(TimeUtil.GetFormatTimeAuto((int)BattleSys.Instance.GetBattleTime(), " : "));
        m_textKilledMonster.Set(ID_LABEL_BEAST_TIDE_KILLED_MONSTER_CNT, BeastTideConfigMgr.Instance.KilledMonsterCnt);
    }
}
