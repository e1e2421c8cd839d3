using System.Reflection;
using GameLogic;
using net;
using ResDef;
using Xunit;

public class ConfigTests
{
    [Fact]
    public void Parameters_are_numbers_and_a_missing_one_is_0()
    {
        var values = ParamConfigMgr.Instance;
        Assert.Equal(3, values.GetIntParam(FuncIdDef.BattleVersion));
        Assert.Equal(0.05f, values.GetFloatParam(FuncIdDef.DamageMiniCheckRate));
        Assert.Equal(0, values.GetIntParam(FuncIdDef.DamageMiniCheckRate));
        Assert.Equal(0, values.GetFloatParam(FuncIdDef.FuncIdStart));
    }

    [Fact]
    public void Money_and_its_items_lead_to_each_other()
    {
        var items = ItemConfigMgr.Instance;
        Assert.Equal(200002u, items.GetItemIdByBootyItemType(BootyItemType.BOOTY_ITEM_TYPE_GOLD));
        Assert.Equal(200002u, items.GetItemIdByCurrencyType(CurrencyType.CURRENCY_GOLD));
        Assert.Equal((uint)CurrencyType.CURRENCY_DIAMOND, items.GetCurrencyTypeByItemId(200001));
        Assert.Equal(0u, items.GetItemIdByBootyItemType(BootyItemType.BOOTY_ITEM_TYPE_WHEAT));
        Assert.Equal(EquipPosDefine.EquipCloth, items.GetEquipRangeFashionType(FashionType.ClothFrameFashionType));
        Assert.False(items.CheckFashionIsRange((FashionType)107));
    }

    /// <summary>A hero who reads the same number on three chapters learns nothing from it.</summary>
    [Fact]
    public void Each_chapter_wants_more_power_than_the_one_before_it_and_than_on_the_easier_road()
    {
        static int[] Wanted(LevelDifficultType road) =>
            [
                .. LevelCfgMgr
                    .Instance.GetDiffcultAllChapterCfgs(road, ChapterType.CHAPTER_TYPE_NORMAL)
                    .Where(row => row.ChapterID > 0)
                    .Select(row => LevelCfgMgr.Instance.WantedPower(row.ChapterID, road)),
            ];
        int[] normal = Wanted(LevelDifficultType.DifficultNormal),
            elite = Wanted(LevelDifficultType.DifficultElite),
            hell = Wanted(LevelDifficultType.DifficultHell);
        Assert.Equal(100, normal[0]); // what a new hero has
        foreach (int[] road in new[] { normal, elite, hell })
            Assert.All(road.Zip(road.Skip(1)), pair => Assert.True(pair.First < pair.Second, string.Join(' ', road)));
        Assert.All(normal.Zip(elite).Concat(elite.Zip(hell)), pair => Assert.True(pair.First < pair.Second, $"{pair}"));
    }

    [Fact]
    public void Only_chapters_of_the_story_show_their_numbers()
    {
        var story = LevelCfgMgr.Instance.GetChapterCfgsByChapterType(ChapterType.CHAPTER_TYPE_NORMAL).Find(row => row.ChapterID == 2)!;
        var tower = LevelCfgMgr.Instance.GetChapterCfgsByChapterType(ChapterType.CHAPTER_TYPE_ELEMENT_TEAM)[0];
        Assert.StartsWith("2.", Ui.ChapterName(story));
        Assert.Equal(tower.Name, Ui.ChapterName(tower));
    }

