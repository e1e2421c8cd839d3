namespace GameLogic;

/// <summary>Rules and help.</summary>
public sealed partial class ZevevOvavRuleUI : PanelWindow
{
    protected override void OnCreate()
    {
        GameEvent.Get<ICustomBossUI>().IsCustomBossModelDisplay(false);
        SetEffect(m_panel, CommonEffectID.EffectCommonUISunshine);
    }

    public void InitContent(string content) => m_textContent.Set(content);

    public void InitZevevOvavRule() => InitContent(Ui.GetText(ID_LABEL_XY_RULE_CONTENT));

    public void InitWorldBossRule() => InitContent(Ui.GetText(ID_LABEL_WORLD_BOSS_RULE_TIP));

    protected override void OnDestroy() => GameEvent.Get<ICustomBossUI>().IsCustomBossModelDisplay(true);
}
