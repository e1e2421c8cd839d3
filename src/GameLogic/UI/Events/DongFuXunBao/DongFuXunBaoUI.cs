using static GameLogic.UiCaptions;

namespace GameLogic;

public sealed class DongFuXunBaoUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IDongFuXunBaoUI_Event.ShowDongFuXunBaoUI, () => Ui.Open<DongFuXunBaoUI>());
        On(IDongFuXunBaoUI_Event.ShowDongFuXunBaoBuyGiftUI, () => Ui.Open<DongFuXunBaoBuyGiftUI>());
        On(IDongFuXunBaoUI_Event.ShowDongFuXunBaoFinalAwardChooseUI, () => Ui.Open<DongFuXunBaoFinalAwardChooseUI>());
        On(IDongFuXunBaoUI_Event.ShowDongFuXunBaoGetGiftUI, () => Ui.Open<DongFuXunBaoGetGiftUI>());
        On(IDongFuXunBaoUI_Event.ShowDongFuXunBaoTimesGiftUI, () => Ui.Open<DongFuXunBaoTimesGiftUI>());
        On(IDongFuXunBaoUI_Event.ShowDongFuXunBaoAwardPreViewUI, () => Ui.Open<DongFuXunBaoAwardPreViewUI>());
    }
}

/// <summary>The ground breaks cell by cell, until the treasure and the way down lie open.</summary>
public sealed partial class DongFuXunBaoUI() : SceneWindow(Mood.Dig, GoldAndDiamonds)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageDongFuXunBaoBtn", FuncType.FUNC_TYPE_CAVE_TREASURE, Door.Ask(IDongFuXunBaoUI_Event.ShowDongFuXunBaoUI))
        {
            ShowIf = () => Game.IsOpenOrLingers(ActivityType.ACTIVITY_TYPE_CAVE_TREASURE),
            RedIf = () => DongFuXunBaoDataMgr.Instance is var caves && (caves.RefreshRedPoint() || caves.HasFreeGift()),
            Hears = [IDongFuXunBaoUI_Event.DongFuXunBaoDataChange],
            Chimes = true,
        };

    const int PerRow = 5;
    const float Step = 111,
        Swing = 0.13f,
        Strike = 0.07f,
        Pause = 0.06f,
        Look = 0.5f;
    const uint Crumbs = 205401,
        Broken = 205402,
        Found = 205403;

    int m_digging = -1;

    static DongFuXunBaoDataMgr Data => DongFuXunBaoDataMgr.Instance;
    static DongFuXunBaoNetMgr Requests => DongFuXunBaoNetMgr.Instance;
    static IDongFuXunBaoUI Windows => GameEvent.Get<IDongFuXunBaoUI>();

    protected override void RegisterEvent()
    {
        RefreshOn(IDongFuXunBaoUI_Event.DongFuXunBaoDataChange, IActorLogicEvent_Event.OnMainPlayerEquipChange);
        On(IDongFuXunBaoUI_Event.RefereshRewardList, play =>
        {
            // only fresh ground comes down
            if (play && Data.LastFinalPoolId == 0 && !Data.PoolDataList.Any())
                RunSteps(UiMotion.Deal([.. m_cells.Select(cell => cell.Root)], 0.02f));
        });
    }

    protected override void OnCreate()
    {
        new Who(5822, 0.95f).Stand(m_keeper, 100, 62, Who.ToTheRight);
        UiMotion.Breathe(m_btnChoose.Node);
        m_textTimer.CountDownToClosing(ActivityType.ACTIVITY_TYPE_CAVE_TREASURE);
    }

    static string Says
    {
        get
        {
            if (Data.CurFinalPoolID == 0)
                return "地底下什么都有。你先说想要什么，我再睡会儿。|Everything lies down there. Say what you want, and I shall nap.";
            if (Data.IsOpenFinalAward)
                return "挖到了？那底下还有一洞，更安静。|Found it? There is another cave below. Quieter, too.";
            if (Game.Have(Data.ItemID) < Data.ItemCnt)
                return "镐子钝了就去借。动静小一点。|Blunt picks can be swapped for others. Quietly, please.";
            return "随便敲，哪一格都行。我听着呢。|Knock wherever you like. I am listening. With my eyes shut.";
        }
    }

    public override void Refresh()
    {
        // the ground tells first
        if (m_digging >= 0)
            return;
        m_textSay.Set(Translate(Says));
        m_cells.Fill(Data.CellCount, (cell, i) => cell.SetValue(i, () => OnClickCell(i)));
        m_btnChoose.Show(Data.CurFinalPoolID == 0);
        DrawAim();
        m_textCave.Set(ID_LABEL_DONFXUNBAO_TURNING_TIMES, Data.CurrTurningTimes);
        m_textOpenGiftTimes.Set(ID_LABEL_DONFXUNBAO_OPEN_GIFT_TIMES, Data.OpenGiftTimes);
        m_steps.Set(
            [
                .. Data.GetTimesGiftListCfg()
                    .Select(gift => new StepBox(gift.OpenCnt, gift.BootyList, Data.IsReceived(gift.OpenCnt), () =>
                        Requests.DongFuXunBaoOpenCountAwardReq(false, gift.OpenCnt)
                    )),
            ],
            Data.OpenGiftTimes
        );
        m_textPropCount.Set(Game.Have(Data.ItemID));
        m_textEach.Set(ID_LABEL_DONFXUNBAO_COMSUMPTION_PER_OPEN, Data.ItemCnt);
        m_ways.Fill(
            (Way[])
                [
                    new("scroll", Translate("洞里有|Finds"), Windows.ShowDongFuXunBaoAwardPreViewUI),
                    new("quest", Translate("做事换|Tasks"), Windows.ShowDongFuXunBaoGetGiftUI, Data.CanTakeTask()),
                ],
            (cell, way) => cell.Set(way)
        );
        m_more.Fill(
            (Way[])
                [
                    new("shop", Translate("镐子摊|For Hire"), Windows.ShowDongFuXunBaoBuyGiftUI, Data.HasFreeGift()),
                    new("gift", Translate("累计礼|Gifts"), Windows.ShowDongFuXunBaoTimesGiftUI, Data.CouldReceive()),
                ],
            (cell, way) => cell.Set(way)
        );
    }

    void DrawAim()
    {
        var aim = Data.IsOpenFinalAward ? null : Data.GetCSBootyAwardByPoolID();
        var shown = aim == null ? null : BootyHelper.GetBaseShowData(aim);
        m_imgAim.SetQuality("orb", shown?.Quality ?? ResDef.ColorQuality.COLOR_BAI);
        m_imgAimIcon.Set(shown?.Icon ?? "map");
        m_textAimNum.SetOrHide(shown?.Num > 1 ? ItemCard.Count(shown) : null);
        m_textAim.Set(shown?.ItemName ?? Translate(Data.IsOpenFinalAward ? "已经挖到|Found" : "还没说|Not chosen"));
        SetEffect(m_tfAim, shown == null ? 0 : CommonEffectID.EffectDongFuXunBaoEnterNextTurning);
    }

    void OnClickHelpBtn() => Ui.ShowRule(ID_LABEL_DONFXUNBAO_OPEN_RULE);

    void OnClickPropBtn() => Windows.ShowDongFuXunBaoBuyGiftUI();

    void OnClickChooseBtn() => Windows.ShowDongFuXunBaoFinalAwardChooseUI();

    void OnClickSelectGiftBtn()
    {
        if (!Data.IsOpenFinalAward && m_digging < 0)
            Windows.ShowDongFuXunBaoFinalAwardChooseUI();
    }

    void OnClickCell(int cell)
    {
        if (Data.CurFinalPoolID == 0 || m_digging >= 0)
            return;
        if (Data.GetCell(cell) is { } open)
        {
            if (open.IsFianlPrize != 0)
                Requests.DongFuXunBaoEnterNextRountReq();
            else if (Data.GetAwardOf(open) is { } award)
                Ui.ShowItem(award);
            return;
        }
        if (Data.IsOpenFinalAward)
            return;
        if (Game.Have(Data.ItemID) < Data.ItemCnt)
        {
            Ui.Lacks(Data.ItemID, Data.ItemCnt);
            Windows.ShowDongFuXunBaoGetGiftUI();
            return;
        }
        m_digging = cell;
        Requests.DongFuXunBaoOpenPrizeReq((uint)cell, won =>
        {
            if (won != null && Visible)
                RunSteps(Dig(cell, won));
            else
            {
                m_digging = -1;
                RefreshLater();
                Ui.ShowAwards(won);
            }
        });
    }

    /// <summary>Two strokes: the first cracks the ground, the second breaks it.</summary>
    IEnumerable<float> Dig(int cell, CSBootyAwardList won)
    {
        using var quiet = Ui.HoldTopEffects();
        var (x, y) = ((cell % PerRow - PerRow / 2) * Step, (PerRow / 2 - cell / PerRow) * Step);
        try
        {
            m_tfHit.MoveTo(x, y);
            m_imgPick.MoveTo(x + 34, y + 30);
            m_imgPick.Show(true);
            for (int stroke = 0; stroke < 2; stroke++)
            {
                Tween.Value(m_imgPick.Node, 0, -58, Swing, z => m_imgPick.Node.LocalEuler = new(0, 0, z)).Ease(Engine.Ease.OutCubic).Real();
                yield return Swing;
                Tween.Value(m_imgPick.Node, -58, 34, Strike, z => m_imgPick.Node.LocalEuler = new(0, 0, z)).Real();
                yield return Strike;
                AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundDefaultHit);
                Burst(stroke == 0 ? Crumbs : Broken);
                m_cells[cell].Crack();
                yield return Pause;
            }
            m_imgPick.Show(false);
            m_cells[cell].SetValue(cell, () => OnClickCell(cell));
            m_cells[cell].Reveal();
            if (Data.GetCell(cell)?.IsFianlPrize == 1)
            {
                AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundTakeCardOneReward);
                Burst(Found);
                yield return Look;
            }
            yield return Look;
        }
        finally
        {
            m_imgPick.Show(false);
            m_digging = -1;
            RefreshLater();
            Ui.ShowAwards(won);
        }
    }

    void Burst(uint effect)
    {
        SetEffect(m_tfHit, 0u);
        SetEffect(m_tfHit, effect);
    }
}

