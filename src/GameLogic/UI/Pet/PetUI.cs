using static ResDef.FuncType;

namespace GameLogic;

using static PET_FIGHT_SLOT;

/// <summary>The chosen pet on its stage; below, its growth, and the feast that lifts its quality.</summary>
public sealed partial class PetUI() : GrowthWindow(Mood.Jade, IPetUI_Event.UpdatePetData)
{
    const uint BasePage = 0, FeastPage = 1;

    uint m_chosen;

    static PlayerPetData Pets => Ui.Me!.PetData;
    static PetNetMgr Asks => PetNetMgr.Instance;

    /// <summary>Fighters first, then the best.</summary>
    internal static List<PetInfo> All()
    {
        var pets = Pets.GetAllPetInfos(true, true);
        Pets.SortPetInfos(pets);
        return [.. pets.OrderBy(pet => !PetInfo.IsFighting(pet.PetGID))];
    }

    internal PetInfo? Chosen => Pets.GetPetInfoByGid(m_chosen) ?? All().FirstOrDefault();

    internal void Choose(uint gid)
    {
        m_chosen = gid;
        RefreshLater();
    }

    protected override void OnCreate()
    {
        SetTabs(m_goPages, (int)BasePage,
            new Tab<PetLevelPage>((int)BasePage, ID_LABEL_PET_BAG, Red: () => Pets.CheckPetCanFight() || Pets.CheckFirstFightPetCanLevelUp() || Pets.CheckSecondFightPetCanLevelUp(), Icon: "pet"),
            new Tab<PetCompoundPage>((int)FeastPage, ID_LABEL_UP_PET_QUALITY, Icon: "dumpling"));
        GameEvent.Get<ICommUI>().ShowEquipPageModel(false);
    }

    protected override void OnDestroy() => GameEvent.Get<ICommUI>().ShowEquipPageModel(true);

    protected override void DrawStage()
    {
        if (Chosen is not { } pet || pet.GetPetBaseConfig is not { } row) return;
        var quality = (ColorQuality)pet.PetQuality;
        m_stage.Set(pet.IsVaried ? row.VariationModelID : row.ModelID, row.PetName, UICommonCfg.GetEquipQualityName(quality), quality, pet.PetFight);
        m_stage.SetWays([.. Ways(pet)]);
    }

    static IEnumerable<Way> Ways(PetInfo pet)
    {
        if (PetInfo.IsFighting(pet.PetGID)) yield return new("home", UiCaptions.Translate("休息|Rest"), () => Asks.PetRestReq(Pets.GetFightPetGID(PET_FIGHT_FIRST_SLOT) == pet.PetGID ? PET_FIGHT_FIRST_SLOT : PET_FIGHT_SECOND_SLOT));
        else
        {
            yield return new("pet-first", UiCaptions.Translate("出战|Fight"), () => Asks.PetFightReq(pet.PetGID, PET_FIGHT_FIRST_SLOT), Pets.GetFightPetGID(PET_FIGHT_FIRST_SLOT) == 0);
            if (Ui.IsOpen(FUNC_TYPE_PET_SECOND_POS)) yield return new("pet-second", UiCaptions.Translate("助战|Second"), () => Asks.PetFightReq(pet.PetGID, PET_FIGHT_SECOND_SLOT), Pets.GetFightPetGID(PET_FIGHT_SECOND_SLOT) == 0);
        }
        yield return pet.IsLocked ? new("unlock", UiCaptions.Translate("解锁|Unlock"), () => Asks.PetLockReq(pet.PetGID, false)) : new("lock", UiCaptions.Translate("锁定|Lock"), () => Asks.PetLockReq(pet.PetGID, true));
        if (pet.PetLevel > 1) yield return new("cycle", UiCaptions.Translate("重置|Reset"), () => Ui.Confirm(Ui.GetText(ID_LABEL_PET_RESET_CONTENT), () => Asks.PetResetReq(pet.PetGID)));
    }

    internal static FormView View(PetInfo pet, bool chosen, Action choose) => new(pet.GetPetBaseConfig?.Icon ?? "", (ColorQuality)pet.PetQuality, chosen, InUse: PetInfo.IsFighting(pet.PetGID), Choose: choose);
}

/// <summary>The pets side by side; the level of the chosen one.</summary>
public sealed class PetLevelPage : GrowthPage
{
    public override void Refresh()
    {
        var window = (PetUI)Window;
        if (window.Chosen is not { } pet) return;
        DrawForms(PetUI.All().Select(one => PetUI.View(one, one == pet, () => window.Choose(one.PetGID))));
        var step = PlayerPetData.NextLevel(pet);
        Draw($"{Ui.GetText(ID_PET_LEVEL, pet.PetLevel, pet.GetPetQualityConfig?.MaxLevel ?? 0)} · {Ui.Me!.PetData.GetPetPrefixName((PrefixType)pet.PetPrefix)}", pet.GetPetBaseConfig?.Description ?? "", pet.AttrsAt(pet.PetLevel), step.Exists ? pet.AttrsAt(pet.PetLevel + 1) : null);
        DrawStep(step, grown => PetNetMgr.Instance.PetLvUpReq(pet.PetGID, grown), () => Ui.Tip(ID_TIP_PET_LEVEL_NOT_ENOUGH));
    }
}

/// <summary>Others are chosen, and eaten: that lifts prefix and quality.</summary>
public sealed class PetCompoundPage : GrowthPage
{
    readonly HashSet<uint> m_food = [];

    protected override void OnHidden() => m_food.Clear();

    public override void Refresh()
    {
        if (((PetUI)Window).Chosen is not { } pet) return;
        var others = Ui.Me!.PetData.GetAllPetInfos(false, false).Where(one => one != pet && !one.IsLocked).OrderBy(one => (one.PetQuality, one.PetLevel)).ToList();
        m_food.IntersectWith(others.Select(one => one.PetGID));
        DrawForms(others.Select(one => PetUI.View(one, m_food.Contains(one.PetGID), () => Toggle(one.PetGID))));
        long gain = others.Where(one => m_food.Contains(one.PetGID)).Sum(one => (one.GetInitComposeConfig()?.ProvideScore ?? 0) + one.PetTotalScore);
        uint need = pet.GetPetComposeConfig?.QualityUpNeedScore ?? 0;
        Draw(UiCaptions.Translate("成长 |Growth ") + $"{pet.PetScore + gain}/{need}", others.Count == 0 ? UiCaptions.Translate("还没有别的宠物可以喂|No other pet to feed it with") : UiCaptions.Translate("点选上面的宠物，喂给它|Choose pets above to feed it with"), pet.AttrsAt(pet.PetLevel), null);
        DrawStep(new(!pet.IsMaxQualityAndPrefix(), m_food.Count > 0, default), grown => PetNetMgr.Instance.PetComboundReq(m_food, pet.PetGID, grown), () => Ui.Tip(ID_LABEL_PET_CHOOSE_SWALLOW_PET), "喂养|Feed");
    }

    void Toggle(uint gid)
    {
        if (!m_food.Remove(gid)) m_food.Add(gid);
        RefreshLater();
    }
}
