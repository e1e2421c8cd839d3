namespace GameLogic;

/// <summary>The benefits of the role: what each activity has for it, and what waits to be claimed.</summary>
public sealed partial class WelfareDataMgr : BaseLogicSys<WelfareDataMgr>
{
    sealed class State
    {
        public CSGetDailySignActDataRes SignIn = new();
        public CSGetDailyLuxurySignActDataRes SuperSignIn = new();
        public CSNotifyDailySuperValueGiftCfg DailyOffer = new();
        public CSNotifyDailySuperValueGiftData? DailyGift;

        /// <summary>Activities whose data was asked for since the login.</summary>
        public readonly HashSet<ActivityType> Asked = [];
    }

    static State Current => PerRole<State>.Now;
    static WelfareNetMgr Requests => WelfareNetMgr.Instance;

    /// <summary>On his first evening no offer comes to a player by itself.</summary>
    public bool ForceHideFirstTime { get; set; }

    /// <summary>The offer of the first purchase comes by itself only once.</summary>
    public bool IsNeedShowFirstCharge
    {
        get => ClientSaveData.Instance.GetSaveData<ActorSaveData>().IsNeedShowFirstCharge == 1;
        set
        {
            var saved = ClientSaveData.Instance.GetSaveData<ActorSaveData>();
            saved.IsNeedShowFirstCharge = value ? 1 : 0;
            saved.Save();
        }
    }

    public override bool OnInit()
    {
        GameEvent.AddListener(ICommUI_Event.OnActivityOpenChg, () =>
        {
            if (Game.Me != null)
                AskOpenActivities();
        });
        return true;
    }

    public void OnLoginData()
    {
        ForceHideFirstTime = Game.Me is { CreateTime: var born } && TimeUtil.GetSpanDay((int)born, TimeUtil.GetServerSeconds(), 0) == 0;
        Requests.SignInDataReq();
        Current.Asked.Clear();
        AskOpenActivities();
        Requests.SuperSignInDataReq();
    }

    static void AskOpenActivities()
    {
        Ask(ActivityType.ACTIVITY_TYPE_CHARGE_GIFT, () =>
        {
            Requests.SendGetCumuChargeConfReq();
            Requests.SendGetCumuChargeDataReq();
        });
        Ask(ActivityType.ACTIVITY_TYPE_CUSTOM_BAG, Requests.CustomBagDataReq);
        Ask(ActivityType.ACTIVITY_TYPE_PERSON_DIAMOND_DIY, Requests.DiamondDiyDataReq);
    }

    static void Ask(ActivityType activity, Action request)
    {
        if (Game.IsOpen(activity) && Current.Asked.Add(activity))
            request();
    }

    /// <summary>Nothing that costs money may be shown.</summary>
    public bool IsShieldCharge => DZylLib.GetSdkCfg("isShieldCharge") == "1" && Game.IsOpen(ActivityType.ACTIVITY_TYPE_SHIELD_CHARGE);

    // ---- sign-in

    static IWelfareUI Windows => GameEvent.Get<IWelfareUI>();

    public void UpdateSignInData(CSGetDailySignActDataRes m)
    {
        Current.SignIn = m;
        Windows.SignInSucc();
    }

    public void UpdateSuperSignInData(CSGetDailyLuxurySignActDataRes m)
    {
        Current.SuperSignIn = m;
        Windows.SignInSucc();
    }

    public CSGetDailySignActDataRes SignIn => Current.SignIn;
    public CSGetDailySignActDataRes SuperSignIn => Current.SuperSignIn.SignData;
    public bool CanSuperSignIn =>
        IsBuySuperSign
        && !IsSuperSignInEnd()
        && (AnyToClaim(SuperSignIn.SignAwardBootyList) || AnyToClaim(SuperSignIn.TotalSignAwardBootyList));

    public int CurSignDayNum => Current.SignIn.SignDay;
    public List<CSSignActAwardDataEntry> m_DaySignInData => [.. Current.SignIn.SignAwardBootyList];
    public List<CSSignActAwardDataEntry> m_TotalSignInData => [.. Current.SignIn.TotalSignAwardBootyList];
    public int CurSuperSignDayNum => Current.SuperSignIn.SignData.SignDay;
    public bool IsBuySuperSign => Current.SuperSignIn.IsBought != 0;
    public List<CSSignActAwardDataEntry> m_superDaySignInData => [.. Current.SuperSignIn.SignData.SignAwardBootyList];
    public List<CSSignActAwardDataEntry> m_superTotalSignInData => [.. Current.SuperSignIn.SignData.TotalSignAwardBootyList];

    /// <param name="isdaily">Leaves out the awards for a number of days.</param>
    public bool IsCanSignIn(bool isdaily) =>
        !IsSignInEnd() && (AnyToClaim(Current.SignIn.SignAwardBootyList) || !isdaily && AnyToClaim(Current.SignIn.TotalSignAwardBootyList));

    /// <summary>Its entrance asks every second.</summary>
    static bool AnyToClaim(ProtoBase.ProtoList<CSSignActAwardDataEntry> entries)
    {
        for (int i = 0; i < entries.Count; i++)
            if (entries[i].State == (byte)SignInStateType.SIGNIN_STATE_CAN)
                return true;
        return false;
    }

    public bool IsSignInEnd() => IsEnd(Current.SignIn);

    public bool IsSuperSignInEnd() => IsEnd(Current.SuperSignIn.SignData);

    static bool IsEnd(CSGetDailySignActDataRes data) =>
        data.SignDay >= data.SignAwardBootyList.Count && data.RefreshTime <= TimeUtil.GetServerSeconds();

    // ---- the gift of the day

    public void Update(CSNotifyDailySuperValueGiftCfg m) => Current.DailyOffer = m;

    public void UpdateDailySuperValueGiftData(CSNotifyDailySuperValueGiftData m)
    {
        Current.DailyGift = m;
        Windows.UpdateDailySuperValueGiftData();
    }

    public CSNotifyDailySuperValueGiftCfg DailySuperValueGiftCfg => Current.DailyOffer;
    public CSNotifyDailySuperValueGiftData DailySuperValueGiftData => Current.DailyGift ?? new();

    public bool CheckDailySuperValueGiftRed() =>
        Game.IsOpen(FuncType.FUNC_TYPE_DAILY_SUPER_VALUE_GIFT)
        && Game.IsOpen(ActivityType.ACTIVITY_TYPE_DAILY_SUPER_VALUE_GIFT)
        && Current.DailyGift is { IsAwardFreeBooty: 0 };

    public AstrologyActData AstrologyActData { get; } = new();

    public DailyTaskActData DailyTaskActData { get; } = new();
    public FullRiceActData FullRiceActData { get; } = new();

    public CSQuestionnaireCfg? GetQuestionnaireCfg() => null;

    public string H5GameUrl => "";

    public bool IsDoneQuestionAward() => false;

    public bool IsShowQuestionRed { get; set; }
    public SingleChargeActData SingleChargeActData { get; } = new();
}
