namespace LocalServer.Tests;

public class MenPaiTests
{
    const uint Lamplighters = 1,
        Vale = 3,
        Willowlight = 11,
        Boatasker = 12,
        Tea = 223103,
        Flame = 21;
    const CurrencyType Contribution = CurrencyType.CURRENCY_MENPAI_GONGXIAN;

    static async Task<(Client, Players.Role)> Pupil(World world)
    {
        var client = await world.Enter("pupil");
        var role = world.RoleOf(client);
        (role.Level, role.OpenChapter, role.Gold) = (20, 3, 50_000);
        Assert.Equal(Locked, client.Try(new CSJoinMenPaiReq { MenPaiID = Vale })); // its chapter is not passed
        Assert.Equal(0, client.Ask<CSJoinMenPaiRes>(new CSJoinMenPaiReq { MenPaiID = Lamplighters }).Result.Ret);
        return (client, role);
    }

    [Fact]
    public async Task A_pupil_gives_rises_learns_and_is_paid_once_a_day()
    {
        using var world = new World();
        var (client, role) = await Pupil(world);
        using var _ = client;
        int Give() => client.Ask<CSMenPaiDonateRes>(new CSMenPaiDonateReq { DonateType = 1 }).Result.Ret;
        Assert.Equal([0, 0, 0], [Give(), Give(), Give()]);
        Assert.Equal(NoneLeft, Give());
        Assert.Equal((6u, 47_000u), (role.Held(Contribution), role.Gold));

        int Rise(uint office) => client.Ask<CSMenPaiUpOfficeRes>(new CSMenPaiUpOfficeReq { DesOfficeLv = office }).Result.Ret;
        int Learn() => client.Ask<CSStudyWuXueRes>(new CSStudyWuXueReq { WuXueID = Flame }).Result.Ret;
        Assert.Equal(NotEnough, Rise(2));
        role.Earn(Contribution, 94);
        Assert.Equal(WrongState, Rise(3));
        Assert.Equal(NotAllowed, Learn()); // for the next office only
        Assert.Equal((0, 0), (Rise(2), Learn()));
        Assert.Equal(70u, role.Held(Contribution));

        int Salary() => client.Ask<CSMenPaiGetOfficeAwardRes>(new CSMenPaiGetOfficeAwardReq()).Result.Ret;
        Assert.Equal(0, Salary());
        Assert.Equal(NoneLeft, Salary());
    }

    [Fact]
    public async Task Tasks_and_trainings_take_their_time()
    {
        using var world = new World();
        var (client, role) = await Pupil(world);
        using var _ = client;
        int Start(uint task) => client.Ask<CSMenPaiStartTaskRes>(new CSMenPaiStartTaskReq { TaskID = task }).Result.Ret;
        int Finish() => client.Ask<CSMenPaiFinishTaskRes>(new CSMenPaiFinishTaskReq { TaskID = 101 }).Result.Ret;
        Assert.Equal(Locked, Start(102));
        Assert.Equal(WrongState, Start(201));
        Assert.Equal(0, Start(101));
        Assert.Equal(WrongState, Start(101));
        Assert.Equal(WrongState, Finish());
        role.SectTaskSince -= 600;
        Assert.Equal(0, Finish());
        Assert.True(role.Held(Contribution) > 0);

        // another one may be given up, but not what is done already
        role.Offices[Lamplighters] = 2;
        Assert.Equal((0, 0, 102u), (Start(101), Start(102), role.SectTask));
        role.SectTaskSince = 0;
        Assert.Equal((WrongState, 102u), (Start(101), role.SectTask));

        Assert.Equal(
            0,
            client.Ask<CSMenPaiStartXiuLianRes>(new CSMenPaiStartXiuLianReq { XiuLianType = (byte)XiuLianType.Alone }).Result.Ret
        );
        Assert.Equal(WrongState, client.Try(new CSMenPaiFinishXiuLianReq()));
        role.TrainingSince -= 1800;
        Assert.Equal(120, client.Ask<CSMenPaiFinishXiuLianRes>(new CSMenPaiFinishXiuLianReq()).BootyList.AwardItem[0].AwardItemCnt);

        // who leaves takes along what he has finished
        Assert.Equal(0, client.Try(new CSMenPaiStartXiuLianReq { XiuLianType = (byte)XiuLianType.Alone }));
        role.TrainingSince -= 1800;
        uint given = role.Held(Contribution);
        Assert.Equal(0, client.Try(new CSLeaveMenPaiReq()));
        Assert.True(role.Held(Contribution) > given);
        Assert.Equal(240u, role.Held(CurrencyType.CURRENCY_HUNT_EXP));
    }

