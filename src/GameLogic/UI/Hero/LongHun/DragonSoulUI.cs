using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>The dragon's album: what it will grow into, the stones that it carries, and what it can learn to say.</summary>
public sealed partial class DragonSoulUI() : SceneWindow(Mood.Cave)
{
    /// <param name="Has">Those that are still to come keep their colours, too: they are why one goes on.</param>
    sealed record Entry(string Icon, ColorQuality Quality, string Name, string Line, string Note, bool Has, Action Tap);

    uint m_seen;
    int m_page;

    static PlayerLongHunData Mine => Game.Me!.LongHunData;
    static LongHunConfigMgr Tables => LongHunConfigMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(ILongHunUI_Event.PlayerLongHunDataChange, ILongHunUI_Event.OnLongHunSkillDataChange, IEquipUI_Event.OnUpdateBagItemData);

    protected override void OnCreate() =>
        m_tabs.SetTabs(
            [Translate("成长|Ages"), Translate("胆石|Stones"), Translate("龙语|Voice")],
            page =>
            {
                m_page = page;
                RefreshLater();
            },
            _ => false
        );

    public override void Refresh()
    {
        if (Game.Me == null || Mine.LevelRow is not { } now)
            return;
        uint seen = m_seen != 0 ? m_seen : now.ModelID;
        m_stage.Set(seen, Caption, DragonAge.Name(seen), DragonAge.Quality(seen), Mine.GetTotalFight());
        m_rows.Fill(
            m_page switch
            {
                0 => Ages(now.ModelID),
                1 => Stones(),
                _ => Voice(),
            },
            (row, entry) =>
            {
                row.m_imgQuality.SetQuality("card", entry.Quality);
                row.m_imgIcon.Set(entry.Icon);
                row.m_textName.Set(entry.Name);
                row.m_textLine.Set(entry.Line);
                row.m_textNote.Set(entry.Note);
                row.m_goHas.Show(entry.Has);
                row.Click(entry.Tap);
            }
        );
    }

    IEnumerable<Entry> Ages(uint now) =>
        DragonAge.Begins.Select(age => new Entry(
            $"d{age.Model}",
            DragonAge.Quality(age.Model),
            DragonAge.Name(age.Model),
            Ui.AttrWords(Tables.GetLongHunLvUpCCfg(age.Level)?.ImpactData),
            Ui.GetText(ID_LABEL_EQUIP_LEVEL, age.Level),
            age.Model <= now,
            () =>
            {
                m_seen = age.Model;
                RefreshLater();
            }
        ));

    static IEnumerable<Entry> Stones() =>
        Tables
            .GetStoneConfigDict()
            .RawList.Select(row =>
                (
                    Row: row,
                    Item: ItemConfigDataMgr.Instance.GetItemConfig(row.ItemID),
                    Set: Mine.GetEquipLongHunInfos().Sum(piece => piece.Stones.Count(stone => stone == row.ItemID))
                )
            )
            .Select(stone => new Entry(
                stone.Item?.IconName ?? "",
                (ColorQuality)stone.Row.Quality,
                stone.Item?.ItemName ?? "",
                Ui.AttrWords(stone.Row.ImpactData),
                Translate($"已镶{stone.Set} 余{Game.Have(stone.Row.ItemID)}|{stone.Set} set, {Game.Have(stone.Row.ItemID)} left"),
                stone.Set > 0,
                () => Ui.ShowItem(stone.Row.ItemID)
            ));

    static IEnumerable<Entry> Voice() =>
        Tables
            .GetSkillIDList()
            .Select(id => (Id: id, Level: (uint)Mine.GetSkillLv((int)id)))
            .Select(skill => (skill.Level, Row: Tables.GetLongHunSkillCfg(skill.Id, Math.Max(1, skill.Level))!))
            .Select(skill => new Entry(
                skill.Row.SkillIcon,
                ColorQuality.COLOR_ZI,
                skill.Row.SKillName,
                skill.Row.SKillDesc,
                skill.Level > 0 ? Ui.GetText(ID_LABEL_EQUIP_LEVEL, skill.Level) : "",
                skill.Level > 0,
                () => { }
            ));

    void OnClickDetailBtn() =>
        Ui.Open<EquipPropertyDetailUI>(window =>
            window.Fill(Mine.GetTotalFight(), AttrSum.Of([.. Mine.Gives, .. LongHunQualitySuitUI.Given]))
        );

    void OnClickRuleBtn() => Ui.ShowRule(ID_LABEL_LONG_HUN_UI_HELP_CONTENT);
}
