using static GameLogic.UiCaptions;
using static ResDef.LeagueMazeEventType;

namespace GameLogic;

/// <summary>The present floor. One touch on a stone is a step, a blow, or whatever the stone is for.</summary>
public sealed partial class LeagueMazeMainUI() : SceneWindow(Mood.Stars, Steps)
{
    const int Steps =
            1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_LEAGUE_SCORE | 1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_LEAGUE_MAZE_STEP,
        ShownLines = 2;
    const float Across = 95,
        Down = 65,
        Tall = 42,
        WalkSeconds = 0.25f,
        BlowSeconds = 0.16f;

    static LeagueDataMgr Data => LeagueDataMgr.Instance;
    static LeagueNetMgr Requests => LeagueNetMgr.Instance;
    static ILeagueUI Windows => GameEvent.Get<ILeagueUI>();

    readonly Dictionary<(int Row, int Column), MazeSlotBase> m_at = [];
    Vector2 m_middle;
    uint m_floor;
    ulong m_partner;
    bool m_strikes;

    protected override void RegisterEvent()
    {
        RefreshOn(ILeagueUI_Event.OnLeagueMazeMapDataChg, ILeagueUI_Event.OnLeagueMazeRoleDataChg);
        On(ILeagueUI_Event.OnLeaveLeague, Close);
        On(ICommUI_Event.OnActivityOpenChg, () =>
        {
            if (!Game.IsOpen(ActivityType.ACTIVITY_TYPE_LEAGUE_MAZE))
                Close();
        });
        On(ILeagueUI_Event.OnLeagueMazeRoleDataChg, () =>
        {
            if (!Data.HadMazeMapData())
                Close(); // a new week has begun
        });
        On(ILeagueUI_Event.OnLeagueMazeMapFin, last =>
        {
            if (last)
                SetEffect(m_tfFin, CommonEffectID.EffectGetRewardUI);
        });
        On(IXianYuanMainUI_Event.UpdatXianYuanRoleModel, look =>
        {
            if (look.RoleID != m_partner)
                return;
            m_mate.UpdatePlayerModel((RoleBodyType)look.BodyType, (uint)look.ClothID, (uint)look.WeaponID, wingID: look.WingID);
            Stand(m_mate); // somebody new is as large as he was made
        });
    }

