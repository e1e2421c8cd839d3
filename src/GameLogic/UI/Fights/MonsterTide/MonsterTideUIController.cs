namespace GameLogic;

public sealed class MonsterTideUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IMonsterTideUI_Event.ShowDiffWorldBeastTideUI, () => Ui.Open<DiffWorldBeastTideUI>());
        Fights(
            ChapterType.CHAPTER_TYPE_BEAST_TIDE,
            () => Ui.Open<DiffWorldBeastTideUI>(),
            result => Ui.Open<BeastTideResultUI>(window => window.InitUI(result)),
            Mood.Dusk
        );
        TeamSys.Instance.Goals[ChapterType.CHAPTER_TYPE_BEAST_TIDE] = () =>
            new()
            {
                ChapterID = MonsterTideDataMgr.Instance.CurSelectChapterID,
                Difficult = (int)LevelDifficultType.DifficultNormal,
                Section = MonsterTideDataMgr.Instance.CurSelectSection,
            };
        On(IBattleUI_Event.OnShowBeastTideRandomSKillUI, offer => Ui.Open<BeastTideSelectSkillUI>(window => window.InitUI(offer)));
        On(IBattleUI_Event.CloseAllBattleUI, _ =>
        {
            Ui.Close<BeastTideSelectSkillUI>();
            Ui.Close<BeastTideSkillPauseUI>();
        });
        On(IBattleUI_Event.CloseBattleResultUI, Ui.Close<BeastTideResultUI>);
    }
}
