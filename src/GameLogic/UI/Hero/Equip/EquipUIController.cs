namespace GameLogic;

/// <summary>Opens the small windows that belong to equipment.</summary>
public sealed class EquipUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IEquipUI_Event.ShowXiLianUI, piece => Ui.Open<EquipXiLianUI>(window => window.Init(piece)));
        On(IEquipUI_Event.CloseXiLianUI, Ui.Close<EquipXiLianUI>);
        On(IEquipUI_Event.ShowWakeUpUI, () => Ui.Open<EquipWakeUpUI>());
        On(IEquipUI_Event.ShowUseGoodsUI, param => Ui.Open<UseGoodsUI>(window => window.Init(param)));
        On(ICommUI_Event.ShowPropertyDetailUI, (type, id) =>
        {
            if (type == EquipPropertyDetailUIType.player)
                Ui.Open<EquipPropertyDetailUI>(window => window.ShowProperty());
            else if (type == EquipPropertyDetailUIType.wing)
                Ui.Open<EquipPropertyDetailUI>(window =>
                    window.Fill(WingDataMgr.Instance.Fight, ClimberWindow.Together(WingDataMgr.Instance))
                );
            else if (type == EquipPropertyDetailUIType.Elves && Game.Me?.ElvesData.GetElvesInfo(id) is { } elf)
                Ui.Open<EquipPropertyDetailUI>(window => window.Fill(elf.GetFight, [.. AttrSum.Of([.. elf.Attributes])]));
        });
    }
}
