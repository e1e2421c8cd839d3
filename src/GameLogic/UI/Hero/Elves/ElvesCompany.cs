namespace GameLogic;

/// <summary>Groups of elves, each with what it adds while it is full.</summary>
public sealed partial class ElvesAidPageUI : ChildPageBase
{
    public override void Refresh()
    {
        var elf = ((ElvesMainUI)OwnerWindow!).Chosen;
        m_groups.Fill(ElvesConfigMgr.Instance.GetAllElvesHelpCfg(), (row, group) => row.Init(group, elf));
    }
}

public sealed partial class ElvesAidInfoItem : UIWindowWidget
{
    static ElvesData Mine => Game.Me!.ElvesData;

    /// <param name="elf">The one on the stage: free places ask for it.</param>
    internal void Init(ElfHelpConfig group, ElvesInfo elf)
    {
        var inside = Mine.GetHelpElves((uint)group.HelpID);
        bool full = inside.Count >= group.RequiredCnt;
        m_textTitle.Set(group.HelpName);
        m_textAdd.Set(ID_LABEL_ELVES_ACTIVE_ADD, group.ElvesSkillDes);
        m_textCond.Set(
            full ? ID_LABEL_ELVES_ACTIVE_CONDITION : ID_LABEL_ELVES_NO_ACTIVE_CONDITION,
            group.RequiredCnt,
            group.RequiredPromotionLevel,
            UICommonCfg.GetColorName((ColorQuality)group.RequiredQuality)
        );
        m_elves.Fill(group.RequiredCnt, (cell, i) =>
        {
            var own = Mine.GetElvesInfo(inside.ElementAtOrDefault(i));
            cell.m_imgQuality.Set(UICommonCfg.GetItemQualityImgName(own?.Quality ?? ColorQuality.COLOR_BAI));
            cell.m_imgElf.Show(own != null);
            cell.m_imgElf.Set(own?.GetElvesBaseCfg?.FightIcon ?? "");
            cell.m_goAdd.Show(own == null);
            cell.m_dot.Show(own == null && Mine.CheckCanAidCurHelpId(group, elf));
            cell.Click(() => GameEvent.Get<IElvesUI>().ShowElvesAidSelectUI((uint)group.HelpID, own?.ElvesId ?? 0));
        });
    }
}

/// <summary>Who joins a group, or takes somebody's place in it.</summary>
public sealed partial class ElvesAidChoseUI : PanelWindow
{
    uint m_helpId,
        m_elvesId,
        m_picked;

    protected override void RegisterEvent() => RefreshOn(IElvesUI_Event.OnElvesDataUpdate);

    /// <param name="elvesId">Gives way; 0: the place is free.</param>
    public void Init(uint helpId, uint elvesId)
    {
        (m_helpId, m_elvesId, m_picked) = (helpId, elvesId, 0);
        RefreshLater();
    }

    public override void Refresh()
    {
        if (Game.Me is not { } me || ElvesConfigMgr.Instance.GetHelpBaseCfg((int)m_helpId) is not { } group)
            return;
        m_textDesc.Set(
            ID_LABEL_ELVES_AID_SELECT_TIP,
            group.RequiredPromotionLevel,
            UICommonCfg.GetColorName((ColorQuality)group.RequiredQuality)
        );
        m_elves.Fill(me.ElvesData.Listed().Where(elf => elf.IsActive && elf.HelpId != m_helpId), (cell, elf) =>
        {
            cell.m_imgQuality.Set(UICommonCfg.GetItemQualityImgName(elf.Quality));
            cell.m_imgElf.Set(elf.GetElvesBaseCfg?.FightIcon ?? "");
            cell.m_textGrade.Set(UiCaptions.Translate("晋升 |Promotion ") + elf.PromotionLevel);
            cell.Selected = elf.ElvesId == m_picked;
            cell.Click(() =>
            {
                m_picked = elf.ElvesId;
                RefreshLater();
            });
        });
    }

    void OnClickAidBtn()
    {
        var elf = Game.Me?.ElvesData.GetElvesInfo(m_picked);
        if (
            Ui.Refuse(elf is not { IsActive: true }, ID_LABEL_ElVES_NOT_SELECT_AID)
            || Ui.Refuse(!elf!.CheckElvesCanAid((int)m_helpId), ID_LABEL_ELVES_NOT_MATCH_HELP)
        )
            return;
        ElvesNetMgr.Instance.ElvesAidReq(m_helpId, m_picked, m_elvesId);
        Dismiss();
    }
}

/// <summary>Where in battle an elf helps.</summary>
public sealed class ElvesFightUI()
    : LineUpWindow("精灵上阵|Elves for Battle", "主战用它的本领，辅战帮一把手|The main one uses its own skill, the others lend a hand")
{
    uint m_initElvesId;

    static List<ElfPlaceConfig> Rows => ElvesConfigMgr.Instance.GetAllPlaceCfg();

    internal static bool IsMain(uint slot) => ElvesConfigMgr.Instance.GetPlaceCfg((int)slot)?.Type == (int)PlaceType.MainFight;

    protected override void RegisterEvent() => On(IElvesUI_Event.OnElvesDataUpdate, CloseOnceChosen);

    public void Init(uint elvesId)
    {
        m_initElvesId = elvesId;
        RefreshLater();
    }

    protected override IReadOnlyList<LinePlace> Places =>
        [
            .. Rows.Select(place =>
            {
                var mine = Game.Me!.ElvesData;
                var elf = mine.GetElvesInfo(mine.GetElvesIdByPlace((uint)place.SlotID));
                var row = elf?.GetEvolutionAidSkillCfg;
                bool isMain = place.Type == (int)PlaceType.MainFight;
                return new LinePlace(
                    Ui.GetText(isMain ? ID_LABEL_ELVES_NATIVE_POS : ID_LABEL_ELVES_PASS_POS),
                    elf?.GetElvesBaseCfg?.FightIcon ?? "",
                    elf?.Quality ?? ColorQuality.COLOR_BAI,
                    SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById((isMain ? row?.ActiveSkills : row?.PassiveSkill) ?? 0)?.Name
                        ?? "",
                    (int)(row?.EvolutionLevel ?? 0),
                    place.UnlockLevel
                );
            }),
        ];

    protected override void Put(int place) => ElvesNetMgr.Instance.ElvesFightReq(m_initElvesId, (uint)Rows[place].SlotID);

    protected override void Take(int place) => ElvesNetMgr.Instance.ElvesUnFightReq((uint)Rows[place].SlotID);
}

public sealed class ElvesUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IElvesUI_Event.ShowElvesMainUI, () => Ui.Open<ElvesMainUI>(wait: true));
        On(IElvesUI_Event.ShowElvesFight, elf => Ui.Open<ElvesFightUI>(window => window.Init(elf)));
        On(IElvesUI_Event.ShowElvesAidSelectUI, (group, elf) => Ui.Open<ElvesAidChoseUI>(window => window.Init(group, elf)));
    }
}
