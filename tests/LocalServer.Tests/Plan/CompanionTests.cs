using BattleCore;
using BattleReplay;
using LocalServer.Features;
using LocalServer.Players;
using Xunit.Abstractions;

namespace LocalServer.Tests;

/// <summary>A hero of the last week of his first month, with everybody who goes along.</summary>
public class CompanionTests(ITestOutputHelper output)
{
    const int Chapter = 10,
        Training = 1900,
        Evenings = 8;
    const uint FirstLevel = 11001;

    /// <summary>Who helps must not do the fighting.</summary>
    [Fact]
    public async Task Companions_do_a_seventh_of_the_damage_at_most()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        var (role, tables) = (world.RoleOf(client), world.Server.Tables);
        (role.Level, role.HasEverything, role.Training) = (45, true, Training);
        Fill(role, tables);
        var run = new ChapterRun
        {
            Chapter = Chapter,
            Difficulty = 1,
            StartHp = new Attributes(role, tables).Health,
            StartMp = RoleBlocks.MaxMp,
            StartSkills = [.. Feature.BattleSkills.SelectMany(skills => skills(role, tables))],
        };
        var damage = new Dictionary<string, long>();
        for (uint level = FirstLevel; level < FirstLevel + 4; level++)
        for (int seed = 1; seed <= Evenings; seed++)
            Fight(RoleBlocks.Fighter(role, run, tables).PlayerData, level, seed, damage, Skills(role, tables));
        double all = damage.Values.Sum();
        foreach (var (who, done) in damage.OrderByDescending(one => one.Value))
            output.WriteLine($"{who, -20}{done / all, 8:P1}");
        Assert.InRange(1 - damage["hero"] / all, 0.05, 0.15);
        Assert.Equal(
            ["PetEntity", "ShadowPlayerEntity", "SummonPetEntity", "beasts", "elves", "hero"],
            damage.Keys.Order(StringComparer.Ordinal)
        );
    }

    static void Fill(Role role, Tables tables)
    {
        for (uint slot = 1; slot <= 2; slot++)
        {
            role.AddPet(slot, 4);
            role.Pets[^1].Level = 40;
            role.FightingPets[slot] = role.Pets[^1].Gid;
        }
        role.Spirits[1] = new() { Level = 30, Star = 4 };
        role.SpiritBeside = 1;
        foreach (uint type in (uint[])[1, 4])
            role.Treasures[type] = new()
            {
                Level = 35,
                IsWorn = true,
                Skills = new() { [1] = 3, [2] = 2 },
            };
        for (int beast = 1; beast <= 4; beast++)
            role.Beasts[beast] = new() { Level = 10, Realm = 2 };
        for (uint elf = 1; elf <= 3; elf++)
        {
            role.Elves[elf] = new() { Level = 10, Evolution = 2 };
            role.ElfPlaces[(int)elf] = elf;
        }
        for (uint summon = 1; summon <= 3; summon++)
        {
            role.Summons[summon] = new()
            {
                Level = 20,
                Vows = new() { [1] = 3 },
                Vow = 1,
                Skills = new() { [1] = 3, [2] = 2 },
            };
            role.SummonLine[(int)summon - 1] = summon;
        }
        role.Furnace.Level = 10;
        role.Crafts[1] = new() { Level = 25, Star = 4 };
        role.CraftBeside = 1;
    }

    /// <summary>Which skill of the hero is really somebody else's.</summary>
    static Dictionary<uint, string> Skills(Role role, Tables tables)
    {
        var whose = new Dictionary<uint, string>();
        void Note(string who, IEnumerable<uint> libraries)
        {
            foreach (uint id in libraries)
                if (tables.Rows<ResDef.RandomSkillLibraryConfig>().FirstOrDefault(row => row.ID == id) is { SkillID: > 0 } row)
                    whose.TryAdd((uint)row.SkillID, who);
        }
        Note("treasures", FaBao.BattleSkills(role, tables));
        Note("elves", Elves.BattleSkills(role, tables));
        Note("craft", TianGong.BattleSkills(role, tables));
        Note("beasts", SacredBeast.Realms(role, tables).Select(id => (uint)id));
        return whose;
    }

    static void Fight(CSBattleLevelPlayData hero, uint level, int seed, Dictionary<string, long> damage, Dictionary<uint, string> skills)
    {
        var start = new StartLevelParam
        {
            m_mapID = level,
            m_levelID = level,
            LevelType = LevelLogicType.NormalLevelType,
        };
        start.AddPlayerCreateParam(BattleHelper.GetPlayerCreateParamFromCSPlayerData(hero));
        using var battle = BattleRunner.Start(start, seed, 30)!;
        var player = new BattleRun.Player(battle);
        var seen = new HashSet<uint>();
        while (!battle.IsFinished && battle.Frame < 9000)
        {
            player.Play();
            if (battle.Battle.Context.actorMgr.GetPlayerEntityList() is [{ IsDied: false } caller, ..])
                ActorEntityEventHelper.SendActorSummonPet(caller); // as soon as the next one may come
            battle.RunFrame();
            foreach (var enemy in battle.Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef))
                if (seen.Add(enemy.ActorID))
                    enemy.Event.AddEventListener<ActorEntity?, DamageInfo, SkillImpactData, SkillImpactSource?>(
                        ActorEntityEventType.SkillImpacted,
                        Note,
                        seen
                    );
        }
        Assert.True(battle.IsFinished);

        void Note(ActorEntity? caster, DamageInfo hit, SkillImpactData impact, SkillImpactSource? source)
        {
            string who =
                caster?.GetType() == typeof(PlayerEntity)
                    ? skills.GetValueOrDefault(source?.m_skillId ?? 0, "hero")
                    : caster?.GetType().Name ?? "nobody";
            damage[who] = damage.GetValueOrDefault(who) + hit.damage;
        }
    }
}
