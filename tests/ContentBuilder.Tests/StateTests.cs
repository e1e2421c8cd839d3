using BattleCore;
using BattleRun;
using ZylFixLib;

namespace ContentBuilder.Tests;

/// <summary>What places and monsters do to a hero besides hurting him, and what he learns in the middle of a fight.</summary>
[Collection(nameof(BattleContent))]
public sealed class StateTests(BattleContent content)
{
    const int Fast = 30;
    const uint Up = 9000,
        Down = 27000;
    const uint Log = 23,
        String = 53,
        Ice = 93,
        Peach = 94,
        Channel = 41,
        Shoes = 43,
        DeadAir = 83,
        EmberBed = 33,
        Dew = 34,
        Well = 103,
        OtherWell = 104;
    const int Dazed = 30422,
        Tied = 30424,
        Cold = 30426,
        Warm = 30427,
        OnWater = 30432,
        OnFire = 30442,
        Singed = 30441,
        Hushed = 30433,
        Drowsy = 30461,
        Asleep = 30462;

    /// <summary>Who stays there is held for a moment, has time to leave, and can strike while only his feet are held.</summary>
    [Theory]
    [InlineData(2, 1, Log, Dazed, false)]
    [InlineData(5, 2, String, Tied, true)]
    public void AnAmbushHoldsNobodyTwiceInARow(int chapter, int stage, uint item, int state, bool strikes)
    {
        using var fight = Start(chapter, stage, out var hero);
        var place = Place(fight, item);
        int longest = 0,
            held = 0,
            free = 0,
            shortest = int.MaxValue,
            times = 0,
            struck = 0;
        for (int frame = 0; frame < 12 * Fast; frame++)
        {
            hero.Position = place;
            fight.Input!.SetInputMoveCmd(hero, true, 0);
            fight.RunFrame();
            bool isHeld = hero.BuffMgr.GetBufferItem(state) != null;
            if (isHeld && hero.CurrState == ActorStateID.Skill)
                struck++;
            if (isHeld && held == 0 && times++ > 0)
                shortest = Math.Min(shortest, free);
            (held, free) = isHeld ? (held + 1, 0) : (0, free + 1);
            longest = Math.Max(longest, held);
        }
        Assert.True(times >= 2);
        Assert.InRange(longest, Fast / 2, Fast * 5 / 4);
        Assert.InRange(shortest, Fast, 12 * Fast);
        Assert.Equal(strikes, struck > 0);
    }

    /// <summary>Whatever comes next: logs, strings, frost, coughs or songs.</summary>
    [Fact]
    public void WhoHasBeenHeldIsLeftAlone()
    {
        using var fight = Start(12, 1, out var hero);
        int[] bringers = [30421, 30423, 30434, 30463];
        int[] holds = [Dazed, Tied, 30429, 30435, Asleep];
        HashSet<int> seen = [];
        int free = Fast;
        for (int frame = 0; frame < 40 * Fast; frame++)
        {
            hero.Position = new TSVector(0, 0, -12);
            foreach (int bringer in bringers.Skip(frame / Fast % bringers.Length))
                hero.BuffMgr.AddBuff(bringer, null, false, 0);
            hero.BuffMgr.AddBuff(Cold, null, false, 0);
            fight.RunFrame();
            if (Array.Find(holds, hold => hero.BuffMgr.GetBufferItem(hold) != null) is not (> 0 and var held))
            {
                free++;
                continue;
            }
            Assert.True(free == 0 || free >= Fast, $"{held} after {free} frames");
            free = 0;
            seen.Add(held);
        }
        Assert.True(seen.Count >= 3, string.Join(' ', seen));
    }

