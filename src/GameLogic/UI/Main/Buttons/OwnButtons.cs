namespace GameLogic;

/// <summary>The host may take the entrance away until the next time the page asks.</summary>
sealed class MainLevelPageShareBtn : MainLevelPageBtnBase
{
    bool m_takenAway;

    protected override void OnInit() => On(IShareUI_Event.HideShareBtn, () =>
        {
            m_takenAway = true;
            Check();
        });

    public override void CheckFuncOpen()
    {
        m_takenAway = false;
        base.CheckFuncOpen();
    }

    protected override bool ShowIf => !m_takenAway && base.ShowIf;
}

/// <summary>In editions without a first charge this one takes its name.</summary>
sealed class MainLvPageSecondChargeBtn : MainLevelPageBtnBase
{
    protected override void OnInit()
    {
        if (Edition.Is("NoFirstCharge"))
            InitName(Ui.GetText(ID_LABEL_SECOND_CHARGE_HOME_BTN));
    }
}

/// <summary>Wears the icon and the name of the festival that is on.</summary>
sealed class MainLvPageHolidayActBtn : MainLevelPageBtnBase
{
    protected override void OnInit()
    {
        HolidayActNetMgr.Instance.SendGetCumuChargeConfReq();
        HolidayActNetMgr.Instance.SendGetCumuChargeDataReq();
    }

    public override void Check()
    {
        base.Check();
        if (HolidayActDataMgr.Instance.FestActCfg is not { } festival)
            return;
        InitIcon(festival.EntranceIcon);
        InitName(festival.EntranceName);
    }
}
