/*
 * Runs one level of the ball game, from building the map, goal, ball and player to reporting the
 * result to MiniBattleSys. m_phase is the state that everything shares: the kick, the fixed step,
 * the goal trigger, the clock and the delayed callbacks each check it before they act. A kick
 * copies the corners of the aiming line and steers the ball along them, then leaves it to the
 * physics until it stops or meets the goal trigger. The ball class moves, draws and shrinks the
 * ball but knows nothing of rules. OnDestroy has to be called at the end, as timers and nodes are
 * held here.
 */
using static ResDef.LYXFFuncArg;

namespace GameLogic;

/// <summary>
/// The ball game: aim, kick, and let it come back from the walls
/// until it is in the goal, the balls are out or the time is over.
/// </summary>
public sealed class LvYinXfMiniBattleLogic
{
    /// <summary>
    /// KickSeconds is the wait between the start of the kick animation and the push. Beside and
    /// Behind set the player's model off from the spot, which is also where the ball lies.
    /// </summary>
    const float KickSeconds = 0.28f,
        CheerSeconds = 0.9f,
        Beside = 0.75f,
        Behind = 0.35f;
    const uint GoalEffect = 120001;

    /// <summary>
    /// A kick goes Aiming, Kicking, Guided, Rolling, then Kicking again while the ball shrinks, and
    /// back to Aiming. A ball that stops early skips Rolling. Over can come at any point and is
    /// never left, so delayed callbacks must check the phase first.
    /// </summary>
    enum Phase
    {
        Aiming,
        Kicking,
        Guided,
        Rolling,
        Over,
    }

    readonly LYXFLevelConfig m_levelConfig;
    readonly MiniBattleLevelMgr m_levelMgr = new();
    readonly Node m_spot;
    readonly MiniBattleActor m_playerActor;
    readonly MiniEffectObject m_line;
    readonly LvYinXfFootBall m_ball;
    readonly BoxColliderTriggerBehaviour m_goal;
    readonly List<GameTimer> m_timers = [];
    readonly List<Node> m_things = [];
    Vector3[] m_path = [];
    /// <summary>
    /// Index of the corner the ball is heading for; the one before it is where this stretch began,
    /// so it is never below 1 during a flight.
    /// </summary>
    int m_nextIndex;
    Phase m_phase;

    static LYXFConfigMgr Tables => LYXFConfigMgr.Instance;
    static Node Root => BattleSys.Instance.TransSceneRoot;

    public LvYinXfMiniBattleLogic(LYXFLevelConfig level)
    {
        m_levelConfig = level;
        (KicksLeft, TimeLeft) = (level.MaxFootBallCnt, level.Time);
        m_levelMgr.InitMap(level.MapID);
        var spot = new Vector3(level.PlayerSpawnX, 0, level.PlayerSpawnZ);
        m_spot = new("ActorRoot", BattleSys.Instance.TransActorRoot) { Position = spot };

        var things = Tables.GetSpecialObjCfgListByLevelID(level.LevelID);
        m_ball = new(
            things.Find(row => row.ObjType == (byte)LYXFSpecialObjType.LYXF_SPECIALOBJ_FOOTBALL)?.ModelID ?? 0,
            spot,
            level.DragForce
        );
        m_goal = MakeGoal(things.Find(row => row.ObjType == (byte)LYXFSpecialObjType.LYXF_SPECIALOBJ_GOALGATE));

        var me = Game.Me;
        // A female body reads entry 1 of the model parameter and anyone else entry 0, also when
        // there is no player, so the parameter has to hold both.
        int body = me?.BodyType == RoleBodyType.ROLE_BODY_FEMALE ? 1 : 0;
        m_playerActor = new(
            m_spot,
            me?.BodyType ?? RoleBodyType.ROLE_BODY_MALE,
            Tables.GetMultiFuncParam(LYXFARG_DEFAULT_MODELID)?[body] ?? 0,
            Tables.GetSingleFuncParam(LYXFARG_DEFAULT_WEAPONID)
        );
        m_playerActor.GoModel.LocalPosition = new(-Beside, 0, -Behind);
        m_line = new(Root, level.MaxRefractCnt, level.MaxLineLength, Tables.GetSingleFuncParam(LYXFARG_LOGICRAYLENGTH), m_ball.Radius);
        // One tick a second, so TimeLeft counts seconds.
        m_timers.Add(GameTimerMgr.Instance.CreateLoopTimer("LYXFEndGameTimer", 1, Tick));
    }

