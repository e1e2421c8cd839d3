using net;
using ResDef;

namespace Game.Tests;

/// <summary>What the client makes of the news that feasts send: all at once, and later in parts.</summary>
[Collection("game")]
public class FeastDataTests : IDisposable
{
    static TribalCarnivalDataMgr Drums => TribalCarnivalDataMgr.Instance;

    static CSBootyAwardList Of(int type, int id) =>
        new()
        {
            AwardItemCnt = 1,
            AwardItem =
            [
                new()
                {
                    AwardItemType = type,
                    AwardItemID = id,
                    AwardItemCnt = 1,
                },
            ],
        };

    public FeastDataTests() => GameRun.Enter("feaster");

    public void Dispose() => GameRun.Leave();

    [Fact]
    public void A_new_year_calls_for_gifts_and_only_mentions_what_is_for_sale()
    {
        var year = SpringActivityDataMgr.Instance;
        GameRun.Push(
            new CSNotifyNewYearActCfg
            {
                LoginCfg = new() { LoginDayCnt = 2, LoginDayList = [new() { LoginDays = 1 }, new() { LoginDays = 2 }] },
            }
        );
        GameRun.Push(new CSNotifyNewYearActData { bIsAll = 1, Day = 2 });
        Assert.True(year.IsHaveRedPoint());
        GameRun.Push(
            new CSNotifyNewYearActData
            {
                Day = 2,
                HaveLoginData = 1,
                LoginData = new() { LoginSignCnt = 1, LoginSignList = [new() { LoginDay = 2, Status = 2 }] },
                HaveShopData = 1,
                ShopData = new() { Discount = 8 },
            }
        );
        Assert.Equal(
            (false, true, true),
            (year.IsHaveRedPoint(), SpringActivityDataMgr.MissedDay.IsNew(), SpringActivityDataMgr.Offers.IsNew())
        );
        SpringActivityDataMgr.Offers.Look();
        Assert.False(SpringActivityDataMgr.Offers.IsNew());
    }

    [Fact]
    public void Days_that_nobody_told_of_are_missed_or_still_ahead()
    {
        Drums.UpdateTribalCarnivalCfg(new() { LoginCfg = new() });
        Drums.UpdateTribalCarnivalData(new() { bIsAll = 1, LoginData = Days((1, 2), (2, 2), (4, 1), (9, 1)) });
        Assert.Equal((0, false), (Drums.ActLoginCurrentDay, Drums.CheckSevenLoginRedPoint()));
        Drums.UpdateTribalCarnivalCfg(
            new()
            {
                LoginCfg = new()
                {
                    LoginDayCnt = 8,
                    LoginDayList = [.. Enumerable.Range(0, 8).Select(day => new CSTCLoginCfgEntry { LoginDays = day })],
                },
            }
        );
        Assert.Equal((4, 4), (Drums.ActLoginCurrentDay, Drums.GetCurrentGotLoginDay()));
        Assert.Equal([2, 2, 0, 1, -1], Enumerable.Range(1, 5).Select(Drums.GetLoginStateByDay));
        Assert.True(Drums.CheckSevenLoginRedPoint());
        Drums.UpdateTribalCarnivalData(new() { LoginData = Days((4, 2)) });
        Assert.Equal((false, true), (Drums.CheckSevenLoginRedPoint(), TribalCarnivalDataMgr.MissedDay.IsNew())); // it costs diamonds
        Drums.UpdateTribalCarnivalData(new() { LoginData = Days((3, 2), (4, 2)) });
        Assert.Equal((2, false), (Drums.GetLoginStateByDay(1), Drums.CheckSevenLoginRedPoint()));
        Assert.False(TribalCarnivalDataMgr.MissedDay.IsNew());

        static CSTCLoginData Days(params (int Day, byte State)[] days) =>
            new()
            {
                LoginSignCnt = days.Length,
                LoginSignList = [.. days.Select(day => new CSTCLoginEntry { LoginDay = day.Day, Status = day.State })],
            };
    }

