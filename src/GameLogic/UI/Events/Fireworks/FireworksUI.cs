using static GameLogic.UiCaptions;
using static ResDef.ColorQuality;

namespace GameLogic;

public sealed class FireworksUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IFireworksUI_Event.ShowFireworksUI, () => Ui.Open<FireworksUI>());
        On(IFireworksUI_Event.ShowFireworksGetGoodsUI, () => Ui.Open<FireworksGetGoodsUI>());
        On(IFireworksUI_Event.ShowFireworksChanceUI, () => Ui.Open<FireworksChanceUI>());
    }
}

/// <summary>Rockets rise from the bank, one after the other, and open where their prizes hang.</summary>
public sealed partial class FireworksUI() : SceneWindow(Mood.Fireworks)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageFireworksBtn", FuncType.FUNC_TYPE_FIREWORKS_CELEBRATION, Door.Ask(IFireworksUI_Event.ShowFireworksUI))
        {
            ShowIf = () => Game.IsOpenOrLingers(ActivityType.ACTIVITY_TYPE_YANHUA),
            RedIf = () => FireworksDataMgr.Instance.CheckCanOperate(),
            Hears = [IActorLogicEvent_Event.OnMainPlayerEquipChange, IFireworksUI_Event.FireworksDataChange],
            Chimes = true,
        };

    const ActivityType Activity = ActivityType.ACTIVITY_TYPE_YANHUA;
    const float Between = 0.17f,
        Flight = 0.5f,
        Afterglow = 0.9f,
        WickSize = 100,
        WickFoot = 74;

    /// <summary>Where the trails end; the best prize first.</summary>
    static readonly Vector2[] s_spots =
    [
        new(0, 130),
        new(-92, 278),
        new(104, 286),
        new(-232, 202),
        new(222, 216),
        new(-214, 44),
        new(230, 52),
        new(-86, -56),
        new(98, -62),
    ];
    static readonly Vector2 s_ground = new(0, -250);
    static readonly ColorQuality[] s_colours =
    [
        COLOR_CHEN,
        COLOR_LAN,
        COLOR_HONG,
        COLOR_ZI,
        COLOR_LV,
        COLOR_LV,
        COLOR_LAN,
        COLOR_HONG,
        COLOR_ZI,
    ];

    uint m_group = 1;

    static FireworksDataMgr Data => FireworksDataMgr.Instance;
    static FireworksNetMgr Requests => FireworksNetMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(
            IFireworksUI_Event.FireworksDataChange,
            IFireworksUI_Event.OnNotifyOptionData,
            IActorLogicEvent_Event.OnMainPlayerEquipChange
        );
        On(ICommUI_Event.OnActivityOpenChg, CountDown);
    }

    protected override void OnCreate()
    {
        new Who(5813).Stand(m_wick, WickSize, WickFoot, -180);
        m_textSay.Set(Translate("火我点，愿你许。|I light it. You wish."));
        m_group = Data.GetNowShowGroup();
        m_foot.Remember(Activity);
        m_foot.Promise(Translate("每十支必有稀有，六十支之内必得大奖|One in ten is rare; the grand prize comes within sixty"));
        CountDown();
    }

    void CountDown() => m_textTime.CountDown(Activity, TimeLeft.Chinese);

    public override void Refresh()
    {
        m_eggs.Fill(Data.Cells.Take(s_spots.Length), (egg, cell, i) =>
        {
            egg.Draw(cell, s_colours[i]);
            egg.Root.MoveTo(s_spots[i].X, s_spots[i].Y);
            egg.Root.LocalScale = i == 0 ? new(1.6f, 1.6f, 1) : Vector3.One;
        });
        m_textSvrTotalFireNum.Set(Data.SvrTotalItemCnt);
        m_textOwnFireNum.Set(Data.PlayerItemCnt);
        DrawBoxes();
        string icon = Data.GetIconName();
        m_imgTotalFireIcon.Set(icon);
        m_textTotalFireNum.Set(Data.Held);
        m_dotGet.Show(Data.CheckCanGetItem());
        m_odds.Set(new("quest", Ui.GetText(ID_LABEL_FIREWORKS_CHANCE), GameEvent.Get<IFireworksUI>().ShowFireworksChanceUI));
        m_foot.Set(new(Data.Item, 0, 0, 0, Data.Multiple), "放{0}支|Light {0}", null, Light);
    }

    // ---- boxes
    void DrawBoxes()
    {
        uint open = Data.GetNowMaxGroup();
        m_group = Math.Clamp(m_group, 1, open);
        var stages = Data.GetYanHuaActStageBootyCfgEntryList(m_group);
        m_boxes.Fill(stages, (box, stage, i) => box.Draw(stage, i == stages.Count - 1));
        m_imgProgress.Fill = StepBar.Reached(
            [.. stages.Select(stage => new StepBox(stage.SvrTarget, stage.BootyList, false, () => { }))],
            Data.SvrTotalItemCnt
        );
        m_btnLeft.Show(m_group > 1);
        m_btnRight.Show(m_group < open);
        m_dotLeft.Show(Data.CheckIsleftOfRightRed(m_group, true));
        m_dotRight.Show(Data.CheckIsleftOfRightRed(m_group, false));
    }

    void OnClickLeftBtn() => Turn(-1);

    void OnClickRightBtn() => Turn(1);

    void Turn(int by)
    {
        m_group = (uint)(m_group + by);
        DrawBoxes();
    }

    void OnClickGetFireBtn()
    {
        if (!Ui.Refuse(!Game.IsOpen(Activity), ID_LABEL_FIREWORKS_ACTIVITY_FINISH))
            GameEvent.Get<IFireworksUI>().ShowFireworksGetGoodsUI();
    }

    // ---- the sky
    void Light(uint count)
    {
        if (Ui.Refuse(!Game.IsOpen(Activity), ID_LABEL_FIREWORKS_ACTIVITY_FINISH))
            return;
        if (Ui.Refuse(Data.Held < count, ID_LABEL_FIREWORKS_ITEM_NOT_ENOUGH))
            GameEvent.Get<IFireworksUI>().ShowFireworksGetGoodsUI();
        else
            Requests.YanHuaActChouJiangReq(count, reply =>
                m_foot.Play(Show(reply.ChouJiangHitCellList), () => m_foot.ShowPrizes(reply.BootyList, count))
            );
    }

    IEnumerable<float> Show(CSYanHuaChouJiangHitCellList hit)
    {
        var cells = Data.Cells.ToList();
        int[] hits =
        [
            .. hit
                .HitCellID.Take((int)hit.HitCellCnt)
                .Select(id => cells.FindIndex(cell => cell.CellID == id))
                .Where(i => i >= 0 && i < m_eggs.Count),
        ];
        m_rockets.Fill(hits.Length, (_, _) => { });
        for (int i = 0; i < hits.Length; i++)
        {
            RunSteps(Rise(m_rockets[i], hits[i]));
            yield return Between;
        }
        yield return Flight + Afterglow;
    }

    IEnumerable<float> Rise(FireworkRocket rocket, int to)
    {
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundRocket);
        rocket.Fly(s_ground, s_spots[to], Flight);
        yield return Flight;
        rocket.End();
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundBloom);
        m_eggs[to].Burst();
    }
}

