using static GameLogic.UiCaptions;
using static ResDef.BlissActParamType;

namespace GameLogic;

public sealed class TJHFUIController : UiController
{
    public override void RegUIMessage()
    {
        On(ITianJiangHongFuUI_Event.ShowTJHFMainUI, () => Ui.Open<TianJiangHongFuMainUI>());
        On(ITianJiangHongFuUI_Event.ShowPoolPreviewUI, () => Ui.Open<TJHFRewardPreviewUI>());
        On(ITianJiangHongFuUI_Event.ShowTJHFStoreUI, () => Ui.Open<TJHFExchangeUI>());
    }
}

/// <summary>Drops fall on leaves, and whatever they hit is the player's; some leaves pour out of the bowl in the middle.</summary>
public sealed partial class TianJiangHongFuMainUI() : SceneWindow(Mood.Shower, GoldAndDiamonds)
{
    internal static LevelPageButton Entrance =>
        new("MainLevelPageTianJiangHongFuBtn", FuncType.FUNC_TYPE_BLISS_ACT, Door.Ask(ITianJiangHongFuUI_Event.ShowTJHFMainUI))
        {
            ShowIf = () =>
                Game.IsOpen(ActivityType.ACTIVITY_TYPE_BLISS_ACT)
                || Game.Lingers(ActivityType.ACTIVITY_TYPE_BLISS_ACT) && TJHFActivityDataMgr.Instance.CanExchange(),
            News = News.Marked(RedNodeType.RedNodeTypeBlissAct),
            Hears = [ICommUI_Event.UpdateRedData],
        };

    const ActivityType Type = ActivityType.ACTIVITY_TYPE_BLISS_ACT;
    const float Sky = 420,
        Fall = 0.24f,
        Next = 0.09f,
        Stays = 0.55f;
    const int Drizzle = 6;

    /// <summary>The best prize lies in front.</summary>
    const float Larger = 1.3f;
    static readonly Who s_keeper = new(5814);
    static readonly FieldRing s_pond = new(12, new(246, 186), 0.78f);

    /// <summary>The bowl keeps to itself what the drops will do to it.</summary>
    bool m_waits;

