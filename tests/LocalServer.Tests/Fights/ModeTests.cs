using System.Text.Json;
using BattleReplay;
using static ResDef.ChapterType;

namespace LocalServer.Tests;

/// <summary>What holds for all kinds of fight outside the story.</summary>
public class ModeTests
{
    /// <summary>How often each may be begun on a day, 0: as often as one likes.</summary>
    public static readonly TheoryData<ChapterType, int> Modes = new()
    {
        { CHAPTER_TYPE_MIJING, 2 },
        { CHAPTER_TYPE_FOREVER, 2 },
        { CHAPTER_TYPE_BEAST_TIDE, 3 },
        { CHAPTER_TYPE_ISLAND_ADVENTURE, 3 },
        { CHAPTER_TYPE_XIANYUAN, 1 },
        { CHAPTER_TYPE_LEAGUE_BOSS, 2 },
        { CHAPTER_TYPE_GUARD_BLITZ, 0 },
        { CHAPTER_TYPE_WORLD_BOSS, 3 },
        { CHAPTER_TYPE_CUSTOM_BOSS, 1 },
        { CHAPTER_TYPE_ELEMENT_TEAM, 2 },
        { CHAPTER_TYPE_WUXING, 0 },
        { CHAPTER_TYPE_PENGPENGTUTENG, 3 },
        { CHAPTER_TYPE_TANSHE, 0 },
        { CHAPTER_TYPE_MHZB, 1 },
        { CHAPTER_TYPE_XY, 2 },
    };

