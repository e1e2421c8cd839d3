using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>What a pet was born with, and the places for tricks that it learns.</summary>
public sealed class PetSkillsPage : SkillsPage
{
    static PetNetMgr Requests => PetNetMgr.Instance;

    PetInfo? Pet => ((PetUI)OwnerWindow!).Chosen;
    PetTalentConfig[] Talents => [.. Pet?.Talents ?? []];

    uint Slot(int i) => (uint)(i - Talents.Length);

    protected override IReadOnlyList<SkillPlace> Places =>
        Pet is not { } pet
            ? []
            :
            [
                .. Talents.Select(
                    (talent, i) =>
                        new SkillPlace(
                            talent.TalentIcon,
                            (ColorQuality)talent.Quality,
                            Ui.GetText(i == 0 ? ID_PET_SKILL_TYPE_ZD : ID_PET_SKILL_TYPE_BY),
                            Learnt: true
                        )
                ),
                .. Enumerable
                    .Range(0, (int)pet.SlotCount)
                    .Select(slot =>
                        pet.SkillIn((uint)slot) is { } skill
                            ? new SkillPlace(skill.PetSkillIcon, (ColorQuality)skill.Quality, $"Lv.{skill.PetSkillLev}", Learnt: true)
                        : pet.IsSlotOpen((uint)slot)
                            ? new(
                                "plus",
                                ColorQuality.COLOR_BAI,
                                Translate("空位|Free"),
                                Learnt: false,
                                Red: PetInfo.IsFighting(pet.PetGID) && Game.Me!.PetData.CanLearn(pet)
                            )
                        : new("", ColorQuality.COLOR_BAI, $"Lv.{pet.GetPetBaseConfig?.OpenSkillSlotLev[slot]}", Learnt: false, Locked: true)
                    ),
            ];

    protected override void Learn(int i)
    {
        var (pets, gid) = (Game.Me!.PetData, Pet!.PetGID);
        Ui.Open<SkillPickUI>(window =>
            window.Init([
                .. pets
                    .Books.Select(book => (book, Skill: PetConfigMgr.Instance.GetPetSkillConfig(book.SkillID)))
                    .Where(one => one.Skill != null)
                    .Select(one => new SkillChoice(
                        one.Skill!.PetSkillIcon,
                        (ColorQuality)one.Skill.Quality,
                        $"{one.Skill.PetSkillName} Lv.{one.Skill.PetSkillLev} ×{one.book.SkillCnt}",
                        one.Skill.Desc,
                        () => Requests.EquipPetSkillReq(gid, one.book.SkillID, Slot(i)),
                        pets.IsCanLimitEquipSkill(gid, one.book.SkillID) ? ID_LABEL_EQUIP_SKILL_TYPE_MAX : null
                    )),
            ])
        );
    }

    protected override void Forget(int i) => Requests.PetUnEquipSkillReq(Pet!.PetGID, Slot(i));

    protected override void DrawSkill(int i)
    {
        var talents = Talents;
        m_btnForget.Show(i >= talents.Length);
        m_btnForget.SetLabel(Translate("卸下|Take off"));
        m_foot.Show(false);
        if (i < talents.Length)
        {
            Draw(
                talents[i].TalentIcon,
                talents[i].TalentName,
                (ColorQuality)talents[i].Quality,
                Ui.GetText(i == 0 ? ID_PET_SKILL_TYPE_ZD : ID_PET_SKILL_TYPE_BY),
                talents[i].Desc
            );
            m_attrs.FillAttrs([talents[i].Attr]);
        }
        else if (Pet?.SkillIn(Slot(i)) is { } skill)
        {
            Draw(skill.PetSkillIcon, skill.PetSkillName, (ColorQuality)skill.Quality, $"Lv.{skill.PetSkillLev}", skill.Desc);
            m_attrs.FillAttrs(skill.Attr);
        }
    }
}

/// <summary>Three books of one level in, one out; with luck it is better.</summary>
public sealed partial class PetBooksPage : ChildPageBase
{
    const int Places = 3;

    readonly List<uint> m_chosen = [];

    static PetConfigMgr Tables => PetConfigMgr.Instance;

    protected override void OnHidden() => m_chosen.Clear();

    protected override void RegisterEvent() => On(IPetUI_Event.PetSkillCompoundFinish, (succeeds, skill) =>
        {
            m_chosen.Clear();
            RefreshLater();
            Ui.Open<PetSkillCompoundResultUI>(window => window.InitInfo(succeeds, skill));
        });

    PetSkillComposeConfig? Recipe => m_chosen.Count == 0 ? null : Tables.GPetSkillComposeConfig(Tables.GetPetSkillGroupId(m_chosen[0]));

