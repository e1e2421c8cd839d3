using LocalServer.Players;
using static net.MenPaiEventType;

namespace LocalServer.Features;

/// <summary>Sects: joining, offices, gifts of money, tasks, training, and those who live there.</summary>
static class MenPai
{
    const int MostNews = 10,
        MostTrainings = 10;

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_MENPAI, FuncType.FUNC_TYPE_MEN_PAI_QI_YU, FuncType.FUNC_TYPE_HONGYAN);
        game.Entered += Tell;
        game.Changed += TellContribution;
        var rules = new Growth(game, FuncType.FUNC_TYPE_MENPAI, Tell);
        rules.On<CSJoinMenPaiReq, CSJoinMenPaiRes>((tables, role, q, _) => Join(tables, role, q.MenPaiID));
        rules.On<CSLeaveMenPaiReq, CSLeaveMenPaiRes>((player, _, _) => Leave(player));
        rules.On<CSMenPaiDonateReq, CSMenPaiDonateRes>((tables, role, q, _) => Donate(tables, role, q.DonateType));
        rules.On<CSMenPaiUpOfficeReq, CSMenPaiUpOfficeRes>((tables, role, q, _) => Rise(tables, role, q.DesOfficeLv));
        rules.On<CSMenPaiGetOfficeAwardReq, CSMenPaiGetOfficeAwardRes>(
            (tables, role, _, reply) =>
                OfficeRow(tables, role) is not { } office
                    ? Refusal.WrongState
                    : Once(role, "salary", 1, () => reply.BootyList = Give(role, tables, (int)office.DailyFengLuBootyID))
        );
        rules.On<CSMenPaiStartXiuLianReq, CSMenPaiStartXiuLianRes>((tables, role, q, _) => Train(tables, role, (XiuLianType)q.XiuLianType));
        rules.On<CSMenPaiFinishXiuLianReq, CSMenPaiFinishXiuLianRes>(
            (tables, role, _, reply) =>
            {
                if (!HasTrained(tables, role))
                    return Refusal.WrongState;
                reply.BootyList = FinishTraining(tables, role);
                return Refusal.None;
            }
        );
        rules.On<CSMenPaiStartTaskReq, CSMenPaiStartTaskRes>(
            (tables, role, q, _) =>
            {
                // another one may be given up for it, but not its pay
                if (TaskRow(tables, role, q.TaskID) is not { } task || role.SectTask == q.TaskID || IsTaskDone(tables, role))
                    return Refusal.WrongState;
                if (task.MinOffice > role.Office)
                    return Refusal.Locked;
                (role.SectTask, role.SectTaskSince) = (q.TaskID, Clock.Now);
                return Refusal.None;
            }
        );
        rules.On<CSMenPaiFinishTaskReq, CSMenPaiFinishTaskRes>(
            (tables, role, q, reply) =>
            {
                if (role.SectTask != q.TaskID || !IsTaskDone(tables, role))
                    return Refusal.WrongState;
                reply.BootyList = FinishTask(tables, role);
                return Refusal.None;
            }
        );
        rules.On<CSMenPaiNpcTalkReq, CSMenPaiNpcTalkRes>(
            (tables, role, q, reply) =>
                Speak(tables, role, q.MenPaiNpcID, MenPaiNpcFuncType.MENPAI_NPC_FUNC_TYPE_TALK, news =>
                    (reply.Text, reply.BootyList) = news
                )
        );
        rules.On<CSMenPaiNpcQingAnReq, CSMenPaiNpcQingAnRes>(
            (tables, role, q, reply) =>
                Speak(tables, role, q.MenPaiNpcID, MenPaiNpcFuncType.MENPAI_NPC_FUNC_TYPE_QINGAN, news =>
                    (reply.Text, reply.BootyList) = news
                )
        );
        rules.On<CSMenPaiSendNpcGiftReq, CSMenPaiSendNpcGiftRes>(
            (tables, role, q, reply) => Present(tables, role, q.MenPaiNpcID, q.ItemID, reply)
        );
        rules.On<CSMenPaiQiYuSelectReq, CSMenPaiQiYuSelectRes>(
            (tables, role, q, reply) => Answer(tables, role, q.QiYuID, q.OptionID, reply)
        );

        var companions = new Growth(game, FuncType.FUNC_TYPE_HONGYAN, Tell);
        companions.On<CSMakeXiaLvReq, CSMakeXiaLvRes>((tables, role, q, _) => Befriend(tables, role, q.MenPaiNpcID));
        companions.On<CSMenPaiNpcAcquaintanceReq, CSMenPaiNpcAcquaintanceRes>(
            (player, q, _) => Introduce(player.Server, player.Role!, q.MenPaiNpcID)
        );
        companions.On<CSXiaLvRmvReq, CSXiaLvRmvRes>(
            (tables, role, q, _) =>
            {
                if (role.Acquaintances.GetValueOrDefault(q.MenPaiNpcID) is not { IsCompanion: true } known)
                    return Refusal.WrongState;
                (known.IsCompanion, known.Level, known.Favour) = (false, Math.Min(known.Level, Limits(tables).YuanJinHaoGanLevel - 1), 0);
                return Refusal.None;
            }
        );
        companions.On<CSXiaLvShuangXiuReq, CSXiaLvShuangXiuRes>(
            (tables, role, q, reply) => TrainTogether(tables, role, q.MenPaiNpcID, reply)
        );
    }

    // ---- rows
    static MenPaiParamConfig Limits(Tables tables) => tables.Rows<MenPaiParamConfig>()[0];

    static MenPaiNpcConfig? Person(Tables tables, uint id) => tables.Find<MenPaiNpcConfig>(id);

    static MenPaiTaskConfig? TaskRow(Tables tables, Role role, uint id) =>
        tables.Rows<MenPaiTaskConfig>().FirstOrDefault(row => row.TaskID == id && row.MenPaiID == role.Sect);

    static MenPaiOfficeConfig? OfficeRow(Tables tables, Role role) =>
        tables.Rows<MenPaiOfficeConfig>().FirstOrDefault(row => row.MenPaiID == role.Sect && row.OfficeLevel == role.Office);

    /// <summary>The art that a sect teaches only to its own, from an office on.</summary>
    public static bool MayLearn(Role role, Tables tables, uint art) =>
        tables.Rows<MenPaiWuXueConfig>().FirstOrDefault(row => row.WuXueID == art) is not { } taught
        || taught.MenPaiID == role.Sect && role.Office >= taught.NeedOffice;

    static CSBootyAwardList Give(Role role, Tables tables, int booty)
    {
        var awards = Rewards.Of(booty);
        Rewards.Give(role, tables, awards);
        return Rewards.List(awards);
    }

    static Refusal Once(Role role, string what, long most, Action take)
    {
        string key = $"sect {what}";
        if (role.Counts.Today(key) >= most)
            return Refusal.NoneLeft;
        role.Counts.Add(key);
        take();
        return Refusal.None;
    }

    static void Note(Role role, MenPaiEventType what, uint first = 0, uint second = 0, CSBootyAwardList? awards = null)
    {
        role.SectNews.Add(
            new()
            {
                MenPaiEventType = (uint)what,
                Time = Clock.Now,
                Param1 = first,
                Param2 = second,
                BootyList = awards ?? new(),
            }
        );
        if (role.SectNews.Count > MostNews)
            role.SectNews.RemoveAt(0);
    }

    // ---- the sect
    static Refusal Join(Tables tables, Role role, uint sect)
    {
        if (role.Sect != 0 || tables.Find<MenPaiBaseConfig>(sect) is not { IsLocked: not 1 } row)
            return Refusal.WrongState;
        if (role.OpenChapter <= row.UnlockChapter)
            return Refusal.Locked;
        role.Sect = sect;
        if (!role.Offices.ContainsKey(sect))
            role.Offices[sect] = 1;
        role.SectNews.Clear();
        Note(role, MENPAI_EVENT_JOIN_MENPAI);
        return Refusal.None;
    }

    /// <summary>What is not finished is given up; what is has been earned.</summary>
    static Refusal Leave(Player player)
    {
        var (role, tables) = (player.Role!, player.Server.Tables);
        if (tables.Find<MenPaiBaseConfig>(role.Sect) is not { } row)
            return Refusal.WrongState;
        if (!role.Pay(CurrencyType.CURRENCY_MENPAI_GONGXIAN, (uint)(role.ShareOf(PrivilegeType.PRIVILEGE_LEAVE_MENPAI) * row.NeedGongXian)))
            return Refusal.NotEnough;
        CSBootyAwardItem[] earned =
        [
            .. IsTaskDone(tables, role) ? FinishTask(tables, role).AwardItem : [],
            .. HasTrained(tables, role) ? FinishTraining(tables, role).AwardItem : [],
        ];
        if (earned.Length > 0)
            player.Push(new CSBootyNotifyRes { BootyList = Rewards.List(Rewards.Join(earned)) });
        (role.Sect, role.SectTask, role.TrainingSince) = (0, 0, 0);
        return Refusal.None;
    }

    static bool IsTaskDone(Tables tables, Role role) =>
        TaskRow(tables, role, role.SectTask) is { } task && Clock.Now >= role.SectTaskSince + task.TaskTime;

    static CSBootyAwardList FinishTask(Tables tables, Role role)
    {
        var task = TaskRow(tables, role, role.SectTask)!;
        role.SectTask = 0;
        var pay = Rewards.Of((int)task.BootyID);
        pay.ForEach(award => award.AwardItemCnt = role.Gain(PrivilegeType.PRIVILEGE_MENPAI_TASK, award.AwardItemCnt));
        Rewards.Give(role, tables, pay);
        Note(role, MENPAI_EVENT_TASK_FINISH, task.TaskID);
        return Rewards.List(pay);
    }

    static bool HasTrained(Tables tables, Role role) =>
        role.TrainingSince != 0 && Clock.Now >= role.TrainingSince + Limits(tables).XiuLianTime;

    static CSBootyAwardList FinishTraining(Tables tables, Role role)
    {
        var level = tables.Rows<PlayerExpConfig>().Last(row => row.Level <= role.Level);
        role.TrainingSince = 0;
        return Rewards.Money(
            role,
            tables,
            (
                CurrencyType.CURRENCY_HUNT_EXP,
                role.TrainingKind == XiuLianType.Taught ? level.TeachXiuLianAddXiuWei : level.SelfXiuLianAddXiuWei
            )
        );
    }

    static Refusal Donate(Tables tables, Role role, byte kind)
    {
        if (role.Sect == 0 || tables.Find<MenPaiDonateConfig>(kind) is not { } row)
            return Refusal.WrongState;
        if (
            row.DailyDonateTimes != 0
            && role.Counts.Today($"sect gift {kind}") >= row.DailyDonateTimes + role.MoreOf(PrivilegeType.PRIVILEGE_MENPAI_DONATE)
        )
            return Refusal.NoneLeft;
        if (!role.Pay((CurrencyType)row.MoneyType, row.MoneyCnt))
            return Refusal.NotEnough;
        role.Counts.Add($"sect gift {kind}");
        role.Earn(CurrencyType.CURRENCY_MENPAI_GONGXIAN, row.AddGongXian);
        return Refusal.None;
    }

    static Refusal Rise(Tables tables, Role role, uint office)
    {
        if (
            OfficeRow(tables, role) is not { } row
            || office != role.Office + 1
            || !tables.Rows<MenPaiOfficeConfig>().Any(next => next.MenPaiID == role.Sect && next.OfficeLevel == office)
        )
            return Refusal.WrongState;
        if (!role.Pay(CurrencyType.CURRENCY_MENPAI_GONGXIAN, row.NeedGongXian))
            return Refusal.NotEnough;
        role.Offices[role.Sect] = office;
        Note(role, MENPAI_EVENT_OFFICE_UP, office);
        return Refusal.None;
    }

    static Refusal Train(Tables tables, Role role, XiuLianType kind)
    {
        if (OfficeRow(tables, role) is not { } office || role.TrainingSince != 0 || kind is not (XiuLianType.Alone or XiuLianType.Taught))
            return Refusal.WrongState;
        if (role.Counts.Today("sect training") >= office.DailyXiuLianCnt)
            return Refusal.NoneLeft;
        var (money, sum) =
            kind == XiuLianType.Taught
                ? (office.TeachXiuLianMoneyType, office.TeachXiuLianMoneyCnt)
                : (office.SelfXiuLianMoneyType, office.SelfXiuLianMoneyCnt);
        if (!role.Pay((CurrencyType)money, sum))
            return Refusal.NotEnough;
        role.Counts.Add("sect training");
        (role.TrainingSince, role.TrainingKind) = (Clock.Now, kind);
        return Refusal.None;
    }

    // ---- its people
    static Refusal Speak(Tables tables, Role role, uint person, MenPaiNpcFuncType how, Action<(string, CSBootyAwardList)> say)
    {
        bool greets = how == MenPaiNpcFuncType.MENPAI_NPC_FUNC_TYPE_QINGAN;
        if (Person(tables, person) is not { } who || !who.FuncBtn.Contains((uint)how) || greets && who.MenPaiID != role.Sect)
            return Refusal.WrongState;
        if (IsStranger(role, who))
            return Refusal.NotAllowed;
        var lines = tables.Rows<MenPaiTalkConfig>().Where(row => row.MenPaiNpcID == person && row.FuncType == (byte)how).ToList();
        if (lines.Count == 0)
            return Refusal.WrongState;
        if (
            greets
                ? role.Counts.Today("sect greeting") >= 1
                : role.Counts.Today("sect talk") >= Limits(tables).DailyTalkCnt
                    || role.Counts.Today($"sect talk {person}") >= Limits(tables).DailyNpcTalkCnt
        )
            return Refusal.NoneLeft;
        foreach (string key in greets ? (string[])["sect greeting"] : ["sect talk", $"sect talk {person}"])
            role.Counts.Add(key);
        var line = Lot.Draw(lines, row => row.Weight);
        Like(tables, role, person, line.HaoGanDu);
        say((line.Text, Give(role, tables, (int)line.BootyID)));
        Note(role, greets ? MENPAI_EVENT_NPC_QINGAN : MENPAI_EVENT_NPC_TALK, line.TalkID);
        return Refusal.None;
    }

    static void Like(Tables tables, Role role, uint person, uint favour)
    {
        var known = role.Knows(person);
        known.Favour += favour;
        while (tables.Find<MenPaiNpcHaoGanConfig>(known.Level + 2) is { } next)
        {
            if (known.Favour < next.NeedHaoGanDu)
                return;
            known.Favour -= next.NeedHaoGanDu;
            known.Level++;
        }
        known.Favour = 0;
    }

    static Refusal Present(Tables tables, Role role, uint person, uint item, CSMenPaiSendNpcGiftRes reply)
    {
        if (Person(tables, person) is not { } who || tables.Find<MenPaiNpcGiftConfig>(item) is not { } gift)
            return Refusal.WrongState;
        if (IsStranger(role, who))
            return Refusal.NotAllowed;
        if (role.Counts.Today($"sect present {person}") >= who.DailySendGiftCnt)
            return Refusal.NoneLeft;
        if (!role.Pay(item, 1))
            return Refusal.NotEnough;
        role.Counts.Add($"sect present {person}");
        Like(tables, role, person, gift.HaoGanDu);
        reply.BootyList = Give(role, tables, (int)gift.BootyID);
        Note(role, MENPAI_EVENT_NPC_GIFT, person, item, reply.BootyList);
        return Refusal.None;
    }

    static Refusal Befriend(Tables tables, Role role, uint person)
    {
        if (
            Person(tables, person) is not { } who
            || !who.FuncBtn.Contains((uint)MenPaiNpcFuncType.MENPAI_NPC_FUNC_TYPE_XIALV)
            || who.XiaLvType != (uint)XiaLvType.Everybody && who.XiaLvType != role.BodyType
        )
            return Refusal.NotAllowed;
        var known = role.Knows(person);
        if (known.IsCompanion)
            return Refusal.TakenAlready;
        if (known.Level + 1 < Limits(tables).XiaLvMinHaoGanLevel)
            return Refusal.Locked;
        if (
            role.Acquaintances.Values.Count(one => one.IsCompanion)
            >= tables.Rows<PlayerExpConfig>().Last(row => row.Level <= role.Level).ShuangXiuNpcMaxCnt
        )
            return Refusal.NoRoom;
        known.IsCompanion = true;
        return Refusal.None;
    }

    /// <summary>True for a member of an unvisited sect whom the role has not met elsewhere.</summary>
    static bool IsStranger(Role role, MenPaiNpcConfig who) =>
        !role.Offices.ContainsKey(who.MenPaiID)
        && role.Acquaintances.GetValueOrDefault(who.NpcID) is not ({ Level: > 0 } or { Favour: > 0 });

    /// <summary>A golden name opens doors, for a present.</summary>
    static Refusal Introduce(Server server, Role role, uint person)
    {
        if (Person(server.Tables, person) is not { } who || !IsStranger(role, who))
            return Refusal.WrongState;
        if (role.GoldenUntil <= Clock.Now || who.XiaLvType != (uint)XiaLvType.Everybody && who.XiaLvType != role.BodyType)
            return Refusal.NotAllowed;
        if (
            !role.Pay(
                (CurrencyType)server.Tables.Param(FuncIdDef.MenPaiNpcAcquaintanceMoneyType),
                (uint)WarTokens.Grant(server, PrivilegeType.PRIVILEGE_MEN_PAI_NPC)
            )
        )
            return Refusal.NotEnough;
        Like(server.Tables, role, person, (uint)server.Tables.Param(FuncIdDef.MenPaiNpcAcquaintanceHaoGD));
        return Refusal.None;
    }

    static bool HasRested(Tables tables, uint person, Acquaintance known)
    {
        uint days = tables
            .Rows<MenPaiNpcTianFuConfig>()
            .FirstOrDefault(row => row.TianFuID == Person(tables, person)?.ShuangXiuTianFu)
            ?.IntervalDay
            ?? 1;
        return known.LastTraining == 0 || Clock.Day - Clock.DayOf(known.LastTraining) >= days;
    }

    static Refusal TrainTogether(Tables tables, Role role, uint person, CSXiaLvShuangXiuRes reply)
    {
        if (role.Acquaintances.GetValueOrDefault(person) is not { IsCompanion: true } known || !HasRested(tables, person, known))
            return Refusal.WrongState;
        if (role.Counts.Today("sect company") >= Limits(tables).DailyShuangXiuCnt)
            return Refusal.NoneLeft;
        role.Counts.Add("sect company");
        known.LastTraining = Clock.Now;
        var talent = tables.Get<MenPaiNpcTianFuConfig>(Person(tables, person)!.ShuangXiuTianFu);
        var level = tables.Rows<PlayerExpConfig>().Last(row => row.Level <= role.Level);
        double luck = talent.RandMin + Random.Shared.NextDouble() * (talent.RandMax - talent.RandMin);
        var gain = Rewards.Money(role, tables, (CurrencyType.CURRENCY_HUNT_EXP, (uint)(level.ShuangXiuXiuWei * talent.Rate * luck)));
        var awards = Rewards.Of((int)talent.BootyID);
        Rewards.Give(role, tables, awards);
        reply.BootyList = Rewards.List([.. gain.AwardItem, .. awards]);
        role.JointTrainings.Add(
            new()
            {
                Time = Clock.Now,
                MenPaiNpcID = person,
                XiuWei = (uint)gain.AwardItem.Sum(award => award.AwardItemCnt),
                BootyList = Rewards.List(awards),
            }
        );
        if (role.JointTrainings.Count > MostTrainings)
            role.JointTrainings.RemoveAt(0);
        return Refusal.None;
    }

    // ---- encounters, a new one each day
    static void Meet(Player player)
    {
        var role = player.Role!;
        foreach (uint over in role.Encounters.Where(one => one.Value != 0 && one.Value <= Clock.Now).Select(one => one.Key).ToArray())
            role.Encounters.Remove(over);
        if (
            role.Sect == 0
            || !FuncOpen.IsOpen(role, player.Server, FuncType.FUNC_TYPE_MEN_PAI_QI_YU)
            || role.Counts.Today("sect encounter") > 0
        )
            return;
        role.Counts.Add("sect encounter");
        var row = Lot.Draw([.. player.Server.Tables.Rows<MenPaiQiYuConfig>()], _ => 1);
        role.Encounters[row.QiYuID] = Clock.Now + row.EndTime;
    }

    static Refusal Answer(Tables tables, Role role, uint id, uint option, CSMenPaiQiYuSelectRes reply)
    {
        if (!role.Encounters.ContainsKey(id) || option is not (1 or 2) || tables.Find<MenPaiQiYuConfig>(id) is not { } row)
            return Refusal.WrongState;
        var chosen = row.Options[option - 1];
        if (!role.Pay(new Price(chosen.NeedItemID, chosen.NeedItemCnt, (CurrencyType)chosen.NeedMoneyType, chosen.NeedMoneyCnt)))
            return Refusal.NotEnough;
        role.Encounters.Remove(id);
        Like(tables, role, row.NpcID, chosen.HaoGanDu);
        reply.BootyList = Give(role, tables, (int)chosen.BootyID);
        return Refusal.None;
    }

    // ---- as the client hears of it
    static void Tell(Player player)
    {
        Meet(player); // also somebody who has just joined
        var (role, tables) = (player.Role!, player.Server.Tables);
        uint Today(string what) => (uint)role.Counts.Today($"sect {what}");
        CSMenPaiDonateEntry[] gifts =
        [
            .. tables
                .Rows<MenPaiDonateConfig>()
                .Select(row => new CSMenPaiDonateEntry { DonateType = row.DonateType, TodayDonateCnt = Today($"gift {row.DonateType}") }),
        ];
        CSMenPaiNpcEntry[] people =
        [
            .. role.Acquaintances.Select(one => new CSMenPaiNpcEntry
            {
                MenPaiNpcID = one.Key,
                HaoGanDuLv = one.Value.Level,
                HaoGanDu = one.Value.Favour,
                IsXiaLv = (byte)(one.Value.IsCompanion ? 1 : 0),
                LastShuangXiuTime = one.Value.LastTraining,
                TodaySendGiftCnt = Today($"present {one.Key}"),
                TodayTalkCnt = Today($"talk {one.Key}"),
                TodayShuangXiu = (byte)(one.Value.IsCompanion && HasRested(tables, one.Key, one.Value) ? 1 : 0),
            }),
        ];
        CSMenPaiOfficeRecordEntry[] offices =
        [
            .. role.Offices.Select(one => new CSMenPaiOfficeRecordEntry { MenPaiID = one.Key, OfficeLevel = one.Value }),
        ];
        player.Push(
            new CSNotifyMenPaiData
            {
                HaveBaseData = 1,
                MenPaiBaseData = new() { MenPaiID = role.Sect, OfficeLevel = role.Office },
                HaveDonateData = 1,
                MenPaiDonateData = new() { MenPaiDonateList = gifts },
                HaveXiuLianData = 1,
                MenPaiXiuLianData = new()
                {
                    StartXiuLianTime = role.TrainingSince,
                    XiuLianType = (byte)role.TrainingKind,
                    TodayXiuLianCnt = Today("training"),
                    StartXiuLianRoleLv = role.Level,
                },
                HaveFengLuData = 1,
                MenPaiFengluData = new() { TodayFenglu = (byte)Today("salary") },
                HaveTaskData = 1,
                MenPaiTaskData = new() { TaskID = role.SectTask, StartTaskTime = role.SectTaskSince },
                HaveNpcData = 1,
                MenPaiNpcData = new()
                {
                    IsTotal = 1,
                    MenPaiNpcList = people,
                    TodayTalkCnt = Today("talk"),
                    TodayQingAnCnt = Today("greeting"),
                    TodayShuangXiuCnt = Today("company"),
                },
                HaveEventData = 1,
                MenPaiEventData = new() { IsTotal = 1, MenPaiEventList = [.. role.SectNews] },
                HaveShuangXiuRecordData = 1,
                ShuangXiuRecordData = new() { IsTotal = 1, ShuangXiuRecordList = [.. role.JointTrainings] },
                HistoryMenPaiCnt = (uint)role.Offices.Count,
                HistoryMenPaiList = [.. role.Offices.Keys.Select(id => (ushort)id)],
                HaveMenPaiOfficeRecordData = 1,
                MenPaiOfficeRecordData = new() { OffRecordList = offices },
            }
        );
        TellContribution(player);
        var met = role.Encounters.Select(one => (one.Value, Row: tables.Get<MenPaiQiYuConfig>(one.Key)));
        CSMenPaiQiYuEntry[] waiting =
        [
            .. met.Select(one => new CSMenPaiQiYuEntry
            {
                QiYuID = one.Row.QiYuID,
                ExpiredTime = one.Value,
                BootyCnt = 2,
                BootyList = [.. one.Row.Options.Select(option => Rewards.List(Rewards.Of((int)option.BootyID)))],
            }),
        ];
        player.Push(new CSNotifyMenPaiQiYu { IsTotal = 1, QiYuList = waiting });
    }

    static void TellContribution(Player player)
    {
        uint now = player.Role!.Held(CurrencyType.CURRENCY_MENPAI_GONGXIAN);
        if (player.Role.HasNews("contribution", now))
            player.Push(new CSNotifyMenPaiGongXian { GongXian = now });
    }
}
