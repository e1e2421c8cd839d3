using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>Others and cakes are chosen, and eaten: that lifts prefix and quality.</summary>
public sealed partial class PetCompoundPage : ChildPageBase
{
    const uint Young = 2;

    readonly HashSet<uint> m_pets = [],
        m_cakes = [];

    PetUI Window => (PetUI)OwnerWindow!;
    static PlayerPetData Pets => Game.Me!.PetData;

    protected override void OnHidden()
    {
        m_pets.Clear();
        m_cakes.Clear();
    }

    IEnumerable<PetInfo> Others => PetUI.All().Where(one => one != Window.Chosen && one is { IsLocked: false, IsPlace: false });
    static List<GoodsInfo> Cakes => Game.Me!.EquipData.GetInfosByFuncType(GoodsFuncType.GOODS_FUNCTYPE_PET_QUALITY);

    static long Worth(GoodsInfo cake) => cake.ItemNum * (cake.ConfigData?.GoodsConfig?.Func.ArrFuncParam[0] ?? 0);

    public override void Refresh()
    {
        if (Window.Chosen is not { } pet)
            return;
        var (others, cakes) = (
            Others.OrderBy(one => (PetInfo.IsFighting(one.PetGID), one.IsVaried, one.PetQuality, one.PetLevel)).ToList(),
            Cakes
        );
        m_pets.IntersectWith(others.Select(one => one.PetGID));
        m_cakes.IntersectWith(cakes.Select(cake => cake.ItemGID));

        uint points = Points(pet),
            need = pet.GetPetComposeConfig?.QualityUpNeedScore ?? 0;
        var (quality, prefix) = pet.Reaches(points);
        if ((quality, prefix) == (pet.PetQuality, pet.PetPrefix))
            (quality, prefix) = PetInfo.After(quality, prefix);
        m_now.Set(PetUI.View(pet, false, null));
        m_next.Set(PetUI.View(pet, false, null) with { Quality = (ColorQuality)quality, InUse = false });
        Name(m_textNow, pet.PetQuality, pet.PetPrefix);
        Name(m_textNext, quality, prefix);
        m_progress.Show(need > 0);
        m_progress.SetVale(points, need);
        m_textNone.SetOrHide(Hint(pet, others.Count + cakes.Count));
        m_food.Fill(others.Count + cakes.Count, (cell, i) =>
        {
            if (i < others.Count)
            {
                var one = others[i];
                cell.m_cell.Set(PetUI.View(one, m_pets.Contains(one.PetGID), () => Ask(pet, one)));
                cell.m_textLine.Set($"Lv.{one.PetLevel}");
            }
            else
            {
                var cake = cakes[i - others.Count];
                cell.m_cell.Set(
                    new(
                        cake.ConfigData?.IconName ?? "",
                        (ColorQuality)(cake.ConfigData?.Quality ?? 1),
                        m_cakes.Contains(cake.ItemGID),
                        Choose: () => Toggle(pet, m_cakes, cake.ItemGID, PetNetMgr.MostCakes)
                    )
                );
                cell.m_textLine.Set($"×{cake.ItemNum}");
            }
        });
    }

    static void Name(Text label, uint quality, uint prefix)
    {
        label.Set($"{UICommonCfg.GetEquipQualityName((ColorQuality)quality)}·{Pets.GetPetPrefixName((PrefixType)prefix)}");
        label.SetQuality((ColorQuality)quality);
    }

    uint Points(PetInfo pet) =>
        pet.PetScore
        + (uint)
            Others.Where(one => m_pets.Contains(one.PetGID)).Sum(one => (one.GetInitComposeConfig()?.ProvideScore ?? 0) + one.PetTotalScore)
        + (uint)Cakes.Where(cake => m_cakes.Contains(cake.ItemGID)).Sum(Worth);

    /// <summary>What to do next, or what the next quality brings.</summary>
    string? Hint(PetInfo pet, int foods)
    {
        if (pet.IsMaxQualityAndPrefix())
            return Ui.GetText(ID_LABEL_PET_MAX_QUALITY);
        if (foods == 0)
            return Translate("还没有别的宠物可以喂|No other pet to feed it with");
        if (m_pets.Count + m_cakes.Count == 0)
            return Ui.GetText(ID_LABEL_PET_DES);
        if (pet.NextGifts is { } gifts)
            return Ui.GetText(ID_LABEL_TIP_ADD_PROPERTY, UICommonCfg.GetEquipQualityName((ColorQuality)gifts.Quality), gifts.More);
        return null;
    }

