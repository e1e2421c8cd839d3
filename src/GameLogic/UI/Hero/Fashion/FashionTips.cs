using static GameLogic.UiCaptions;
using static ResDef.GoodsFuncType;

namespace GameLogic;

/// <summary>Who or what is seen, what it is called, what it gives.</summary>
/// <param name="Owned">There is nothing to activate any more.</param>
/// <param name="Skills">What it can do, or with whom it belongs together.</param>
sealed record Preview(
    Who Who,
    string Kind,
    string Name,
    IEnumerable<ResAttrImpactData> Gives,
    bool Owned,
    Action Activate,
    params IEnumerable<(string Name, string Desc)> Skills
)
{
    /// <summary>In the size that its table names.</summary>
    static Who Figure(uint model) => new(model, ModelConfigMgr.Instance.GetModelConfig(model)?.UIScale ?? 1);

    public static Who Wearing(uint fashion) =>
        (FashionType)(ItemConfigMgr.Instance.GetFashionConfig(fashion)?.FashionType ?? 0) switch
        {
            FashionType.ClothFashionType => new(Cloth: fashion),
            FashionType.WingFashionType => new(Wings: fashion),
            FashionType.HorseFashionType => Figure(HorseCfgMgr.Instance.GetHorseFashionExCfg(fashion)?.ModelID ?? 0),
            FashionType.WeaponFashionSwordType
            or FashionType.WeaponFashionBowType
            or FashionType.WeaponFashionFanType
            or FashionType.WeaponFashionFlyCutterType => new(Weapon: fashion),
            >= FashionType.WeaponFrameFashionType => new(Frame: fashion),
            _ => new(),
        };

    /// <summary>Who comes to life by an award, or how one looks with it; null: nobody.</summary>
    public static Who? Of(CSBootyAwardItem? award)
    {
        if (award?.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_PET)
            return Pet((uint)award.AwardItemID);
        if (
            award?.AwardItemType != (int)BootyItemType.BOOTY_ITEM_TYPE_GOODS
            || ItemConfigMgr.Instance.GetGoodsConfig(award.AwardItemID) is not { } goods
        )
            return null;
        if (goods.ActiveFashionID != 0)
            return Wearing(goods.ActiveFashionID);
        // an egg that holds one kind only
        if ((GoodsFuncType)goods.Func.FuncValue == GOODS_FUNCTYPE_BOOTY)
            return
                BootyConfigMgr.Instance.GetBootyConfigByBootyID(goods.Func.ArrFuncParam.FirstOrDefault())
                    is [{ ItemType: (int)BootyItemType.BOOTY_ITEM_TYPE_PET } only]
                ? Pet((uint)only.ItemID)
                : null;
        return Game.Me is { } me ? Companion(me, goods)?.Who : null;
    }

    static Who? Pet(uint id) => PetConfigMgr.Instance.GetPetBaseConfig(id) is { } pet ? Figure((uint)pet.ModelID) : null;

    /// <summary>An animal, as it comes out of its egg.</summary>
    public static Preview? OfPet(uint id, ColorQuality quality = 0) =>
        PetConfigMgr.Instance.GetPetBaseConfig(id) is not { } pet
            ? null
            : new(
                Figure((uint)pet.ModelID),
                Translate("宠物|Pet"),
                pet.PetName,
                [],
                false,
                () => { },
                pet.ActiveSkillList.Select(talent => PetConfigMgr.Instance.GetPetTalentConfig((uint)talent))
                    .OfType<PetTalentConfig>()
                    .Select(talent => (talent.TalentName, talent.Desc))
            )
            {
                Desc = pet.Description,
                Quality = quality != 0 ? quality : (ColorQuality)pet.Order,
            };

    /// <summary>What it takes to have it.</summary>
    public uint Item { get; init; }
    public string Have { get; init; } = "";
    public string Desc { get; init; } = "";

    /// <summary>In words, where it is found.</summary>
    public string From { get; init; } = "";
    public ColorQuality Quality { get; init; } = ColorQuality.COLOR_BAI;
    public bool MayActivate { get; init; }

    public static Preview? Of(FashionInfo look) =>
        look.FashionCfgData is not { } cfg
            ? null
            : new(
                Wearing(look.FashionID),
                cfg.FashionConfig?.FashionTypeName ?? "",
                cfg.FashionName,
                LookRow.Gives(look),
                look.IsActive,
                () => LookRow.Activate(look),
                Fates(look.FashionID)
            )
            {
                Item = (uint)(cfg.ActiveData?.ConditionParam1 ?? 0),
                Have = LookRow.Price(cfg) ?? "",
                Desc = cfg.Description,
                Quality = (ColorQuality)cfg.FashionQuality,
                MayActivate = look.CanActive(),
            };

    /// <summary>null: it has no figure.</summary>
    public static Preview? Of(GoodsInfo info)
    {
        if (Game.Me is not { } me || info.ConfigData?.GoodsConfig is not { } goods)
            return null;
        var shown =
            goods.ActiveFashionID == 0 ? Companion(me, goods)
            : me.FashionData.GetFashionInfoByFashionId(goods.ActiveFashionID) is { } look ? Of(look)
            : null;
        return shown == null
            ? null
            : shown with
            {
                Item = info.ItemID,
                Have = Translate($"已有 {Game.Have(info.ItemID)}|You have {Game.Have(info.ItemID)}"),
                Desc = goods.Desc,
                Quality = (ColorQuality)goods.Quality,
            };
    }

    static Preview? Companion(PlayerData me, GoodsConfig goods)
    {
        uint id = (uint)goods.Func.ArrFuncParam.FirstOrDefault();
        switch ((GoodsFuncType)goods.Func.FuncValue)
        {
            case GOODS_FUNCTYPE_FABAO when me.FaBaoData.GetFaBaoInfo(id) is { GetFaBaoBaseConfig: { } row } treasure:
                return new(
                    Figure(row.ModelID),
                    Translate("法宝|Treasure"),
                    row.FaBaoName,
                    FaBaoConfigMgr.Instance.GetFaBaoLevelConfig(1, id)?.AttrList ?? [],
                    treasure.IsActive,
                    () => FaBaoNetMgr.Instance.ActivateFaBaoReq(id),
                    treasure.SkillPlaces.Select(place => Learnt(treasure, place))
                )
                {
                    From = treasure.FaBaoGetTipDesc,
                    MayActivate = Game.Can(treasure.Activation),
                };
            case GOODS_FUNCTYPE_BIANSHEN when me.BianShenData.GetBianShenInfo(id) is { GetBianShenBaseConfig: { } row } form:
                return new(
                    Figure(row.ModelID),
                    Translate("化形|Form"),
                    row.BianShenName,
                    AttrSum.Of(form.GetBianShenLevelConfig?.AttrList, form.GetBianShenUpStarLvConfig?.AttrList),
                    form.IsActive,
                    () => BianShenNetMgr.Instance.ActivateBianShenReq(id),
                    BianShenSkillPageUI
                        .RowsOf(id)
                        .Select(place => BianShenConfigMgr.Instance.GetBianShenSkillLvUpConfig(1, id, place.SkillPos))
                        .OfType<BianShenSkillLvUpConfig>()
                        .Select(skill => (skill.SKillName, skill.SKillDesc))
                )
                {
                    From = form.BianShenGetTipDesc,
                    MayActivate = me.BianShenData.CheckBianShenCanActive(form),
                };
            case GOODS_FUNCTYPE_SPIRIT when me.SpiritData.GetSpiritInfo(id) is { Base: { } row } spirit:
                return new(
                    Figure(SpiritConfigMgr.ModelOf(id)),
                    Translate("灵神|Spirit"),
                    row.Name,
                    SpiritConfigMgr.Instance.GetSpiritLevelConfig(id, 1)?.RoleAttrList ?? [],
                    spirit.IsActive,
                    () => SpiritNetMgr.Instance.ActivateSpiritReq(id),
                    SpiritConfigMgr.Instance.GetSpiritSkillLvUpConfig((uint)(spirit.StarRow?.SkillID ?? 0)) is { } light
                        ? [(light.SKillName, light.SKillDesc.Replace("|", ""))]
                        : []
                )
                {
                    From = row.GetTipDesc,
                    MayActivate = Game.Can(spirit.Calling),
                };
            case GOODS_FUNCTYPE_SUMMON when SummonDataMgr.Instance.GetSummonInfoById(id) is { Base: { } row } summon:
                return new(
                    Figure(row.ModelID),
                    Translate("召唤兽|Summon"),
                    row.Name,
                    SummonCfgMgr.Instance.GetSummonLevelConfig(id, 1)?.RoleAttrList ?? [],
                    summon.IsActive,
                    () => SummonNetMgr.Instance.ActivateSummonReq(id),
                    summon
                        .Skills.Select(type => summon.SkillRow(type))
                        .OfType<SummonSkillConfig>()
                        .Select(skill => (skill.SkillName, skill.SkillDesc))
                )
                {
                    From = row.GetTipDesc,
                    MayActivate = Game.Can(summon.Calling),
                };
            case GOODS_FUNCTYPE_ELVES when me.ElvesData.GetElvesInfo(id) is { GetElvesBaseCfg: { } row } elf:
                return new(
                    Figure(row.UIModelID),
                    Translate("精灵|Elf"),
                    row.Name,
                    AttrSum.Of([.. elf.Attributes]),
                    elf.IsActive,
                    () => ElvesNetMgr.Instance.ActivateElvesReq(id),
                    Skill(elf.GetEvolutionCfg?.ActiveSkills ?? 0)
                )
                {
                    From = row.GetWay,
                    MayActivate = Game.Can(elf.Calling),
                };
            case GOODS_FUNCTYPE_PET:
                return OfPet(id);
            default:
                return null;
        }
    }

    /// <summary>Some names end with their level.</summary>
    const string LevelMark = " Lv";

    static (string, string) Skill(uint id) =>
        SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(id) is { } row ? (row.Name.Split(LevelMark)[0], row.Desc) : ("", "");

    /// <summary>With the level from which on it can be learnt.</summary>
    static (string, string) Learnt(FaBaoInfo treasure, uint place)
    {
        var (name, desc) = Skill(treasure.SkillRow(place, 1)?.SkillLibraryID ?? 0);
        uint level = FaBaoConfigMgr.Instance.GetFaBaoSkillActivateConfig(place, treasure.m_faBaoType)?.NeedFaBaoLv ?? 0;
        return (level > 1 && name != "" ? $"{name}  {Translate($"{level}级起|from level {level}")}" : name, desc);
    }

    /// <summary>Which other looks it would be bound to.</summary>
    static IEnumerable<(string, string)> Fates(uint fashion)
    {
        var cfg = ItemConfigMgr.Instance;
        return cfg.GetContainFashionYuanFenList(fashion)
            .Select(fate => cfg.GetFashionYuanfenConfig(fate, 1))
            .OfType<FashionYuanfenConfig>()
            .Select(fate =>
                (
                    fate.Name,
                    string.Join(
                        Translate("、|, "),
                        fate.UpNeedDemand.Where(need => need.FashionID != 0 && need.FashionID != fashion)
                            .Select(need => cfg.GetFashionConfig(need.FashionID))
                            .Select(other => UICommonCfg.GetColorDesc(other?.Name ?? "", (ColorQuality)(other?.Quality ?? 1)))
                    )
                )
            );
    }
}

