namespace GameLogic;

/// <summary>Waking the mount gives more, and room for more souls.</summary>
public sealed partial class HorseMainUIWakeUpPage : ChildPageBase
{
    static HorseSys Mount => HorseSys.Instance;

    protected override void RegisterEvent() => RefreshOn(IHorseLogic_Event.OnHorseDataChange, IActorLogicEvent_Event.OnMainPlayerCurrencyChange, IActorLogicEvent_Event.OnMainPlayerEquipChange);

    public override void Refresh()
    {
        if (Mount.GetCurHorseWakeUpCfg() is not { } row) return;
        var next = HorseCfgMgr.Instance.GetHorseWakeUpCfg(row.AwakeLevel + 1);
        m_textLv.Set(row.AwakeLevelName);
        m_textLimit.Set(UiCaptions.Translate("御魂上限 |Soul limit ") + row.AwakeUseLimitNum);
        m_attrs.FillAttrs(row.AttrList, next?.AttrList);
        m_foot.Show(next != null);
        m_foot.Set(row.CostItemID, row.CostItemCnt, (CurrencyType)row.CostMoneyType, row.CostMoneyCnt, () => Awaken(row), Mount.CheckWakeUpPageRedPoint());
        m_foot.SetVerb(UiCaptions.Translate("觉醒|Awaken"));
    }

    void Awaken(HorseAwakeConfig row)
    {
        if (Mount.GetDataMgr().GetHorseLv() >= row.MinLevel) HorseNetMsgMgr.Instance.HorseAwakeLevelUpReq(() => (OwnerWindow as HorseMainUI)?.Cheer());
        else if (HorseCfgMgr.Instance.GetHorseLvCfg(row.MinLevel) is { } level) Ui.Tip(ID_LABEL_HORSE_UI_HORSE_LV_NOT_ENOUGH, level.Stage, level.LevelName);
    }

    void OnClickWakeUpRuleBtn() => Ui.ShowRule(ID_LABEL_HORSE_WAKEUP_RULE);
}
