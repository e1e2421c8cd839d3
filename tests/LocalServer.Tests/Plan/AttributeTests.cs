using System.Collections;
using BattleCore;
using BattleReplay;
using LocalServer.Players;
using AttrDataConfig = ResDef.AttrDataConfig;
using BuffAttrConfig = ResDef.BuffAttrConfig;
using RandomSkillLibraryConfig = ResDef.RandomSkillLibraryConfig;
using SkillAttrDamageData = BattleCore.SkillAttrDamageData;

namespace LocalServer.Tests;

public class AttributeTests
{
    /// <summary>
    /// Two heroes have all that tables give to heroes. Whatever is taken from one of them must show when they strike each other: what
    /// only works beside something else has it here, and what counts nowhere but in one mode is not worth its price.
    /// </summary>
    [Fact]
    public async Task Every_attribute_that_a_hero_can_get_counts_when_he_fights_another()
    {
        // for idle hours, the beginning of a chapter, the tide, and legs
        ActorAttrDataType[] elsewhere =
        [
            ActorAttrDataType.GuaJiRewardRatio,
            ActorAttrDataType.InitSkillCount,
            ActorAttrDataType.PickUpRange,
            ActorAttrDataType.MoveSpeed,
        ];
        using var world = new World();
        using var client = await world.Enter("complete");
        var (role, tables) = (world.RoleOf(client), world.Server.Tables);
        var learnt = tables.Rows<RandomSkillLibraryConfig>().Select(row => row.BuffID).ToHashSet();
        var given = typeof(AttrDataConfig)
            .Assembly.GetTypes()
            .Where(type => type.Name.EndsWith("Config") || type.Name.EndsWith("Cfg"))
            .Where(type => type.IsAssignableTo(typeof(BProtoBaseStruct)) && !type.Name.Contains("Monster"))
            .SelectMany(type => (IEnumerable<object>)typeof(Tables).GetMethod("Rows")!.MakeGenericMethod(type).Invoke(tables, null)!)
            .Where(row => row is not BuffAttrConfig state || learnt.Contains(state.BuffID))
            .SelectMany(Given)
            .Distinct()
            .Except(elsewhere)
            .Order()
            .ToList();
        Assert.Contains(ActorAttrDataType.OceanDef, given);

        PlayerCreateParam Hero(ActorAttrDataType without)
        {
            role.Worn.First().Extras =
            [
                .. given
                    .Where(type => type != without)
                    .Select(type => new ExtraAttr(
                        0,
                        (byte)type,
                        1,
                        tables.Find<AttrDataConfig>((int)type)!.IsShowPercent == 1 ? 0.1f : 50
                    )),
            ];
            var hero = BattleStage.MakeHero(110001, 1, 1);
            BattleAttrUtil.CSAttrToBattleAttr(new Attributes(role, tables).Fought(), hero.m_baseAttrData);
            return hero;
        }

        string Duel(ActorAttrDataType without)
        {
            const int blows = 500;
            var start = BattleStage.Find(1, 1, Hero(without))!;
            var other = Hero(ActorAttrDataType.None);
            other.roleId++;
            start.AddPlayerCreateParam(other);
            using var battle = BattleRunner.Start(start, 1)!;
            battle.RunFrame();
            var context = battle.Battle.Context;
            var heroes = context.actorMgr.GetPlayerEntityList();
            var weapon = new SkillAttrDamageData { AttrType = (int)SkillAttrDamageType.ATTR_TYPE_DMG_WEAPON, Param1 = 1 };
            var (hit, damage, sums) = (new HitInfo(), new DamageInfo(), new long[2]);
            for (int i = 0; i < 2 * blows; i++)
            {
                hit.Set(0, heroes[i % 2], heroes[1 - i % 2], SkillHitDamageType.Bullet);
                context.damageHelper.CalWeaponDamage(hit, damage, 1, weapon, 1);
                sums[i % 2] += damage.damage;
            }
            var own = heroes[0].ActorData.AttrData;
            return $"{sums[0]} {sums[1]} {own.MaxHP} {own.AttackSpeed}";
        }

        string complete = Duel(ActorAttrDataType.None);
        var idle = given.FindAll(type => Duel(type) == complete);
        Assert.Empty(idle);
    }

    /// <summary>All bonuses in a row, however deep they stand.</summary>
    static IEnumerable<ActorAttrDataType> Given(object? value) =>
        value switch
        {
            string => [],
            IEnumerable many => many.Cast<object?>().SelectMany(Given),
            BProtoBaseStruct row when row.GetType().GetField("DataType") is { } type => Convert.ToDouble(
                row.GetType().GetField("Value")?.GetValue(row) ?? 0
            ) != 0
                ? [(ActorAttrDataType)Convert.ToInt32(type.GetValue(row))]
                : [],
            BProtoBaseStruct row => row.GetType().GetFields().SelectMany(field => Given(field.GetValue(row))),
            _ => [],
        };
}