/// <summary>A look or a companion, seen before one has it.</summary>
public abstract partial class FirstLookWindow(Mood mood) : OfferWindow(mood)
{
    const int SkillTall = 46,
        MostTall = 114;

    Preview? m_shown;

    protected override Who Who => m_shown?.Who ?? new();

    public void Init(GoodsInfo goods) => Init(Preview.Of(goods));

    internal void Init(Preview? shown)
    {
        m_shown = shown;
        if (shown == null)
            Close();
        else
            RefreshLater();
    }

    public override void Refresh()
    {
        if (m_shown is not { } shown)
            return;
        base.Refresh();
        m_textTime.Node.Parent?.Show(false);
        m_textTitle.Set(shown.Name);
        m_textKind.Set($"{shown.Kind} · {UICommonCfg.GetEquipQualityName(shown.Quality)}");
        m_textHave.Set(shown.Have);
        m_textDesc.Set(shown.Owned || shown.From == "" ? shown.Desc : $"{shown.Desc}\n{shown.From}");
        m_attrs.Fill(shown.Gives.Where(attr => attr.DataType != 0), (words, attr) => words.Set(attr));
        var skills = shown.Skills.Where(skill => skill.Name != "").ToList();
        m_skills.Fill(skills, (row, skill) =>
        {
            row.m_textName.Set(skill.Name);
            row.m_textDesc.Set(skill.Desc);
        });
        m_goSkills.Show(skills.Count > 0);
        m_goSkills.Get<UiBox>()!.SetHeight(Math.Min(MostTall, skills.Count * SkillTall));
        // what is left over is of use where its owner grows
        var use = ItemConfigMgr.Instance.GetGoodsConfig((int)shown.Item) is { } goods ? ItemConfigMgr.Instance.GetUseWay(goods) : null;
        List<GetGoodsWayConfig> ways =
            shown.MayActivate ? []
            : !shown.Owned ? GeGoodsWayItem.Of(shown.Item)
            : use != null && Game.Have(shown.Item) > 0 ? [use]
            : [];
        m_goWays.Fill(ways, (row, way) => row.Init(way, shown.Item));
        m_goUse.Show(shown.MayActivate);
    }