/// <summary>One cell of the ground: whole, cracked, or open with what lay in it.</summary>
public sealed partial class DongFuXunBaoItem : UIWindowWidget
{
    const int Kinds = 3;

    static DongFuXunBaoDataMgr Data => DongFuXunBaoDataMgr.Instance;

    static readonly Color s_past = UICommonCfg.ParseColor("7a6484");

    public void SetValue(int cellId, Action click)
    {
        var open = Data.GetCell(cellId);
        bool way = open?.IsFianlPrize == 1;
        m_imgEarth.Set($"earth-{(cellId * 7 + cellId / 3 + (int)Data.CurrTurningTimes) % Kinds + 1}");
        m_imgEarth.Show(open == null);
        m_imgEarth.Color = Data.IsOpenFinalAward ? s_past : new(1, 1, 1);
        m_goCrack.Show(false);
        m_goWay.Show(way);
        SetEffect(m_goWay, way ? (uint)CommonEffectID.EffectDongFuXunBaoEnterNextTurning : 0);
        var award = open == null || way ? null : Data.GetAwardOf(open);
        m_goFind.Show(award != null);
        if (award != null)
        {
            var shown = BootyHelper.GetBaseShowData(award);
            m_imgOrb.SetQuality("orb", shown.Quality);
            m_imgIcon.Set(shown.Icon);
            m_textNum.SetOrHide(shown.Num > 1 ? ItemCard.Count(shown) : null);
        }
        Click(click);
    }

    public void Crack() => m_goCrack.Show(true);

    /// <summary>What lay there comes up into the light.</summary>
    public void Reveal()
    {
        foreach (var found in (Node[])[m_goFind, m_goWay])
            Tween.Run(found, 0.34f, t => found.LocalScale = new(Vector2.One * (t + 0.4f * MathF.Sin(t * MathF.PI)), 1)).Real();
    }
}
