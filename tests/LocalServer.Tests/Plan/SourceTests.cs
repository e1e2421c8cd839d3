using System.Text.RegularExpressions;
using LocalServer.Players;

namespace LocalServer.Tests;

/// <summary>Whoever lacks something for a step can buy it, or gets some each day.</summary>
public class SourceTests
{
    /// <summary>The end of a player's first month.</summary>
    const int MonthLevel = 42;

    [Fact]
    public void Every_material_has_a_source()
    {
        using var world = new World();
        var (tables, authored) = (world.Server.Tables, world.Server.Authored);
        HashSet<uint> sources =
        [
            .. authored
                .List<CSQuickBuyConfigEntry>("QuickBuys")
                .Where(offer => offer.RequiredLevel <= MonthLevel)
                .Select(offer => offer.ItemID),
        ];
        var lacking = Needed(tables)
            .Where(need => need.Item != 0 && !IsMoney(need.Item) && !Has(need.Item))
            .Distinct()
            .Select(need => $"{need.Who} {need.Item}");
        Assert.Empty(lacking);
        // old owners of treasures grow by a coin, and those are passed over here
        var crystals = tables.Rows<CurrencyTypeConfig>().First(row => row.CurrencyType == (uint)CurrencyType.CURRENCY_SPIRIT_CRYSTAL);
        Assert.Contains(crystals.ItemId, sources);

        bool IsMoney(uint item) => tables.Rows<CurrencyTypeConfig>().Any(row => row.ItemId == item);
        bool Has(uint item) =>
            sources.Contains(item) || tables.Rows<ItemComposeConfig>().Any(row => row.DstItemID == item && Has((uint)row.SrcItemID));
    }

    /// <summary>The client only merges what bears the mark.</summary>
    [Fact]
    public void What_can_be_merged_is_marked_so()
    {
        using var world = new World();
        var tables = world.Server.Tables;
        IEnumerable<uint> sources =
        [
            .. tables.Rows<ItemComposeConfig>().Select(row => (uint)row.SrcItemID),
            .. tables
                .Rows<HorseSkillComposeItemConfig>()
                .Where(row => tables.Find<HorseSkillComposeConfig>(row.GroupID)?.NeedSkillNum > 0)
                .Select(row => row.ItemID),
        ];
        Assert.DoesNotContain(sources, item => tables.Find<GoodsConfig>(item)?.CanCompose != 1);
    }

    /// <summary>Whoever follows the tip of a thing finds it there.</summary>
    [Fact]
    public void Tips_name_only_places_that_have_the_thing()
    {
        using var world = new World();
        var tables = world.Server.Tables;
        const uint shop = 1,
            trials = 2,
            stones = 6;
        Dictionary<uint, HashSet<uint>> places = new()
        {
            [shop] = [.. tables.Rows<BuyBoxConfig>().SelectMany(casket => In(casket.BootyID))],
            [trials] =
            [
                .. tables.Rows<ChapterConfig>().SelectMany(chapter => In(chapter.BootyID)),
                .. tables.Rows<MysteriousLadyBossConfig>().SelectMany(merchant => merchant.AttrItemData).Select(good => (uint)good.GoodID),
            ],
            [stones] = [.. tables.Rows<ItemComposeConfig>().Select(row => (uint)row.DstItemID)],
        };
        Assert.Empty(
            from goods in tables.Rows<GoodsConfig>()
            from way in goods.GetWayList
            where places.TryGetValue(way, out var has) && !has.Contains(goods.ItemID)
            select $"{goods.Name}: {tables.Get<GetGoodsWayConfig>(way).WayName}"
        );

        static IEnumerable<uint> In(long booty) => Rewards.Of((int)booty).Select(one => (uint)one.AwardItemID);
    }

