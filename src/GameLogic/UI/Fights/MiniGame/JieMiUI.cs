/*
 * Shows a grid of walkways that the player turns until a path joins the start cell to the end
 * cell, against a countdown. InitLevelData reads the level into a board, fills the tiles and
 * starts the timer; turning and walking rely on the m_cfg and m_board it sets. A click goes
 * through Turn to the board, which works out its links anew, and ShowLinks then paints the tiles
 * and looks for a finished way. A finished way, a spent timer and GameOver all pass through End,
 * which stops play before the result is shown. JieMiControll opens and closes this window and the
 * tower window on events.
 */
namespace GameLogic;

public sealed class JieMiControll : UiController
{
    public override void RegUIMessage()
    {
        On(IJieMiUI_Event.ShowJieMiUI, level => Ui.Open<JieMiUI>(window => window.InitLevelData(level)));
        On(IJieMiUI_Event.JiMiGameOver, (_, _) => Ui.Close<JieMiUI>());
        On(IJieMiUI_Event.ShowTowerUI, level => Ui.Open<TowerUI>(window => window.InitLevel(level)));
        On(IJieMiUI_Event.TowerGameOver, (_, _) => Ui.Close<TowerUI>());
    }
}

/// <summary>Turn the walkways until they lead from one bank to whoever calls at the other, before the dam breaks.</summary>
public sealed partial class JieMiUI() : SceneWindow(Mood.Lake with { Air = Mood.Breeze })
{
    // NormalTime stands in when the level gives a time below 1.
    const int NormalTime = 60,
        HurryFrom = 10;
    // BoomSeconds is the whole length of the explosion, with SecondBang a moment inside it. Tall
    // is a share of the cell size, and Words is the farthest the call may stand from the middle,
    // to either side.
    const float StepSeconds = 0.45f,
        BoomSeconds = 1.5f,
        SecondBang = 0.5f,
        Tall = 0.62f,
        FadeSeconds = 0.25f,
        Words = 215;

    static readonly Color s_calm = UICommonCfg.ParseColor("ffe9a6"),
        s_hurry = UICommonCfg.ParseColor("ff8a7a");

    JieMiConfig? m_cfg;
    JieMiBoard? m_board;
    GameTimer? m_gameTimer;
    int m_lastTime,
        m_totalTime;
    // Raised in End. From then on turns, further endings, the calling loop and the question in
    // Dismiss are all shut off.
    bool m_isGameOver;

    public override bool HoldsNews => true;

    protected override void RegisterEvent() => On(IChannelMiniGameLogic_Event.OnMiniGameOver, GameOver);

    protected override void OnCreate() => GameEvent.Get<ICommUI>().CloseLoadingUI();

    protected override void OnDestroy() => GameTimerMgr.Instance.DestroyTimer(m_gameTimer);

    public void InitLevelData(uint levelID)
    {
        // An unknown level or an unreadable board leaves m_board null, which Dismiss takes as a
        // sign to close without asking.
        if (JieMiConfigMgr.Instance.GetJieMiConfig(levelID) is not { } cfg || JieMiBoard.Read(cfg) is not { } board)
            return;
        (m_cfg, m_board) = (cfg, board);
        // Both start equal, so the bar starts full; the total stays at 1 or more and can be
        // divided by.
        m_lastTime = m_totalTime = cfg.Time < 1 ? NormalTime : cfg.Time;
        // Tile i and box i share one index, row by row from the top left, so Turn(i) reaches the
        // same cell on the board and on the screen.
        m_tiles.Fill(board.Boxes, (tile, box, i) =>
        {
            tile.Init(box, cfg.Size, At(i));
            tile.Click(() => Turn(i));
        });
        Stand(m_hero, m_goPlayerIcon, cfg.StartIndex);
        m_hero.UpdateMainPlayerModel();
        Stand(m_pet, m_goEnd, cfg.EndIndex);
        if (JieMiConfigMgr.Instance.TryGetPetModelID(out uint pet))
            m_pet.UpdateMonsterModel(pet, true);
        m_textSaveMe.Set(ID_LABEL_QDXYX_SAVE_ME);
        float at = At(cfg.EndIndex).X;
        // The shift is relative to the end cell. With that cell at 300 it is 215 - 300 = -85; at
        // 100 it is 0.
        m_goCall.MoveTo(Math.Clamp(at, -Words, Words) - at, 0); // his words stay on the screen
        m_gameTimer = GameTimerMgr.Instance.CreateLoopTimer("JieMiLastTime", 1, Tick);
        ShowTime();
        RunSteps(Call());
        // Comes last because the board may be joined as dealt: ShowLinks then calls End, which
        // needs the timer to exist in order to stop it.
        ShowLinks();
    }

