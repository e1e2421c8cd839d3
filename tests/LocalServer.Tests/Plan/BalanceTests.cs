using System.Globalization;
using BattleCore;
using BattleReplay;
using BattleRun;
using LocalServer.Features;
using LocalServer.Players;
using Xunit.Abstractions;
using static ResDef.ActorAttrDataType;
using BianShenBaseConfig = ResDef.BianShenBaseConfig;
using BuffAttrConfig = ResDef.BuffAttrConfig;
using EquipConfig = ResDef.EquipConfig;
using LevelBaseConfig = ResDef.LevelBaseConfig;
using RandomSkillLibraryConfig = ResDef.RandomSkillLibraryConfig;
using StoneConfig = ResDef.StoneConfig;

namespace LocalServer.Tests;

/// <summary>What all that a hero owns does in his fights. The lines tell how he fares on some days of his first month.</summary>
public class BalanceTests(ITestOutputHelper output)
{
    const int Normal = 1,
        Elite = 2,
        Hell = 3,
        TheEnd = 60,
        Good = 9,
        LastEasy = 6,
        Tries = 4,
        Fps = 30;

    /// <summary>What he wears on some days, and the chapters that he has come to by then.</summary>
    static readonly (
        int Day,
        uint Grade,
        byte Quality,
        uint Level,
        uint Star,
        uint Stone,
        (int Chapter, int Difficulty)[] Given
    )[] s_days =
    [
        (1, 2, 1, 2, 0, 1, [(5, Normal), (6, Normal), (3, Elite), (4, Elite), (3, Hell)]),
        (7, 4, 3, 19, 3, 2, [(8, Normal), (9, Normal), (7, Elite), (8, Elite), (6, Hell), (7, Hell)]),
        (14, 7, 4, 28, 5, 3, [(10, Normal), (11, Normal), (9, Elite), (10, Elite), (8, Hell), (9, Hell)]),
        (30, 8, 5, 42, 8, 4, [(12, Normal), (11, Elite), (12, Elite), (10, Hell), (11, Hell), (12, Hell)]),
    ];

    /// <summary>More than this of one kind, all sources together, and nothing else would count.</summary>
    static readonly (ActorAttrDataType Kind, double Most)[] s_ceilings =
    [
        (CritAtkRatio, 0.4),
        (CritAtkMulti, 1),
        (DodgeRatio, 0.15),
        (CollisionDamageReduceRatio, 0.3),
        (BulletDamageReduceRatio, 0.3),
        (AttackSpeed, 0.25),
    ];

    sealed class Run
    {
        public bool IsWon;
        public double Health,
            Seconds,
            Damage,
            Helpers;
    }

