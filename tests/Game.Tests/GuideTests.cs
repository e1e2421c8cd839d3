using net;

namespace Game.Tests;

[Collection("game")]
public class GuideTests
{
    static GuideSys Guide => GuideSys.Instance;

    [Fact]
    public void The_hub_follows_once_on_a_guide_that_the_server_has_noted()
    {
        Assert.False(Guide.HavePassGuide());
        GameRun.Enter("guided");
        Guide.PassGuide();
        GameRun.Until(() => Guide.JustFinishGuide, "the server's word");
        Guide.GuideOverFirstOpenMainUI();
        Assert.Equal((false, true), (Guide.JustFinishGuide, Guide.HavePassGuide()));
        GameRun.Leave();
    }

    [Fact]
    public void Who_falls_on_the_way_sees_the_hub_and_has_the_guide_before_him()
    {
        GameRun.Enter("clumsy");
        GameRun.Push(
            new CSNotifyRoleDataDirty
            {
                RoleData = new()
                {
                    HaveBaseData = 1,
                    BaseData = new()
                    {
                        RoleID = Me!.roleid,
                        RoleName = Me.roleName,
                        Level = 1,
                        BodyType = 1,
                    },
                },
            }
        );
        Guide.GotoGuideChapter();
        GameRun.Until(
            () => BattleSys.Instance is { IsClientOnly: true, IsCurGuideChapter: true } && BattleSys.Instance.GetLevelMgr().IsLoadedStatus,
            "the first steps"
        );
        Assert.True(BattleSys.Instance.GetMainPlayerEntity() != null);
        GameRun.Until(() => !UISys.Mgr.CheckWindowValid<LoadingUI>(false), "the fight");
        Dev.Press(Key.Escape);
        Assert.True(UISys.Mgr.CheckWindowValid<ButtonTipTitleConfirmUI>(false)); // nothing is skipped unasked
        Dev.Press(Key.Enter);
        GameRun.Until<GameMainUI>();
        GameRun.Until(() => !BattleSys.Instance.IsInBattle(), "the hub");
        Assert.Equal((false, false), (Guide.HavePassGuide(), Guide.JustFinishGuide));
        GameRun.Leave();
    }

    [Fact]
    public void Whoever_shall_learn_a_move_is_led_to_the_moves()
    {
        const int learns = 17;
        GameRun.Enter("pupil");
        FuncOpenMgr.Instance.CheckOpenList([(uint)ResDef.FuncType.FUNC_TYPE_WUXUE]);
        Dev.Step(2);
        var hub = UISys.Mgr.GetWindow<GameMainUI>()!;
        int way = BeginnerGuideDataMgr.Instance.GetTaskInfoById(learns)!.TaskJump;
        UIJumpMsg.Instance.JumpUI(ItemConfigMgr.Instance.GetGetGoodsWayConfig((uint)way)!.ParameterList);
        GameRun.Until(() => hub.GetCurPageIndex() == GameMainButton.BtnWuXue, "the arts");
        Dev.Step(2);
        var tabs = ((WuXuePage)hub.GetChildPage(GameMainButton.BtnWuXue)!).m_kinds;
        Assert.Contains("招式", tabs[tabs.Chosen].Root.AllBelow<Text>().Select(text => text.Content));
        GameRun.Leave();
    }
}
