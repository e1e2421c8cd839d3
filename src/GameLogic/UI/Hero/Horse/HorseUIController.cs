namespace GameLogic;

public sealed class HorseUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IHorseUI_Event.ShowHorseMainUI, tab => Ui.Open<HorseMainUI>(w => w.ShowPage((int)tab), wait: true));
        On(IHorseUI_Event.ShowSelectHorseSkillUI, show =>
        {
            if (show)
                Ui.Open<HorseSkillSelectItemUI>();
            else
                Ui.Close<HorseSkillSelectItemUI>();
        });
        On(IHorseUI_Event.ShowHorseSkillUpLevelPage, skill => Ui.Open<HorseSkillUpLevelPage>(w => w.UpdatePage(skill)));
        On(IHorseUI_Event.ShowComposeResultUI, (success, item) => Ui.Open<HorseSkillCompoundResultUI>(w => w.InitUI(success, item)));
        On(IHorseUI_Event.ShowHorseUIModel, show => UISys.Mgr.GetWindowAsync<HorseMainUI>(w => w.ShowModelNode(show)));
    }
}