    /// <summary>From the middle of the board.</summary>
    Vector2 At(int index) =>
        new((index % m_cfg!.Col - (m_cfg.Col - 1) / 2f) * m_cfg.Size, ((m_cfg.Row - 1) / 2f - index / m_cfg.Col) * m_cfg.Size);

    void Stand(UIActorWidget figure, Node spot, int index)
    {
        // With 4 columns, 3 rows and a size of 100, index 5 is column 1, row 1, and lies at (-50,
        // 0). Lower rows have a smaller y.
        var at = At(index);
        spot.MoveTo(at.X, at.Y);
        figure.ChangeScale(m_cfg!.Size * Tall);
        figure.ChangeLocalPos(new(0, -m_cfg.Size * 0.3f, 300));
        // The figures stand on top of tiles that must still take clicks.
        figure.Root.LetTouchesThrough();
        spot.LetTouchesThrough();
    }

    void Turn(int index)
    {
        if (m_isGameOver)
            return;
        // The board goes first: it raises CurRollDir in the box that the tile shares, and the tile
        // reads its target angle from there.
        m_board!.Turn(index);
        m_tiles[index].Turn();
        ShowLinks();
    }

    void ShowLinks()
    {
        for (int i = 0; i < m_tiles.Count; i++)
            m_tiles[i].SetItemLinkState(m_board!.IsLinked(i));
        // The board leaves Way empty until start and end are joined.
        if (m_board!.Way.Count == 0)
            return;
        // Ends play before the walk, so that neither a click nor the timer can change or cut short
        // the way that Walk is reading.
        End();
        m_textSaveMe.Set(ID_LABEL_QDXYX_YOU_COME_WARRIOR);
        RunSteps(Walk());
    }

    /// <summary>Whichever way it ends first is how it ended.</summary>
    void End()
    {
        m_isGameOver = true;
        GameTimerMgr.Instance.DestroyTimer(m_gameTimer);
    }

    IEnumerable<float> Walk()
    {
        // Call may have faded the bubble out just now, and the new words in it must be seen.
        m_goCall.Need<Group>().Alpha = 1;
        m_hero.SetBool(AnimatorParamDefine.Moving, true);
        // Begins at 1 because each step leads from the cell before. A way of 5 cells is 4 steps,
        // or 1.8 seconds.
        for (int i = 1; i < m_board!.Way.Count; i++)
        {
            var (from, to) = (At(m_board.Way[i - 1]), At(m_board.Way[i]));
            // A step straight up or down keeps the last heading.
            if (from.X != to.X)
                m_hero.ChangeRotaY(to.X > from.X ? 120 : -120);
            Tween.Run(m_goPlayerIcon, StepSeconds, t => m_goPlayerIcon.MoveTo(float.Lerp(from.X, to.X, t), float.Lerp(from.Y, to.Y, t)));
            yield return StepSeconds;
        }
        m_hero.SetBool(AnimatorParamDefine.Moving, false);
        ShowMiniGameResult(true);
    }

    // ---- time
    void Tick()
    {
        m_lastTime--;
        ShowTime();
        // The zero is shown before the game ends. End destroys the looping timer, so the explosion
        // is started once.
        if (m_lastTime > 0)
            return;
        End();
        RunSteps(Boom());
    }

    void ShowTime()
    {
        m_imgProgress.Fill = Ui.Ratio(m_lastTime, m_totalTime);
        m_textLastTime.Set(Ui.GetText(ID_LABEL_BIANSHEN_TIME, m_lastTime));
        m_textLastTime.Color = m_lastTime <= HurryFrom ? s_hurry : s_calm;
    }