    /// <summary>A form, treasure or pet that nobody gives is seen by everybody and had by none.</summary>
    [Fact]
    public void Whatever_does_something_is_given_somewhere()
    {
        using var world = new World();
        var tables = world.Server.Tables;
        var assembly = typeof(Server).Assembly;
        string authored = string.Concat(
            assembly.GetManifestResourceNames().Select(name => new StreamReader(assembly.GetManifestResourceStream(name)!).ReadToEnd())
        );
        HashSet<uint> given =
        [
            .. Regex.Matches(authored, @"\b2\d{5}\b").Select(match => uint.Parse(match.Value)),
            .. tables.Rows<LetterConfig>().SelectMany(row => row.Gifts).Select(gift => gift.ID),
            .. tables.Rows<BootyConfig>().Select(row => (uint)row.ItemID),
            // the first tab of the curio shop shows what is offered wherever it is missing, never a table's shelf
            .. tables.Rows<ShopConfig>().Where(row => row.ShopType != (int)ShopTypeEnum.SHOP_TYPE_HOT).Select(row => (uint)row.ItemID),
            .. tables.Rows<ItemComposeConfig>().Select(row => (uint)row.DstItemID),
            .. tables.Rows<PetSkillConfig>().Where(row => row.PetSkillLev > 1).Select(row => row.ItemID),
        ]; // made of lower ones
        string[] missing =
        [
            .. tables
                .Rows<GoodsConfig>()
                .Where(row => (row.Func.FuncValue != 0 || row.ActiveFashionID != 0 || IsWorn(row.ItemID)) && !given.Contains(row.ItemID))
                .Select(row => $"{row.ItemID} {row.Name}"),
        ];
        Assert.True(missing.Length == 0, string.Join(", ", missing));
        Assert.Empty(
            Gear<SacredEquipConfig>(row => row.ItemID)
                .Except(In<SacredEquipBootyConfig>(BootyItemType.BOOTY_ITEM_TYPE_SACRED_EQUIP, row => (row.BootyID, row.EquipID)))
        );
        Assert.Empty(
            Gear<LongHunEquipConfig>(row => row.ItemID)
                .Except(In<LongHunEquipBootyConfig>(BootyItemType.BOOTY_ITEM_TYPE_LONGHUN_EQUIP, row => (row.BootyID, row.EquipID)))
        );

        IEnumerable<uint> Gear<T>(Func<T, uint> id)
            where T : class, ProtoBase.BProtoBaseStruct, new() => tables.Rows<T>().Select(id);
        IEnumerable<uint> In<T>(BootyItemType type, Func<T, (uint Booty, uint Piece)> row)
            where T : class, ProtoBase.BProtoBaseStruct, new() =>
            tables
                .Rows<T>()
                .Select(row)
                .Where(one => tables.Rows<BootyConfig>().Any(booty => booty.ItemType == (int)type && booty.ItemID == one.Booty))
                .Select(one => one.Piece);
        bool IsWorn(uint item) =>
            tables
                .Rows<HeadConfig>()
                .Select(row => (row.ActiveType, row.ActiveCondition))
                .Concat(tables.Rows<HeadFrameConfig>().Select(row => (row.ActiveType, row.ActiveCondition)))
                .Concat(tables.Rows<ChatFrameConfig>().Select(row => (row.ActiveType, row.ActiveCondition)))
                .Any(row => row.ActiveType == (int)HeadActiveType.HEAD_ACTIVE_TYPE_ITEM && row.ActiveCondition.ArrConditionParam[0] == item)
            || tables.Rows<TitleConfig>().Any(row => row.Activate.Param[0] == item);
    }