    static TJHFActivityDataMgr Data => TJHFActivityDataMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(
            ITianJiangHongFuUI_Event.RefreshMainUI,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IActorLogicEvent_Event.OnMainPlayerCurrencyChange
        );
        On(ITianJiangHongFuUI_Event.ShowTJHFBigPriceRateUI, Rain);
    }

    protected override void OnCreate()
    {
        SetEffect(m_tfGlow, Mood.Rays);
        s_keeper.Stand(m_keeper, 92, 84, -155);
        m_foot.Remember(Type);
        m_textSay.Set(Translate("别打伞。打了，福就落在别人叶子上。|No umbrella, please, or it falls on somebody else's leaf."));
        m_btnRule.Set(new("quest", Translate("规则|Rules"), () => Ui.ShowRule(ID_LABEL_TJHF_RULE)));
        m_btnStore.Set(new("item_241072", Translate("伞下|Stall"), GameEvent.Get<ITianJiangHongFuUI>().ShowTJHFStoreUI));
        m_tasks.Set(new("daily-tasks", Translate("得福钱|Coins"), () => GameEvent.Get<IWelfareUI>().ShowSignInUI(SignInType.DailyTask)));
        m_btnPoolPreview.Set(new("chest", Translate("概率|Odds"), GameEvent.Get<ITianJiangHongFuUI>().ShowPoolPreviewUI));
        m_textLeftTime.CountDown(Type, TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, TimeLeft.Chinese));
    }

    public override void Refresh()
    {
        var leaves = Data.GetBlissLotteryCfgEntryList();
        if (leaves.Count == 0)
            return;
        m_leaves.Fill(s_pond.FarFirst.Take(leaves.Count), (cell, i) =>
        {
            var (at, size) = s_pond[i];
            if (leaves[i].LotteryMaxCnt > 0)
                size *= Larger;
            cell.Root.MoveTo(at.X, at.Y);
            cell.Root.LocalScale = new(size, size, 1);
            cell.Set(leaves[i]);
        });
        if (!m_waits)
            m_textPoolCnt.Set(TextConfigMgr.Instance.GetThousandFormatStr(Data.TJHFBigPriceCnt));
        m_textRule.Set(
            Translate(
                $"每次求雨，{Data.GetParamValueByFuncId(BLISS_ACT_PARAM_AWARD_POOL_ADD_DIAMOND_RATE) * 100:0}%落进大家的碗；金叶能倒出来|"
                    + $"{Data.GetParamValueByFuncId(BLISS_ACT_PARAM_AWARD_POOL_ADD_DIAMOND_RATE) * 100:0}% "
                    + "of each shower fills the bowl; golden leaves pour it out"
            )
        );
        if (leaves.FirstOrDefault(leaf => leaf.LotteryMaxCnt > 0) is { BootyAwardList.AwardItem: [var grand, ..] } best)
            m_foot.Promise(
                Translate(
                    $"{best.LotteryMaxCnt}场雨之内，必有{BootyHelper.GetBaseShowData(grand)!.ItemName}|"
                        + $"The {BootyHelper.GetBaseShowData(grand)!.ItemName} comes within {best.LotteryMaxCnt} showers"
                )
            );
        m_foot.Set(
            new(
                TJHFActivityDataMgr.Ticket,
                CurrencyType.CURRENCY_DIAMOND,
                (uint)Data.GetParamValueByFuncId(BLISS_ACT_PARAM_ONCE_LOTTER_DIAMOND),
                (uint)Data.GetParamValueByFuncId(BLISS_ACT_PARAM_MULTI_LOTTER_DIAMOND),
                (uint)Data.GetParamValueByFuncId(BLISS_ACT_PARAM_MULTI_LOTTER_CNT)
            ),
            "求雨{0}场|Rain x{0}",
            null,
            draws =>
            {
                if (Ui.Refuse(!Game.IsOpen(Type), ID_LABEL_WELFARE_ACTIVE_TIME_END))
                    return;
                m_waits = true;
                TJHFActivityNetMgr.Instance.BlissActDrawReq((int)draws, () => m_waits = false);
            }
        );
    }

    void Rain(CSBlissActLotteryRes res)
    {
        int[] hits = [.. res.HitGridList.Take(res.HitGridCnt)];
        m_foot.Play(Drops(hits), () =>
        {
            m_waits = false;
            m_imgDrop.Show(false);
            foreach (var leaf in m_leaves)
                leaf.Selected = false;
            RefreshLater();
            float poured = hits.Select(Data.GetBlissLotteryCfgEntryByGridId)
                .OfType<CSBlissLotteryCfgEntry>()
                .Where(leaf => leaf.IsMaxAward == 1)
                .Select(leaf => leaf.ReturnRate)
                .DefaultIfEmpty()
                .Max();
            if (res.MaxAwardDimaondCnt == 0)
                m_foot.ShowPrizes(res.BootyAwardList, (uint)hits.Length);
            else
                Ui.Open<TJHFPoolWonUI>(w =>
                    w.Init(res.MaxAwardDimaondCnt, poured, () => m_foot.ShowPrizes(res.BootyAwardList, (uint)hits.Length))
                );
        });
    }

    /// <summary>A drizzle first that means nothing, then a drop for each prize.</summary>
    IEnumerable<float> Drops(int[] hits)
    {
        m_imgDrop.Show(true);
        for (int i = 0; i < Drizzle && m_leaves.Count > 0; i++)
        {
            var leaf = m_leaves[Random.Shared.Next(m_leaves.Count)];
            yield return FallOn(leaf);
            yield return Next;
            leaf.Selected = false;
        }
        foreach (int hit in hits)
        {
            if (m_leaves.FirstOrDefault(leaf => leaf.Id == hit) is not { } leaf)
                continue;
            yield return FallOn(leaf);
            leaf.Catch();
            yield return Next;
        }
        m_imgDrop.Show(false);
        yield return Stays;
    }

    float FallOn(LuckLeaf leaf)
    {
        var at = leaf.Root.LocalPosition;
        Tween.Run(m_imgDrop.Node, Fall, t => m_imgDrop.MoveTo(at.X, float.Lerp(Sky, at.Y + 20, t))).Ease(Ease.InQuad).Real();
        return Fall;
    }
}

