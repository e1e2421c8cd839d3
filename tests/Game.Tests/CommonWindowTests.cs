using System.Diagnostics;
using net;
using ResDef;

namespace Game.Tests;

/// <summary>The windows that every feature shares.</summary>
[Collection("game")]
public class CommonWindowTests : IDisposable
{
    public CommonWindowTests() => GameRun.Enter("windows");

    public void Dispose()
    {
        CloseAll();
        GameRun.Leave();
    }

    static void CloseAll()
    {
        foreach (var window in UISys.Mgr.GetAllWindowList().ToArray())
            if (window is not GameMainUI)
                UISys.Mgr.CloseWindow(window);
        Dev.Step(2);
    }

    [Fact]
    public void A_question_is_not_asked_again_until_the_next_login()
    {
        int yes = 0;
        Ui.Confirm("?", () => yes++, "again");
        Dev.Press(Key.Enter);
        Ui.Confirm("?", () => yes++, "again"); // nobody has ticked the box
        Assert.Equal((1, true), (yes, UISys.Mgr.CheckWindowValid<ButtonTipTitleConfirmUI>(false)));
        UISys.Mgr.GetWindow<ButtonTipTitleConfirmUI>()!.m_toggleSkip.Value = true;
        Dev.Press(Key.Enter);
        Ui.Confirm("?", () => yes++, "again");
        Assert.Equal((3, false), (yes, UISys.Mgr.CheckWindowValid<ButtonTipTitleConfirmUI>(false)));
        GameRun.Leave();
        GameRun.Enter("windows");
        Ui.Confirm("?", () => yes++, "again");
        Dev.Press(Key.Escape);
        Assert.Equal((3, false), (yes, UISys.Mgr.CheckWindowValid<ButtonTipTitleConfirmUI>(false)));
    }

    [Fact]
    public void Who_declines_an_offer_is_heard_however_he_does_it()
    {
        int declined = 0;
        for (int way = 0; way < 2; way++)
        {
            GameEvent.Get<IShopUI>().ShowNotEnoughConfirmUI(new() { m_content = "?", m_cancelCallback = () => declined++ });
            Dev.Step(2);
            if (way == 0)
                Dev.Press(Key.Escape);
            else
                UISys.Mgr.GetWindow<NotEnoughConfirmUI>()!.Root.Find("ModalSprite")!.Get<Button>()!.Clicked.Raise();
        }
        Assert.Equal(2, declined);
    }

    [Fact]
    public void Experience_alone_opens_no_reward_window()
    {
        var exp = new CSBootyAwardList
        {
            AwardItemCnt = 1,
            AwardItem = [new() { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_EXP, AwardItemCnt = 5 }],
        };
        GameEvent.Get<ICommUI>().ShowGetRewardUI(exp, false, false, AdType.AD_TYPE_SIGN);
        Assert.False(UISys.Mgr.CheckWindowValid<GetRewardUI>(false));
        GameEvent.Get<ICommUI>().ShowGetRewardUI(exp, true, false, AdType.AD_TYPE_SIGN);
        Assert.True(UISys.Mgr.CheckWindowValid<GetRewardUI>(false));
    }

    [Theory]
    [InlineData(0.5f, 0.3f, 1, 1, 0.3f)] // through the full mark once
    [InlineData(0.5f, 0.3f, -1, 1, 0.3f)] // and backwards
    [InlineData(0, 0.5f, 60, 60, 0.5f)]
    [InlineData(0.2f, 0.6f, 0, 0, 0.6f)]
    public void Each_pass_of_a_bar_counts(float from, float to, int count, int passes, float end)
    {
        var image = new Node("bar").Add<Image>();
        int passed = 0,
            ended = 0;
        ProgressBarAnime.Instance.StartProgressBarAnime(
            new()
            {
                PBarImage = image,
                BeginValue = from,
                TargetValue = to,
                Count = count,
                isUnscale = true,
                CBWhenNext = _ => passed++,
                CB = _ => ended++,
            }
        );
        Assert.Equal(from, image.Fill, 3);
        GameRun.Until(() => ended > 0, "the end of the bar");
        Assert.Equal((passes, 1), (passed, ended));
        Assert.Equal(end, image.Fill, 2);
        EngineObject.Destroy(image.Node);
    }