    protected override void OnCreate()
    {
        m_me.UpdateMainPlayerModel();
        foreach (var figure in (UIActorWidget[])[m_me, m_mate])
        {
            Stand(figure);
            figure.Root.LetTouchesThrough();
        }
        m_btnBuffs.Set(new("battle-badge", Translate("加持|Boosts"), Windows.ShowLeagueMazeBuffUI));
        m_btnLog.Set(new("book", Translate("记录|Log"), Windows.ShowLeagueMazeLogUI));
        m_btnPrizes.Set(new("chest", Translate("奖励|Prizes"), () => Ui.Open<LeagueMazeAwardUI>()));
        m_btnRules.Set(new("quest", Translate("规则|Rules"), () => Ui.ShowRule(ID_LABEL_LEAGUE_MAZE_RULE)));
        if (Data.GetPlayerMazeData(0) is { RandEventCnt: > 0 })
            Windows.ShowLeagueMazeMultyEventUI(); // he left before he chose
        m_textTime.CountDown(LeagueDataMgr.MazeEnd, TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, TimeLeft.Chinese));
    }

    static void Stand(UIActorWidget figure)
    {
        figure.ChangeScale(Tall);
        figure.ChangeLocalPos(new(0, -40, 300));
        figure.ChangeRotaY(-165);
    }

    public override void Refresh()
    {
        if (Data.GetLeagueMazeMapData() is not { } map || Data.GetPlayerMazeData(0) is not { } own)
            return;
        SetTitle(Ui.GetText(ID_LABEL_LEAGUE_MAZE_DIFFCULT_FLOOR, map.Diffculty, map.Floor));
        bool isNew = m_floor != map.Floor;
        m_floor = map.Floor;
        // the lower ones cover the edges of those above
        LeagueMazePointEntry[] cells = [.. map.GridList.Take(map.GridCnt).OrderBy(cell => cell.YPoint).ThenBy(cell => cell.XPoint)];
        if (isNew)
            m_middle = new(
                (cells.Min(cell => Place(cell).X) + cells.Max(cell => Place(cell).X)) / 2,
                (cells.Min(cell => Place(cell).Y) + cells.Max(cell => Place(cell).Y)) / 2
            );
        m_at.Clear();
        m_slots.Fill(cells, (slot, cell) =>
        {
            m_at[(cell.YPoint, cell.XPoint)] = slot;
            var at = Place(cell) - m_middle;
            slot.Root.MoveTo(at.X, at.Y);
            slot.Draw(cell, own, () => Touch(slot, cell));
        });
        ShowWalkers(map, own, isNew);
        m_team.Fill(map.PlayerList.Take(map.PlayerCnt), (item, one) => item.Init(one));
        m_lines.Fill(map.LogList.Take(map.LogCnt).Reverse().Take(ShownLines), (line, entry) => line.Init(entry));
        m_goPedlar.Show(Data.IsMazeShopOpen);
        m_textPedlar.CountDown(Data.IsMazeShopOpen ? Data.GetMazeShopEndTime() : null, TimeLeft.Auto, RefreshLater);
        m_btnPedlar.Set(new("shop", MazeText.Pedlar, Windows.ShowLeagueMazeShopUI, Data.CheckMazeShopShow()));
    }

    static Vector2 Place(LeagueMazePointEntry cell) => Place(cell.YPoint, cell.XPoint);

    static Vector2 Place(int row, int column) => new(column * Across + (row % 2 == 0 ? Across / 2 : 0), -row * Down);

    void ShowWalkers(LeagueMazeMapEntry map, LeagueMazePlayerEntry own, bool atOnce)
    {
        Walk(m_me, own, atOnce);
        var other = map.PlayerList.Take(map.PlayerCnt).FirstOrDefault(one => one.RoleID != own.RoleID);
        m_mate.Show(other != null);
        if (other == null)
            return;
        Walk(m_mate, other, atOnce);
        if (m_partner == other.RoleID)
            return;
        m_partner = other.RoleID;
        XianYuanNetMgr.Instance.RoleModelInfoReq(m_partner);
    }

    void Walk(UIActorWidget figure, LeagueMazePlayerEntry who, bool atOnce)
    {
        var box = figure.Root.Need<UiBox>();
        var (from, to) = (box.Moved, Place(who.YPoint, who.XPoint) - m_middle + new Vector2(0, 34));
        if (atOnce)
            figure.Root.MoveTo(to.X, to.Y);
        else if (from != to)
            Tween.Run(figure.Root, WalkSeconds, t => box.Moved = Vector2.Lerp(from, to, t));
    }

    // ---- what a touch does
    void Touch(MazeSlotBase slot, LeagueMazePointEntry cell)
    {
        if (m_strikes || Data.IsMazeGoReq)
            return;
        var type = (LeagueMazeEventType)(LeagueConfigMgr.Instance.GetLeagueMazeEventConfig(cell.EventID)?.EventType ?? 0);
        bool walked = cell.Status == (byte)MazeSlotStatus.Walked;
        if (walked && type == LEAGUE_MAZE_EVENT_BOSS)
        {
            if (Data.GetPlayerMazeData(0)?.RecvBossAward == 0)
                Requests.LeagueMazeRecvBossAwardReq();
            else if (!Data.IsLastFloor)
                Requests.LeagueMazeEnterFloorReq();
        }
        else if (walked && type == LEAGUE_MAZE_DISCOUNT_SHOP && Data.IsMazeShopOpen)
            Windows.ShowLeagueMazeShopUI();
        else if (walked)
            Requests.LeagueMazeGoReq(cell.XPoint, cell.YPoint);
        else if (cell.Status == (byte)MazeSlotStatus.Active && Data.CheckStepEnough())
        {
            if (type is LEAGUE_MAZE_EVENT_MONSTER or LEAGUE_MAZE_EVENT_BOSS)
                RunSteps(Strike(slot, cell));
            else
                Requests.LeagueMazeGoReq(cell.XPoint, cell.YPoint);
        }
    }

    /// <summary>He leaps at whoever stands there, and back again.</summary>
    IEnumerable<float> Strike(MazeSlotBase slot, LeagueMazePointEntry cell)
    {
        m_strikes = true;
        try
        {
            var box = m_me.Root.Need<UiBox>();
            var (from, to) = (box.Moved, Vector2.Lerp(box.Moved, Place(cell) - m_middle, 0.6f));
            Tween.Run(m_me.Root, BlowSeconds, t => box.Moved = Vector2.Lerp(from, to, t));
            yield return BlowSeconds;
            slot.Shake();
            AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundDefaultHit);
            Tween.Run(m_me.Root, BlowSeconds, t => box.Moved = Vector2.Lerp(to, from, t));
            yield return BlowSeconds;
        }
        finally
        {
            m_strikes = false;
        }
        Requests.LeagueMazeGoReq(cell.XPoint, cell.YPoint);
    }
}