    void OnClickUseBtn()
    {
        m_shown?.Activate();
        Dismiss();
    }
}

public sealed partial class FashionItemTipsUI() : FirstLookWindow(Mood.Moonrise);

/// <summary>For what is rare.</summary>
public sealed partial class HighQualityFashionTipsUI() : FirstLookWindow(Mood.Sunrise with { Air = Mood.GoldDust });

/// <summary>A new look, worn for the first time.</summary>
public sealed partial class FashionActiveUI() : OfferWindow(Mood.Sunrise)
{
    uint m_id;

    protected override Who Who => Preview.Wearing(m_id);

    protected override void OnCreate()
    {
        base.OnCreate();
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundPopFashionActiveUI);
        OwnSound(SysEffectSoundID.SysSoundFashionActiveUILoop);
    }

    public void Init(uint id)
    {
        m_id = id;
        RefreshLater();
    }

    public override void Refresh()
    {
        if (Game.Me?.FashionData.GetFashionInfoByFashionId(m_id) is not { FashionCfgData: { } cfg } look)
            return;
        base.Refresh();
        m_textTime.Node.Parent?.Show(false);
        m_textActiveName.Set(cfg.FashionName);
        m_attrs.Fill(LookRow.Gives(look), (words, attr) => words.Set(attr));
        m_btnWear.Show(!look.IsWearing);
    }

    void OnClickWearBtn()
    {
        FashionNetMgr.Instance.WearFashionReq(m_id);
        Dismiss();
    }
}