    /// <summary>Each bar of his begins with a scale. It holds, it breaks, and for a while nothing wakes him.</summary>
    [Fact]
    public void TheDragonSleepsWhenHisScaleBreaks()
    {
        using var fight = BattleRunner.Start(BattleStage.Find(6, 4, BattleStage.MakeHero(Chapter.ReedBlade, 10_000_000, 700), 1)!, 1)!;
        var player = new Player(fight);
        int shield = 0,
            asleep = 0,
            sleeps = 0;
        List<int> naps = [];
        while (!fight.IsFinished && fight.Frame < 300 * Fast)
        {
            player.Play();
            fight.RunFrame();
            if (fight.Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef).Find(enemy => enemy.IsBoss()) is not { } dragon)
                continue;
            if (shield > 0 && dragon.ActorData.Shield == 0 && !dragon.IsDied)
                sleeps++;
            shield = dragon.ActorData.Shield;
            if (dragon.CurrState == ActorStateID.Stun)
                asleep++;
            else if (asleep > 0)
            {
                naps.Add(asleep);
                asleep = 0;
            }
        }
        Assert.InRange(sleeps, 2, 3);
        Assert.InRange(naps.Max(), 5 * Fast / 2, 7 * Fast / 2);
    }

    /// <summary>As long as nobody is near there are only reeds.</summary>
    [Fact]
    public void ReedImpsCrouchUntilSomebodyIsNear()
    {
        const uint Rush = 1104,
            Crouch = 1116;
        using var fight = Start(1, 2, out var hero);
        Dictionary<uint, uint> last = [];
        List<(uint Skill, double Distance)> casts = [];
        for (int frame = 0; frame < 30 * Fast; frame++)
        {
            hero.Position = new TSVector(0, 0, frame < 15 * Fast ? -12 : 6);
            fight.RunFrame();
            foreach (var enemy in fight.Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef))
            {
                uint skill = enemy.SkillCaster?.CurrSkillConfig?.SkillID ?? 0;
                if (skill != last.GetValueOrDefault(enemy.ActorID) && skill is Rush or Crouch)
                    casts.Add((skill, (double)(enemy.Position - hero.Position).magnitude));
                last[enemy.ActorID] = skill;
            }
        }
        Assert.All(casts.FindAll(cast => cast.Skill == Crouch), cast => Assert.InRange(cast.Distance, 5.5, 30));
        Assert.All(casts.FindAll(cast => cast.Skill == Rush), cast => Assert.InRange(cast.Distance, 0, 6.5));
        Assert.Equal([Rush, Crouch], casts.Select(cast => cast.Skill).Distinct().Order());
    }

    /// <summary>He goes left, and half a second later they go left.</summary>
    [Fact]
    public void InkDoublesTakeTheHerosSteps()
    {
        const int Gap = Fast / 2;
        using var fight = Start(12, 1, out var hero);
        while (Doubles().Count == 0 && fight.Frame < 120 * Fast)
        {
            fight.RunFrame();
            foreach (var enemy in fight.Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef))
                if (enemy is MonsterEntity { IsDied: false } other && other.GetMonsterId() != 118)
                    other.ActorData.HP = 0;
        }
        List<double> way = [];
        double with = 0,
            against = 0;
        for (int frame = 0; frame < 20 * Fast; frame++)
        {
            var before = Doubles().ToDictionary(one => one.ActorID, one => one.Position.x);
            var from = hero.Position.x;
            fight.Input!.SetInputMoveCmd(hero, true, (uint)(frame / (2 * Fast) % 2 * 18000));
            fight.RunFrame();
            way.Add((double)(hero.Position.x - from));
            foreach (var one in Doubles())
            {
                double step = before.TryGetValue(one.ActorID, out var old) ? (double)(one.Position.x - old) : 0;
                double his = way.Count > Gap ? way[^(Gap + 1)] : 0;
                if (step * his > 0)
                    with += Math.Abs(step);
                else
                    against += Math.Abs(step);
            }
        }
        Assert.True(with > 2 * against && with > 5, $"{with:0.0} with him, {against:0.0} against");

        List<MonsterEntity> Doubles() =>
            [
                .. fight
                    .Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef)
                    .OfType<MonsterEntity>()
                    .Where(one => one.GetMonsterId() == 118),
            ];
    }

    [Theory]
    [InlineData(0, 20, 26)]
    [InlineData(6932, 8, 16)]
    public void BronzeFeathersShakeOffWhatHoldsHim(int wings, int least, int most)
    {
        using var fight = BattleRunner.Start(BattleStage.Find(2, 1, WithSkill(wings, 1_000_000, 1), 1)!, 1)!;
        var hero = fight.Battle.Context.actorMgr.GetPlayerEntityList()[0];
        fight.RunTo(2 * Fast);
        hero.BuffMgr.AddBuff(Dazed, null, false, 0);
        int held = 0;
        for (int frame = 0; frame < 2 * Fast; frame++)
        {
            held += hero.CurrState == ActorStateID.Stun ? 1 : 0;
            fight.RunFrame();
        }
        Assert.InRange(held, least, most);
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void TheThirdColdFreezesUnlessAPeachWasWarm(bool eats, bool freezes)
    {
        using var fight = Start(9, 3, out var hero);
        if (eats)
        {
            hero.Position = Place(fight, Peach);
            fight.RunFrame();
            Assert.NotNull(hero.BuffMgr.GetBufferItem(Warm));
            Assert.DoesNotContain(fight.Battle.Context.logic!.MapItems, item => item.ItemID == Peach);
        }
        var place = Place(fight, Ice);
        bool frozen = false;
        for (int frame = 0; frame < 4 * Fast; frame++)
        {
            hero.Position = place;
            fight.RunFrame();
            frozen |= hero.CurrState == ActorStateID.Stun;
        }
        Assert.Equal(freezes, frozen);
        Assert.NotNull(hero.BuffMgr.GetBufferItem(Cold));
    }

    /// <summary>Where a blow makes no sound he strikes nobody, and a step aside he does.</summary>
    [Fact]
    public void InDeadAirNobodyStrikes()
    {
        using var fight = Start(8, 1, out var hero);
        var place = Place(fight, DeadAir);
        Assert.Equal((false, true), (Strikes(place), Strikes(place + new TSVector(3, 0, 0))));

        bool Strikes(TSVector at)
        {
            bool struck = false;
            for (int frame = 0; frame < 4 * Fast; frame++)
            {
                hero.Position = at;
                fight.RunFrame();
                struck |= frame > Fast && hero.CurrState == ActorStateID.Skill;
            }
            return struck;
        }
    }

    /// <summary>Salt shoes last for eight seconds, wherever he is when they are over.</summary>
    [Fact]
    public void WaterStopsWhoHasNoSaltShoesAndLetsGoWhomItFindsInTheMiddle()
    {
        using var fight = Start(4, 3, out var hero);
        var water = Place(fight, Channel);
        Assert.False(Crosses());
        hero.Position = Place(fight, Shoes);
        fight.RunFrame();
        Assert.NotNull(hero.BuffMgr.GetBufferItem(OnWater));
        Assert.True(Crosses());
        hero.Position = water;
        for (int frame = 0; frame < 9 * Fast; frame++)
            fight.RunFrame();
        Assert.Null(hero.BuffMgr.GetBufferItem(OnWater));
        Assert.True(hero.Position.z < water.z);
        Walk(Fast, Down);
        Assert.True(hero.Position.z < water.z - 3);

        bool Crosses()
        {
            hero.Position = water - new TSVector(0, 0, 2);
            Walk(2 * Fast, Up);
            return hero.Position.z > water.z + FP.One;
        }

        void Walk(int frames, uint way)
        {
            for (int frame = 0; frame < frames; frame++)
            {
                fight.Input!.SetInputMoveCmd(hero, true, way);
                fight.RunFrame();
            }
            fight.Input!.SetInputMoveCmd(hero, false, 0);
        }
    }

    [Fact]
    public void FireGoesOnUntilThereIsDew()
    {
        using var fight = Start(3, 2, out var hero);
        var (bed, dew) = (Place(fight, EmberBed), Place(fight, Dew));
        while (hero.BuffMgr.GetBufferItem(OnFire) == null)
        {
            hero.Position = bed;
            fight.RunFrame();
        }
        hero.Position = dew;
        fight.RunFrame();
        var before = hero.ActorData.HP;
        for (int frame = 0; frame < 2 * Fast; frame++)
            fight.RunFrame();
        Assert.Equal(before, hero.ActorData.HP);
    }

    /// <summary>Whoever is drowsy and stands still sleeps for a moment, unless something hits him; whoever walks does not.</summary>
    [Theory]
    [InlineData(false, false, 2 * Fast)]
    [InlineData(false, true, Fast / 2)]
    [InlineData(true, false, 0)]
    public void OnlyWhoStandsFallsAsleepAndASmallHitWakesHim(bool walks, bool isHit, int most)
    {
        using var fight = Start(10, 2, out var hero);
        foreach (var enemy in fight.Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef).ToList())
            enemy.BuffMgr.AddBuff(Dazed, null, false, 0);
        hero.BuffMgr.AddBuff(Drowsy, null, false, 0);
        int asleep = 0;
        for (int frame = 0; frame < 4 * Fast; frame++)
        {
            fight.Input!.SetInputMoveCmd(hero, walks, (uint)(frame / Fast % 2 * 18000));
            fight.RunFrame();
            if (hero.BuffMgr.GetBufferItem(Asleep) == null)
                continue;
            asleep++;
            if (isHit && asleep == Fast / 4)
                hero.BuffMgr.AddBuff(OnFire, null, false, 0);
        }
        Assert.InRange(asleep, most / 2, most + 2);
    }

    [Fact]
    public void WhoWaitsInOneWellComesOutOfTheOther()
    {
        using var fight = Start(10, 1, out var hero);
        var (here, there) = (Place(fight, Well), Place(fight, OtherWell));
        hero.Position = here;
        for (int frame = 0; frame < Fast; frame++)
            fight.RunFrame();
        Assert.True((hero.Position - there).magnitude < FP.One);
    }

    /// <summary>Windlasses wind themselves in, statues are born with a shell: it goes before they do.</summary>
    [Theory]
    [InlineData(5, 3, 123)]
    [InlineData(6, 3, 125)]
    public void AShellHoldsUntilItIsBroken(int chapter, int stage, int monster)
    {
        using var fight = Start(chapter, stage, out _);
        var player = new Player(fight);
        long most = 0;
        for (int frame = 0; frame < 20 * Fast; frame++)
        {
            player.Play();
            fight.RunFrame();
            foreach (var enemy in fight.Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef))
                if ((enemy as MonsterEntity)?.GetMonsterId() == monster)
                    most = Math.Max(
                        most,
                        100 * (enemy.ActorData.Shield + enemy.ActorData.ShieldNew) / (long)enemy.ActorData.AttrData.MaxHP
                    );
        }
        Assert.InRange(most, 15, 45);
    }

    [Theory]
    [InlineData(2, 3, 202)]
    [InlineData(5, 4, 204)]
    [InlineData(12, 6, 207)]
    public void ABossCallsSomebodyEachTimeThatABarIsGone(int chapter, int stage, int monster)
    {
        using var fight = Start(chapter, stage, out var hero);
        var boss = Meet(fight, hero, monster);
        int called = 0;
        fight.Battle.Context.actorMgr.OnActorCreate += _ => called++;
        while (boss.ActorData.HpCount > 1)
        {
            called = 0;
            LoseABar(boss);
            Assert.Equal(3, called);
        }
    }

    [Theory]
    [InlineData(3, 3, 231, Singed)]
    [InlineData(8, 5, 402, Hushed)]
    public void WhatABossDoesFromTheStartGoesOnWhenHeCalls(int chapter, int stage, int monster, int state)
    {
        using var fight = Start(chapter, stage, out var hero);
        var boss = Meet(fight, hero, monster);
        LoseABar(boss);
        for (int frame = 0; frame < 5 * Fast; frame++)
            fight.RunFrame();
        hero.BuffMgr.RmvBuff(state);
        bool isSeen = false;
        for (int frame = 0; frame < 20 * Fast; frame++)
        {
            hero.Position = boss.Position + new TSVector(0, 0, -3);
            fight.RunFrame();
            isSeen |= hero.BuffMgr.GetBufferItem(state) != null;
        }
        Assert.True(isSeen);
    }

    /// <summary>The water tower heals him who came in unhurt, and who keeps falling on the ladder keeps what helps him.</summary>
    [Fact]
    public void WhatATowerOrALadderLendsLasts()
    {
        const int tower = 34944,
            ladder = 34951;
        using var fight = Start(1, 1, out var hero);
        hero.BuffMgr.AddBuff(tower, null, false, 0);
        hero.BuffMgr.AddBuff(ladder, hero, false, 3);
        hero.ActorData.HP = 50_000_000;
        for (int frame = 0; frame < 5 * Fast; frame++)
            fight.RunFrame();
        Assert.InRange((long)hero.ActorData.HP, 51_900_000, 52_000_000);
        Assert.Equal(3, hero.BuffMgr.GetSpecifiedBuffStack(ladder));
    }

    [Fact]
    public void TheMountainSealShieldsWhoHasLittleLeft()
    {
        using var fight = BattleRunner.Start(BattleStage.Find(8, 2, WithSkill(6921, 1_000_000, 1), 1)!, 1)!;
        var hero = fight.Battle.Context.actorMgr.GetPlayerEntityList()[0];
        Assert.Equal(0, Shield(1));
        Assert.InRange(Shield(0.25m), 60_000, 80_000);

        int Shield(decimal left)
        {
            hero.ActorData.HP = hero.ActorData.AttrData.MaxHP * FP.FromDecimal(left);
            hero.BuffMgr.AddBuff(OnFire, null, false, 0);
            for (int frame = 0; frame < 3 * Fast; frame++)
                fight.RunFrame();
            return hero.ActorData.ShieldNew;
        }
    }

    [Theory]
    [InlineData(100, 0, 1000)]
    [InlineData(0, 1, 1)]
    [InlineData(0, 0, 0)]
    public void AShieldAndASpareLifeHold(int shield, int lives, int left)
    {
        var hero = BattleStage.MakeHero(110001, 1000, 100);
        (hero.Shield, hero.NoDeathCount) = (shield, lives);
        using var battle = BattleRunner.Start(BattleStage.Find(1, 1, hero, 1)!, 1)!;
        battle.RunTo(60);
        var actor = battle.Battle.Context.actorMgr.GetPlayerEntityList()[0];
        ActorEntityEventHelper.SendSkillImpacted(
            actor,
            null,
            new DamageInfo { damage = shield > 0 ? shield : 5000 },
            new SkillImpactData { m_ImpactType = SkillImpactType.HIT_NO_IMPACT },
            null
        );
        Assert.Equal((left, 0, 0), ((int)actor.ActorData.HP, actor.ActorData.Shield, actor.ActorData.NoDeathCount));
    }

    [Fact]
    public void TheLampSealLetsHimGetUpOnce()
    {
        using var fight = BattleRunner.Start(BattleStage.Find(8, 1, WithSkill(6922, 2000, 1), 1)!, 1)!;
        var hero = fight.Battle.Context.actorMgr.GetPlayerEntityList()[0];
        int falls = 0;
        bool isDown = false;
        for (int frame = 0; frame < 120 * Fast && falls < 3; frame++)
        {
            fight.RunFrame();
            if (hero.IsDied && !isDown)
                falls++;
            isDown = hero.IsDied;
        }
        Assert.Equal((2, true), (falls, hero.IsDied));
    }

    static PlayerCreateParam WithSkill(int skill, int health, int attack)
    {
        var hero = BattleStage.MakeHero(Chapter.ReedBlade, health, attack);
        if (skill > 0)
            hero.AddSkill((uint)skill);
        return hero;
    }

    /// <summary>In modes that teach while one fights. Totem Bump has cards of its own.</summary>
    [Theory]
    [InlineData(5001, LevelLogicType.MiJingLevelType, 5007, 5012)]
    [InlineData(14001, LevelLogicType.ForeverLevel, 5007, 5012)]
    [InlineData(9001, LevelLogicType.PengPengTuTengType, 5107, 5112)]
    public void WhatChangesTheAttackDoesSoAtOnceAndIsOfferedNoLongerThanItHelps(
        int chapter,
        LevelLogicType type,
        int footprints,
        int fourfold
    )
    {
        Assert.All((int[])[5001, 5011, fourfold], skill => Assert.NotEqual(Fight(chapter, type, 0), Fight(chapter, type, skill)));

        using var fight = Mode(chapter, type);
        var offers = new LevelRandomSkillCtrl(fight.Battle.Context.logic!);
        offers.Init(chapter, 1);
        foreach (int skill in (int[])[footprints, fourfold])
            offers.OnLearnt(1, skill);
        Assert.Equal((false, true), Offered());
        offers.OnLearnt(1, fourfold);
        Assert.Equal((false, false), Offered());

        (bool Footprints, bool Fourfold) Offered()
        {
            HashSet<int> seen = [.. Enumerable.Range(0, 200).SelectMany(_ => offers.GetLvUpRandomSkillParam(1)!.SkillList)];
            return (seen.Contains(footprints), seen.Contains(fourfold));
        }
    }

    static ulong Fight(int chapter, LevelLogicType type, int skill)
    {
        using var fight = Mode(chapter, type);
        fight.RunTo(10);
        var hero = fight.Battle.Context.actorMgr.GetPlayerEntityList()[0];
        if (skill > 0)
            fight.Battle.Context.logic!.ClientLearnSkill(hero.CreateData.m_playerParam!.roleId, skill);
        fight.RunTo(600);
        return fight.Hash;
    }

    static BattleRunner Mode(int chapter, LevelLogicType type)
    {
        var param = BattleStage.Find(chapter, 1, BattleStage.MakeHero(Chapter.ReedBlade, 10_000_000, 100))!;
        param.LevelType = type;
        return BattleRunner.Start(param, 1)!;
    }

    BattleRunner Start(int chapter, int stage, out ActorEntity hero)
    {
        Assert.True(Directory.Exists(content.Folder));
        var fight = BattleRunner.Start(BattleStage.Find(chapter, stage, BattleStage.MakeHero(Chapter.ReedBlade, 100_000_000, 1), 1)!, 1)!;
        hero = fight.Battle.Context.actorMgr.GetPlayerEntityList()[0];
        fight.RunFrame();
        return fight;
    }

    static MonsterEntity Meet(BattleRunner fight, ActorEntity hero, int monster)
    {
        while (true)
        {
            fight.Input!.SetInputMoveCmd(hero, true, Up);
            fight.RunFrame();
            var there = fight.Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef).OfType<MonsterEntity>();
            if (there.FirstOrDefault(one => one.GetMonsterId() == monster) is { } boss)
                return boss;
        }
    }

    static void LoseABar(ActorEntity boss)
    {
        boss.ActorData.HpCount--;
        boss.ActorData.HP = boss.ActorData.AttrData.MaxHP - boss.ActorData.HpCount;
    }

    static TSVector Place(BattleRunner fight, uint item) =>
        fight.Battle.Context.logic!.MapItems.First(thing => thing.ItemID == item).GetCenterPos();
}