    /// <summary>With no ticket and no coin left.</summary>
    [Fact]
    public void Chests_that_are_reached_call_until_they_are_taken()
    {
        Drums.UpdateTribalCarnivalCfg(
            new()
            {
                LotteryCfg = new() { MilestoneCnt = 1, MilestoneList = [new() { Milestone = 5 }] },
            }
        );
        bool DrumCalls(int beats, byte taken)
        {
            Drums.UpdateTribalCarnivalData(
                new()
                {
                    LotteryData = new()
                    {
                        AllLotteryCnt = beats,
                        MilestoneCnt = 1,
                        MilestoneList = [new() { Milestone = 5, HaveReceive = taken }],
                    },
                }
            );
            return Drums.HaveLotteryRed();
        }
        Assert.Equal((false, true, false), (DrumCalls(4, 0), DrumCalls(5, 0), DrumCalls(5, 1)));

        var stars = WelfareDataMgr.Instance.AstrologyActData;
        stars.Update(new CSNotifyAstrologyActCfg { BoxCfgCnt = 1, BoxCfgList = [new() { DrawTimes = 10 }] });
        bool StarsCall(uint draws, params uint[] taken)
        {
            stars.Update(
                new CSNotifyAstrologyActData
                {
                    DrawnTimes = draws,
                    BoxDataCnt = (uint)taken.Length,
                    BoxDataList = taken,
                }
            );
            return stars.CheckBoxes();
        }
        Assert.Equal((false, true, false), (StarsCall(9), StarsCall(10), StarsCall(10, 10)));
    }

    [Fact]
    public void A_part_of_the_news_leaves_the_rest_as_it_was()
    {
        Drums.UpdateTribalCarnivalCfg(
            new()
            {
                ParamCnt = 0,
                GiftCfg = new()
                {
                    GiftCnt = 1,
                    GiftList =
                    [
                        new()
                        {
                            GiftID = 1,
                            LimitBuyCnt = 3,
                            BootyBoxCnt = 2,
                            BootyBoxList = [10, 11],
                        },
                    ],
                    BootyBoxCnt = 2,
                    BootyBoxList = [Box(10, 0), Box(11, 1)],
                },
                ExchangeBootyCfg = new()
                {
                    AwardCnt = 1,
                    AwardList =
                    [
                        new()
                        {
                            BootyID = 5,
                            NeedScore = 100,
                            ExchangeCnt = 2,
                        },
                    ],
                },
            }
        );
        var gift = Drums.Gifts.Single();
        var boxes = Drums.BoxesOf(gift).ToList();
        // what was bought says nothing about what was chosen
        Drums.UpdateTribalCarnivalData(
            new()
            {
                bIsAll = 1,
                GiftData = Bought(1, null),
                LotteryData = Tasks((1, 5, 0), (2, 0, 0)),
                ExchangeBootyData = Traded(250, 1),
            }
        );
        Assert.Equal(
            (2, false, true),
            (Drums.Left(gift), Drums.GetContent(gift, boxes[0]) == null, Drums.GetContent(gift, boxes[1]) == null)
        );
        Assert.Equal((true, true, true), (Drums.CheckTaskRedPoint(), Drums.HaveLotteryRed(), Drums.HaveExchangeReward()));

        Drums.UpdateTribalCarnivalData(
            new()
            {
                GiftData = Bought(2, Of(1, 7)),
                LotteryData = Tasks((1, 5, 1)),
                ExchangeBootyData = Traded(150, 2),
            }
        );
        Assert.Equal((1, 7), (Drums.Left(gift), Drums.GetContent(gift, boxes[1])?.AwardItemID));
        Assert.Equal(
            (false, false, false, 150),
            (Drums.CheckTaskRedPoint(), Drums.HaveLotteryRed(), Drums.HaveExchangeReward(), Drums.ExchangeScore)
        );
        Assert.Equal(int.MaxValue, Drums.GetParamCfgByFundID(TribalCarnivalParam.RESIGN_DIAMOND_NUM));

        static CSTCGiftBootyCfgEntry Box(int id, int type) =>
            new()
            {
                BootyBoxID = id,
                BootyBoxType = type,
                BootyCnt = 1,
                BootyList = [new() { BootyID = 1, BootyAwardList = Of(1, 7) }],
            };
        static CSTCGiftData Bought(int times, CSBootyAwardList? pick) =>
            new()
            {
                GiftCnt = 1,
                GiftList =
                [
                    new()
                    {
                        GiftID = 1,
                        BuyCnt = times,
                        BootyBoxCnt = pick == null ? 0 : 1,
                        BootyBoxList = pick == null ? [] : [new() { BootyBoxID = 11, BootyList = pick }],
                    },
                ],
            };
        static CSTCLotteryData Tasks(params (int Id, int Done, byte Taken)[] tasks) =>
            new()
            {
                TaskCnt = tasks.Length,
                TaskList =
                [
                    .. tasks.Select(task => new CSTCTaskEntry
                    {
                        TaskID = task.Id,
                        CompleteTime = task.Done,
                        HaveReceive = task.Taken,
                    }),
                ],
            };
        static CSTCExchangeBootyData Traded(int score, int times) =>
            new()
            {
                ExchangeScore = score,
                ExchangeBootyCnt = 1,
                ExchangeBootyList = [new() { BootyID = 5, ExchangeCnt = times }],
            };
    }

