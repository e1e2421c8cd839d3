using static ResDef.ActivityType;

namespace GameLogic;

public sealed class TokenUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IWarTokenUI_Event.ShowWarTokenBuyUI, () => Ui.Open<WarTokenBuyUI>());
        On(IWarTokenUI_Event.ShowWarTokenBuyScoreUI, () => Ui.Open<PassExpUI>(w => w.Init(WarTokenDataMgr.Instance)));
        On(IWarTokenUI_Event.ShowWarTokenPrivilegeUI, () => Ui.Open<WarTokenPrivilegeUI>());
        On(IGalaWarTokenUI_Event.ShowGalaWarTokenBuyUI, () => Ui.Open<GalaWarTokenBuyUI>());
        On(IGalaWarTokenUI_Event.ShowGalaWarTokenBuyScoreUI, () => Ui.Open<PassExpUI>(w => w.Init(GalaWarTokenDataMgr.Instance)));
    }
}

/// <summary>The pass of the month: daily tasks lead through the snow.</summary>
public sealed partial class WarTokenPageUI()
    : PassPage(
        WarTokenDataMgr.Instance,
        ACTIVITY_TYPE_WAR_TOKEN,
        ID_LABLE_WARTOKEN_RULE,
        "特权|Privileges",
        Mood.Peaks,
        new(5832),
        IWarTokenUI_Event.OnWarTokenDataChange
    )
{
    protected override string Sub => Say("每日任务的点数，一步一步|Points of daily tasks lead on");

    /// <summary>Once in each run the pass introduces itself.</summary>
    protected override void OnFirstVisible()
    {
        if (!RedNodeDataMgr.Instance.GetRedDataByType(RedNodeType.RedNodeTypeWarToken) || WarTokenDataMgr.Instance.IsBuy)
            return;
        RedNodeDataMgr.Instance.ClearRedDataByType(RedNodeType.RedNodeTypeWarToken, 0, true);
        Offer();
    }

    protected override void OnClickMoreBtn() => GameEvent.Get<IWarTokenUI>().ShowWarTokenPrivilegeUI();

    protected override void Offer() => GameEvent.Get<IWarTokenUI>().ShowWarTokenBuyUI();
}

/// <summary>The pass of the gala: stamina leads through two red weeks.</summary>
public sealed partial class GalaWarTokenPageUI()
    : PassPage(
        GalaWarTokenDataMgr.Instance,
        ACTIVITY_TYPE_GALA_WAR_TOKEN,
        ID_LABLE_G_WARTOKEN_RULE,
        "全部领取|Claim all",
        Mood.Fair,
        new(5842, 0.88f),
        IGalaWarTokenUI_Event.OnGalaWarTokenDataChange
    )
{
    protected override string Sub => Say("花一点体力，走一步路|Each point of stamina is a step");
    protected override int Saved => GalaWarTokenDataMgr.Instance.GetParam(GalaWarTokenParam.GALA_WAR_TOKEN_PARAM_DISCOUNT_NUM);
    protected override bool MoreRed => GalaWarTokenDataMgr.Instance.Data.FirstToTake > 0;

    protected override void OnClickMoreBtn()
    {
        if (!Ui.Refuse(!MoreRed, ID_LABEL_ACHIEVE_UNDONE))
            GalaWarTokenNetMgr.Instance.GalaWarTokenAwardOneClickReq();
    }

    protected override void Offer() => GameEvent.Get<IGalaWarTokenUI>().ShowGalaWarTokenBuyUI();
}

public sealed partial class WarTokenBuyUI()
    : PassOfferUI(
        WarTokenDataMgr.Instance,
        ACTIVITY_TYPE_WAR_TOKEN,
        Mood.Moonrise,
        new(Weapon: 5211, Cloth: 5111),
        IWarTokenUI_Event.OnWarTokenDataChange
    );

public sealed partial class GalaWarTokenBuyUI()
    : PassOfferUI(
        GalaWarTokenDataMgr.Instance,
        ACTIVITY_TYPE_GALA_WAR_TOKEN,
        Mood.Sunrise,
        new(Weapon: 5212, Cloth: 5112),
        IGalaWarTokenUI_Event.OnGalaWarTokenDataChange
    );

/// <summary>What comes with the token beside its awards.</summary>
public sealed partial class WarTokenPrivilegeUI : PanelWindow
{
    public override void Refresh() =>
        m_rows.Fill(WarTokenDataMgr.Instance.GetPrivilegeCfgList(), (row, privilege) => row.Set(privilege.Icon, privilege.Desc));
}

public sealed partial class PrivilegeRow : UIWindowWidget
{
    public void Set(string icon, string words)
    {
        m_imgIcon.Set(icon);
        m_textDesc.Set(words);
    }
}
