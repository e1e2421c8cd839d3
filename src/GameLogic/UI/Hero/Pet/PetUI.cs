using static ResDef.FuncType;

namespace GameLogic;

using static PET_FIGHT_SLOT;

/// <summary>
/// The chosen pet on its stage; below, its growth, the feast that
/// lifts its quality, its tricks, and how well it knows its master.
/// </summary>
public sealed partial class PetUI()
    : GrowthWindow(Mood.Jade, IPetUI_Event.UpdatePetData, IPetUI_Event.PetBagSkillChange, IPetUI_Event.PetDomesticateDataChange)
{
    uint m_chosen;

    static PlayerPetData Pets => Game.Me!.PetData;
    static PetNetMgr Asks => PetNetMgr.Instance;

    /// <summary>Fighters first, then the best.</summary>
    internal static List<PetInfo> All()
    {
        var pets = Pets.GetAllPetInfos(true, true);
        Pets.SortPetInfos(pets);
        return [.. pets.OrderBy(pet => !PetInfo.IsFighting(pet.PetGID))];
    }

    internal PetInfo? Chosen => Pets.GetPetInfoByGid(m_chosen) ?? All().FirstOrDefault();

    void Choose(uint gid)
    {
        m_chosen = gid;
        RefreshLater();
    }

    protected override SysEffectSoundID Growing => SysEffectSoundID.SysSoundPetLvUp;

    protected override void OnCreate()
    {
        SetTabs(
            m_goPages,
            0,
            new Tab<PetLevelPage>(
                0,
                ID_LABEL_PET_BAG,
                Red: () => Pets.CheckPetCanFight() || Pets.CheckFirstFightPetCanLevelUp() || Pets.CheckSecondFightPetCanLevelUp(),
                Icon: "pet"
            ),
            new Tab<PetCompoundPage>(1, ID_LABEL_UP_PET_QUALITY, Icon: "dumpling") { ForAll = true },
            new Tab<PetSkillsPage>(2, ID_LABEL_PET_SKILL_BAG, Red: Pets.CheckFightersCanLearn, Icon: "claw"),
            new Tab<PetBooksPage>(3, ID_LABEL_BIANSHEN_COMPOSE, Icon: "book-pet") { ForAll = true },
            new Tab<PetTamingPage>(4, ID_LABEL_XUN_YANG_HOUSE, FUNC_TYPE_PET_DOMESTICATE, Pets.Taming.NeedRed, "collar") { ForAll = true }
        );
        GameEvent.Get<ICommUI>().ShowEquipPageModel(false);
    }

    protected override void OnDestroy() => GameEvent.Get<ICommUI>().ShowEquipPageModel(true);

    protected override IEnumerable<FormView> Forms =>
        All().Select(pet => View(pet, pet.PetGID == m_chosen, () => Choose(pet.PetGID)) with { Red = Pets.HasRed(pet) });

    protected override void DrawStage()
    {
        if (Chosen is not { } pet)
            return;
        m_chosen = pet.PetGID; // rest, fights and levels change the order
        var quality = (ColorQuality)pet.PetQuality;
        m_stage.Voice = SysEffectSoundID.SysSoundFirstPet + (int)pet.PetID - 1;
        m_stage.Set(pet.Model, pet.Name, UICommonCfg.GetEquipQualityName(quality), quality, pet.PetFight);
        m_stage.SetWays([.. Ways(pet)]);
    }

    static IEnumerable<Way> Ways(PetInfo pet)
    {
        if (Game.IsOpen(FUNC_TYPE_PET_ALTAR))
            yield return new("altar", UiCaptions.Translate("祭坛|Altar"), () => Ui.Open<PetAltarUI>(), Pets.CheckPetAltarRed());
        if (pet.IsPlace)
            yield break;
        if (PetInfo.IsFighting(pet.PetGID))
            yield return new("home", UiCaptions.Translate("休息|Rest"), () =>
                Asks.PetRestReq(Pets.GetFightPetGID(PET_FIGHT_FIRST_SLOT) == pet.PetGID ? PET_FIGHT_FIRST_SLOT : PET_FIGHT_SECOND_SLOT)
            );
        else
        {
            yield return new(
                "pet-first",
                UiCaptions.Translate("出战|Fight"),
                () => Asks.PetFightReq(pet.PetGID, PET_FIGHT_FIRST_SLOT),
                Pets.GetFightPetGID(PET_FIGHT_FIRST_SLOT) == 0
            );
            bool second = Game.IsOpen(FUNC_TYPE_PET_SECOND_POS);
            yield return new(
                "pet-second",
                second
                    ? UiCaptions.Translate("助战|Second")
                    : Ui.GetText(
                        ID_LABEL_EQUIP_UNLOCK_LEVEL,
                        FuncOpenCfgMgr.Instance.GetFuncOpenCfg((uint)FUNC_TYPE_PET_SECOND_POS)?.OpenLevel ?? 0
                    ),
                () =>
                {
                    if (Game.IsOpen(FUNC_TYPE_PET_SECOND_POS, tip: true))
                        Asks.PetFightReq(pet.PetGID, PET_FIGHT_SECOND_SLOT);
                },
                second && Pets.GetFightPetGID(PET_FIGHT_SECOND_SLOT) == 0
            );
        }
        yield return pet.IsLocked
            ? new("unlock", UiCaptions.Translate("解锁|Unlock"), () => Asks.PetLockReq(pet.PetGID, false))
            : new("lock", UiCaptions.Translate("锁定|Lock"), () => Asks.PetLockReq(pet.PetGID, true));
        if (pet.PetLevel > 1)
            yield return new("cycle", UiCaptions.Translate("重置|Reset"), () =>
                Ui.Confirm(Ui.GetText(ID_LABEL_PET_RESET_CONTENT, 100), () => Asks.PetResetReq(pet.PetGID))
            );
    }

    internal static FormView View(PetInfo pet, bool chosen, Action? choose) =>
        new(
            pet.Picture,
            (ColorQuality)pet.PetQuality,
            chosen,
            InUse: PetInfo.IsFighting(pet.PetGID),
            Choose: choose,
            Line: $"{pet.PetLevel}",
            Kept: pet.IsLocked
        );

    internal static FormChoice Choice(PetInfo pet, Action choose) => new(View(pet, false, choose), pet.Name, $"Lv.{pet.PetLevel}");
}