    [Fact]
    public void The_purse_shows_what_it_is_asked_for()
    {
        Ui.Open<FigureGalleryUI>();
        Dev.Step(3);
        var bar = UISys.Mgr.GetWindow<FigureGalleryUI>()!.m_more;
        bar.SetShowType(24);
        Dev.Step(2);
        Assert.Equal([$"{Me!.Gold}", $"{Me.Diamond}"], bar.m_items.Select(item => item.m_textVal.Content));
        bar.NoClickCB();
        bar.BlockClickCB(TopDisplayItemType.TOP_DIS_ITEM_TYPE_GOLD, false);
        Dev.Step(2);
        Assert.Equal([true, false], bar.m_items.Select(item => item.Root.Get<Button>()!.Clicked.Count > 0));
        bar.SetShowType(0);
        Dev.Step(2);
        Assert.Equal(0, bar.m_items.Count);
    }

    [Fact]
    public void Two_hundred_rows_open_within_a_frame_and_an_idle_window_takes_no_memory()
    {
        var awards = WindowDemos.Awards(200);
        double best = double.MaxValue;
        for (int i = 0; i < 8 || i < 100 && best > 1000.0 / 60; i++) // a busy machine lets few of them run undisturbed
        {
            Ui.Close<CommonAwardUI>();
            Dev.Step(2);
            var watch = Stopwatch.StartNew();
            Ui.Open<CommonAwardUI>(window => window.SetValue(awards));
            Dev.Step();
            best = Math.Min(best, watch.Elapsed.TotalMilliseconds);
        }
        long with = Idle();
        Ui.Close<CommonAwardUI>();
        long without = Idle();
        Assert.True(best < 1000.0 / 60, $"{best:0.0} ms");
        // the smallest object each frame would be as much
        Assert.True(with < without + 60 * 24, $"{with} bytes in 60 frames, {without} without the window");

        static long Idle()
        {
            Dev.Step(30);
            long least = long.MaxValue;
            for (int i = 0; i < 4; i++)
            {
                long before = GC.GetAllocatedBytesForCurrentThread();
                Dev.Step(60);
                least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
            }
            return least;
        }
    }

    [Fact]
    public void A_portrait_looks_where_it_was_told_before_it_came()
    {
        Ui.Open<FigureGalleryUI>();
        Dev.Step(3);
        var portrait = UISys.Mgr.GetWindow<FigureGalleryUI>()!.m_portrait;
        var first = portrait.ActorSpineWidget.SkeletonModel;
        portrait.UpdateDisplayInfo(1); // shown already
        Assert.Same(first, portrait.ActorSpineWidget.SkeletonModel);
        portrait.SetForward(-1);
        float scale = 0;
        portrait.UpdateDisPlayInfoSync(2, () => scale = portrait.ActorSpineWidget.SkeletonModel!.LocalScale.Y);
        GameRun.Until(() => scale != 0, "the other portrait");
        Assert.Equal((1, -1), (scale, portrait.ActorSpineWidget.SkeletonModel!.LocalScale.X));
        portrait.UpdateDisplayInfo(99); // nobody: the last one stays
        Assert.NotNull(portrait.ActorSpineWidget.SkeletonModel);
    }

    [Fact]
    public void Cards_glide_in_one_after_the_other_whatever_the_speed_of_the_screen()
    {
        Ui.Open<CommonAwardUI>(window => window.SetValue(WindowDemos.Awards(3)));
        Dev.Step(3);
        var window = UISys.Mgr.GetWindow<CommonAwardUI>()!;
        Assert.Equal(Frames(1 / 60f), 2 * Frames(1 / 30f), 3f);
        Assert.Equal(1, Frames(1 / 60f, distance: 0), 5f); // without a way to go nobody waits for them

        int Frames(float frame, float distance = 680)
        {
            bool done = false;
            Node[] nodes = [.. Enumerable.Range(0, 5).Select(i => new Node("card", window.Root) { LocalPosition = new(i * 50, 7, 0) })];
            var run = new CommonUIAnimationMgr(window, () => done = true);
            run.SetAnimationData(distance, true, 2, 4);
            foreach (var node in nodes)
                run.SetAnimatioinItem(node, UIANIMATIONTYPE.ANIMAT_TORIGHT, false);
            // the fifth is one too many
            Assert.Equal([-distance, 50 - distance, 100 - distance, 150 - distance, 200], nodes.Select(node => node.LocalPosition.X));
            run.StartAnimation();
            int frames = 0;
            for (; !done; frames++)
            {
                Assert.True(frames < 200);
                Dev.Step(1, frame);
                if (frames == 0 && distance > 0)
                    Assert.True(nodes[1].LocalPosition.X > 50 - distance && nodes[2].LocalPosition.X == 100 - distance);
            }
            Dev.Step(60);
            Assert.All(nodes, (node, i) => Assert.Equal(i * 50, node.LocalPosition.X, 0.5f));
            foreach (var node in nodes)
                EngineObject.Destroy(node);
            return frames;
        }
    }
}