    /// <summary>Why one would rather keep this pet; null: no reason.</summary>
    static TextDefine? Doubt(PetInfo one)
    {
        if (PetInfo.IsFighting(one.PetGID))
            return ID_LABEL_PET_PUT_FIGHTING_PET;
        if (one.IsRarePet)
            return ID_LABEL_PET_PUT_RARE_PET;
        return one.IsVaried ? ID_LABEL_PET_CONFIRM_VARIED : null;
    }

    /// <summary>Nobody loses by a slip who fights for him, or is one of few.</summary>
    void Ask(PetInfo main, PetInfo one)
    {
        if (!m_pets.Contains(one.PetGID) && Doubt(one) is { } words)
            Ui.Confirm(Ui.GetText(words), () => Toggle(main, m_pets, one.PetGID, PetNetMgr.MostPets));
        else
            Toggle(main, m_pets, one.PetGID, PetNetMgr.MostPets);
    }

    void Toggle(PetInfo main, HashSet<uint> food, uint gid, int most)
    {
        if (Ui.Refuse(main.IsMaxQualityAndPrefix(), ID_LABEL_PET_MAX_PREFIX))
            return;
        if (!food.Remove(gid))
        {
            if (
                Ui.Refuse(food.Count >= most, ID_LABEL_PET_MAX_SWALLOW_NUM, most)
                || Ui.Refuse(main.Reaches(Points(main)) == PetInfo.Top, ID_LABEL_PET_MAX_PREFIX_NOT_NEED_MORE_PET)
            )
                return;
            food.Add(gid);
        }
        RefreshLater();
    }

    void OnClickOneKeyBtn() =>
        GameEvent
            .Get<ICommUI>()
            .ShowCommonChooseUI(
                new()
                {
                    m_textName = Ui.GetText(ID_LABEL_PET_CHOOSE_SWALLOW_PET),
                    m_textTip = Ui.GetText(ID_LABEL_PET_NOT_CHOOSE_RARE_FIGHTING_PET),
                    m_notChooseTips = ID_LABEL_PET_CHOOSE_SWALLOW_PET,
                    m_ChooseType = CommonChooseType.ChoosePet,
                    m_saveChoose = true,
                    OkBtnCb = qualities =>
                    {
                        m_pets.Clear();
                        m_pets.UnionWith(
                            Others
                                .Where(one =>
                                    qualities.Contains((int)one.PetQuality)
                                    && one is { PetLevel: < Young, IsRarePet: false, IsVaried: false }
                                    && !PetInfo.IsFighting(one.PetGID)
                                )
                                .Take(PetNetMgr.MostPets)
                                .Select(one => one.PetGID)
                        );
                        RefreshLater();
                    },
                }
            );

    void OnClickCompoundBtn()
    {
        if (
            Window.Chosen is not { } pet
            || Ui.Refuse(pet.IsMaxQualityAndPrefix(), ID_LABEL_PET_MAX_PREFIX)
            || Ui.Refuse(m_pets.Count + m_cakes.Count == 0, ID_LABEL_PET_PUT_DEPUTY_PET)
        )
            return;
        PetNetMgr.Instance.PetComboundReq(m_pets, Cakes.Where(cake => m_cakes.Contains(cake.ItemGID)), pet, Window.Cheer);
    }
}

/// <summary>The same pet before and after the feast.</summary>
public sealed partial class PetCompoundResultUI : PanelWindow
{
    protected override void OnCreate()
    {
        base.OnCreate();
        OwnSound(SysEffectSoundID.SysSoundPetCompoundUILoop);
    }

    public void Init(PetInfo now, PetInfo before)
    {
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundPopPetCompoundUI);
        m_before.Set(PetUI.View(before, false, null));
        m_after.Set(PetUI.View(now, false, null));
        m_textName.Set($"{now.Name} · {Game.Me!.PetData.GetPetPrefixName((PrefixType)now.PetPrefix)}");
        m_textName.SetQuality((ColorQuality)now.PetQuality);
        m_attrs.FillAttrs(before.AttrsAt(before.PetLevel), now.AttrsAt(now.PetLevel));
    }
}
