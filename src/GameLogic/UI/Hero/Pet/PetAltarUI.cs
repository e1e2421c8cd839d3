using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>The chosen step of the altar, and who sits on it.</summary>
public sealed partial class PetAltarUI() : GrowthWindow(Mood.Moon, IPetUI_Event.UpdatePetData)
{
    uint m_chosen;

    static PlayerPetData Pets => Game.Me!.PetData;
    internal static List<PetAltarConfig> Steps => [.. PetConfigMgr.Instance.GetAllPetAltarConfigs().OrderBy(step => step.AltarSort)];

    /// <summary>The lowest step that somebody could take, else the first free one.</summary>
    internal PetAltarConfig Chosen =>
        PetConfigMgr.Instance.GetPetAltarConfig(m_chosen)
        ?? Steps.Find(CanTake)
        ?? Steps.Find(step => Pets.OnAltar(step.AltarID) == null)
        ?? Steps[0];

    internal static bool CanTake(PetAltarConfig step) => Pets.OnAltar(step.AltarID) == null && Pets.GetAltarCanPlacePet(step).Count > 0;

    internal void Choose(uint altar)
    {
        m_chosen = altar;
        RefreshLater();
    }

    protected override SysEffectSoundID Growing => SysEffectSoundID.SysSoundPetLvUp;

    protected override void OnCreate() => SetTabs(m_goPages, 0, new Tab<PetAltarPage>(0, ID_LABEL_PET_BAG, Icon: "altar"));

    protected override IEnumerable<FormView> Forms
    {
        get
        {
            var chosen = Chosen;
            return Steps.Select(step =>
            {
                var pet = Pets.OnAltar(step.AltarID);
                return new FormView(
                    pet?.Picture ?? PetConfigMgr.Instance.GetPetBaseConfig(step.PetRequire[0].PetID)?.Icon ?? "altar",
                    (ColorQuality)(pet?.PetQuality ?? 1),
                    step == chosen,
                    Game.Me!.Level < step.UnlockLevel,
                    pet != null,
                    CanTake(step),
                    () => Choose(step.AltarID)
                );
            });
        }
    }

    protected override void DrawStage()
    {
        var step = Chosen;
        var pet = Pets.OnAltar(step.AltarID);
        // who is wished for waits there as a promise
        var wished = pet == null ? PetConfigMgr.Instance.GetPetBaseConfig(step.PetRequire[0].PetID) : null;
        m_stage.m_figure.Show(pet != null || wished != null);
        m_stage.Set(
            pet?.Model ?? wished?.ModelID ?? 0,
            step.AltarName,
            pet == null ? Translate("空着|Free") : UICommonCfg.GetEquipQualityName((ColorQuality)pet.PetQuality),
            (ColorQuality)(pet?.PetQuality ?? 1),
            pet?.PetFight ?? 0
        );
        m_stage.m_goPower.Show(pet != null);
        m_stage.SetWays(
            pet == null
                ? []
                :
                [
                    new("home", Translate("卸下|Take off"), () =>
                        Ui.Confirm(Ui.GetText(ID_LABEL_PET_ALTAR_UNLOAD_PET_TIP), () => PetNetMgr.Instance.PetAltarRemoveReq(step.AltarID))
                    ),
                ]
        );
    }
}

public sealed class PetAltarPage : GrowthPage
{
    public override void Refresh()
    {
        var (window, pets) = ((PetAltarUI)Window, Game.Me!.PetData);
        var chosen = window.Chosen;
        bool open = Game.Me.Level >= chosen.UnlockLevel,
            taken = pets.OnAltar(chosen.AltarID) != null;
        string needs = open
            ? Ui.GetText(ID_PET_ALTAR_ACTIVE_NEED, chosen.Desc)
            : Ui.GetText(ID_PET_ALTAR_ACTIVE_LEVEL_TIP, chosen.UnlockLevel);
        Draw(Ui.GetText(ID_LABEL_PET_ALTAR_HAD_ACTIVE, pets.ActiveAltars, PetAltarUI.Steps.Count), needs, chosen.Attr, null);
        DrawStep(
            new(true, pets.GetAltarCanPlacePet(chosen).Count > 0, default),
            placed =>
            {
                window.Choose(chosen.AltarID);
                var fit = pets.GetAltarCanPlacePet(chosen);
                pets.SortPetInfos(fit);
                Ui.Open<FormPickUI>(pick =>
                    pick.Init([
                        .. fit.Select(pet =>
                            PetUI.Choice(pet, () => PetNetMgr.Instance.PetAltarPlaceReq(chosen.AltarID, pet.PetGID, placed))
                        ),
                    ])
                );
            },
            taken ? Translate("没有别的宠物能换|No other pet fits") : needs,
            taken ? "换一只|Another one" : "请它坐下|Have a seat"
        );
        m_growth.m_foot.m_dot.Show(PetAltarUI.CanTake(chosen));
    }
}