    [Theory]
    [MemberData(nameof(Modes))]
    public async Task A_fight_ends_by_itself_and_whoever_turns_round_has_used_his_try(ChapterType type, int most)
    {
        using var world = new World();
        using var client = await world.Enter("idler");
        var role = world.RoleOf(client);
        role.Level = 45;
        role.HasEverything = true;
        role.Training = 3000;
        role.OpenChapter = 6;
        role.ShownGroup = type is CHAPTER_TYPE_GUARD_BLITZ or CHAPTER_TYPE_PENGPENGTUTENG ? "game" : "mode";
        var chapter = Prepare(world, client, type);

        // he stands there and does nothing
        Assert.Equal(0, Start());
        var stage = client.Until<CSLevelNotifyEnterStage>();
        if (stage.IsCurrStageAutoFin == 1)
        {
            Assert.Equal(0, Finish(StageFight.Win(stage, type: BattleModes.Of(type).Rules)));
            Assert.Equal(0, client.Ask<CSLevelOpenNextStageRes>(new CSLevelOpenNextStageReq()).Result.Ret);
            stage = client.Until<CSLevelNotifyEnterStage>();
        }
        var idle = StageFight.Win(stage, type: BattleModes.Of(type).Rules, idle: true);
        Assert.Equal(0, client.Ask<CSLevelFailStageRes>(new CSLevelFailStageReq { ClientData = idle }).Result.Ret);
        var end = Home();
        uint diamonds = role.Diamond;
        Assert.Equal(Awards(end), Awards(Home())); // told again, not paid again
        Assert.Equal(diamonds, role.Diamond);

        long victories = role.Done(Players.Deed.Victory, 0);
        for (int begun = 1; begun < (most == 0 ? 6 : most); begun++)
        {
            Assert.Equal(0, Start());
            // a whistle has called them: a third of the night is his
            Assert.Equal(type == CHAPTER_TYPE_BEAST_TIDE, Awards(Home()).Any());
        }
        Assert.Equal(victories, role.Done(Players.Deed.Victory, 0));
        if (most > 0)
            Assert.NotEqual(0, Start());
        Assert.Equal(most > 0, BattleModes.Of(type).Has(ModeTraits.TakesTry)); // whoever gives up reads it

        CSFinChapterRes Home()
        {
            var end = client.Ask<CSFinChapterRes>(new CSFinChapterReq());
            Assert.Equal(0, end.Result.Ret);
            Assert.Null(role.Run);
            return end;
        }

        int Start() => client.Start(chapter);
        int Finish(CSLevelFinStageClientData fight) =>
            client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = fight }).Result.Ret;
    }

    /// <summary>It may end while somebody fights, or is away in the middle of a fight.</summary>
    [Theory]
    [MemberData(nameof(Modes))]
    public async Task A_fight_outlives_its_event(ChapterType type, int _)
    {
        using var world = new World();
        using var client = await world.Enter("latecomer");
        var role = world.RoleOf(client);
        bool isGame = type is CHAPTER_TYPE_GUARD_BLITZ or CHAPTER_TYPE_PENGPENGTUTENG;
        role.Level = 45;
        role.HasEverything = true;
        role.Training = 3000;
        role.OpenChapter = 6;
        role.ShownGroup = isGame ? "game" : "mode";
        Assert.Equal(0, client.Start(Prepare(world, client, type)));
        client.Until<CSLevelNotifyEnterStage>();
        client.Dispose();
        role.ShownGroup = isGame ? "mode" : "game";

        using var again = await world.Enter("latecomer");
        Assert.Equal(0, again.Ask<CSStartChapterRes>(new CSContinueChapterReq()).Result.Ret);
        var stage = again.Until<CSLevelNotifyEnterStage>();
        if (stage.IsCurrStageAutoFin == 1)
        {
            Assert.Equal(
                0,
                again
                    .Ask<CSLevelFinStageRes>(
                        new CSLevelFinStageReq { ClientData = StageFight.Win(stage, type: BattleModes.Of(type).Rules) }
                    )
                    .Result.Ret
            );
            Assert.Equal(0, again.Ask<CSLevelOpenNextStageRes>(new CSLevelOpenNextStageReq()).Result.Ret);
            stage = again.Until<CSLevelNotifyEnterStage>();
        }
        Assert.Equal(
            0,
            again
                .Ask<CSLevelFailStageRes>(
                    new CSLevelFailStageReq { ClientData = StageFight.Win(stage, seconds: 8, type: BattleModes.Of(type).Rules) }
                )
                .Result.Ret
        );
        var run = role.Run!;
        (run.Stage, run.IsStageWon) = (
            world.Server.Tables.Rows<ChapterConfig>().First(row => row.ChapterID == run.Chapter).StageCount - 1,
            true
        ); // as if he had won
        Assert.Equal(
            (0, 1),
            again.Ask<CSFinChapterRes>(new CSFinChapterReq()) is var end ? (end.Result.Ret, (int)end.IsFinChapter) : default
        );
    }

    [Theory]
    [MemberData(nameof(Modes))]
    public async Task A_fight_that_an_update_of_the_rules_ends_gives_back_what_it_took(ChapterType type, int _)
    {
        using var world = new World();
        using var client = await world.Enter("constant");
        var role = world.RoleOf(client);
        (role.Level, role.HasEverything, role.OpenChapter) = (45, true, 6);
        role.ShownGroup = type is CHAPTER_TYPE_GUARD_BLITZ or CHAPTER_TYPE_PENGPENGTUTENG ? "game" : "mode";
        var player = world.Server.PlayerOf(role.Id)!;
        lock (player.Lock)
            player.PushChanges(); // open functions bring their gifts
        var chapter = Prepare(world, client, type);
        var (stamina, items, counts) = (role.Stamina, role.Items.ToArray(), new Dictionary<string, long>(role.Counts.OfDay));
        Assert.Equal(0, client.Start(chapter));
        string[] tries = [.. role.Counts.OfDay.Keys.Where(one => !Enum.TryParse<Players.Deed>(one, out var _))];
        var old = StageFight.Win(client.Until<CSLevelNotifyEnterStage>(), StageFight.Version - 1, type: BattleModes.Of(type).Rules);
        role.Run!.Version = 0;
        Assert.Equal(Updated, client.Ask<CSLevelFailStageRes>(new CSLevelFailStageReq { ClientData = old }).Result.Ret);
        Assert.Equal(stamina, role.Stamina);
        Assert.All(items, item => Assert.Equal(item.Value, role.Items.GetValueOrDefault(item.Key)));
        Assert.All(tries, one => Assert.Equal((one, counts.GetValueOrDefault(one)), (one, role.Counts.Today(one))));
    }

    static IEnumerable<(int, int, int)> Awards(CSFinChapterRes end) =>
        end
            .BootyAwardList.AwardItem.Take((int)end.BootyAwardList.AwardItemCnt)
            .Select(award => (award.AwardItemType, award.AwardItemID, award.AwardItemCnt));

    /// <summary>What must have happened before its door opens.</summary>
    static ChapterInfo Prepare(World world, Client client, ChapterType type)
    {
        var (role, row) = (world.RoleOf(client), world.Server.Tables.Rows<ChapterConfig>().First(row => row.ChapterType == (int)type));
        switch (type)
        {
            case CHAPTER_TYPE_XIANYUAN:
                Assert.Equal(0, client.Try(new CSXianYuanBattleReq { XianYuanID = 1, XianYuanRank = 12 }));
                break;
            case CHAPTER_TYPE_CUSTOM_BOSS:
                Assert.Equal(0, client.Try(new CSCustomBossCustomReq { BossID = 2 }));
                break;
            case CHAPTER_TYPE_MHZB:
                role.Arena.Wanted = MHZBTests.Rival(MHZBTests.Look(client), MHZBBattleType.Fight).Rank;
                break;
            case CHAPTER_TYPE_LEAGUE_BOSS:
                client.Ask<CSLeagueApplyRes>(new CSLeagueApplyReq { LeagueID = 7001 });
                break;
            case CHAPTER_TYPE_BEAST_TIDE:
                client.Try(new CSBeastTideRedoubleReq());
                break;
            case CHAPTER_TYPE_ELEMENT_TEAM:
                var towers = world.Server.Tables.Rows<ElementTeamBaseConfig>();
                return new() { ChapterID = towers[Clock.Day % towers.Count].ChapterID, Difficult = 1 };
            case CHAPTER_TYPE_WUXING:
                CellarTests.Find(
                    client,
                    CellarTests.Ask(client, new CSWXDungeonBeginExploreReq()),
                    WXDungeonEventTypeGroup.WX_DUNGEON_EVENT_TYPE_BOSS
                );
                break;
        }
        return new()
        {
            ChapterID = row.ChapterID,
            Difficult = 1,
            Section = type == CHAPTER_TYPE_BEAST_TIDE ? 1 : 0,
        };
    }

    /// <summary>Whom nothing can hurt, and who hurts nobody, is sent home when the time of the level is over.</summary>
    [Fact]
    public void None_is_forgotten_and_none_is_without_an_end()
    {
        using var world = new World();
        Assert.All(world.Server.Tables.Rows<LevelBaseConfig>(), level => Assert.InRange(level.TimeLimit, 1, 600));
        Assert.Equal(world.Server.Game.Modes.Keys.Order(), Modes.Select(row => (ChapterType)row[0]).Order());
        Assert.All(world.Server.Game.Modes.Keys, type => Assert.Equal(type, BattleModes.Of(type).Chapter));
    }

    /// <summary>Whoever fights a battle again needs all that the first one began with.</summary>
    [Fact]
    public void What_a_mode_begins_with_passes_through_the_core()
    {
        using var world = new World();
        var stage = new CSLevelNotifyEnterStage
        {
            WorldBossData = new()
            {
                HP = 1,
                HpMaxRecordCnt = 2,
                MaxHP = 3,
                MaxHpMaxRecordCnt = 4,
                Damage = 5,
                DamageReduce = 6,
            },
            CustomBossData = new()
            {
                BossID = 1,
                IsWeak = 1,
                WeakRatio = 0.5f,
                BuffCnt = 1,
                BuffList = [2],
            },
            HellMonsterExtAddData = new() { HpAddRatio = 1, CurHellLevelType = 2 },
            WuXingDungeonData = new()
            {
                BuffCnt = 1,
                BuffList = [2],
                AttrData = new() { MaxHP = 3 },
                SpiritBuffCnt = 1,
                SpiritBuffList = [4],
            },
            GuardBlitzData = new() { Difficult = 1 },
            XianYuanData = new()
            {
                XianYuanID = 1,
                XianYuanRank = 2,
                MonsterID = 3,
                AttrCnt = 1,
                Attr = [new() { AttrID = 4, AttrVal = 5 }],
            },
            MHZBData = new()
            {
                AtkRank = 1,
                DefRank = 2,
                GuardBeastID = 3,
                GenieCnt = 1,
                GenieList = [4],
                AttrCnt = 1,
                Attr = [new() { AttrID = 5, AttrVal = 6 }],
            },
            LeagueData = new() { MonsterID = 1 },
        };
        var flags = typeof(CSLevelNotifyEnterStage)
            .GetFields()
            .Where(field => field.Name.StartsWith("Has") && field.Name.EndsWith("Data"))
            .ToList();
        foreach (var flag in flags)
            flag.SetValue(stage, (byte)1);
        var again = new CSBattleLevelStartParam();
        BattleRecord.FillStart(
            BattleHelper.CreateBattleParam(BattleModes.Begin(stage, CHAPTER_TYPE_NORMAL)),
            BattleCore.BattleCoreMgr.CreateContext(30, 1, 0),
            again
        );
        Assert.NotEmpty(flags);
        Assert.All(flags, flag =>
        {
            Assert.Equal((byte)1, Of(again, flag.Name));
            Assert.Equal(Text(Of(stage, flag.Name[3..])), Text(Of(again, flag.Name[3..])));
        });

        static object? Of(object message, string field) => message.GetType().GetField(field)!.GetValue(message);
        static string Text(object? block) => JsonSerializer.Serialize(block, s_withFields);
    }

    static readonly JsonSerializerOptions s_withFields = new() { IncludeFields = true };
}
