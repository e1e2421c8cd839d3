using BattleCore;
using BattleReplay;
using LocalServer.Players;

namespace LocalServer.Tests;

public class LeagueTrialTests
{
    const ulong LongTable = 7001;

    static async Task<(Client, Role)> Join(World world, string name)
    {
        var client = await world.Enter(name);
        var role = world.RoleOf(client);
        role.Level = 20;
        client.Ask<CSLeagueApplyRes>(new CSLeagueApplyReq { LeagueID = LongTable });
        return (client, role);
    }

    static int Start(Client client) => client.Start(18001);

    [Fact]
    public async Task What_a_fight_takes_from_the_boss_counts_for_all_and_is_paid_on_Monday()
    {
        using var world = new World();
        using var alone = await world.Enter("alone");
        Assert.Equal(Locked, Start(alone));
        var (client, role) = await Join(world, "bettor");
        using var own = client;
        Assert.Equal(WrongState, client.Try(new CSLeagueBossSaoDangReq())); // never fought

        var trial = world.Server.Leagues.Of(role.Id)!.Trial;
        ulong before = trial.Damage;
        Assert.Equal(0, Start(client));
        // some skills first, others for money, and then all of them
        uint offer = client
            .Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(client.Until<CSLevelNotifyEnterStage>()) })
            .PlayerList[0]
            .EventList[0]
            .EventGID;
        role.Diamond = 10;
        Assert.Equal(
            (0, NotEnough, 3),
            (
                client.Try(new CSLeagueBossReRandSkillReq { EventGID = offer }),
                client.Try(new CSLeagueBossReRandSkillReq { EventGID = offer }),
                client.Ask<CSLeagueBossConfirmSkillRes>(new CSLeagueBossConfirmSkillReq { EventGID = offer }).SkillCount
            )
        );
        client.Send(new CSLevelOpenNextStageReq());
        var stage = client.Until<CSLevelNotifyEnterStage>();
        Assert.Equal(1, Enemies(stage));
        var report = StageFight.Win(stage, seconds: 8);
        Assert.Equal(0, client.Ask<CSLevelFailStageRes>(new CSLevelFailStageReq { ClientData = report }).Result.Ret);
        var result = client.Ask<CSFinChapterRes>(new CSFinChapterReq());
        ulong damage = result.PlayerStatDataList[0].TotalDamage;
        Assert.True(damage > 0);
        Assert.Equal((damage, before + damage, 12u), (trial.Of(role.Id).Best, trial.Damage, role.Held(CurrencyType.CURRENCY_LEAGUE_SCORE)));

        Assert.Equal(
            (0, NoneLeft, NoneLeft),
            (client.Try(new CSLeagueBossSaoDangReq()), client.Try(new CSLeagueBossSaoDangReq()), Start(client))
        );
        Assert.Equal((2 * damage, damage), (trial.Of(role.Id).Damage, trial.Of(role.Id).Best));

        trial.Since -= 7;
        client.Dispose();
        using var again = await world.Enter("bettor");
        var letter = world.RoleOf(again).Letters[5259];
        Assert.Equal((0u, false), (letter.ReadAt, letter.IsTaken));
        Assert.Contains(again.Ask<CSMailQueryDetailRes>(new CSMailQueryDetailReq { MailID = 5259 }).MailData.AttachData.AwardItem, gift =>
            gift.AwardItemType == 65
        );
        Assert.Equal(0ul, world.Server.Leagues.Of(role.Id)!.Trial.Of(role.Id).Damage);
    }

    [Fact]
    public async Task Who_has_fought_for_several_leagues_gets_one_prize_the_best()
    {
        using var world = new World();
        var (client, role) = await Join(world, "turncoat");
        using var own = client;
        var leagues = world.Server.Leagues.All.ToArray();
        leagues[0].Trial.Strike(role.Id, role.Name, 1);
        leagues[1].Trial.Strike(role.Id, role.Name, ulong.MaxValue / 2);
        Clock.Ahead += 7 * Clock.DaySeconds;
        world.EnterAgain(role);
        Assert.Equal([125911], role.Letters.Where(letter => letter.Key % 1000000 == 5259).Select(letter => letter.Value.Booty));
    }

    [Fact]
    public async Task Who_has_fought_for_a_league_that_is_gone_is_paid_on_Monday()
    {
        using var world = new World();
        using var client = await world.Enter("founder");
        var role = world.OldHand(client);
        role.Diamond = 10_000;
        Assert.Equal(0, client.Try(new CSCreateLeagueReq { LeagueName = "Short Song" }));
        ulong league = world.Server.Leagues.Of(role.Id)!.Id;
        world.Server.Leagues.Find(league)!.Trial.Strike(role.Id, role.Name, 1);
        Assert.Equal(0, client.Try(new CSLeagueLeaveReq()));
        Assert.Null(world.Server.Leagues.Find(league));
        Clock.Ahead += 7 * Clock.DaySeconds;
        world.EnterAgain(role);
        Assert.Contains(5259ul, role.Letters.Keys);
        Assert.DoesNotContain(world.Server.Leagues.Ever, one => one.Id == league);
    }

    [Fact]
    public async Task Who_is_sent_away_while_he_sets_out_still_comes_to_the_boss()
    {
        using var world = new World();
        var (client, role) = await Join(world, "late");
        using var own = client;
        world.Server.Game.SetOut += _ => world.Server.Leagues.Of(role.Id)?.Members.Remove(role.Id);
        client.Send(
            new CSStartChapterReq
            {
                Chapter = new() { ChapterID = 18001, Difficult = 1 },
            }
        );
        client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        Assert.Contains(client.Talk, message => message is CSLevelNotifyEnterStage { MapID: not 0 });
    }

    /// <summary>Else more strength would be worth nothing to the league.</summary>
    [Fact]
    public async Task Nobody_finishes_the_boss_however_strong_he_has_become()
    {
        using var world = new World();
        var (client, role) = await Join(world, "mountain");
        using var own = client;
        (role.Level, role.OpenChapter, role.Training) = (60, 12, 90_000);
        Assert.Equal(0, Start(client));
        client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(client.Until<CSLevelNotifyEnterStage>()) });
        client.Send(new CSLevelOpenNextStageReq());
        var end = StageFight.Win(client.Until<CSLevelNotifyEnterStage>());
        Assert.Equal(1, end.PlayerRunCheckData.MonsterCount);
    }

    /// <summary>The week's boss takes the place of whoever waits on the stage.</summary>
    static int Enemies(CSLevelNotifyEnterStage stage)
    {
        using var battle = BattleRunner.Start(
            BattleHelper.CreateBattleParam(BattleModes.Begin(stage, ChapterType.CHAPTER_TYPE_NORMAL)),
            stage.RandSeed
        )!;
        battle.RunTo(60);
        return battle.Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef).Count;
    }

    [Fact]
    public async Task Who_has_left_his_league_alone_for_a_week_no_longer_leads_it()
    {
        using var world = new World();
        var (first, heir) = await Join(world, "heir");
        var (second, _) = await Join(world, "voter");
        using var one = first;
        using var two = second;
        using var founder = await world.Enter("founder");
        var leader = world.RoleOf(founder);
        var league = world.Server.Leagues.Of(heir.Id)!;
        foreach (var member in league.Members.Values)
            member.Pos = LEAGUE_POS.LEAGUE_POS_NORMAL;
        league.Members[leader.Id] = new() { Pos = LEAGUE_POS.LEAGUE_POS_LEADER };
        int Vote(Client who) => who.Try(new CSLeagueImpeachmentReq());

        Assert.Equal(NotAllowed, Vote(first)); // he is there
        founder.Dispose();
        Assert.True(SpinWait.SpinUntil(() => world.Server.Sessions.Present(leader.Uin) == null, 5000));
        Assert.Equal(NotAllowed, Vote(first)); // but gone for a moment only
        leader.LastLogoutTime -= 8 * 86400;
        league.Members[9] = new(); // a third one who has a say
        league.Members[10] = new();
        Assert.Equal((0, TakenAlready), (Vote(first), Vote(first)));
        Assert.Equal(leader.Id, league.Leader);
        Assert.Equal(0, Vote(second));
        Assert.Equal(heir.Id, league.Leader);
        const ulong lost = 11;
        (league.Members[heir.Id].Pos, league.Members[lost]) = (LEAGUE_POS.LEAGUE_POS_NORMAL, new() { Pos = LEAGUE_POS.LEAGUE_POS_LEADER });
        Assert.Equal(0, Vote(first));
    }

    [Fact]
    public async Task Who_is_expelled_during_the_fight_is_paid_for_it_all_the_same()
    {
        using var world = new World();
        var (client, role) = await Join(world, "expelled");
        using var own = client;
        Assert.Equal(0, Start(client));
        client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(client.Until<CSLevelNotifyEnterStage>()) });
        client.Send(new CSLevelOpenNextStageReq());
        var report = StageFight.Win(client.Until<CSLevelNotifyEnterStage>(), seconds: 8);
        world.Server.Leagues.Of(role.Id)!.Members.Remove(role.Id);
        client.Ask<CSLevelFailStageRes>(new CSLevelFailStageReq { ClientData = report });
        client.Ask<CSFinChapterRes>(new CSFinChapterReq());
        Assert.Equal(12u, role.Held(CurrencyType.CURRENCY_LEAGUE_SCORE));
    }
}