    /// <summary>
    /// As strong as the chapter expects him, with everything else that is
    /// his: care wins, standing still does not, and he does it himself.
    /// </summary>
    [Fact]
    public async Task A_hero_fares_as_planned_with_all_that_he_owns()
    {
        const int seeds = 3;
        using var world = new World();
        using var client = await world.Enter("balanced");
        var (role, tables) = (world.RoleOf(client), world.Server.Tables);
        var player = world.Server.Sessions.Of(role.Uin);
        var month = new Month(client, role, tables, hasAll: true);
        List<Run> all = [],
            idle = [],
            idleInHell = [];
        List<Run> due = [],
            tooSoon = [];
        int passed = LastEasy;
        for (int day = 1; day <= s_days[^1].Day; day++)
        {
            month.Live(day);
            var planned = new Role();
            Plan.Bring(planned, tables, day);
            if (Story.IsPassed(planned, tables, passed + 1, Normal))
            {
                var (_, grade, quality, level, star, stone, _) = s_days.Last(one => one.Day <= day);
                Dress(role, tables, grade, quality, level, star, stone);
                TakeAlong(client, role);
                passed++;
                var strength = new Attributes(planned, tables);
                List<Run> Arrive(int part)
                {
                    var (attack, health) = ((int)strength[Damage] / part, (int)strength.Health / part);
                    lock (player.Lock)
                        return
                        [
                            .. Enumerable
                                .Range(1, Tries)
                                .Select(seed => Fight(player, role, tables, passed, Normal, Good, seed, (attack, health))),
                        ];
                }
                var (whole, half) = (Arrive(1), Arrive(2));
                output.WriteLine($"day {day}: {passed} is due, won {Won(whole):0.00}, with half his strength {Won(half):0.00}");
                due.AddRange(whole);
                tooSoon.AddRange(half);
            }
            if (s_days.FirstOrDefault(one => one.Day == day) is not { Day: > 0 } now)
                continue;
            Dress(role, tables, now.Grade, now.Quality, now.Level, now.Star, now.Stone);
            TakeAlong(client, role);
            var own = new Attributes(role, tables);
            output.WriteLine(
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"day {day}: attack {own[Damage]:0}, health {own.Health}, power {own.Fight}, "
                        + $"{string.Join(", ", s_ceilings.Select(one => $"{one.Kind} {own[one.Kind]:0.000}"))}"
                )
            );
            foreach (var (chapter, difficulty) in now.Given)
            {
                List<Run> Fights(int reaction)
                {
                    lock (player.Lock)
                        return
                        [
                            .. Enumerable.Range(1, seeds).Select(seed => Fight(player, role, tables, chapter, difficulty, reaction, seed)),
                        ];
                }
                var (good, still) = (Fights(Good), Fights(0));
                output.WriteLine(
                    string.Create(
                        CultureInfo.InvariantCulture,
                        $"  {chapter, 2} {(difficulty switch { Normal => "normal", Elite => "elite", _ => "hell" }), -6} won "
                            + $"{good.Average(run => run.IsWon ? 100 : 0), 3:0} %, "
                            + $"{good.Average(run => run.Health) * 100, 3:0} % health left, "
                            + $"{good.Average(run => run.Seconds), 3:0} s, "
                            + $"helpers {good.Sum(run => run.Helpers) / good.Sum(run => run.Damage) * 100:0.0} %; "
                            + $"standing still won {still.Average(run => run.IsWon ? 100 : 0), 3:0} %"
                    )
                );
                all.AddRange(good);
                (difficulty == Hell ? idleInHell : idle).AddRange(still);
            }
        }
        static double Won(List<Run> runs) => runs.Average(run => run.IsWon ? 1 : 0);
        Assert.InRange(Won(all), 0.88, 1);
        // a chapter is no wall on the day that is planned for it, and not won in half the time
        Assert.InRange(Won(due), 0.8, 1);
        Assert.InRange(Won(tooSoon), 0, 0.6);
        Assert.InRange(all.Average(run => run.Health), 0.5, 0.95);
        Assert.InRange(all.Average(run => run.Seconds), 110, 230);
        // in hell he has skills from the start, and luck with them may do it for him
        Assert.InRange(Won(idle), 0, 0.1);
        Assert.InRange(Won(idleInHell), 0, 0.5);
        Assert.InRange(all.Sum(run => run.Helpers) / all.Sum(run => run.Damage), 0.01, 0.15);
    }

    /// <summary>Whoever has everything, as good as it gets, can still be hit and hurt.</summary>
    [Fact]
    public void Not_even_the_greatest_hero_is_beyond_all_harm()
    {
        using var world = new World();
        var tables = world.Server.Tables;
        var all = new Attributes(Greatest(tables), tables);
        double Most(ActorAttrDataType kind) =>
            all[kind]
            + (kind is CollisionDamageReduceRatio or BulletDamageReduceRatio ? all[DamageReduceRatio] : 0)
            + Lent(tables, kind, tables.Rows<FaBaoSkillLvUpConfig>().Select(row => (uint)row.SkillLibraryID))
            + Lent(tables, kind, tables.Rows<ElfEvolutionConfig>().Select(row => (uint)row.PassiveSkill));
        foreach (var (kind, most) in s_ceilings)
            output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{kind} {Most(kind):0.000} of {most}"));
        Assert.Empty(s_ceilings.Where(one => Most(one.Kind) > one.Most).Select(one => one.Kind));
        Assert.All(s_ceilings, one => Assert.True(Most(one.Kind) > one.Most / 4, $"{one.Kind} is hardly worth having"));
    }

    /// <summary>The most that any one of these gives in a fight.</summary>
    static double Lent(Tables tables, ActorAttrDataType kind, IEnumerable<uint> skills)
    {
        var buffs = tables
            .Rows<RandomSkillLibraryConfig>()
            .Where(row => skills.Contains((uint)row.ID))
            .Select(row => (int)row.BuffID)
            .ToHashSet();
        bool Counts(int type) =>
            type == (int)kind || type == (int)DamageReduceRatio && kind is CollisionDamageReduceRatio or BulletDamageReduceRatio;
        return tables
            .Rows<BuffAttrConfig>()
            .Where(row => buffs.Contains((int)row.BuffID))
            .Max(row => row.AttrData.Where(attr => Counts(attr.DataType)).Sum(attr => Math.Abs(attr.Value)));
    }

    /// <summary>All that gives more than attack and health.</summary>
    static Role Greatest(Tables tables)
    {
        var role = new Role { Level = TheEnd };
        var made = tables.Rows<EquipPrefixParamConfig>().MaxBy(row => row.AttachAttrParam)!;
        Dress(
            role,
            tables,
            (uint)tables.Rows<EquipConfig>().Max(row => row.PinJie),
            (byte)made.Quality,
            TheEnd,
            (uint)tables.Rows<EquipUpStarLvConfig>().Max(row => row.StarLv),
            (uint)tables.Rows<StoneConfig>().Max(row => row.Level)
        );
        foreach (var piece in role.Pieces)
        {
            int plan = tables.Rows<EquipConfig>().First(row => row.ItemID == piece.Id).ExtraAttrLibID;
            piece.Prefix = (byte)made.Prefix;
            piece.Extras =
            [
                .. tables
                    .Rows<ExtraAttrCfg>()
                    .Where(extra => extra.PlanID == plan)
                    .Select(extra => new ExtraAttr(
                        0,
                        (byte)extra.ImpactData.DataType,
                        (byte)extra.ImpactData.AddType,
                        extra.ImpactData.Value * 1.2f
                    )),
            ];
        }
        foreach (var pill in tables.Rows<DanYaoMaxUseCntConfig>().Where(row => row.MaxLv >= TheEnd))
            role.Elixirs[pill.DanYaoItemID] = pill.MaxUseCnt;
        foreach (uint slot in (uint[])[1, 2])
        {
            var pet = role.AddPet(slot, 6);
            (pet.Level, pet.Prefix, role.FightingPets[slot]) = (TheEnd, 4, pet.Gid);
            (pet.Gifts, pet.Skills) = (
                [new(DodgeRatio, 0.003f), new(CritAtkRatio, 0.003f), new(CritAtkMulti, 0.01f)],
                new() { [0] = 405, [1] = 505 }
            );
        }
        int echo = 0;
        foreach (var treasure in tables.Rows<FaBaoBaseConfig>())
        {
            role.Treasures[treasure.FaBaoType] = new() { Level = TheEnd };
            // of all echoes he has as many of each kind
            for (int i = 0; i < tables.Rows<FaBaoParamConfig>()[0].OneFaBaoMaxSpiritCnt; i++)
                role.Ghosts.Add(
                    new()
                    {
                        Id = 16,
                        In = treasure.FaBaoType,
                        Echoes = [1 + echo++ % 4, 1 + echo++ % 4, 1 + echo++ % 4],
                    }
                );
        }
        foreach (var craft in tables.Rows<TianGongTypeConfig>())
            role.Crafts[craft.TianGongID] = new() { Level = TheEnd };
        foreach (uint skill in (uint[])[11603, 11606, 11609])
            role.Mount.Skills[skill] = skill;
        foreach (var form in tables.Rows<BianShenBaseConfig>())
            role.Forms[(uint)form.BianShenType] = new()
            {
                Stamps = new()
                {
                    [1] = 212012,
                    [2] = 212022,
                    [3] = 212032,
                    [4] = 212042,
                },
            };
        return role;
    }

    /// <summary>Six pieces with all their stones.</summary>
    static void Dress(Role role, Tables tables, uint grade, byte quality, uint level, uint star, uint stone)
    {
        foreach (var old in role.Pieces)
            old.IsWorn = false;
        foreach (var row in tables.Rows<EquipConfig>().Where(row => row.PinJie == grade).DistinctBy(row => row.Type).ToList())
        {
            var piece = Rewards.AddPiece(role, tables, row.ItemID, quality, 2);
            (piece.IsWorn, piece.Level, piece.Star) = (true, level, star);
            for (byte hole = 0; hole < row.OpenHoleList.Length; hole++)
                if (row.OpenHoleList[hole] is { StoneType: > 0 } open && open.OpenLevel <= level)
                    piece.Stones[(byte)(hole + 1)] = tables
                        .Rows<StoneConfig>()
                        .First(one => one.Type == open.StoneType && one.Level == stone)
                        .ItemID;
        }
    }

    static void TakeAlong(Client client, Role role)
    {
        role.Items[218201] = 40;
        client.Try(new CSWearFaBaoReq { FaBaoType = 1 });
        foreach (int place in (int[])[1, 2])
        {
            client.Try(new CSActivateFaBaoSkillReq { FaBaoType = 1, SkillPos = place });
            while (client.Try(new CSFaBaoSkillUpLvReq { FaBaoType = 1, SkillPos = place }) == 0) { }
        }
        client.Try(new CSWearSpiritReq { SpiritID = 1 });
        client.Try(new CSWearSummonReq { SummonID = 1 });
        client.Try(new CSElfPlaceReq { SlotID = 1, ElfID = 1 });
        client.Try(new CSWearTianGongReq { TianGongType = 1 });
        foreach (uint pill in (uint[])[222103, 222104, 222105, 222106])
            role.Elixirs[pill] = role.Level > 12 ? role.Level * 2u / 3 : 0;
        // the tower has given him some stamps by then, and better ones later
        foreach (var form in role.Forms.Values.Where(_ => role.Level > 12))
            for (uint element = 1; element <= 4; element++)
                form.Stamps[element] = 212000 + 10 * element + (role.Level < 30 ? 1u : 2);
    }

    static Run Fight(
        Players.Player player,
        Role role,
        Tables tables,
        int chapter,
        int difficulty,
        int reaction,
        int seed,
        (int Attack, int Health)? strength = null
    )
    {
        const int hellPass = 200102;
        var luck = new Random(seed);
        uint gold = role.Gold;
        role.Run = null;
        role.Stamina = 100;
        role.Items[hellPass] = 1;
        role.Gold = gold + 10000;
        Assert.True(Chapters.Begin(player, Story.Row(tables, chapter, difficulty)!));
        role.Gold = gold;
        var (run, result, expected) = (role.Run!, new Run(), strength ?? Verdict.Fair(chapter, difficulty));
        run.Hp = run.StartHp = expected.Health;
        if (run.IsAntechamber)
            GoOn(new() { HP = run.Hp, MP = run.Mp });
        while (run.StagesWon < Story.Row(tables, chapter, difficulty)!.StageCount)
        {
            var level = tables.Rows<LevelBaseConfig>().First(row => row.LevelID == run.LevelId);
            var maps = tables.Rows<LevelMapGroupConfig>().Where(row => row.GroupID == level.LevelGroupID).ToList();
            (run.MapId, run.Seed) = (maps[luck.Next(maps.Count)].MapID, seed);
            var stage = Chapters.Stage(role, run, tables);
            Scale(stage.PlayerData[0].PlayerData, expected);
            if (Fight(stage, reaction, result) is not { } end)
                return result;
            GoOn(end);
        }
        (result.IsWon, result.Health) = (true, (double)run.Hp / expected.Health);
        return result;

        void GoOn(CSBattlePlayerRunData end)
        {
            Chapters.Win(player, run, end);
            foreach (var offer in run.Events.ToList())
                if (FirstSkills.IsOne(offer))
                    FirstSkills.Take(player, role, offer.Gid);
                else if (
                    (LevelEventType)offer.Type
                    is LevelEventType.LevelEventLevelUpSkill
                        or LevelEventType.LevelEventHellLevelRandomSkill
                        or LevelEventType.LevelEventGetReward
                        or LevelEventType.LevelEventOpenBox
                )
                    LevelEvents.Learn(player, role, offer, [offer.Skills[luck.Next(offer.Skills.Length)]]);
            if (run.StagesWon < Story.Row(tables, chapter, difficulty)!.StageCount)
                Chapters.GoOn(player, run.Gates.Length == 0 ? (byte)0 : (byte)run.Gates[luck.Next(run.Gates.Length)]);
        }
    }

    /// <summary>As strong as he is expected, and his helpers with him.</summary>
    static void Scale(CSBattleLevelPlayData hero, (int Attack, int Health) to)
    {
        double more = (double)to.Attack / hero.AttrData.Damage;
        hero.AttrData.MaxHP = to.Health;
        var body = hero.BaseData;
        foreach (
            var one in body
                .PetData.Take(body.PetCount)
                .Select(pet => pet.AttrData)
                .Concat(body.SummonData.FightList.Take((int)body.SummonData.FightCnt).Select(summon => summon.AttrData))
                .Append(body.SpiritData.Spirit.AttrData)
                .Append(hero.AttrData)
        )
            one.Damage = (long)Math.Max(1, one.Damage * more);
    }

    /// <summary>Null: he has not won.</summary>
    static CSBattlePlayerRunData? Fight(CSLevelNotifyEnterStage stage, int reaction, Run result)
    {
        const uint lastFrame = 400 * Fps;
        var start = BattleHelper.CreateBattleParam(BattleModes.Begin(stage, ChapterType.CHAPTER_TYPE_NORMAL));
        start.m_needRecordInputSet = true;
        using var battle = BattleRunner.Start(start, stage.RandSeed, Fps)!;
        var context = battle.Battle.Context;
        var (hero, player, walk) = (
            context.actorMgr.GetPlayerEntityList()[0],
            new BattleRun.Player(battle, Math.Max(1, reaction)),
            BattleScript.Parse("1-240 move 90")
        );
        HashSet<uint> known = [];
        while (!battle.IsFinished && !hero.IsDied && battle.Frame < lastFrame)
        {
            foreach (var enemy in context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef))
                if (known.Add(enemy.ActorID))
                    enemy.Event.AddEventListener<ActorEntity?, DamageInfo, SkillImpactData, SkillImpactSource?>(
                        ActorEntityEventType.SkillImpacted,
                        Count,
                        null
                    );
            if (reaction == 0)
                walk.Feed(battle.Input!, battle.Frame + 1);
            else
            {
                player.Play();
                if (battle.Frame % Fps == 0 && hero.Target != null)
                    battle.Input!.SendSummonPetCmd(hero);
            }
            BattleRun.Player.Choose(battle);
            battle.RunFrame();
        }
        result.Seconds += (double)battle.Frame / Fps;
        var data = new CSLevelFinStageClientData { BattleVersion = StageFight.Version };
        Assert.True(BattleRecord.Fill(battle.Battle, start, data));
        return battle.IsFinished ? data.PlayerRunCheckData.PlayerRunData[0] : null;

        void Count(ActorEntity? caster, DamageInfo damage, SkillImpactData impact, SkillImpactSource? source)
        {
            if (damage.damage <= 0)
                return;
            result.Damage += damage.damage;
            if (caster?.ActorType is ActorEntityType.ePet or ActorEntityType.eSummonPet or ActorEntityType.eShadowPlayer)
                result.Helpers += damage.damage;
        }
    }
}
