using static GameLogic.UiCaptions;
using static ResDef.FuncType;

namespace GameLogic;

/// <summary>What was met last stands on the stage; below, what the hunt teaches, and the stove.</summary>
public sealed partial class HuntUI() : GrowthWindow(Mood.Dusk, IHuntUI_Event.HuntUIUpdate, IHuntUI_Event.RefreshDanYaoPage)
{
    static HuntData Hunt => HuntData.Instance;

    protected override void OnCreate()
    {
        SetTabs(m_goPages, (int)HuntUITabType.XiuLian,
            new Tab<HuntXiuLianPage>((int)HuntUITabType.XiuLian, ID_LABEL_HUNT_HUNT, Red: Hunt.NeedRed, Icon: "func_203"),
            new Tab<HuntDanYaoPage>((int)HuntUITabType.DanYao, ID_LABEL_EQUIP_DANYAO_COMPOSE, FUNC_TYPE_DANYAO, DanYaoDataMgr.Instance.CheckCanEating, "elixir-might"));
        GameEvent.Get<ICommUI>().ShowEquipPageModel(false);
    }

    protected override void OnDestroy() => GameEvent.Get<ICommUI>().ShowEquipPageModel(true);

    internal static List<HuntMonsterConfig> Quarry => HuntConfigMgr.Instance.GetHuntBossListByChapter(Hunt.MajorRow?.ChapterID ?? 0);

    protected override void DrawStage()
    {
        if (Quarry.Find(one => one.BossLevel == Hunt.LastMet) is not { } met) return;
        var quality = (ColorQuality)(met.BossLevel + 1);
        m_stage.Set(met.Model, met.Name, Hunt.MajorRow?.Name ?? "", quality, (long)(Ui.Me?.FightVal ?? 0));
        m_stage.SetWays(new("hourglass", Translate("十连|Ten times"), () =>
        {
            if (!Ui.Lacks(CurrencyType.CURRENCY_HUNT_EXP, Hunt.Next.Price.Count)) HuntNetMgr.Instance.HuntHuntReq(10, Cheer);
        }), new("quest", Translate("规则|Rules"), () => Ui.ShowRule(ID_LABEL_HELP_HUNT_CONTENT)));
    }
}

/// <summary>Five kinds that can come by: the rarer, the more one learns.</summary>
public sealed class HuntXiuLianPage : GrowthPage
{
    public override void Refresh()
    {
        var hunt = HuntData.Instance;
        if (hunt.LevelRow is not { } row) return;
        DrawForms(HuntUI.Quarry.Select(one => new FormView(one.Icon, (ColorQuality)(one.BossLevel + 1), one.BossLevel == hunt.LastMet)));
        Draw(row.Name, $"{hunt.Progress}/{row.NeedProgress}", row.Attr, hunt.NextRow?.Attr);
        DrawStep(hunt.Next, met => HuntNetMgr.Instance.HuntHuntReq(1, met), () => Ui.Tip(ID_LABEL_WUXUE_NEED_ROLE_LV, hunt.NextRow?.RoleLevel ?? 0), "狩猎|Hunt");
    }
}

public sealed partial class HuntDanYaoPage : ChildPageBase
{
    static DanYaoDataMgr Data => DanYaoDataMgr.Instance;

    public override void Refresh() => m_elixirs.Fill(DanYaoConfigMgr.Instance.GetDanYaoCfgList(), (line, row) =>
    {
        uint elixir = row.DanYaoItemID;
        int stews = DanYaoDataMgr.CanStew(row);
        line.m_cell.InitItem(elixir, (int)Ui.Have(elixir), BootyItemType.BOOTY_ITEM_TYPE_GOODS);
        line.m_cell.Click(() => Ui.ShowItem(elixir));
        line.m_textName.Set($"{row.Name}  {Data.GetDanYaoUseCnt(elixir)}/{Data.Most(elixir)}");
        line.m_attrs.Fill(row.AttrList.Where(attr => attr.DataType != 0), (words, attr) => words.Set(attr));
        line.m_textLine.Set(string.Join("  ", row.DanYaoComposeItemList.Where(one => one.ItemID != 0).Select(one => $"{ItemConfigDataMgr.Instance.GetItemConfig(one.ItemID)?.ItemName} {Ui.Have(one.ItemID)}/{one.ItemCnt}")));
        line.m_btnEat.Show(Data.CheckCanEatingById(elixir));
        line.m_btnEat.Click(() => DanYaoNetMgr.Instance.DanYaoUseItemReq(elixir, Ui.Have(elixir)));
        line.m_btnStew.Show(!Data.CheckCanEatingById(elixir) && Ui.IsOpen(FUNC_TYPE_DANYAO_COOKING));
        line.m_btnStew.Gray(stews == 0);
        line.m_btnStew.Click(() =>
        {
            // what is short is offered
            if (stews > 0) DanYaoNetMgr.Instance.DanYaoStartComposeReq(elixir, (uint)stews);
            else if (Array.Find([.. row.DanYaoComposeItemList], one => one.ItemID != 0 && Ui.Have(one.ItemID) < one.ItemCnt) is { } lacks) Ui.Spend(lacks.ItemID, lacks.ItemCnt, 0, 0, () => { });
        });
    });

    void OnClickAllBtn()
    {
        if (!Ui.Refuse(!Data.CheckCanEating(), ID_TIPS_DAN_YAO_MAX_USE_CNT)) DanYaoNetMgr.Instance.DanYaoUseAllReq();
    }
}

public sealed class HuntUIController : UiController
{
    public override void RegUIMessage() => On(IHuntUI_Event.ShowHuntUI, (shown, page) =>
    {
        if (shown) Ui.Open<HuntUI>(window => window.ShowPage((int)page), wait: true);
        else Ui.Close<HuntUI>();
    });
}
