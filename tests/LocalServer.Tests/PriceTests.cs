using Xunit.Abstractions;

namespace LocalServer.Tests;

/// <summary>What the late trades cost, and give with all their parts, at the level of a month's end.</summary>
[Collection("world")]
public class PriceTests(ITestOutputHelper output)
{
    [Fact]
    public void They_cost_and_give_what_is_planned()
    {
        using var world = new World();
        var tables = world.Server.Tables;
        // the next level of the whole trade takes so many and so much copper for each level that it will have
        Check("tokens", 18, 2, 250, tables.Rows<FiveElemTokenLevelConfig>().Where(row => row.Level < 18).Select(row => ((long)row.NeedItemCnt, (long)row.NeedMoneyCnt)));
        Check("seals", 15, 2, 300, tables.Rows<SealLevelConfig>().Where(row => row.Level <= 15).Select(row => ((long)row.ConsumeItemCnt, (long)row.CurrencyCnt)));
        Check("craft", 12, 2, 350, tables.Rows<TianGongBaseLevelConfig>().Where(row => row.TianGongLevel < 12).Select(row => ((long)row.NeedItemCnt, (long)row.NeedMoneyCnt)));
        Check("dragon", 15, 2, 300, tables.Rows<LongHunLvUpConfig>().Where(row => row.LongHunLv <= 15).Select(row => ((long)row.NeedItemCnt, (long)row.MoneyNum))
            .Concat(tables.Rows<LongHunEquipUpLevelConfig>().Where(row => row.Level <= 15).Select(row => (0L, 5L * row.MoneyNum))));

        // as far as a player usually is with their other pages by then
        var role = new Players.Role { Level = 42 };
        for (int token = 1; token <= 5; token++) role.Tokens[token] = 18;
        for (uint seal = 1001; seal <= 1004; seal++) role.Seals[seal] = new() { Level = 15, Stage = 2, Talents = [1, 2, 3, 4, 5] };
        role.SealResonances.Add(1);
        for (uint work = 1; work <= 4; work++) role.Crafts[work] = new() { Level = 12, Star = 1, Tempered = [12, 120, 0, 0] };
        role.CraftLinks.Add(1);
        role.Dragon.Level = 15;
        foreach (uint piece in (uint[])[111, 121, 131, 141, 151]) Features.Dragons.Add(role, tables, piece);
        foreach (var piece in role.Dragon.Pieces) (piece.IsWorn, piece.Level, piece.Star, piece.Extras) = (true, 15, 3, []);
        Gives("tokens", 18, 6, Features.ElementTokens.Bonuses(role, tables));
        Gives("seals", 15, 10, Features.Seals.Bonuses(role, tables));
        Gives("craft", 12, 12, Features.Crafts.Bonuses(role, tables));
        Gives("dragon", 15, 12, Features.Dragons.Bonuses(role, tables));

        // attack, of which health is planned to be ten times as much
        void Gives(string trade, int level, int first, IEnumerable<ResAttrImpactData> gains)
        {
            double worth = gains.Where(attr => attr.AddType == (int)ActorAttrAddType.ABSOLUTE_VAL).Sum(attr => (ActorAttrDataType)attr.DataType switch { ActorAttrDataType.Damage => attr.Value, ActorAttrDataType.MaxHp => attr.Value / 10, _ => 0 }) / 2;
            double part = worth / (first * level * (level + 9) / 10.0);
            output.WriteLine($"{trade} gives {part:P0}");
            Assert.InRange(part, 0.9, 1.1);
        }

        void Check(string trade, int level, int material, int copper, IEnumerable<(long Material, long Copper)> steps)
        {
            int levels = level * (level + 1) / 2;
            double needs = steps.Sum(step => step.Material) / (double)(material * levels), pays = steps.Sum(step => step.Copper) / (double)(copper * levels);
            output.WriteLine($"{trade}: {needs:P0} {pays:P0}");
            Assert.InRange(needs, 0.9, 1.1);
            Assert.InRange(pays, 0.9, 1.1);
        }
    }
}
