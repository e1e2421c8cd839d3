namespace GameLogic;

/// <summary>Seven nights, seven lanterns. Who has slept through one may light it later.</summary>
public sealed partial class SpringSignUI() : NewYearWindow(Mood.Lanterns)
{
    const float LastSize = 1.45f;

    /// <summary>The last one hangs in the middle of the others.</summary>
    static readonly Vector2[] s_spots =
    [
        new(-204, 286),
        new(0, 318),
        new(204, 286),
        new(-204, -294),
        new(0, -326),
        new(204, -294),
        new(0, -4),
    ];

    protected override void RegisterEvent() => RefreshOn(ISpringActivityUI_Event.SpringSignDataUpdate);

    protected override void OnCreate() => CountDown(m_textLeftTime);

    public override void Refresh()
    {
        m_days.Fill(Data.Visits, (lantern, visit, i) =>
        {
            lantern.RefreshAward(visit);
            lantern.Root.MoveTo(s_spots[i % s_spots.Length].X, s_spots[i % s_spots.Length].Y);
            lantern.Root.LocalScale = new(i == s_spots.Length - 1 ? LastSize : 1);
        });
        m_textCurrentDay.Set(ID_LABEL_NEW_YEAR_CURRENT_DAY, Data.CurrentActivityDay);
    }
}

/// <summary>A lantern and what lies in it.</summary>
public sealed partial class SpringSignAward : UIWindowWidget
{
    static SpringActivityDataMgr Data => SpringActivityDataMgr.Instance;

    public void RefreshAward(CSNYALoginCfgEntry visit)
    {
        var state = Data.GetSignState(visit.LoginDays);
        bool taken = state == NewYearActSignStatus.NEW_YEAR_ACT_HAD_RECV_STATUS,
            late = state == NewYearActSignStatus.NEW_YEAR_ACT_SUPP_SIGNIN_STATUS,
            ready = state == NewYearActSignStatus.NEW_YEAR_ACT_CAN_RECV_STATUS;
        var award = visit.BootyAwardList.AwardItem[0];
        var what = BootyHelper.GetBaseShowData(award)!;
        m_imgLantern.Set(taken || ready ? "paper-lantern" : "paper-lantern-off");
        m_imgReward.Set(what.Icon);
        m_textNum.SetOrHide(what.Num > 1 ? ItemCard.Count(what) : null);
        m_textDay.Set(ID_LABEL_LIANXU_CHARGE_DAY, visit.LoginDays);
        m_goReady.Show(ready);
        m_dot.Show(ready);
        m_tfAwarded.Show(taken);
        m_goLate.Show(late);
        m_textDisplay.Set(ID_LABEL_TRIBAL_CARNIVAL_LOGIN_RESIGN);
        m_imgPrice.Set(UICommonCfg.GetCurrencyIconName(Money));
        m_textPrice.Set(Price);
        Click(() =>
        {
            if (ready)
                SpringActivityNetMgr.Instance.OnNewYearSignAwardReq(visit.LoginDays);
            else if (late)
                Ui.Spend(0, 0, Money, Price, () =>
                    Ui.Confirm(Ui.GetText(ID_LABEL_RESIGN_TIPS, Price, UICommonCfg.GetCurrencyIconName(Money, isRichText: true)), () =>
                        SpringActivityNetMgr.Instance.OnNewYearResignReq(visit.LoginDays)
                    )
                );
            else
                Ui.ShowItem(award);
        });
    }

    static CurrencyType Money => (CurrencyType)Data.GetNewYearFuncParam((uint)NewYearActParam.LateMoney);
    static int Price => Data.GetNewYearFuncParam((uint)NewYearActParam.LatePrice);
}
