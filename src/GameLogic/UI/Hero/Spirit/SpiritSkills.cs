using static GameLogic.UiCaptions;

namespace GameLogic;

using static SpiritSlotStateGroup;

/// <summary>Skills that whichever spirit goes along can use. Some places are dark at first.</summary>
public sealed class SpiritSkillPageUI() : SkillsPage("还没有装上技能，点旁边的空位|No skill in use yet: tap a free place")
{
    static SpiritData Mine => Game.Me!.SpiritData;
    static SpiritNetMgr Requests => SpiritNetMgr.Instance;
    static SpiritConfigMgr Tables => SpiritConfigMgr.Instance;

    static CSSpiritSkillSlotEntry Slot(int i) => Mine.Slots.ElementAt(i);

    static SpiritSkillLvUpConfig? Row(CSSpiritSkillEntry skill, uint more = 0) =>
        Tables.GetSpiritSkillLvUpConfig(skill.SkillID, skill.Level + more);

    protected override IReadOnlyList<SkillPlace> Places =>
        [
            .. Mine.Slots.Select(slot =>
                (SpiritSlotStateGroup)slot.State switch
                {
                    SPIRIT_SLOT_STATE_EQUIP when Row(slot.Skill) is { } row => new SkillPlace(
                        row.SkillIcon,
                        (ColorQuality)row.SkillQuality,
                        $"Lv.{row.SkillLv}",
                        Learnt: true,
                        Red: Mine.HasRed(slot)
                    ),
                    SPIRIT_SLOT_STATE_LOCK => new(
                        "lock",
                        ColorQuality.COLOR_BAI,
                        $"{slot.UnlockProgress}/{Tables.GetSpiritSkillSlotConfig(slot.SkillSlot)?.NeedUnlockProgress}",
                        Learnt: false,
                        Red: Mine.HasRed(slot)
                    ),
                    _ => new("plus", ColorQuality.COLOR_BAI, Translate("空位|Free"), Learnt: false, Red: Mine.HasRed(slot)),
                }
            ),
        ];

    protected override void Learn(int i)
    {
        int slot = Slot(i).SkillSlot;
        if (Slot(i).State == (byte)SPIRIT_SLOT_STATE_LOCK)
            GameEvent.Get<ISpiritUI>().ShowSpiritSkillUnlockUI(slot);
        else
            Ui.Open<SkillPickUI>(window =>
                window.Init([
                    .. Mine
                        .SkillBag.Select(skill => (skill, Row: Row(skill)))
                        .Where(one => one.Row != null)
                        .Select(one => new SkillChoice(
                            one.Row!.SkillIcon,
                            (ColorQuality)one.Row.SkillQuality,
                            $"{one.Row.SKillName} Lv.{one.Row.SkillLv}",
                            one.Row.SKillDesc,
                            () => Requests.SpiritEquipSkillReq(one.skill.SkillID, slot)
                        )),
                ])
            );
    }

    protected override void Forget(int i) => Requests.SpiritUnEquipSkillReq(Slot(i).SkillSlot);

    protected override void DrawSkill(int i)
    {
        var skill = Slot(i).Skill;
        if (Row(skill) is not { } row)
            return;
        Draw(row.SkillIcon, row.SKillName, (ColorQuality)row.SkillQuality, $"Lv.{row.SkillLv}", row.SKillDesc, Row(skill, 1)?.SKillDesc);
        m_btnForget.Show(true);
        m_btnForget.SetLabel(Translate("卸下|Take off"));
        m_attrs.Fill(0, (_, _) => { });
        m_foot.Set(
            SpiritData.NextSkillLevel(skill),
            () => Requests.SpiritSkillUpLvReq(skill.SkillID, ((GrowthWindow)OwnerWindow!).Cheer),
            "升级|Raise"
        );
    }
}

/// <summary>One light after the other is put into a dark place.</summary>
public sealed partial class SpiritSkillUnlockUI : PanelWindow
{
    int m_slot;
    uint m_light;

    static SpiritConfigMgr Tables => SpiritConfigMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(ISpiritUI_Event.SpiritDataChange, IActorLogicEvent_Event.OnMainPlayerEquipChange);

    public void Init(int slot)
    {
        m_slot = slot;
        RefreshLater();
    }

    public override void Refresh()
    {
        if (Tables.GetSpiritSkillSlotConfig(m_slot) is not { } row || Game.Me?.SpiritData.GetSpiritSkillSlotEntry(m_slot) is not { } slot)
            return;
        if (slot.UnlockProgress >= row.NeedUnlockProgress)
        {
            Ui.Tip(ID_LABEL_SPIRIT_SKILL_SLOT_UNLOCK);
            Close();
            return;
        }
        var lights = Tables.GetSpiritSkillSlotUnlockConfigs().FindAll(light => Game.Have(light.ItemID) > 0);
        if (!lights.Exists(light => light.ItemID == m_light))
            m_light = 0;
        m_progress.SetVale(slot.UnlockProgress, row.NeedUnlockProgress);
        m_textMore.SetOrHide(Tables.GetSpiritSkillSlotUnlockConfig(m_light) is { } chosen ? $"+{chosen.Progress}" : null);
        m_textNone.Show(lights.Count == 0);
        m_items.Fill(lights, (cell, light) =>
        {
            var item = ItemConfigDataMgr.Instance.GetItemConfig(light.ItemID);
            cell.m_cell.Set(new(item?.IconName ?? "", (ColorQuality)(item?.Quality ?? 1), m_light == light.ItemID, Choose: () =>
                {
                    m_light = m_light == light.ItemID ? 0 : light.ItemID;
                    RefreshLater();
                }));
            cell.m_textLine.Set($"×{Game.Have(light.ItemID)}");
        });
    }

    void OnClickOkBtn()
    {
        if (!Ui.Refuse(m_light == 0, ID_LABEL_SPIRIT_CHOOSE_USE_ITEM))
            SpiritNetMgr.Instance.SpiritUnlockSkillSlotReq(m_light, m_slot);
    }
}