    public MiniBattleActor Player => m_playerActor;
    public int KicksLeft { get; private set; }
    public int Kicks => m_levelConfig.MaxFootBallCnt;
    public int TimeLeft { get; private set; }
    public bool IsGuide => m_levelConfig.IsGuide == 1;
    public bool CanKick => m_phase == Phase.Aiming && KicksLeft > 0;

    /// <summary>Posts and net stop the ball; what lies between them counts.</summary>
    BoxColliderTriggerBehaviour MakeGoal(LYXFSpecialObjConfig? row)
    {
        const float half = 1.5f,
            deep = 0.9f,
            post = 0.2f;
        var at = new Vector3(row?.SpawnX ?? 0, 0, row?.SpawnZ ?? 0);
        // Without a model the goal is merely not drawn; walls and trigger are still made.
        if (
            ModelConfigMgr.Instance.GetModelConfig(row?.ModelID ?? 0) is { } model
            && DResources.AllocGameObject(model.ModelFile, Root) is { } go
        )
        {
            go.LocalPosition = at;
            LevelItemVisual.Sort(go, isWater: false);
            m_things.Add(go);
        }
        foreach (float side in (ReadOnlySpan<float>)[-half, half])
            m_levelMgr.AddWall(at + new Vector3(side, 0, deep / 2), new(post, 0, deep));
        m_levelMgr.AddWall(at + new Vector3(0, 0, deep + post / 4), new(2 * half + post, 0, post / 2));
        // The trigger lies 0.9 * 0.62 = 0.558 behind the goal line and is 0.2 deep, so it begins
        // at 0.458. A ball of radius 0.3 touches it once its middle is about 0.16 past the line.
        // Its width of 3 - 0.8 = 2.2 keeps it clear of the posts.
        var center = new Node("CenterCollider", Root) { LocalPosition = at + new Vector3(0, 0, deep * 0.62f) };
        m_things.Add(center);
        var box = center.Add<BoxShape>();
        (box.Size, box.Trigger) = (new(2 * half - 4 * post, 4, post), true);
        var goal = center.Add<BoxColliderTriggerBehaviour>();
        goal.AddTriggerEnter(OnEnterGoalGateTrigger);
        return goal;
    }

    /// <summary>
    /// Every timer is kept so that OnDestroy can cancel it before its callback meets destroyed
    /// nodes.
    /// </summary>
    void After(float seconds, Action action) => m_timers.Add(GameTimerMgr.Instance.CreateOnceTimer("LYXFTimer", seconds, action));

    static void Play(SysEffectSoundID sound) => AudioSys.GameMgr.PlayUISoundEffect(sound);

    void Tick()
    {
        // The phase is tested first, so the clock stands still once the game is over and cannot
        // end it twice. With TimeLeft at 1, the next tick makes it 0 and the game is lost.
        if (m_phase == Phase.Over || --TimeLeft > 0)
            return;
        GameOver(false);
    }

    void GameOver(bool isSuccess)
    {
        m_phase = Phase.Over;
        m_line.Show(false);
        MiniBattleSys.Instance.OnGameOver(isSuccess);
    }

    void Aim() => m_line.UpdateLineTarget(m_ball.Spot, m_spot.Forward);

    // ---- the kick
    public void OnKickBall()
    {
        // Aiming with no kicks left happens only in a level that grants none, since Return ends
        // the game after the last one. In other phases CanKick stops the call.
        if (Ui.Refuse(KicksLeft <= 0 && m_phase == Phase.Aiming, ID_LYXF_NOKICK_LABEL_TEXT) || !CanKick)
            return;
        m_phase = Phase.Kicking;
        m_playerActor.IsCanRotate = false;
        m_playerActor.Animator.SetInteger(AnimatorParamDefine.SkillIndex, 1);
        After(KickSeconds, KickBallLogic);
    }