public sealed partial class LuckLeaf : UIWindowWidget
{
    public int Id { get; private set; }

    internal void Set(CSBlissLotteryCfgEntry leaf)
    {
        Id = leaf.GridID;
        bool pours = leaf.IsMaxAward == 1;
        m_imgLeaf.Set(pours ? "luck-leaf-gold" : "luck-leaf");
        if (pours)
        {
            m_imgIcon.Set(leaf.BootyIcon);
            m_textNum.Set($"{leaf.ReturnRate * 100:0}%");
            m_textNum.Show(true);
            Click(GameEvent.Get<ITianJiangHongFuUI>().ShowPoolPreviewUI);
        }
        else if (leaf.BootyAwardList.AwardItem is [var award, ..])
        {
            var shown = BootyHelper.GetBaseShowData(award)!;
            m_imgIcon.Set(leaf.BootyIcon != "" ? leaf.BootyIcon : shown.Icon);
            m_textNum.SetOrHide(shown.Num > 1 ? ItemCard.Count(shown) : null);
            Click(() => Ui.ShowItem(award));
        }
    }

    /// <summary>The leaf dips under what has landed on it.</summary>
    internal void Catch()
    {
        Selected = true;
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundItemDiaoluo);
        Tween.Run(m_imgIcon.Node, 0.3f, t => m_imgIcon.MoveTo(0, -12 * MathF.Sin(t * MathF.PI))).Real();
    }
}

/// <summary>What a golden leaf has poured out of everybody's bowl. It goes by itself, for more is to come.</summary>
public sealed partial class TJHFPoolWonUI : UIWindow
{
    const float Seconds = 1.1f,
        Stays = 3;

    Action m_then = () => { };

    public override Mood Mood => Mood.Shower;

    public void Init(int diamonds, float part, Action then)
    {
        m_then = then;
        SetEffect(m_rays, 74);
        m_textBigPriceRate.Set(Translate($"金叶倒出了碗里的{part * 100:0}%|The golden leaf pours out {part * 100:0}% of the bowl"));
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundGetRewardUI);
        Tween
            .Run(m_goBowl, Seconds, t =>
            {
                m_goBowl.LocalEuler = new(0, 0, -24 * MathF.Sin(t * MathF.PI));
                m_textCongratsNum.Set(TextConfigMgr.Instance.GetThousandFormatStr((ulong)(diamonds * t)));
            })
            .Ease(Ease.OutCubic)
            .Real();
        RunSteps(Go());
    }

    IEnumerable<float> Go()
    {
        yield return Seconds + Stays;
        Dismiss();
    }

    void OnClickCloseCongratsBtn() => Dismiss();

    protected override void OnDestroy() => m_then();
}

/// <summary>What falls on which leaf, and how surely.</summary>
public sealed class TJHFRewardPreviewUI() : ChancesWindow(Mood.Shower, new(5814))
{
    protected override void OnCreate()
    {
        var leaves = TJHFActivityDataMgr.Instance.GetBlissLotteryCfgEntryList();
        Say(Translate("天上的事，我只管接。|What the sky does is its business. I only catch."));
        Draw(
            leaves.Select(leaf =>
                (
                    leaf.IsMaxAward == 1
                        ? new BootyBaseShowData { Icon = leaf.BootyIcon, ItemName = Translate("大家的碗|Everybody's bowl") }
                        : BootyHelper.GetBaseShowData(leaf.BootyAwardList.AwardItem[0])!,
                    leaf.ShowRate
                )
            )
        );
        Tell(
            (
                "",
                Translate(
                    $"金叶倒出大家碗里的{string.Join("、", Parts(leaves))}。碗里现有{TJHFActivityDataMgr.Instance.TJHFBigPriceCnt}钻石。|"
                        + $"Golden leaves pour out {string.Join(" or ", Parts(leaves))} of everybody's bowl. "
                        + $"There are {TJHFActivityDataMgr.Instance.TJHFBigPriceCnt} diamonds in it."
                )
            )
        );
    }

