namespace GameLogic;

public sealed class JingMaiUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IJingMaiUI_Event.ShowJingMaiUI, () => Ui.Open<JingMaiUI>(wait: true));
        On(IJingMaiUI_Event.ShowJingMaiDetail, id => Ui.Open<JingMaiTipsUI>(w => w.Init(id)));
        On(IJingMaiUI_Event.ShowJingMaiRule, () => Ui.Open<JingMaiRuleUI>());
    }
}
