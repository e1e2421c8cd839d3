namespace LocalServer.Tests;

public class HarderChapterTests
{
    const int Pass = 200102,
        Exp = 2;

    static ChapterInfo At(int chapter, int difficulty) => new() { ChapterID = chapter, Difficult = difficulty };

    static void Do(Client client, string line)
    {
        client.Send(new CSGMReq { input = line });
        Assert.StartsWith("done", client.Until<CSGMRes>().msg);
    }

    static int Start(Client client, int chapter, int difficulty) => client.Start(At(chapter, difficulty));

    [Fact]
    public async Task Each_difficulty_opens_the_next_and_is_really_fought()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        Assert.Equal(Locked, Start(client, 1, 2));

        Do(client, "finchapter 1");
        Assert.Contains(302u, client.Until<CSGuideFuncOpenedRes>().FuncOpenedList);
        Assert.Equal((Locked, Locked), (Start(client, 2, 2), Start(client, 1, 3)));
        Assert.Equal(0, client.Start(At(1, 2)));
        var stage = client.Until<CSLevelNotifyEnterStage>();
        Assert.Equal((2, 2101), (stage.Chapter.Difficult, stage.LevelID));
        Assert.Equal(0, client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(stage) }).Result.Ret);
        client.Ask<CSLevelFailStageRes>(new CSLevelFailStageReq());
        Assert.Equal(
            (2, 1),
            (client.Ask<CSFinChapterRes>(new CSFinChapterReq()) is var result ? result.Chapter.Difficult : 0, result.Stage)
        );
        var records = client.Until<CSNotifyRoleDataDirty>().RoleData.LevelData.ChapterDataList;
        Assert.Equal(
            [(1, 1, 3), (1, 2, 1)],
            records.Select(entry => (entry.Chapter.ChapterID, entry.Chapter.Difficult, entry.MaxPassStage)).Order()
        );
    }

    [Fact]
    public async Task Hell_takes_its_price_and_doubles_it_on_demand()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        Do(client, "finchapter 1");
        Do(client, "finchapter 1 2");
        Assert.Equal(NotEnough, Start(client, 1, 3));
        Do(client, $"additem {Pass} 3");
        int[] doublings =
        [
            .. Enumerable
                .Range(0, 4)
                .Select(_ => client.Ask<CSHellLevelRedoubleRes>(new CSHellLevelRedoubleReq { Chapter = At(1, 3) }).RedoubleCnt),
        ];
        Assert.Equal([1, 2, 0, 1], doublings);
        Assert.Equal(0, client.Start(At(1, 3)));
        var stage = client.Until<CSLevelNotifyEnterStage>();
        Assert.Equal(
            (1, 3L << 31), // half as much health again
            (stage.HasHellMonsterExtAddData, stage.HellMonsterExtAddData.HpAddRatio)
        );
        var role = world.RoleOf(client);
        // the page names a pass and money: nothing else may be taken
        Assert.Equal((1, 100u, 60u), (role.Items[Pass], role.Gold, role.Stamina));

        // an update of the rules ends the fight
        role.Run!.Version = 0;
        var old = StageFight.Win(stage, StageFight.Version - 1);
        Assert.Equal(Updated, client.Ask<CSLevelFailStageRes>(new CSLevelFailStageReq { ClientData = old }).Result.Ret);
        Assert.Equal((3, 500u, 60u), (role.Items[Pass], role.Gold, role.Stamina));
    }

    [Fact]
    public async Task Nobody_sets_out_for_hell_and_leaves_a_partner_behind_who_cannot_pay()
    {
        using var world = new World();
        using var ada = await world.Enter("ada");
        using var bob = await world.Enter("bob");
        var (leader, partner) = (world.RoleOf(ada), world.RoleOf(bob));
        foreach (var role in new[] { leader, partner })
        {
            (role.HasEverything, role.Gold) = (true, 1000);
            role.RecordOf(1, 1).BestStage = role.RecordOf(1, 2).BestStage = 3;
        }
        leader.Items[Pass] = 1;
        var invitation = new CSInviteFriendBattleReq
        {
            RoleCnt = 1,
            RoleList = [new() { RoleID = partner.Id }],
            Chapter = At(1, 3),
        };
        var yes = new CSAccpetInviteBattleReq { RoleID = leader.Id, Chapter = At(1, 3) };
        Assert.Equal((0, 0, PartnerLacks), (ada.Try(invitation), bob.Try(yes), ada.Start(At(1, 3))));
        Assert.Equal(1, leader.Items[Pass]);
        partner.Items[Pass] = 1;
        Assert.Equal(0, ada.Start(At(1, 3)));
        Assert.Equal(2, bob.Until<CSLevelNotifyEnterStage>().PlayerCnt);
    }

    /// <summary>Who is strong enough could beat it a dozen times a day.</summary>
    [Fact]
    public async Task Diamonds_lie_in_hell_for_the_first_victory_only()
    {
        const uint purse = 50;
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        Do(client, "finchapter 1");
        Do(client, "finchapter 1 2");
        Do(client, $"additem {Pass} 3");
        var role = world.RoleOf(client);
        (role.Level, role.Gold, role.Diamond) = (60, 10_000, purse); // new levels bring some, too
        uint After(bool hasWon)
        {
            Assert.Equal(0, client.Start(At(1, 3)));
            role.Run!.IsAntechamber = false;
            (role.Run.Stage, role.Run.IsStageWon) = (2, hasWon); // the last one
            Assert.Equal(hasWon ? 1 : 0, client.Ask<CSFinChapterRes>(new CSFinChapterReq()).IsFinChapter);
            return role.Diamond;
        }
        Assert.Equal((purse, purse + 5, purse + 5), (After(hasWon: false), After(hasWon: true), After(hasWon: true)));
    }

    [Fact]
    public async Task Hell_begins_with_skills_and_three_gates()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        Do(client, "finchapter 1");
        Do(client, "finchapter 1 2");
        Do(client, "train 3000");
        Do(client, $"additem {Pass} 3");
        Assert.Equal(0, client.Start(At(1, 3)));
        var stage = client.Until<CSLevelNotifyEnterStage>();
        var end = client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(stage) });
        var offer = end.PlayerList[0].EventList[0];
        Assert.Equal((1, 12, 3, 3), (end.PlayerList[0].EventCount, offer.EventType, offer.SkillCount, end.StageTypeCnt));

        var role = world.RoleOf(client);
        role.Diamond = 10;
        var others = client.Ask<CSHellLevelReRandSkillRes>(new CSHellLevelReRandSkillReq { EventGID = offer.EventGID });
        Assert.Equal((0, 1, 0u), (others.Result.Ret, others.ReRandNum, role.Diamond));
        Assert.Equal(
            NotEnough,
            client.Ask<CSHellLevelReRandSkillRes>(new CSHellLevelReRandSkillReq { EventGID = offer.EventGID }).Result.Ret
        );
        // whoever comes back there sees the first price again, and pays it
        client.Send(new CSContinueChapterReq());
        client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(client.Until<CSLevelNotifyEnterStage>()) });
        role.Diamond = 10;
        others = client.Ask<CSHellLevelReRandSkillRes>(new CSHellLevelReRandSkillReq { EventGID = offer.EventGID });
        Assert.Equal((0, 1, 0u), (others.Result.Ret, others.ReRandNum, role.Diamond));
        for (int i = 0; i < 2; i++)
            Assert.Equal(
                0,
                client.Ask<CSHellLevelConfirmSkillRes>(new CSHellLevelConfirmSkillReq { EventGID = offer.EventGID }).Result.Ret
            );

        int closed = Enumerable.Range(1, 5).First(element => !end.StageTypeList.Take(3).Contains(element));
        Assert.Equal(WrongState, client.Try(new CSLevelOpenNextStageReq { SelectStageType = closed }));
        Assert.Equal(
            0,
            client.Ask<CSLevelOpenNextStageRes>(new CSLevelOpenNextStageReq { SelectStageType = end.StageTypeList[1] }).Result.Ret
        );
        stage = client.Until<CSLevelNotifyEnterStage>();
        Assert.Equal((0, 0, end.StageTypeList[1]), (stage.Stage, stage.IsCurrStageAutoFin, stage.HellMonsterExtAddData.CurHellLevelType));
        Assert.Equal(
            others.EventData.SkillList.Take(3).Select(skill => (uint)skill),
            stage.PlayerData[0].PlayerData.SkillList.Take(stage.PlayerData[0].PlayerData.SkillCount).TakeLast(3)
        );
        Assert.Equal(0, client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(stage) }).Result.Ret);
        client.Ask<CSLevelFailStageRes>(new CSLevelFailStageReq());
        Assert.Equal(1, client.Ask<CSFinChapterRes>(new CSFinChapterReq()).Stage);
    }

    [Fact]
    public async Task A_passed_chapter_can_be_swept_for_all_but_experience()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        CSLevelSaoDangRes Sweep() => client.Ask<CSLevelSaoDangRes>(new CSLevelSaoDangReq { Chapter = At(1, 1) });
        Assert.Equal(Locked, Sweep().Result.Ret);
        Do(client, "finchapter 1");
        var role = world.RoleOf(client);
        for (int i = 0; i < 12; i++)
        {
            var swept = Sweep();
            Assert.Equal(0, swept.Result.Ret);
            Assert.DoesNotContain(swept.BootyList.AwardItem.Take(swept.BootyList.AwardItemCnt), award => award.AwardItemType == Exp);
        }
        Assert.Equal((0u, 0u, 500u + 12 * 200), (role.Stamina, role.Exp, role.Gold));
        Assert.Equal(NotEnough, Sweep().Result.Ret);
    }

    [Fact]
    public async Task Idle_hours_are_paid_once_an_hour_and_no_longer_than_a_day()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        var role = world.RoleOf(client);
        Assert.Equal(NotAllowed, client.Try(new CSFetchGuaJiAwardReq()));
        Do(client, "finchapter 1");
        role.IdleSince = Clock.Now - 3590;
        Assert.Equal(NotAllowed, client.Try(new CSFetchGuaJiAwardReq()));
        role.IdleSince = role.IdleThingsSince = Clock.Now - 5 * 86400;
        var paid = client.Ask<CSFetchGuaJiAwardRes>(new CSFetchGuaJiAwardReq());
        Assert.Equal((0, 24 * 180), (paid.Result.Ret, paid.BootyList.AwardItem.First(award => award.AwardItemType == 4).AwardItemCnt));
        Assert.Equal(3, Bells(paid)); // something turns up every eight hours
        Assert.Equal(NotAllowed, client.Try(new CSFetchGuaJiAwardReq()));
        // whoever is better at resting is paid what his window promises him for an hour
        role.Worn.First().Extras.Add(new(0, (byte)ActorAttrDataType.GuaJiRewardRatio, (byte)ActorAttrAddType.ABSOLUTE_VAL, 0.05f));
        role.IdleSince = Clock.Now - 2 * 3600;
        Assert.Equal(
            2 * 189,
            client
                .Ask<CSFetchGuaJiAwardRes>(new CSFetchGuaJiAwardReq())
                .BootyList.AwardItem.First(award => award.AwardItemType == 4)
                .AwardItemCnt
        );
        // whoever takes his gold every hour finds as much
        (role.IdleSince, role.IdleThingsSince) = (Clock.Now - 3600, Clock.Now - 9 * 3600);
        Assert.Equal(1, Bells(client.Ask<CSFetchGuaJiAwardRes>(new CSFetchGuaJiAwardReq())));
        Assert.InRange(Clock.Now - role.IdleThingsSince, 3600u, 3660u);

        static int Bells(CSFetchGuaJiAwardRes res) =>
            res.BootyList.AwardItem.Where(award => award.AwardItemID == 200101).Sum(award => award.AwardItemCnt);
    }
}