/// <summary>One stone: what lies on it, or who stands in the way.</summary>
public sealed partial class MazeSlotBase : UIWindowWidget
{
    const float Large = 1.25f,
        ShakeSeconds = 0.3f,
        Above = 54,
        Wide = 7;
    const string Gate = "stone-gate",
        Light = "f4ecd8";

    static readonly Color s_fog = UICommonCfg.ParseColor("6a6488"),
        s_clear = new(1, 1, 1),
        s_weak = UICommonCfg.ParseColor("a8f0b0"),
        s_strong = UICommonCfg.ParseColor("ffb0a0");

    public void Draw(LeagueMazePointEntry cell, LeagueMazePlayerEntry own, Action touch)
    {
        var row = LeagueConfigMgr.Instance.GetLeagueMazeEventConfig(cell.EventID);
        var (type, status) = ((LeagueMazeEventType)(row?.EventType ?? 0), (MazeSlotStatus)cell.Status);
        bool boss = type == LEAGUE_MAZE_EVENT_BOSS,
            isBeaten = boss && status == MazeSlotStatus.Walked;
        m_imgTile.Color = status == MazeSlotStatus.Fog && !boss ? s_fog : s_clear;
        m_imgTile.Set(
            cell.XPoint == own.XPoint && cell.YPoint == own.YPoint ? "hex-own"
            : boss ? "hex-boss"
            : status switch
            {
                MazeSlotStatus.Fog => "hex-fog",
                MazeSlotStatus.Walked => "hex-walked",
                _ => row?.Icon[1] ?? "hex-way",
            }
        );
        // a beaten boss leaves a chest, and behind it the gate
        string icon = "";
        if (isBeaten && own.RecvBossAward == 0)
            icon = "chest-royal";
        else if (isBeaten)
            icon = LeagueDataMgr.Instance.IsLastFloor ? "" : Gate;
        else if (boss || status == MazeSlotStatus.Active || type == LEAGUE_MAZE_DISCOUNT_SHOP && LeagueDataMgr.Instance.IsMazeShopOpen)
            icon = row?.Icon[0] ?? "";
        m_imgIcon.Show(icon != "");
        if (icon != "")
            m_imgIcon.Set(icon);
        m_imgIcon.Node.LocalScale = new(boss ? Large : 1);
        m_goDone.Show(isBeaten && icon == "");
        m_goCan.Show(isBeaten && icon != "");
        m_textFight.SetOrHide(
            cell.Param > 0 && type is LEAGUE_MAZE_EVENT_MONSTER or LEAGUE_MAZE_EVENT_BOSS
                ? TextConfigMgr.Instance.GetThousandFormatStr((ulong)cell.Param)
                : null
        );
        m_textFight.Color = own.Fight >= cell.Param ? s_weak : s_strong;
        var here = LeagueDataMgr
            .Instance.GetLeagueMazeMapData()
            ?.PlayerList.FirstOrDefault(one => one.XPoint == cell.XPoint && one.YPoint == cell.YPoint && one.RoleID != 0);
        m_textDesc.FitMin = Ui.SmallestName;
        m_textDesc.SetOrHide(
            here != null ? Ui.SafeName(LeagueDataMgr.Instance.FindMember(here.RoleID)?.RoleBaseData.RoleName ?? "")
            : icon == Gate ? Ui.GetText(ID_LABEL_LEAGUE_MAZE_TELEPORT, Light)
            : icon == "" || isBeaten ? null
            : type == LEAGUE_MAZE_DISCOUNT_SHOP && LeagueDataMgr.Instance.IsMazeShopOpen ? MazeText.Pedlar
            : row?.Desc
        );
        m_textDesc.Node.MoveTo(0, m_textFight.Node.Active ? Above : 0); // one of the two stands below the picture
        if (row != null && m_textDesc.Node.Get<TextOutline>() is { } outline)
            outline.Color = UICommonCfg.ParseColor(row.OutLineColor);
        Click(status == MazeSlotStatus.Fog ? null : touch);
    }