    IEnumerable<float> Boom()
    {
        const uint burst = 154;
        SetEffect(m_tfEffectBoom, burst);
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundJieMiBaoZha2);
        yield return SecondBang;
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundJieMiBaoDefeat);
        // The rest of the whole: 1.5 - 0.5 leaves 1 second before the result.
        yield return BoomSeconds - SecondBang;
        ShowMiniGameResult(false);
    }

    /// <summary>Somebody calls, draws breath, and calls again.</summary>
    IEnumerable<float> Call()
    {
        var cfg = JieMiConfigMgr.Instance;
        // Missing settings fall back to 3 seconds seen, 2 hidden and normal speed. Speed is a
        // divisor, so zero or less becomes 1; a speed of 2 halves the fade to 0.125 seconds.
        float seen = cfg.TryGetDuration(out int duration) ? duration : 3,
            hidden = cfg.TryGetInverval(out int interval) ? interval : 2,
            speed = cfg.TryGetFadeOutTime(out float faster) && faster > 0 ? faster : 1;
        var bubble = m_goCall.Need<Group>();
        while (!m_isGameOver)
        {
            yield return seen;
            // The game may have ended during the wait, and the bubble must then stay visible.
            if (m_isGameOver)
                break;
            // A fade already under way when the game ends jumps to full, or it would hide the
            // hero's welcome.
            Tween.Value(m_goCall, 1, 0, FadeSeconds / speed, alpha => bubble.Alpha = m_isGameOver ? 1 : alpha);
            yield return hidden;
            // Starts from the present alpha, not from 0, since Walk may have made the bubble
            // visible meanwhile.
            Tween.Value(m_goCall, bubble.Alpha, 1, FadeSeconds / speed, alpha => bubble.Alpha = alpha);
        }
    }

    // ---- the end
    /// <summary>He gives up, or whatever surrounds the game has ended.</summary>
    public void GameOver(bool isSuccess)
    {
        if (m_isGameOver)
            return;
        End();
        // A success from outside shows its result at once, as there may be no joined way to walk.
        if (isSuccess)
            ShowMiniGameResult(true);
        else
            RunSteps(Boom());
    }

    // The second callback shows the result again as a success, and callbacks made from then on
    // report true. The first and third both report JiMiGameOver and differ in its second value.
    void ShowMiniGameResult(bool isSuccess) =>
        GameEvent
            .Get<IChannelMiniGameUI>()
            .ShowMiniGameResult(
                isSuccess,
                () => GameEvent.Get<IJieMiUI>().JiMiGameOver(isSuccess, false),
                () => ShowMiniGameResult(true),
                () => GameEvent.Get<IJieMiUI>().JiMiGameOver(isSuccess, true)
            );

    // Without a board it closes at once, during play it asks first, and after the end it does
    // nothing because a result is already on its way.
    public override void Dismiss()
    {
        if (m_board == null)
            GameEvent.Get<IJieMiUI>().JiMiGameOver(false, false);
        else if (!m_isGameOver)
            Ui.Confirm(
                UiCaptions.Translate("现在放弃，这关就算没过。|Give up now, and this stage is lost."),
                () => GameOver(false),
                "JieMiUIExitGame"
            );
    }
}

/// <summary>A walkway. Only it turns, not the water below.</summary>
public sealed partial class JieMiUIBoxItem : UIWindowWidget
{
    /// <summary>
    /// Drawn is the size at which a tile has scale 1, so a cell of 90 gives 0.75.
    /// </summary>
    const float Drawn = 120,
        TurnSeconds = 0.12f;

    /// <summary>
    /// Indexed by the number of JieMiBoxType, so the rows must keep the order of that enum.
    /// </summary>
    static readonly (string Dark, string Lit)[] s_roads =
    [
        ("ysmg_lj_14", "ysmg_lj_14"),
        ("ysmg_lj_12", "ysmg_lj_11"),
        ("ysmg_lj_04", "ysmg_lj_03"),
        ("ysmg_lj_10", "ysmg_lj_09"),
        ("ysmg_lj_06", "ysmg_lj_05"),
        ("ysmg_lj_08", "ysmg_lj_07"),
    ];

    JieMiBoxData m_curBoxData = null!;
    /// <summary>
    /// null means not painted yet, so the first call of SetItemLinkState sets a picture whether the
    /// tile is linked or not.
    /// </summary>
    bool? m_isLink;

    public void Init(JieMiBoxData box, int size, Vector2 at)
    {
        (m_curBoxData, m_isLink) = (box, null);
        Root.LocalScale = new(size / Drawn, size / Drawn, 1);
        Root.MoveTo(at.X, at.Y);
        m_imgRoad.Node.LocalEuler = new(0, 0, Angle);
    }

    /// <summary>
    /// Negative because the board counts clockwise. CurRollDir is not wrapped, so the fourth turn
    /// runs from -270 to -360 instead of spinning back.
    /// </summary>
    float Angle => -90 * m_curBoxData.CurRollDir;

    public void Turn()
    {
        // The box has been turned already: this is the angle to arrive at, and 90 more is where
        // the picture still stands.
        float to = Angle;
        Tween.Value(m_imgRoad.Node, to + 90, to, TurnSeconds, angle => m_imgRoad.Node.LocalEuler = new(0, 0, angle));
    }

    public void SetItemLinkState(bool isLink)
    {
        if (m_isLink == isLink)
            return;
        m_isLink = isLink;
        // The type comes from a digit of the level data and can lie beyond the table; the picture
        // is then left alone.
        if ((int)m_curBoxData.BoxType < s_roads.Length)
            m_imgRoad.Set(isLink ? s_roads[(int)m_curBoxData.BoxType].Lit : s_roads[(int)m_curBoxData.BoxType].Dark);
    }
}