    public override void Refresh()
    {
        var books = Game.Me!.PetData.Books;
        m_chosen.RemoveAll(skill => m_chosen.Count(same => same == skill) > books.FirstOrDefault(book => book.SkillID == skill)?.SkillCnt);
        var recipe = Recipe;
        m_inputs.Fill(Places, (slot, i) =>
        {
            bool filled = i < m_chosen.Count;
            slot.m_cell.RefreshDataByItemId(
                filled ? Tables.GetPetSkillConfig(m_chosen[i])?.ItemID ?? 0 : 0,
                0,
                BootyItemType.BOOTY_ITEM_TYPE_GOODS
            );
            slot.m_cell.SetTextNumString("");
            slot.m_imgEmpty.Show(!filled);
            slot.Click(filled ? () => TakeBack(i) : null);
        });
        m_textRate.Set(
            recipe == null
                ? Translate("放入三本同级口诀|Add three tricks of one level")
                : Translate($"{recipe.SuccRate / 100}%得到更高一级|{recipe.SuccRate / 100}% for the next level")
        );
        m_cost.Set((CurrencyType)(recipe?.ConsumeMoneyType ?? 0), recipe?.ConsumeMoneyNum ?? 0);
        m_textNone.Show(books.Count == 0);
        m_btnCompound.Show(recipe != null && m_chosen.Count >= recipe.NeedSkillNum);
        m_books.Fill(books, (cell, book) =>
        {
            int taken = m_chosen.Count(skill => skill == book.SkillID);
            cell.m_equipItem.RefreshDataByItemId(
                Tables.GetPetSkillConfig(book.SkillID)?.ItemID ?? 0,
                0,
                BootyItemType.BOOTY_ITEM_TYPE_GOODS
            );
            cell.m_equipItem.SetTextNumString($"{book.SkillCnt - taken}");
            cell.m_equipItem.m_textPinJie.SetOrHide($"Lv.{Tables.GetPetSkillConfig(book.SkillID)?.PetSkillLevelTag}");
            cell.m_equipItem.SetGray(recipe != null && Tables.GetPetSkillGroupId(book.SkillID) != recipe.ComposeGroupID);
            cell.Selected = taken > 0;
            cell.m_goCan.Show(false);
            cell.Click(() => Add(book, taken));
            cell.Hold(held =>
            {
                if (held)
                    Ui.ShowItem(Tables.GetPetSkillConfig(book.SkillID)?.ItemID ?? 0);
            });
        });
    }

    void Add(CSPetSkillEntry book, int taken)
    {
        uint group = Tables.GetPetSkillGroupId(book.SkillID);
        if (
            Ui.Refuse(!Tables.IsCanCompose(group), ID_LABEL_PET_SKILL_MOST_LEVEL)
            || Ui.Refuse(Recipe is { } recipe && recipe.ComposeGroupID != group, ID_LABEL_PET_SKILL_NOT_GROUP)
            || taken >= book.SkillCnt
            || m_chosen.Count >= Places
        )
            return;
        m_chosen.Add(book.SkillID);
        RefreshLater();
    }

    void TakeBack(int i)
    {
        m_chosen.RemoveAt(i);
        RefreshLater();
    }

    void OnClickCompoundBtn()
    {
        if (Recipe is { } recipe)
            Ui.Spend(0, 0, (CurrencyType)recipe.ConsumeMoneyType, recipe.ConsumeMoneyNum, () =>
                PetNetMgr.Instance.PetSkillCompoundReq([.. m_chosen])
            );
    }
}

/// <summary>The book that came out.</summary>
public sealed partial class PetSkillCompoundResultUI : PanelWindow
{
    public void InitInfo(byte succeeds, uint skillId)
    {
        SetTitle(Translate(succeeds == 1 ? "合成成功|Merged" : "换了一本|Another One"));
        if (PetConfigMgr.Instance.GetPetSkillConfig(skillId) is not { } skill)
            return;
        SetEffect(m_tfBomb, CommonEffectID.EffectPetSkillCompoundBomb);
        SetEffect(m_tfLight, succeeds == 1 ? CommonEffectID.EffectPetSkillCompoundSucceed : CommonEffectID.EffectPetSkillCompoundDefault);
        m_book.m_cell.RefreshDataByItemId(skill.ItemID, 0, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
        m_book.m_cell.SetTextNumString("");
        m_book.m_imgEmpty.Show(false);
        m_textSkillName.Set($"{skill.PetSkillName} Lv.{skill.PetSkillLev}");
        m_textSkillName.SetQuality((ColorQuality)skill.Quality);
        m_textSkillDes.Set(skill.Desc);
    }
}