/// <summary>A light on its way up.</summary>
public sealed partial class FireworkRocket : UIWindowWidget
{
    const uint Rocket = 240170;

    internal void Fly(Vector2 from, Vector2 to, float seconds)
    {
        // straight up first, then over to its place, as its trail runs
        var bend = new Vector2(to.X * 0.2f, (from.Y + to.Y) / 2);
        Root.MoveTo(from.X, from.Y);
        SetEffect(Root, Rocket);
        Tween
            .Run(Root, seconds, t =>
            {
                var at = Vector2.Lerp(Vector2.Lerp(from, bend, t), Vector2.Lerp(bend, to, t), t);
                Root.MoveTo(at.X, at.Y);
            })
            .Ease(Ease.OutQuad);
    }

    internal void End() => SetEffect(Root, 0u);
}

/// <summary>One of the prizes in the sky. Some are the player's to choose.</summary>
public sealed partial class EggItem : UIWindowWidget
{
    /// <summary>The others follow in the order of their colours.</summary>
    const uint Green = 240171;

    uint m_burst;

    static FireworksDataMgr Data => FireworksDataMgr.Instance;

    internal void Draw(CSYanHuaActCellEntry cell, ColorQuality colour)
    {
        var prize = Data.Prize(cell);
        var what = prize == null ? null : BootyHelper.GetBaseShowData(prize);
        m_imgBloom.SetQuality("bloom", colour);
        m_burst = Green + (uint)(colour - COLOR_LV);
        m_imgIcon.Set(what?.Icon ?? "plus");
        m_textNum.SetOrHide(what?.Num > 1 ? ItemCard.Count(what) : null);
        m_goSwitch.Show(cell.IsOptional != 0 && what != null);
        Click(
            cell.IsOptional != 0 ? () => Choose(cell)
            : prize != null ? () => Ui.ShowItem(prize)
            : null
        );
    }

