namespace GameLogic;

public sealed class MonsterTideUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IMonsterTideUI_Event.ShowDiffWorldBeastTideUI, () => Ui.Open<DiffWorldBeastTideUI>(window => window.InitUI(0, 1)));
        On(IBattleUI_Event.OnShowBeastTideRandomSKillUI, offer => Ui.Open<BeastTideSelectSkillUI>(window => window.InitUI(offer)));
        On(IBattleUI_Event.CloseAllBattleUI, _ =>
        {
            Ui.Close<BeastTideSelectSkillUI>();
            Ui.Close<BeastTideSkillPauseUI>();
        });
        On(IBattleUI_Event.CloseBattleResultUI, Ui.Close<BeastTideResultUI>);
    }
}
