namespace GameLogic;

/// <summary>Who the player is: portrait, name, power, and how near the next level is.</summary>
public sealed partial class LevelPageRoleInfoUI
{
    protected override void RegisterEvent() => RefreshOn(IActorLogicEvent_Event.OnMainPlayerFightValChange, IActorLogicEvent_Event.OnMainPlayerNameChange,
        IActorLogicEvent_Event.OnMainPlayerLevelChange, IActorLogicEvent_Event.OnMainPlayerExpChange, IActorLogicEvent_Event.OnMainPlayerChangeSex, IHeadSettingUI_Event.UpdateHeadInfo);

    public override void Refresh()
    {
        if (Ui.Me is not { } me) return;
        m_imgHead.Set(UICommonCfg.GetRolePicture(me.BodyType));
        m_textName.Set(me.roleName);
        m_textLevel.Set($"Lv {me.Level}");
        m_textFighting.Set(TextConfigMgr.Instance.GetThousandFormatStr(me.FightVal, 1000000, 1));
        m_imgExp.Fill = Ui.Ratio(me.Exp, PlayerExpConfigMgr.Instance.GetPlayerExpConfig(me.Level)?.Exp ?? 0);
    }

    void OnClickHeadBtn() => Ui.Open<PersonSettingUI>();
}
