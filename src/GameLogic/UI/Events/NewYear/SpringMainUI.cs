using static GameLogic.UiCaptions;

namespace GameLogic;

public sealed class NewYearUIController : UiController
{
    public override void RegUIMessage()
    {
        On(ISpringActivityUI_Event.ShowSpringMainUI, () => Ui.Open<SpringMainUI>());
        On(ISpringActivityUI_Event.ShowSpringSignUI, () => Ui.Open<SpringSignUI>());
        On(ISpringActivityUI_Event.ShowSpringDiscountUI, () => Ui.Open<SpringDiscountUI>());
        On(ISpringActivityUI_Event.ShowSpringChallengeUI, () => Ui.Open<SpringChallengeUI>());
        On(ISpringActivityUI_Event.ShowSpringRedPacketUI, () => Ui.Open<SpringRedPacketUI>());
    }
}

/// <summary>What the windows of the new year have in common.</summary>
public abstract class NewYearWindow(Mood mood, int money = 0) : SceneWindow(mood, money)
{
    protected static SpringActivityDataMgr Data => SpringActivityDataMgr.Instance;
    protected static SpringActivityNetMgr Requests => SpringActivityNetMgr.Instance;
    protected static ISpringActivityUI Windows => GameEvent.Get<ISpringActivityUI>();

    protected static void CountDown(Text label) =>
        label.CountDown(
            Game.ActivityEnd(ActivityType.ACTIVITY_TYPE_NEW_YEAR_ACT_ACTIVE) ?? 0,
            TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, TimeLeft.Chinese)
        );
}

/// <summary>A village in the first night of the year. Each of its houses has something to give.</summary>
public sealed partial class SpringMainUI() : NewYearWindow(new("new-year", "wine", Mood.Snow, Song: SysMusicID.Festival))
{
    internal static LevelPageButton Entrance =>
        new("MainLvSpringActivityBtn", FuncType.FUNC_TYPE_NEW_YEAR_ACT, Door.Ask(ISpringActivityUI_Event.ShowSpringMainUI))
        {
            News = News.Behind(SpringActivityDataMgr.MissedDay, SpringActivityDataMgr.Offers),
            ShowIf = () => Game.IsOpenOrLingers(ActivityType.ACTIVITY_TYPE_NEW_YEAR_ACT_ACTIVE),
            RedIf = () => SpringActivityDataMgr.Instance.IsHaveRedPoint(),
            Hears =
            [
                ISpringActivityUI_Event.SpringActivityDataUpdate,
                ISpringActivityUI_Event.SpringDiscountDataUpdate,
                ISpringActivityUI_Event.SpringRedPackageDataUpdate,
            ],
            Chimes = true,
        };

    static readonly string[] s_words =
    [
        "旧年还欠我一觉，先记着。|The old year owes me a nap. I have written it down.",
        "炮仗响，我就翻个身。|When the crackers go off, I turn over.",
        "门口的灯，替你留到天亮。|The lamp at the gate stays lit for you till morning.",
    ];

    protected override void RegisterEvent() =>
        RefreshOn(
            ISpringActivityUI_Event.SpringActivityDataUpdate,
            ISpringActivityUI_Event.SpringDiscountDataUpdate,
            ISpringActivityUI_Event.SpringRedPackageDataUpdate,
            ICommUI_Event.UpdateRedData
        );

    protected override void OnCreate()
    {
        CountDown(m_textLeftTime);
        new Who(5821).Stand(m_figure, 112, 0, Who.ToTheRight);
        m_textSay.Set(Translate(s_words[Math.Max(0, Data.CurrentActivityDay - 1) % s_words.Length]));
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        KeepInPlace(m_goHouses);
    }

    public override void Refresh()
    {
        m_packets.Set(new("red-packet", Translate("红包树|Red Packets"), Windows.ShowSpringRedPacketUI, Data.IsHaveRedPackageRedPoint()));
        m_sign.Set(
            new("lantern", Translate("守岁|Seven Nights"), Windows.ShowSpringSignUI, Data.IsHaveSignRedPoint())
            {
                News = SpringActivityDataMgr.MissedDay,
            }
        );
        m_shop.Set(new("price-tag", Translate("年货铺|Stall"), OpenShop) { News = SpringActivityDataMgr.Offers });
        m_games.Set(new("ball", Translate("庙会游戏|Fair Games"), Windows.ShowSpringChallengeUI, Data.IsHaveChallengeRedPoint()));
    }

    static void OpenShop()
    {
        Requests.OnDiscountShopDataReq();
        Windows.ShowSpringDiscountUI();
    }

    void OnClickTipsBtn() => Ui.ShowRule(ID_LABEL_NEW_YEAR_MAIN_TIPS);
}