public sealed class FashionUIController : UiController
{
    public override void RegUIMessage()
    {
        On(ICommUI_Event.ShowFashionYuanFenUI, () => Ui.Open<FashionYuanFenUI>());
        On(IFashionUI_Event.ShowFashionActiveUI, id => Ui.Open<FashionActiveUI>(window => window.Init(id)));
        On(IFashionUI_Event.ShowFashionUpStarUI, id =>
        {
            if (id != 0)
                Ui.Open<FashionUpStarUI>(window => window.Init(id));
        });
        On(IFashionUI_Event.ShowFashionTipsUI, (goods, count, fromBag) =>
        {
            if (IsGrand(goods))
                Ui.Open<HighQualityFashionTipsUI>(window => window.Init(goods));
            else
                Ui.Open<FashionItemTipsUI>(window => window.Init(goods));
        });
    }

    static bool IsGrand(GoodsInfo goods) =>
        goods.ConfigData?.GoodsConfig is { } row
        && row.Quality >= ParamConfigMgr.Instance.GetIntParam(FuncIdDef.FullScreenMinQuality)
        && (row.ActiveFashionID != 0 ? !GoodsInfo.IsFashionRangeItem(goods) : (GoodsFuncType)row.Func.FuncValue == GOODS_FUNCTYPE_SPIRIT);
}