    [Fact]
    public void Steamers_open_at_their_meal_and_bring_the_pot_in_their_line()
    {
        var rice = WelfareDataMgr.Instance.FullRiceActData;
        CSRiceFullBaseCfgEntry early =
                new()
                {
                    Day = 1,
                    CellID = 11,
                    ColPos = 1,
                    RowPos = 1,
                    NeedCharge = 60,
                },
            late =
                new()
                {
                    Day = 2,
                    CellID = 21,
                    ColPos = 2,
                    RowPos = 1,
                    NeedCharge = 60,
                },
            bowl = new() { CellID = 1, NeedCharge = 900 };
        CSRiceFullCumuCellCfgEntry below =
                new()
                {
                    NOID = 1,
                    ColPos = 1,
                    RowPos = 4,
                },
            beside =
                new()
                {
                    NOID = 2,
                    ColPos = 4,
                    RowPos = 1,
                },
            nowhere =
                new()
                {
                    NOID = 3,
                    ColPos = 4,
                    RowPos = 4,
                };
        rice.Update(
            new CSNotifyRiceFullActCfg
            {
                BaseCfgCnt = 3,
                BaseCfgList = [bowl, early, late],
                CumuCellCfgCnt = 3,
                CumuCellCfgList = [below, beside, nowhere],
            }
        );
        Assert.Equal((1u, 2u), (rice.GetOneDaySlotTaskCfg(1)!.NOID, rice.RowBoxes.Single().NOID));
        Told(total: 120, cells: 0, line: 2);
        Assert.Equal(
            (true, false, false, false),
            (rice.CanTake(early), rice.CanTake(late), rice.CanTake(below), rice.CheckCanGetBigAward())
        );
        Told(total: 120, cells: 9, line: 3);
        Assert.Equal((true, true), (rice.CanTake(below), rice.CheckCanGetBigAward()));
        Told(total: 900, cells: 1, line: 0);
        Assert.True(rice.CheckCanGetBigAward());

        void Told(uint total, uint cells, uint line) =>
            rice.Update(
                new CSNotifyRiceFullActData
                {
                    Day = 1,
                    TotalCharge = total,
                    TotalFinCell = cells,
                    DayDataCnt = 2,
                    DayDataList = [new() { DayID = 1, DayCharge = 60 }, new() { DayID = 2, DayCharge = 60 }],
                    CumuBoxDataCnt = 1,
                    CumuBoxDataList = [new() { NOID = 1, Progress = line }],
                }
            );
    }

    [Fact]
    public void A_field_is_done_when_another_one_waits_behind_it()
    {
        const int work = HarvestCeremonyDataMgr.EchoTasks;
        var harvest = HarvestCeremonyDataMgr.Instance;
        GameRun.Push(
            new CSTaskConfigData
            {
                IsAll = 1,
                TaskCount = 3,
                TaskList = [Task(1, 1), Task(2, 1), Task(3, 2)],
            }
        );
        Tell(1, (1, 5, 1), (2, 0, 0));
        Assert.Equal(
            ("2 1", false, false),
            (
                string.Join(' ', harvest.GetEchoTaskCfg().Select(task => task.TaskID)),
                harvest.CheckEchoTaskIsComplete(),
                harvest.CheckEchoRed()
            )
        );
        Tell(1, (1, 5, 1), (2, 5, 0));
        Assert.Equal((true, true), (harvest.CheckCanGetEchoTaskLst(), harvest.CheckEchoTaskIsComplete()));
        Tell(2, (3, 5, 0));
        Assert.Equal(
            ("3", false, true),
            (
                string.Join(' ', harvest.GetEchoTaskCfg().Select(task => task.TaskID)),
                harvest.CheckEchoTaskIsComplete(),
                harvest.CheckEchoRed()
            )
        );

        static CSTaskConfigEntry Task(int id, int stage) =>
            new()
            {
                TaskType = work,
                TaskID = id,
                TaskStage = stage,
                MaxProgress = 1,
                TaskAward = new(),
            };
        static void Tell(int stage, params (uint Id, uint Done, byte Taken)[] tasks) =>
            GameRun.Push(
                new CSNotifyTaskData
                {
                    IsAll = 1,
                    StageCount = 1,
                    StageList = [new() { TaskType = work, TaskStage = stage }],
                    TaskCount = (uint)tasks.Length,
                    TaskData =
                    [
                        .. tasks.Select(task => new CSTaskEntry
                        {
                            TaskType = work,
                            TaskID = task.Id,
                            MaxProgress = 1,
                            CurProgress = task.Done > 0 ? 1u : 0,
                            CompleteTime = task.Done,
                            HaveDrawn = task.Taken,
                        }),
                    ],
                }
            );
    }
}