    static IEnumerable<(string Who, uint Item)> Needed(Tables tables)
    {
        IEnumerable<(string, uint)> Of<T>(string who, params Func<T, IEnumerable<uint>>[] items)
            where T : class, ProtoBase.BProtoBaseStruct, new() =>
            tables.Rows<T>().SelectMany(row => items.SelectMany(item => item(row))).Select(item => (who, item));
        return
        [
            .. Of<WuXueBaseConfig>("arts", row => [(uint)row.ActiveCostItemID]),
            .. Of<WuXueLevelUpConfig>("arts", row => [(uint)row.CostItemID]),
            .. Of<DanYaoConfig>("elixirs", row => row.DanYaoComposeItemList.Select(item => item.ItemID)),
            .. Of<JingMaiExtraLevelConfig>("meridians", row => [row.CostItemID]),
            .. Of<LingChiLevelConfig>("roots", row => row.ConsumeItemList.Select(item => (uint)item.ID)),
            .. Of<FiveElemLevelConfig>("roots", row => [(uint)row.TupoItemID]),
            .. Of<SoulBaseConfig>("souls", row => [(uint)row.ItemID]),
            .. Of<QiYuanCollectConfig>("talents", row => [row.NeedItemID]),
            .. Of<TianGongTypeConfig>("craft", row => [row.ActivateItemID]),
            .. Of<TianGongBaseLevelConfig>("craft", row => [row.NeedItemID]),
            .. Of<TianGongJinJieConfig>("craft", row => [row.NeedItemID]),
            .. Of<TianGongTemperConfig>("craft", row => [row.BreakItemID, row.TemperItemID]),
            .. Of<LongHunLvUpConfig>("dragon", row => [row.NeedItemID]),
            .. Of<LongHunEquipUpStarLvConfig>("dragon", row => row.LongHunEquipUpStarCostList.Select(cost => (uint)cost.ItemID)),
            .. Of<LongHunEquipMingKeActiveCfg>("dragon", row => [row.ActiveItemID]),
            .. Of<LongHunSkillConfig>("dragon", row => [row.NeedItemID]),
            .. Of<LongHunStoneConfig>("dragon", row => [row.ItemID]),
            .. Of<FaBaoLevelConfig>("treasures", row => [row.NeedItemID]),
            .. Of<FaBaoSkillActivateConfig>("treasures", row => [row.NeedItemID]),
            .. Of<FaBaoSkillLvUpConfig>("treasures", row => [row.NeedItemID]),
            .. Of<BianShenLevelConfig>("forms", row => [row.NeedItemID]),
            .. Of<BianShenSkillLvUpConfig>("forms", row => [row.NeedItemID]),
            .. Of<HorseLevelConfig>("mounts", row => [row.CostItemID]),
            .. Of<HorseStageConfig>("mounts", row => [row.CostItemID]),
            .. Of<HorseAwakeConfig>("mounts", row => [row.CostItemID]),
            .. Of<WingLevelConfig>("wings", row => [row.CostItemID]),
            .. Of<WingStageConfig>("wings", row => [row.CostItemID]),
            .. Of<WingAwakeConfig>("wings", row => [row.CostItemID]),
            .. Of<SpiritLevelConfig>("spirits", row => [row.NeedItemID]),
            .. Of<SpiritSkillLvUpConfig>("spirits", row => [row.NeedItemID]),
            .. Of<SummonLevelConfig>("summons", row => [row.NeedItemID]),
            .. Of<SummonAwakeConfig>("summons", row => [row.NeedItemID]),
            .. Of<SummonSkillConfig>("summons", row => [row.NeedItemID]),
            .. Of<SacredBeastLevelConfig>("beasts", row => [(uint)row.ConsumeItemID]),
            .. Of<SacredBeastFieldConfig>("beasts", row => [(uint)row.ConsumeItemID]),
            .. Of<ElfLevelConfig>("elves", row => [row.NeedItemID]),
            .. Of<ElfEvolutionConfig>("elves", row => [row.NeedItemID]),
            .. Of<ElfPromotionConfig>("elves", row => [row.BreakItemID2]),
            .. Of<FiveElemTokenLevelConfig>("tokens", row => [row.NeedItemID]),
            .. Of<SealLevelConfig>("seals", row => [row.ConsumeItemID]),
            .. Of<SealStageConfig>("seals", row => [row.ConsumeItemID]),
            .. Of<SealAwakeConfig>("seals", row => [row.ActiveItemID]),
            .. Of<GalaxyLevelConfig>("stars", row => [row.ConsumeItemID]),
            .. Of<GalaxyStoneAttrConfig>("stars", row => [row.GalaxyStoneID]),
        ];
    }
}