    public void Shake()
    {
        var box = m_imgIcon.Node.Need<UiBox>();
        Tween.Run(Root, ShakeSeconds, t => box.Moved = new(Wide * MathF.Sin(t * 6 * MathF.PI) * (1 - t), 0));
    }
}

/// <summary>One of the two.</summary>
public sealed partial class MazeTeammateItem : UIWindowWidget
{
    public void Init(LeagueMazePlayerEntry data)
    {
        m_textFight.Set(TextConfigMgr.Instance.GetThousandFormatStr(data.Fight));
        m_textStep.Set(data.Step);
        if (LeagueDataMgr.Instance.FindMember(data.RoleID)?.RoleBaseData is not { } who)
            return;
        m_textTitle.Set(Ui.SafeName(who.RoleName));
        m_head.SetValue(who, false, 0);
        m_head.BinkAction(() =>
        {
            if (!Ui.Refuse(ActorHelper.IsSelfRoleId(who.RoleID), ID_LABLE_CHAT_CLICK_SELF_TIPS))
                GameEvent.Get<IChatUI>().ShowPlayerDetail(who.RoleID, who.RoleName, (uint)who.WorldID);
        });
    }
}

public sealed partial class MazeLogItem : UIWindowWidget
{
    public void Init(LeagueMazeLogEntry entry) =>
        m_textLog.Set(
            LeagueConfigMgr.Instance.GetLeagueMazeEventConfig(entry.EventID) is { } row
                ? TextConfigMgr.Fill(
                    row.Log,
                    TimeUtil.GetSpanTimeFormat(entry.Time),
                    Ui.SafeName(LeagueDataMgr.Instance.FindMember(entry.RoleID)?.RoleBaseData.RoleName ?? "")
                )
                : ""
        );
}

static class MazeText
{
    /// <summary>With what he takes off his prices.</summary>
    public static string Pedlar =>
        Translate("货郎|Pedlar") + (LeagueDataMgr.Instance.GetMazeShopDiscount() is > 0 and var tenths ? $" -{(10 - tenths) * 10}%" : "");

    /// <summary>"全体战力提升10%"</summary>
    public static string Gain(LeagueMazeEventConfig row, int count = 1)
    {
        string amount = $"{(row.Param[0] == 1 ? "+" : "-")}{row.Param[1] * count:0.##}";
        string who = row.Param[2] == 1 ? "" : Translate("两人|Both, ");
        return (LeagueMazeEventType)row.EventType switch
        {
            LEAGUE_MAZE_STEP => $"{who}{Translate("步数|Steps")} {amount}",
            LEAGUE_MAZE_EVENT_FIGHT_FIX => $"{who}{Translate("战力|Power")} {amount}",
            LEAGUE_MAZE_EVENT_FIGHT_RATE => $"{who}{Translate("战力|Power")} {amount}%",
            _ => "",
        };
    }
}
