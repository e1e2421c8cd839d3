using static GameLogic.UiCaptions;
using static ResDef.FuncType;

namespace GameLogic;

/// <summary>The hero hunts on the stage, whatever page is open below: what the hunt teaches, elixirs, and the stove.</summary>
public sealed partial class HuntUI()
    : GrowthWindow(Mood.Hunt, IHuntUI_Event.HuntUIUpdate, IHuntUI_Event.RefreshDanYaoPage, IADLogic_Event.OnADDataChange)
{
    const byte MostHunts = 10;
    const AdType Film = AdType.AD_TYPE_HUNT;

    static HuntData Hunt => HuntData.Instance;

    protected override void OnCreate()
    {
        SetTabs(
            m_goPages,
            (int)HuntUITabType.XiuLian,
            new Tab<HuntXiuLianPage>((int)HuntUITabType.XiuLian, ID_LABEL_HUNT_HUNT, Red: Hunt.NeedRed, Icon: "func_203"),
            new Tab<HuntDanYaoPage>((int)HuntUITabType.DanYao, 0, FUNC_TYPE_DANYAO, DanYaoDataMgr.Instance.CheckCanEating, "elixir-might")
            {
                Name = Translate("丹药|Elixirs"),
                Mask = FuncMaskIdDef.HuntingLmmo,
                ForAll = true,
            },
            new Tab<HuntCompoundPage>(
                (int)HuntUITabType.HeCheng,
                0,
                FUNC_TYPE_DANYAO_COOKING,
                () => Game.Me?.EquipData.CheckCanCompoundByType(ComposeType.DanYaoCompose) == true,
                "urn"
            )
            {
                Name = Translate("丹炉|Stove"),
                Mask = FuncMaskIdDef.HuntingFuse,
                ForAll = true,
            }
        );
        m_stage.ShowScene<HuntScene>();
        GameEvent.Get<ICommUI>().ShowEquipPageModel(false);
    }

    protected override void OnDestroy() => GameEvent.Get<ICommUI>().ShowEquipPageModel(true);

    internal void ShowStove(uint elixir)
    {
        ShowPage((int)HuntUITabType.HeCheng);
        Pages?.GetChildPage<HuntCompoundPage>()?.Choose(elixir);
    }

    protected override void DrawStage()
    {
        if (Hunt.MajorRow is not { } ground)
            return;
        m_stage.Describe(ground.Name, Hunt.LevelRow?.Name ?? "", (ColorQuality)(ground.Major + 2), (long)(Game.Me?.FightVal ?? 0));
        m_stage.SetWays([.. Ways()]);
    }

    protected override IEnumerable<FormView> Forms =>
        HuntConfigMgr
            .Instance.GetHuntBossListByChapter(Hunt.MajorRow?.ChapterID ?? 0)
            .Select(one =>
            {
                uint worth = HuntConfigMgr.Instance.GetHuntBossConfig(ResBinUtil.Make64Key(Hunt.MajorRow!.Major, one.BossLevel))?.Progress
                    ?? 0;
                return new FormView(
                    one.Icon,
                    (ColorQuality)(one.BossLevel + 1),
                    one.BossLevel == Hunt.LastMet,
                    Choose: () => UISys.Mgr.ShowTipMsg(Translate($"{one.Name}：领悟 +{worth}|{one.Name}: progress +{worth}")),
                    Line: $"+{worth}"
                );
            });

    IEnumerable<Way> Ways()
    {
        if (Hunt.NextRow != null)
        {
            int hunts = Game.PriceOf(MostHunts, _ => Hunt.Next).Steps;
            yield return new("hourglass", Translate($"狩猎 {hunts} 次|Hunt x{hunts}"), () => HuntXiuLianPage.Hunt(MostHunts, Cheer));
        }
        if (AdDataMgr.Instance.CanShowAd(Film))
            yield return new(
                "incense",
                Translate("领修为|Sit down"),
                () => Ui.Open<WatchADGetXiuweiUI>(window => window.Init()),
                AdDataMgr.Instance.CheckRedPoint(Film)
            );
        if (Game.IsOpen(FUNC_TYPE_SYS_PRIVILEGE_CARD_HUNT) && Game.IsOpen(ActivityType.ACTIVITY_TYPE_SYS_PRIVILEGE_CARD_HUNT))
            yield return new(
                "crown",
                Translate("特权|Privilege"),
                () => GameEvent.Get<ISystemPrivilegeUI>().ShowSystemPrivilegeUI(FUNC_TYPE_HUNT),
                RedNodeDataMgr.Instance.GetRedDataByType(RedNodeType.RedNodeTypeSysPrivilegeCardHunt)
            );
        yield return new("quest", Translate("规则|Rules"), () =>
            Ui.ShowRule(Pages!.GetCurShowType() == (int)HuntUITabType.XiuLian ? ID_LABEL_HELP_HUNT_CONTENT : ID_TIPS_DAN_YAO_RULE)
        );
    }
}

