using net;
using ResDef;

namespace Game.Tests;

[Collection("game")]
public class EntranceTests
{
    [Fact]
    public void An_entrance_shows_itself_while_there_is_something_behind_it()
    {
        GameRun.Enter("entrances");
        var page = (MainLevelPage)UISys.Mgr.GetWindow<GameMainUI>()!.GetChildPage(GameMainButton.BtnChallenge)!;
        Assert.Equal((false, false), (Shown("MainLvPageRankBtn"), Shown("MainLvPageFirstChargeBtn")));

        GameRun.Push(new CSNotifyActivityOpenConfig());
        GameRun.Push(
            new CSGuideFuncOpenedRes
            {
                FuncOpenedCnt = 2,
                FuncOpenedList = [(uint)FuncType.FUNC_TYPE_RANK, (uint)FuncType.FUNC_TYPE_FIRST_CHARGE],
            }
        );
        GameRun.Until(() => Shown("MainLvPageRankBtn"), "the entrance to the ranks");

        Assert.False(Shown("MainLvPageFirstChargeBtn"));
        GameRun.Push(
            new CSNotifyActivityOpenConfig
            {
                ActivityCount = 1,
                ActivityList =
                [
                    new()
                    {
                        ActivityType = (int)ActivityType.ACTIVITY_TYPE_FIRST_CHARGE,
                        OpenTime = 1,
                        EndTime = (uint)TimeUtil.GetServerSeconds() + 2,
                    },
                ],
            }
        );
        Assert.True(Shown("MainLvPageFirstChargeBtn"));
        GameRun.Until(() => !Shown("MainLvPageFirstChargeBtn"), "the end of the offer");

        GameRun.Leave();

        bool Shown(string entrance) => page.Root.FindDeep(entrance) is { Shown: true };
    }

    static readonly LevelPageButton[] s_all =
    [
        .. LevelPageButtons.Left,
        .. LevelPageButtons.First,
        .. LevelPageButtons.Offers,
        .. LevelPageButtons.Festivals,
        .. LevelPageButtons.Feast,
        .. LevelPageButtons.Guests,
        .. LevelPageButtons.Bottom,
    ];

    [Fact]
    public void Every_entrance_has_a_function_with_a_name_and_an_icon_of_its_own()
    {
        GameRun.Enter("entrances");
        int entrances = s_all.Select(row => row.Name).Distinct().Count();
        Assert.Equal(entrances, s_all.DistinctBy(row => row.Name).DistinctBy(row => row.Func).Count());
        var functions = s_all.Select(row => FuncOpenCfgMgr.Instance.GetFuncOpenCfg((uint)row.Func)).ToList();
        Assert.DoesNotContain(functions, row => row is null or { FuncName: "" });
        Assert.Equal(entrances, functions.DistinctBy(row => row!.FuncName).DistinctBy(row => row!.FuncIcon).Count());
        GameRun.Leave();
    }

    /// <summary>Whatever is open: a feature whose data have not come yet must not break the page.</summary>
    [Fact]
    public void Every_entrance_can_be_asked_before_its_data_are_there()
    {
        GameRun.Enter("entrances");
        GameRun.Push(new CSNotifyActivityOpenConfig());
        Assert.Empty(s_all.Where(row => row.WithoutFunc && row.ShowIf!()).Select(row => row.Name));
        var shown = new HashSet<string>();
        foreach (var types in Enum.GetValues<ActivityType>().Distinct().Chunk(60))
        {
            GameRun.Push(
                new CSNotifyActivityOpenConfig
                {
                    ActivityCount = types.Length,
                    ActivityList =
                    [
                        .. types.Select(type => new CSActivityOpenEntry
                        {
                            ActivityType = (int)type,
                            ActivityTypeParam = 1,
                            OpenTime = 1,
                            EndTime = (uint)TimeUtil.GetServerSeconds() + 100,
                        }),
                    ],
                }
            );
            shown.UnionWith(s_all.Where(row => row.ShowIf?.Invoke() ?? true).Select(row => row.Name));
            foreach (var row in s_all)
                row.RedIf?.Invoke();
        }
        Assert.Contains("MainLvPageChargeSnatchTreasureBtn", shown);
        Assert.DoesNotContain("MainLvPageConsumSnatchTreasureBtn", shown); // the same activity, but it stakes charges today
        Assert.DoesNotContain("MainLvPageLYXFBtn", shown);
        GameRun.Leave();
    }

    [Theory]
    [InlineData("1.3", false)]
    [InlineData("1.4", true)]
    [InlineData("1.0.2", true)]
    public void Old_versions_do_not_know_how_to_share(string version, bool knows) => Assert.Equal(knows, HostButtons.KnowsShares(version));

    [Fact]
    public void A_place_of_the_world_is_marked_only_while_it_is_open()
    {
        GameRun.Enter("entrances");
        RedNodeDataMgr.Instance.SetRedDataByType(RedNodeType.RedNodeTypeDailyBeastTide, 1, true);
        Assert.False(FuncOpenMgr.Instance.CheckIsNews(FuncType.FUNC_TYPE_BEAST_TIDE));
        GameRun.Push(
            new CSGuideFuncOpenedRes
            {
                FuncOpenedCnt = 3,
                FuncOpenedList = [(uint)FuncType.FUNC_TYPE_BEAST_TIDE, (uint)FuncType.FUNC_TYPE_XYC, (uint)FuncType.FUNC_TYPE_WHEEL],
            }
        );
        Assert.Equal(
            (true, true, false),
            (
                FuncOpenMgr.Instance.CheckIsNews(FuncType.FUNC_TYPE_BEAST_TIDE),
                FuncOpenMgr.Instance.CheckRedNoteByFuncType(FuncType.FUNC_TYPE_XYC),
                FuncOpenMgr.Instance.CheckRedNoteByFuncType(FuncType.FUNC_TYPE_WHEEL)
            )
        );
        GameRun.Leave();
    }
}