    void KickBallLogic()
    {
        // Reset before the phase check, so the animation parameter is cleared even if time ran out
        // during the run-up.
        m_playerActor.Animator.SetInteger(AnimatorParamDefine.SkillIndex, 0);
        if (m_phase != Phase.Kicking)
            return;
        KicksLeft--;
        GameEvent.Get<IBattleUI>().RefreshLYXFShootCnt((uint)Kicks, (uint)KicksLeft);
        // The line is not updated while Kicking, so it is brought up to date once more before its
        // corners are copied. At least two points are needed for a direction.
        Aim();
        m_path = [.. m_line.RefractPoints];
        m_line.Show(false);
        (m_phase, m_nextIndex) = (Phase.Guided, 1);
        // As triggers the obstacles do not push the ball away, and FollowPath alone turns it at
        // the corners.
        m_levelMgr.SetAllObstacleObjIsTrigger(true);
        m_ball.Kick(Vector3.Normalize(m_path[1] - m_path[0]) * m_levelConfig.ForePower);
        Play(SysEffectSoundID.SysSoundLYXFKickBall);
    }

    public void OnFixedUpdate()
    {
        if (m_phase == Phase.Aiming)
            Aim();
        // Before the checks below, which need this step's IsMoveStop.
        m_ball.OnFixedUpdate();
        if (m_phase == Phase.Guided)
            FollowPath();
        if (m_phase is Phase.Guided or Phase.Rolling && m_ball.IsMoveStop)
            Return();
    }

    /// <summary>It is exactly where the dots were: at each wall it is sent on to the next one.</summary>
    void FollowPath()
    {
        Vector3 from = m_path[m_nextIndex - 1],
            to = m_path[m_nextIndex];
        // Measuring from the last corner also catches a ball that has overshot. On a stretch of 4,
        // a ball at 3.9 goes on; at 4.2 it is put back on the corner and turned.
        if (Vector3.Distance(from, m_ball.Position) < Vector3.Distance(from, to))
            return;
        m_nextIndex++;
        // With three points, the ball turns at point 1 towards point 2, and at point 2 it is let
        // go.
        if (m_nextIndex < m_path.Length)
            m_ball.Turn(to, Vector3.Normalize(m_path[m_nextIndex] - to));
        else
        {
            // nothing more was foretold: it rolls on by itself
            m_ball.Turn(to, default);
            // From here on the obstacles have to be solid, as no corner is left to turn the ball.
            m_levelMgr.SetAllObstacleObjIsTrigger(false);
            m_phase = Phase.Rolling;
        }
        Play(SysEffectSoundID.SysSoundLYXFRefract);
    }

    /// <summary>It shrinks away and lies on its spot again. The last one lost ends the game, but not before.</summary>
    void Return()
    {
        // Kicking blocks a new kick during the shrinking and keeps the next fixed step from
        // calling Return again.
        m_phase = Phase.Kicking;
        m_levelMgr.SetAllObstacleObjIsTrigger(false);
        Play(SysEffectSoundID.SysSoundLYXFNotInGoal);
        m_ball.Shrink(() =>
        {
            // The clock may have ended the game while the ball shrank.
            if (m_phase != Phase.Kicking)
                return;
            if (KicksLeft < 1)
            {
                GameOver(false);
                return;
            }
            m_phase = Phase.Aiming;
            m_playerActor.IsCanRotate = true;
            m_line.Show(true);
            Play(SysEffectSoundID.SysSoundLYXFWhistle);
        });
    }

    void OnEnterGoalGateTrigger(Node other)
    {
        if (other != m_ball.Go || m_phase is not (Phase.Guided or Phase.Rolling))
            return;
        // Set at once and not after the cheer, so that neither the clock nor the ball coming to
        // rest can turn the goal into a loss.
        m_phase = Phase.Over;
        m_levelMgr.SetAllObstacleObjIsTrigger(false); // the net holds it
        m_ball.Catch();
        EffectSys.Instance.PlayCommonEffect(GoalEffect, m_goal.Node.Position, Vector3.UnitZ);
        Play(SysEffectSoundID.SysSoundLYXFCheer);
        After(CheerSeconds, () => GameOver(true));
    }

    public void OnDestroy()
    {
        // Timers go first, since their callbacks use what is destroyed below.
        foreach (var timer in m_timers)
            GameTimerMgr.Instance.DestroyTimer(timer);
        m_ball.OnDestroy();
        m_playerActor.Destroy();
        foreach (var thing in m_things)
            ZylUtil.SafeDestroy(thing);
        m_levelMgr.SafeDestroy();
        m_line.Destroy();
        ZylUtil.SafeDestroy(m_spot);
    }
}

/// <summary>The ball itself.</summary>
public sealed class LvYinXfFootBall
{
    const float Slow = 0.6f,
        ShrinkSeconds = 0.25f,
        RollDegrees = 160;
    const uint TrailEffect = 120002;