/// <summary>Five kinds that can be met: the rarer, the more one learns.</summary>
public sealed partial class HuntXiuLianPage : GrowthPage
{
    const float FillTime = 0.6f;

    Tween? m_filling;
    float m_shown;

    static HuntData Data => HuntData.Instance;

    public override void Refresh()
    {
        if (Data.LevelRow is not { } row)
            return;
        Draw(row.Name, "", row.Attr, Data.NextRow?.Attr);
        m_progress.SetVale(Data.Progress, row.NeedProgress);
        Fill(row.Level + Math.Min(Ui.Ratio(Data.Progress, row.NeedProgress), 0.999f));
        // cultivation that is short has a window of its own
        DrawStep(
            Data.Next,
            met => Hunt(1, met),
            Ui.GetText(ID_LABEL_HUNT_LEVELLIMIT, Data.NextRow?.RoleLevel ?? 0),
            "狩猎|Hunt",
            lacks: () => Hunt(1, Window.Cheer)
        );
    }

    /// <summary>From level to level: a bar that is full begins anew.</summary>
    void Fill(float to)
    {
        m_filling?.Stop();
        m_filling = Tween.Value(Root, m_shown == 0 ? to : m_shown, to, FillTime, Show).Ease(Ease.OutCubic).Real();
        if (m_shown != 0)
            Show(m_shown);

        void Show(float at)
        {
            m_shown = at;
            m_progress.m_imgProgress.Fill = at - MathF.Floor(at);
        }
    }

    internal static void Hunt(byte times, Action met)
    {
        var step = Data.Next;
        if (!step.Exists || Ui.Refuse(!step.May, ID_LABEL_WUXUE_NEED_ROLE_LV, Data.NextRow!.RoleLevel))
            return;
        if (Ui.Refuse(!Game.Can(step), ID_LABEL_CURRENCY_NOT_ENOUGH, UICommonCfg.GetCurrencyName(CurrencyType.CURRENCY_HUNT_EXP)))
        {
            Ui.Open<HuntCreditBuyUI>(window => window.Init());
            return;
        }
        var before = Data.LevelRow;
        HuntNetMgr.Instance.HuntHuntReq(times, () =>
        {
            AudioSys.GameMgr.PlayUISoundEffect(
                Data.LevelRow == before ? SysEffectSoundID.SysSoundHuntXiuLian : SysEffectSoundID.SysSoundHuntBreak
            );
            met();
        });
    }
}

/// <summary>Cultivation out of the bag.</summary>
public sealed partial class HuntCreditBuyUI : PanelWindow
{
    List<GoodsConfig> m_goods = [];

    public override Button? MainButton => m_btnBuy;

    protected override void RegisterEvent() => RefreshOn(IActorLogicEvent_Event.OnMainPlayerEquipChange);

    public void Init()
    {
        m_goods = ItemConfigMgr.Instance.GetGoodsConfigs(GoodsFuncType.GOODS_FUNCTYPE_HUNT_EXP);
        m_items.OnChoose(_ => Count(1));
        RefreshLater();
    }

    GoodsConfig? Chosen => m_goods.ElementAtOrDefault(Math.Max(0, m_items.Chosen));

    public override void Refresh()
    {
        m_items.Fill(m_goods, (cell, goods) =>
        {
            cell.m_cell.RefreshDataByItemId(goods.ItemID, 0, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
            cell.m_textNum.Set(Game.Have(goods.ItemID));
        });
        if (m_items.Chosen < 0)
            m_items.Chosen = 0;
        Count(m_count.Value);
    }

    void Count(int wanted)
    {
        if (Chosen is not { } goods)
            return;
        m_count.Set(1, (int)Game.Have(goods.ItemID), wanted, _ => Tell());
        Tell();
    }

    void Tell() => m_textExpNum.Set(ID_LABEL_HUNT_EXP_AFTER_USE, m_count.Value * (long)(Chosen?.Func.ArrFuncParam.FirstOrDefault() ?? 0));

    /// <summary>Who has none is offered some.</summary>
    void OnClickBuyBtn()
    {
        if (Chosen is { } goods)
            Ui.Spend(goods.ItemID, m_count.Value, 0, 0, () =>
                ShopNetMsgMgr.Instance.ItemUseReq(goods.ItemID, (uint)m_count.Value, goods.ItemID, 0, [])
            );
    }
}

public sealed class HuntUIController : UiController
{
    public override void RegUIMessage() => On(IHuntUI_Event.ShowHuntUI, (shown, page) =>
        {
            if (shown)
                Ui.Open<HuntUI>(window => window.ShowPage((int)page), wait: true);
            else
                Ui.Close<HuntUI>();
        });
}