    /// <summary>The window tells the first thing of what was chosen; the server wants to know which offer that is.</summary>
    static void Choose(CSYanHuaActCellEntry cell)
    {
        var offers = cell.OptionalBootyList.Take(cell.OptionalBootyCnt).ToList();
        if (offers.Count == 0)
            return;
        var (chosen, all) = (
            new BootyAwardListArray(),
            new BootyAwardListArray { BootyAwardListArr = [.. offers.Select(offer => offer.BootyList)] }
        );
        if (offers.Find(offer => offer.BootyID == Data.GetOptionBootyId(cell.CellID)) is { } now)
            chosen.BootyAwardListArr.Add(now.BootyList);
        GameEvent
            .Get<ICommUI>()
            .ShowCommonOptionalUI(
                chosen,
                all,
                new()
                {
                    action = (_, item) =>
                    {
                        if (offers.Find(offer => offer.BootyList.AwardItem is [var first, ..] && first.AwardItemID == item) is { } wanted)
                            FireworksNetMgr.Instance.OnYanHuaActOptionalBootyReq(cell.CellID, wanted.BootyID);
                    },
                },
                cell.CellID
            );
    }

    internal void Burst()
    {
        SetEffect(m_tfBurst, 0u);
        SetEffect(m_tfBurst, m_burst);
        Tween.Run(m_imgBloom.Node, 0.7f, t => m_imgBloom.Node.LocalScale = new(1.5f - 0.5f * t, 1.5f - 0.5f * t, 1)).Ease(Ease.OutCubic);
    }
}

/// <summary>It opens once the town and the player have both lit enough; until then it tells what is missing.</summary>
public sealed partial class StageBoxItem : UIWindowWidget
{
    static FireworksDataMgr Data => FireworksDataMgr.Instance;

    internal void Draw(CSYanHuaActStageBootyCfgEntry stage, bool last)
    {
        var state = Data.GetStageRewardState(stage);
        bool taken = state == FireworksRewardState.HasGet,
            ready = state == FireworksRewardState.NotGet;
        m_imgBox.Set(last ? "chest-royal" : "chest");
        m_imgBox.Gray(taken);
        m_goAwarded.Show(taken);
        m_goReady.Show(ready);
        m_dot.Show(ready);
        m_textTown.Set(Goal(Translate($"全城 {stage.SvrTarget}|Town {stage.SvrTarget}"), taken || Data.SvrTotalItemCnt >= stage.SvrTarget));
        m_textPerson.Set(
            Goal(Translate($"自己 {stage.PersonalTarget}|You {stage.PersonalTarget}"), taken || Data.PlayerItemCnt >= stage.PersonalTarget)
        );
        m_goBox.Click(
            ready
                ? () => FireworksNetMgr.Instance.YanHuaActStageAwardReq(stage.PersonalTarget)
                : () => Ui.Open<AwardTipUI>(tip => tip.Init(stage.BootyList, How(stage)))
        );
    }

    static string How(CSYanHuaActStageBootyCfgEntry stage) =>
        Translate(
            $"全城 {Data.SvrTotalItemCnt}/{stage.SvrTarget}　自己 {Data.PlayerItemCnt}/{stage.PersonalTarget}|"
                + $"Town {Data.SvrTotalItemCnt}/{stage.SvrTarget}   You {Data.PlayerItemCnt}/{stage.PersonalTarget}"
        );

    static string Goal(string words, bool reached) => reached ? $"<color=#86f0a4>{words}</color>" : words;
}

/// <summary>What hangs in the sky, and how surely it comes down.</summary>
public sealed class FireworksChanceUI() : ChancesWindow(Mood.Lanterns, new(5813, 1.15f))
{
    public override void Refresh()
    {
        var night = FireworksDataMgr.Instance;
        Say(Translate("我只管往上放。|I only see to the way up."));
        Draw(
            night
                .Cells.Select(cell => (Prize: night.Prize(cell), cell.ShowRate))
                .Where(cell => cell.Prize != null)
                .Select(cell => (BootyHelper.GetBaseShowData(cell.Prize!), cell.ShowRate))
        );
        Tell(("", Ui.GetText(ID_LABEL_FIREWORKS_INTRODUCE_CONTENT)));
    }
}