    readonly Body m_body;
    /// <summary>
    /// Null when the effect is missing, as m_picture is when the model or its "item" is; the ball
    /// then plays on without it.
    /// </summary>
    readonly Node? m_goTraceEffect;
    readonly SpriteView? m_picture;
    readonly Vector3 m_scale;
    float m_turned;

    public LvYinXfFootBall(uint modelID, Vector3 spot, float drag)
    {
        var model = ModelConfigMgr.Instance.GetModelConfig(modelID);
        Radius = model?.CapsuleRadius ?? 0.3f;
        // Raised by the radius so that the ball rests on the ground; the drawn node is lowered by
        // as much.
        Spot = spot with { Y = Radius };
        Go = new("Ball", BattleSys.Instance.TransActorRoot) { Position = Spot };
        var shape = Go.Add<CapsuleShape>();
        (shape.Radius, shape.Height) = (Radius, 2 * Radius);
        Go.Add<CapsuleColliderBehaviour>();
        m_body = Go.Add<Body>();
        (m_body.Drag, m_body.Gravity, m_body.FreezeY) = (drag, false, true);
        // rows are drawn longer than columns, and the picture allows for it
        var stretched = new Node("Look", Go) { LocalScale = new(1, 1, DMoveUtil.ActorPosScale), LocalPosition = new(0, -Radius, 0) };
        if (model != null && DResources.AllocGameObject(model.ModelFile, stretched) is { } look)
            m_picture = look.Find("item")?.Below<SpriteView>();
        m_scale = Go.LocalScale;
        // At rest until Kick. The trail has to stay last in here, because a missing effect leaves
        // the constructor early.
        IsMoveStop = true;
        if (
            CommonEffectConfigMgr.Instance.GetCommonEffectConfig(TrailEffect) is not { } trail
            || DResources.AllocGameObject(trail.EffectPath, Go) is not { } trace
        )
            return;
        (trace.LocalPosition, trace.LocalScale, trace.Active) = (default, new(trail.Scale), false);
        m_goTraceEffect = trace;
    }

    public Node Go { get; }
    public Vector3 Spot { get; }
    public float Radius { get; }
    public Vector3 Position => Go.Position;
    public bool IsMoveStop { get; private set; }

    public void Kick(Vector3 force)
    {
        m_body.Push(force);
        IsMoveStop = false;
        m_goTraceEffect?.Show(true);
    }

    /// <param name="way">default: as before.</param>
    public void Turn(Vector3 at, Vector3 way)
    {
        Go.Position = at;
        // Only the direction changes; the speed lost to drag so far stays lost.
        if (way != default)
            m_body.Velocity = way * m_body.Velocity.Length();
    }

    public void Catch() => m_body.Velocity *= 0.08f;

    public void OnFixedUpdate()
    {
        float speed = m_body.Velocity.Length();
        // Drag alone would let the ball creep on for long, so a speed of 0.6 or less counts as
        // stopped. A kick has to be faster than that.
        if (!IsMoveStop && speed <= Slow)
        {
            IsMoveStop = true;
            m_goTraceEffect?.Show(false);
        }
        if (m_picture == null)
            return;
        // Rolling right turns the picture clockwise: at speed 5 and a step of 0.02 seconds, by 5 *
        // 160 * 0.02 = 16 degrees. With no sideways speed the sign is 0 and it does not turn.
        m_turned -= MathF.Sign(m_body.Velocity.X) * speed * RollDegrees * Time.FixedStep;
        m_picture.Node.LocalEuler = new(0, 0, m_turned);
        // Taken anew each step, because the drawing order depends on Z, which changes as the ball
        // rolls.
        m_picture.Order = LevelHelper.GetOder(LevelHelper.GetSceneItemBaseOrderByZ(Position.Z, DMoveUtil.ActorPosScale)) + 1;
    }

    public void Shrink(Action back)
    {
        // Halted first, or it would drift on while it shrinks.
        m_body.Velocity = default;
        m_goTraceEffect?.Show(false);
        Tween
            .Run(Go, ShrinkSeconds, t => Go.LocalScale = m_scale * (1 - t))
            .Then(() =>
            {
                (Go.Position, Go.LocalScale) = (Spot, m_scale);
                // Called only when the ball is back on its spot at full size, so the caller may
                // allow the next kick right away.
                back();
            });
    }

    public void OnDestroy() => ZylUtil.SafeDestroy(Go);
}