/// <summary>The pets side by side; the level of the chosen one.</summary>
public sealed class PetLevelPage : GrowthPage
{
    public override void Refresh()
    {
        if (((PetUI)Window).Chosen is not { } pet)
            return;
        var step = PlayerPetData.NextLevel(pet);
        Draw(
            $"{Ui.GetText(ID_PET_LEVEL, pet.PetLevel, pet.GetPetQualityConfig?.MaxLevel ?? 0)} · "
                + $"{Game.Me!.PetData.GetPetPrefixName((PrefixType)pet.PetPrefix)}",
            UiCaptions.Translate("出手 |Strikes for ") + pet.Bite,
            pet.AttrsAt(pet.PetLevel),
            step.Exists ? pet.AttrsAt(pet.PetLevel + 1) : null,
            line: About(pet)
        );
        DrawStep(step, grown => PetNetMgr.Instance.PetLvUpReq(pet.PetGID, grown), Ui.GetText(ID_TIP_PET_LEVEL_NOT_ENOUGH));
    }

    /// <summary>Who it is, and what it is worth on its master's land.</summary>
    static string About(PetInfo pet)
    {
        var pull = TerritoryConfigMgr.Instance.GetTerrPetCfg(pet.PetID, pet.PetQuality, pet.PetPrefix);
        string land = (pet.IsVaried ? pull?.VariedSpeedDesc : pull?.SpeedDesc) ?? "";
        return pet.GetPetBaseConfig?.Description + (land == "" ? "" : $" · {UiCaptions.Translate("领地 |On your land: ")}{land}");
    }
}

public sealed class PetUIController : UiController
{
    public override void RegUIMessage() =>
        On(IPetUI_Event.ShowPetCompoundResultUI, (now, _, before) => Ui.Open<PetCompoundResultUI>(window => window.Init(now, before)));
}
