using GameLogic;
using net;
using ResDef;
using Xunit;

public class BenefitTests : RoleTest
{
    const int Now = 1_000_000_000;

    static WelfareDataMgr Benefits => WelfareDataMgr.Instance;

    public BenefitTests() => TimeUtil.SetServerTime(Now, 0);

    static void SignIn(int signed, int refresh, byte total, params byte[] days) =>
        Benefits.UpdateSignInData(
            new()
            {
                SignDay = signed,
                RefreshTime = refresh,
                SignCnt = days.Length,
                SignAwardBootyList = [.. days.Select((state, i) => new CSSignActAwardDataEntry { Day = (short)(i + 1), State = state })],
                TotalSignAwardCnt = 1,
                TotalSignAwardBootyList = [new() { Day = 3, State = total }],
            }
        );

    [Theory]
    [InlineData(0, 1, 3, true, true, false)]
    [InlineData(1, 1, 2, false, true, false)] // only the award for a number of days
    [InlineData(2, 1, 2, false, true, false)] // all signed, not yet renewed
    [InlineData(2, 0, 2, false, false, true)]
    public void A_day_can_be_signed_until_the_round_is_over(int signed, int left, byte total, bool daily, bool any, bool over)
    {
        SignIn(signed, Now + left, total, (byte)(signed > 0 ? 1 : 2), (byte)(signed > 1 ? 1 : 3));
        Assert.Equal((daily, any, over), (Benefits.IsCanSignIn(true), Benefits.IsCanSignIn(false), Benefits.IsSignInEnd()));
        PerRole.Drop();
        Assert.Equal((true, false, 0), (Benefits.IsSignInEnd(), Benefits.IsCanSignIn(false), Benefits.CurSignDayNum));
    }

    [Fact]
    public void A_gift_for_a_goal_comes_by_itself_once_and_never_at_the_login()
    {
        static TargetGiftType News(bool login, params (TargetGiftType Type, uint ReachTime)[] offers)
        {
            Benefits.UpdateTargetGiftData(
                new()
                {
                    IsLogIn = (byte)(login ? 1 : 0),
                    TypeCnt = (uint)offers.Length,
                    TargetGiftList =
                    [
                        .. offers.Select(offer => new CSTargetGiftEntry { Type = (uint)offer.Type, ReachTime = offer.ReachTime }),
                    ],
                }
            );
            return Benefits.GetToBeShowTargetGiftType();
        }
        const TargetGiftType level = TargetGiftType.TARGET_GIFT_TYPE_ROLE_LEVEL,
            chapter = TargetGiftType.TARGET_GIFT_TYPE_CHAPTER,
            none = TargetGiftType.TARGET_GIFT_TYPE_NONE;
        Assert.Equal(
            (none, none, level, none),
            (News(true, (level, 5)), News(false, (level, 5)), News(false, (level, 6)), Benefits.GetToBeShowTargetGiftType())
        );
        Assert.Equal((none, chapter), (News(false, (level, 7)), News(false, (level, 7), (chapter, 8))));
        PerRole.Drop();
        Assert.Equal(level, News(false, (level, 6)));
    }

    [Fact]
    public void Of_two_records_of_a_currency_the_later_one_counts()
    {
        Benefits.Update(
            new CSGetCumuConsumeDataRes
            {
                CumuRecordNum = 2,
                CumuConsumeMoneyRecord = [new() { CumuMoneyType = 3, CumuMoney = 5 }, new() { CumuMoneyType = 3, CumuMoney = 7 }],
            }
        );
        Assert.Equal(7, Benefits.Spending.Sums[CurrencyType.CURRENCY_DIAMOND]);
    }

    [Fact]
    public void Advert_films_have_a_cool_down_and_a_limit_each()
    {
        var adverts = AdPlatformDataMgr.Instance;
        Assert.Equal((0, true), (adverts.GetRemainAdCount(1), adverts.IsCd(1, false)));
        adverts.UpdateAdPlatConfig(
            new()
            {
                CfgNum = 3,
                CfgList =
                [
                    new()
                    {
                        AdSubType = 1,
                        WatchCD = 60,
                        DailyWatchNum = 4,
                    },
                    new() { AdSubType = 1, DailyWatchNum = 9 },
                    new() { AdSubType = 2, DailyWatchNum = 2 },
                ],
            }
        );
        // nobody knows yet what was watched
        Assert.Equal((0, true, false), (adverts.GetRemainAdCount(2), adverts.IsCd(2, false), adverts.IsCanGetReward(0)));
        CSAdVideoWatchDataEntry Watched(int ago) =>
            new()
            {
                AdSubType = 1,
                DailyWatchCnt = 3,
                LastWatchTime = (uint)(Now - ago),
            };
        adverts.UpdateVideoData(
            new()
            {
                Progress = 5,
                WatchDataNum = 1,
                WatchDataList = [Watched(60)],
                ProgressAwardDataNum = 1,
                ProgressAwardDataList = [new() { Progress = 3, AwardTime = 7 }],
            }
        );
        Assert.Equal(
            (1, 2, true, false),
            (adverts.GetRemainAdCount(1), adverts.GetRemainAdCount(2), adverts.IsCd(1, false), adverts.IsCd(2, false))
        );
        Assert.Equal((true, false, false), (adverts.IsCanGetReward(4), adverts.IsCanGetReward(5), adverts.IsCanGetReward(3)));
        adverts.UpdateVideoData(new() { WatchDataNum = 1, WatchDataList = [Watched(61)] });
        Assert.False(adverts.IsCd(1, false));
    }

    static AchieveInfoMgr Achievements => AchieveInfoMgr.Instance;

    static uint[] Shown() =>
        [.. Achievements.AchieveInfos(ResAchieveClassType.ACHIEVE_CLASS_PERSONAL)!.Select(info => info.m_baseConfig.ID)];

    static CSAchieveEntry Entry(uint id, int progress, byte drawn = 0) =>
        new()
        {
            AchieveID = id,
            Progress = progress,
            HaveDrawn = drawn,
        };

    [Fact]
    public void Of_each_series_the_first_achievement_without_its_award_is_shown()
    {
        Achievements.Update([Entry(2101, 5, 1), Entry(2102, 9), Entry(2201, 10)]);
        Assert.Contains(2102u, Shown());
        Assert.DoesNotContain(2101u, Shown());
        Assert.Equal(
            (true, false),
            (
                Achievements.IsCanGetAward(ResAchieveClassType.ACHIEVE_CLASS_PERSONAL),
                Achievements.IsCanGetAward(ResAchieveClassType.ACHIEVE_CLASS_LEVEL)
            )
        );
        Achievements.UpdateIncrement([Entry(2102, 10, 1), Entry(2103, 20, 1), Entry(2201, 10, 1), Entry(77, 1)]);
        Assert.Contains(2103u, Shown());
        Assert.False(Achievements.IsQuickGetAward());
        Assert.Equal(2103u, Achievements.AchieveInfos(ResAchieveClassType.ACHIEVE_CLASS_PERSONAL)!.Order().Last().m_baseConfig.ID);
        Achievements.Update([]);
        Assert.Contains(2101u, Shown());
    }

    [Fact]
    public void The_award_of_a_chapter_waits_until_it_is_open()
    {
        Achievements.Update([Entry(1101, 1, 1), Entry(1102, 1)]);
        Assert.False(Achievements.AchieveInfos(ResAchieveClassType.ACHIEVE_CLASS_LEVEL)!.Single().IsDone);
    }
}