    /// <summary>Without its row an effect is simply never seen.</summary>
    [Fact]
    public void Effects_that_code_names_by_number_exist()
    {
        uint[] broken = [170001, 170002, 170003, 170004];
        var named = typeof(GameActor)
            .Assembly.GetTypes()
            .SelectMany(type => type.GetFields(BindingFlags.Static | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            .Where(field =>
                field.IsLiteral && field.FieldType == typeof(uint) && field.Name.EndsWith("Effect") && !field.Name.StartsWith("First")
            )
            .Select(field => (uint)field.GetRawConstantValue()!)
            .ToList();
        Assert.InRange(named.Count, 15, 100);
        Assert.DoesNotContain(named.Concat(broken), id => CommonEffectConfigMgr.Instance.GetCommonEffectConfig(id) == null);
    }

    [Fact]
    public void Lights_that_a_player_may_hide_exist()
    {
        var masks = EffectMaskSettingCfgMgr.Instance;
        uint[] shown =
        [
            .. ResBinUtil.ReadResBin<SkillBaseConfg>()!.Select(row => row.EffectMaskID),
            .. ModelConfigMgr.Instance.dictFashionKindEffectCfg.RawList.Select(row =>
                (uint)masks.GetEffectMaskType((FashionKindEffectType)row.EffectType)
            ),
            .. ModelConfigMgr.Instance.dictFaBaoEffectCfg.RawList.Select(_ => (uint)EffectMaskTypeDef.MaskFaBao),
        ];
        Assert.Empty(masks.GetBattleEffectMaskCfgLst().Select(row => row.MaskTypeID).Except(shown));
    }

    [Fact]
    public void A_new_role_has_a_face_a_body_and_a_place_to_grow()
    {
        var heads = HeadConfigMgr.Instance;
        Assert.Equal(2001, heads.GetHeadDefaultFrameId());
        Assert.Equal(
            (3001, 3002),
            (heads.GetChatSelfDefaultFrameCfg(true)!.ChatFrameID, heads.GetChatSelfDefaultFrameCfg(false)!.ChatFrameID)
        );
        uint cloth = ItemConfigMgr.Instance.GetEquipCfg(120001)!.EquipModelID;
        foreach (var body in (RoleBodyType[])[RoleBodyType.ROLE_BODY_MALE, RoleBodyType.ROLE_BODY_FEMALE])
        {
            Assert.NotNull(heads.GetHeadCfg(ResBinUtil.Make64Key(1001, (int)body)));
            Assert.NotNull(ModelConfigMgr.Instance.GetWeaponModelConfig(ModelConfigMgr.Instance.GetPlayerModelId(body, cloth)));
        }
        Assert.Equal(60u, PlayerExpConfigMgr.Instance.GetPlayerExpConfigSafely(80)!.Level);
        Assert.Null(PlayerExpConfigMgr.Instance.GetPlayerExpConfigSafely(0));
        Assert.False(PlayerExpConfigMgr.Instance.IsHeroStmaMax());
    }

    [Theory]
    [InlineData(5001, "sk_2001")] // a sub-skill
    [InlineData(5004, "sk_30301")] // a buff
    [InlineData(5005, "sk_1301")] // a skill
    [InlineData(9999, "")]
    public void A_skill_on_offer_has_the_icon_of_what_it_grants(uint id, string icon) =>
        Assert.Equal(icon, SkillConfigMgr.Instance.GetRandomSkillLibIconName(id));

    [Fact]
    public void Derived_numbers_follow_the_rows()
    {
        var mounts = HorseCfgMgr.Instance;
        Assert.Equal(2u, mounts.MaxLearnSkillNum);
        Assert.Equal([1u, 3, 0], new uint[] { 1, 2, 3 }.Select(mounts.GetMinLevelLearnSkillNum));
        Assert.Equal(1, WuXingLingCfgMgr.Instance.MinGongMingLv);
        var league = LeagueConfigMgr.Instance;
        Assert.Equal(
            [("fox", 1), ("crane", 2), ("carp", 2)],
            league.GetLeagueIconList()!.Select(icon => (icon.iconName, icon.leagueLevel))
        );
        Assert.Equal((2, 0, "fox"), (league.GetLeagueIconIndex("carp"), league.GetLeagueIconIndex("owl"), league.GetDeafultIconName()));
    }

    [Fact]
    public void Beyond_the_last_step_the_last_one_holds()
    {
        var prices = LadderPriceCfgMgr.Instance;
        Assert.Equal([null, 0, null, 50, 50], new[] { 0, 2, 4, 5, 9 }.Select(n => prices.GetLadderPriceCfg(7, n)?.CurrencyNum));
        Assert.Equal((2, 0), (prices.GetLadderPriceConfigList(7)!.Count, prices.GetLadderPriceConfigList(9)!.Count));
        Assert.Equal([null, 3, null, 10, 10], new[] { 1, 3, 4, 10, 25 }.Select(n => PvpConfigMgr.Instance.GetCurKillTip(n)?.KillCnt));
        Assert.Equal(
            [100u, 300, 300],
            new uint[] { 150, 300, 700 }.Select(score => JingMaiCfgMgr.Instance.GetCurChengHao(score)!.MinScore)
        );
        Assert.Equal([5, 90, 50, 0], new[] { 0, 1, 10, 100 }.Select(MHZBConfigMgr.Instance.GetMHZBBaseHangCurrencyCnt));
        Assert.Equal(
            [null, 1u, 5, 10],
            new uint[] { 0, 4, 7, 20 }.Select(uses => DanYaoConfigMgr.Instance.GetSameDanYaoAttrAddCfg(1, uses)?.UseCnt)
        );
        Assert.Equal(5u, DanYaoConfigMgr.Instance.GetSameDanYaoAttrAddCfg(2, 1)!.UseCnt);
        var seals = WenZhangConfigMgr.Instance;
        Assert.Equal([null, 1u, null, 5], new[] { 0, 1, 3, 9 }.Select(stage => seals.GetCurSealStageConfigByID(1, stage)?.Stage));
        Assert.Equal([1u, 2, 4, 4], new[] { -4, 2, 3, 9 }.Select(level => seals.GetCurLevelSealLevelConfigByID(1, level)!.Level));
        var furnace = SummonCfgMgr.Instance;
        Assert.Equal((100u, 100u), (furnace.GetStoveCollectConfig(100)!.MinFightVal, furnace.GetNextStoveCollectConfig(99)!.MinFightVal));
        Assert.Null(furnace.GetNextStoveCollectConfig(150) ?? furnace.GetNextStoveCollectConfig(900));
    }

    [Fact]
    public void Merging_spirits_climbs_the_qualities()
    {
        var treasures = FaBaoConfigMgr.Instance;
        Assert.Equal([3, 4], new uint[] { 15, 35 }.Select(points => treasures.GetPetComposeCfgByQuaUpPoint(points, 3)!.ColorQuality));
        Assert.True(treasures.CheckIsMaxQualityAndPrefix(100, 3));
        Assert.False(treasures.CheckIsMaxQualityAndPrefix(99, 3));
    }

    [Fact]
    public void Bonuses_of_an_attribute_become_one_amount()
    {
        var sum = new ActorAttrImpactMgr("test");
        sum.AddAttrImpact(ActorAttrDataType.Damage, ActorAttrAddType.ABSOLUTE_VAL, 400);
        sum.AddAttrImpact(ActorAttrDataType.Damage, ActorAttrAddType.MUL_PERCENT_VAL, 0.2f);
        sum.AddAttrImpact(ActorAttrDataType.Damage, ActorAttrAddType.SUM_PERCENT_VAL, 0.1f);
        sum.AddAttrImpact(ActorAttrDataType.MaxHp, ActorAttrAddType.SUM_PERCENT_VAL, 0.5f);
        sum.AddAttrImpact(ActorAttrDataType.Damage, ActorAttrAddType.ABSOLUTE_VAL, 600);
        sum.CalculateAttr();
        Assert.Equal(2, sum.listEffect.Count);
        Assert.Equal(1320, sum.GetOneTypeData(ActorAttrDataType.Damage)!.m_value, 0.01);
        sum.RmvAttrImpact(sum.GetOneTypeData(ActorAttrDataType.MaxHp)!);
        Assert.Equal(1320u, sum.GetFightScore());
    }

    [Fact]
    public void Texts_take_their_arguments_and_spell_numbers()
    {
        var texts = TextConfigMgr.Instance;
        Assert.Equal("确定", texts.GetText(TextDefine.ID_LABEL_COMM_CONFIRM));
        Assert.Equal("3/5", texts.GetText(TextDefine.ID_LABEL_TOP_NUMBER, 3, 5));
        Assert.Equal("{0}/{1}", texts.GetText(TextDefine.ID_LABEL_TOP_NUMBER, 3));
        Assert.Equal("id:4711", texts.GetText(4711, "x"));
        Assert.Equal(["零", "十", "十一", "三十", "九十九"], new[] { 0, 10, 11, 30, 99 }.Select(texts.NumberToChinese));
        Assert.Equal("二零二四", texts.NumToChineseLikeYear(2024));
        Assert.Equal(["100000", "10万"], new ulong[] { 100000, 100001 }.Select(texts.GetThousandFormatStr));
        Assert.Equal("19万", texts.GetThousandFormatStr(199999, 9999, 1)); // not yet 20
        Assert.Equal(["12.34万", "12万"], new ulong[] { 100000, 10000 }.Select(limit => texts.GetThousandFormatStr(123456, limit, 2)));
        Assert.Equal(
            ["9,999", "10K", "9,999K", "10M", "10B"],
            new ulong[] { 9999, 10000, 9999999, 10000000, 10000000000 }.Select(texts.GetENFormatStr)
        );
        Assert.Equal("", texts.GetText(new ProtoResult()));
        Assert.Equal("情况已有变化", texts.GetText(new ProtoResult { Ret = 1455 }));
        Assert.Equal("Error msg not in textConf, id:1234", texts.GetText(new ProtoResult { Ret = 1234 }));
    }
}