    [Fact]
    public async Task Strangers_are_met_in_their_sect_or_introduced_to_a_golden_name()
    {
        using var world = new World();
        var (client, role) = await Pupil(world);
        using var _ = client;
        const uint riverpillow = 21;
        int Talk() => client.Ask<CSMenPaiNpcTalkRes>(new CSMenPaiNpcTalkReq { MenPaiNpcID = riverpillow }).Result.Ret;
        int Meet(uint person = riverpillow) =>
            client.Ask<CSMenPaiNpcAcquaintanceRes>(new CSMenPaiNpcAcquaintanceReq { MenPaiNpcID = person }).Result.Ret;
        (role.Level, role.Diamond) = (23, 100);
        Assert.Equal((NotAllowed, Locked), (Talk(), Meet()));
        role.Level = 24;
        Assert.Equal(NotAllowed, Meet());
        role.GoldenUntil = uint.MaxValue;
        Assert.Equal((WrongState, 0, WrongState), (Meet(Willowlight), Meet(), Meet())); // she is no stranger, and neither is he now
        Assert.Equal((40u, 0), (role.Diamond, Talk()));
        Assert.Equal(NotEnough, Meet(22));
    }

    [Fact]
    public async Task Tea_makes_friends_and_friends_train_together()
    {
        using var world = new World();
        var (client, role) = await Pupil(world);
        using var _ = client;
        int Befriend() => client.Ask<CSMakeXiaLvRes>(new CSMakeXiaLvReq { MenPaiNpcID = Boatasker }).Result.Ret;
        int Present() =>
            client.Ask<CSMenPaiSendNpcGiftRes>(new CSMenPaiSendNpcGiftReq { MenPaiNpcID = Boatasker, ItemID = Tea }).Result.Ret;
        int Train() => client.Ask<CSXiaLvShuangXiuRes>(new CSXiaLvShuangXiuReq { MenPaiNpcID = Boatasker }).Result.Ret;
        role.Level = 23;
        Assert.Equal((Locked, Locked), (Befriend(), Train()));
        role.Level = 24;
        Assert.Equal(Locked, Befriend());
        Assert.Equal(NotEnough, Present());
        role.Add(Tea, 9);
        Assert.Equal([0, 0, 0], [Present(), Present(), Present()]);
        Assert.Equal(NoneLeft, Present());
        Assert.Equal((1u, 56u), (role.Knows(Boatasker).Level, role.Knows(Boatasker).Favour));
        role.Knows(Boatasker).Level = 2;
        Assert.Equal(WrongState, Train());
        Assert.Equal((0, 0), (Befriend(), Train()));
        Assert.Equal(WrongState, Train()); // he rests
        Assert.Equal(0, client.Ask<CSMenPaiNpcTalkRes>(new CSMenPaiNpcTalkReq { MenPaiNpcID = Willowlight }).Result.Ret);
        Assert.Equal(NoneLeft, client.Try(new CSMenPaiNpcTalkReq { MenPaiNpcID = Willowlight }));

        world.Restart();
        using var again = await world.Enter("pupil");
        var kept = world.RoleOf(again);
        Assert.Equal((Lamplighters, true), (kept.Sect, kept.Knows(Boatasker).IsCompanion));
    }
}