    static IEnumerable<string> Parts(IEnumerable<CSBlissLotteryCfgEntry> leaves) =>
        leaves.Where(leaf => leaf.IsMaxAward == 1).Select(leaf => $"{leaf.ReturnRate * 100:0}%");
}

/// <summary>Three shelves of goods for raindrops.</summary>
public sealed partial class TJHFExchangeUI() : SceneWindow(Mood.Shower)
{
    int m_curStoreType = (int)BlissStoreType.BLISS_STORE_TYPE_RARE;

    static TJHFActivityDataMgr Data => TJHFActivityDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(ITianJiangHongFuUI_Event.RefreshStoreUI, IEquipUI_Event.OnUpdateBagItemData);

    protected override void OnCreate()
    {
        new Who(5814).Stand(m_keeper, 112, 96, -155);
        m_textSay.Set(Translate("雨滴我收，伞不卖。|I take raindrops. The umbrella is not for sale."));
        m_tabs.SetTabs(
            [
                Ui.GetText(ID_LABEL_TJHF_EXCHANGE_RARE_TAB),
                Ui.GetText(ID_LABEL_TJHF_EXCHANGE_SENIOR_TAB),
                Ui.GetText(ID_LABEL_TJHF_EXCHANGE_NORMAL_TAB),
            ],
            tab =>
            {
                m_curStoreType = tab + 1;
                RefreshLater();
            }
        );
    }

    public override void Refresh()
    {
        var goods = Data.GetSpecificStoreTypeCfgList(m_curStoreType);
        if (goods.Count > 0)
        {
            m_imgCredit.Set(Icon(goods[0]));
            m_imgCredit.Click(() => Ui.ShowItem((uint)goods[0].ConsumeItemID));
            m_textCreditCnt.Set(Game.Have((uint)goods[0].ConsumeItemID));
        }
        m_goods.Fill(goods, (card, one) =>
        {
            int left = one.LimitBuyCnt - Data.GetBlExchangeDataByGoodsID(one.GoodsID);
            card.Set(
                new(
                    BootyHelper.GetBaseShowData(one.BootyAwardList.AwardItem[0])!,
                    Icon(one),
                    one.ConsumeItemCnt,
                    Ui.GetText(ID_LABEL_TJHF_LIMIT_BUY, $"{one.LimitBuyCnt - left}/{one.LimitBuyCnt}"),
                    Gone: left <= 0,
                    Have: Game.Have((uint)one.ConsumeItemID)
                ),
                () => Buy(one, left)
            );
        });
    }

    static string Icon(CSBlissExchangeCfgEntry goods) =>
        ItemConfigDataMgr.Instance.GetItemConfig((uint)goods.ConsumeItemID)?.IconName ?? "";

    /// <summary>As many as are left and the drops suffice for.</summary>
    static void Buy(CSBlissExchangeCfgEntry goods, int left)
    {
        if (Ui.Refuse(left <= 0, ID_TIPS_MENPAI_EXCHANGE_NO_CNT))
            return;
        long most = Math.Min(left, goods.ConsumeItemCnt > 0 ? Game.Have((uint)goods.ConsumeItemID) / goods.ConsumeItemCnt : left);
        if (Ui.Lacks((uint)goods.ConsumeItemID, goods.ConsumeItemCnt))
            return;
        Ui.Open<ShopBuyNewGoodsUI>(w =>
            w.InitUI(
                goods.BootyAwardList.AwardItem[0],
                (int)most,
                count => TJHFActivityNetMgr.Instance.BlissActExchangeReq(goods.ShopType, goods.GoodsID, count),
                ((uint)goods.ConsumeItemID, goods.ConsumeItemCnt)
            )
        );
    }
}
