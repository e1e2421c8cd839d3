namespace GameLogic;

public enum CameraShakeType
{
    eOpenDoor = 1,
    eUnderAtk = 2,
    eCritHit = 3,
    eCritHit2 = 4,
    eCritHit3 = 5,
    eCritHit4 = 6,
}

/// <summary>The camera of the battle: follows this player, shakes, and is off outside battles.</summary>
public sealed class CameraMgr
{
    const int BaseWidth = 11;

    /// <summary>In runner modes the hero stands near the lower edge.</summary>
    const float RunnerAhead = 2.6f;

    /// <summary>Shares of half the picture: a boss is seen up to below his bar, the hero stays above the stick, unless he leaves the line that he defends.</summary>
    const float BossRoom = 0.8f,
        HeroRoom = 0.45f,
        LineRoom = 0.92f,
        AdvancedHeroRoom = 0.75f,
        TurnSpeed = 6;

    static readonly int[] s_shakes = [.. Enumerable.Range(1, 6).Select(i => NameId.Of("shake" + i))];

    readonly CameraSmooth m_smooth = new();
    readonly Node m_trans;
    readonly Vector3 m_originalPos;
    readonly Animator? m_ani;
    GameActor? m_controllActor;
    float m_widthLimit,
        m_ahead;

    public CameraMgr(Node go)
    {
        m_trans = go;
        m_originalPos = go.LocalPosition;
        Camera = go.Below<Camera>();
        m_ani = go.Below<Animator>();
        go.Active = false;
    }

    public Camera? Camera { get; }

    /// <summary>How it shakes.</summary>
    public IEnumerable<string> Clips => m_ani?.Controller?.Files ?? [];

    /// <summary>A way along the picture, as one in the world: what goes up must be seen to go up.</summary>
    public Vector3 Upright(Vector3 way) => Camera?.Node.DirToWorld(way) ?? way;

    public void SetControllActor(GameActor actor) => m_controllActor = actor;

    public void OnPlayerDestroy(GamePlayer player)
    {
        if (ReferenceEquals(m_controllActor, player))
            m_controllActor = null;
    }

    /// <summary>Fixed view, without a target to follow.</summary>
    public void LookAt(Vector3 place) => m_trans.LocalPosition = m_originalPos + place;

    public void SetWidthLimit(float widthLimit) => m_widthLimit = Math.Max(0, widthLimit);

    public void UpdateCamera()
    {
        if (m_controllActor == null)
            return;
        float ahead = BattleSys.Instance.IsIslandAdventure ? RunnerAhead : AheadOf(m_controllActor.Position.Z);
        m_ahead += Math.Clamp(ahead - m_ahead, -TurnSpeed * GameTime.deltaTime, TurnSpeed * GameTime.deltaTime);
        m_smooth.SmootFollowCamera(m_trans, m_controllActor.GoModel, m_widthLimit, m_ahead);
        StayOnMap();
    }

    /// <summary>Camera shift that keeps the whole boss in view, or the line that nobody may cross.</summary>
    float AheadOf(float hero)
    {
        if (Camera == null || BattleCoreUtil.CurrBattle?.Context.actorMgr.GetAllActors() is not { } actors)
            return 0;
        float half = Camera.HalfHeight * (float)DMoveUtil.ActorPosScale,
            ahead = 0;
        if (BattleSys.Instance.GetLevelMgr().DefendedLine is { } line)
            return Math.Clamp(line + half * LineRoom - hero, -half * AdvancedHeroRoom, 0);
        foreach (var actor in actors)
            if (!actor.IsDied && (actor.IsBoss() || actor.IsWorldBoss()) && ActorManager.Instance.GetActorByEntity(actor) is { } boss)
                ahead = Math.Max(ahead, boss.Position.Z + boss.Display.GetHpBarHeight() - hero - half * BossRoom);
        return Math.Min(ahead, half * HeroRoom);
    }

    /// <summary>On a tall screen the map ends before the picture does.</summary>
    void StayOnMap()
    {
        if (Camera == null || BattleSys.Instance.GetLevelMgr().GroundHalfLength is not (> 0 and var edge))
            return;
        float above = Engine.Screen.Height - Camera.ToScreen(new(0, 0, edge)).Y,
            below = Camera.ToScreen(new(0, 0, -edge)).Y;
        float pixels = above > 0 ? -above : Math.Max(0, below);
        m_trans.Position += new Vector3(0, 0, pixels * 2 * Camera.HalfHeight / Engine.Screen.Height * (float)DMoveUtil.ActorPosScale);
    }

    public void Shake(CameraShakeType type) =>
        m_ani?.Trigger(s_shakes[type is >= CameraShakeType.eOpenDoor and <= CameraShakeType.eCritHit4 ? (int)type - 1 : 0]);

    /// <summary>Hordes want to be seen coming.</summary>
    static int GetBaseWidth() =>
        BattleSys.Instance.IsYiJieShouChao
            ? (int)BeastTideConfigMgr.Instance.GetBeastTideParam(BeastTideParam.BEAST_TIDE_CAMERA_SIZE)
            : BaseWidth;

    public void OnEnterBattle()
    {
        m_trans.Active = true;
        if (Camera == null)
            return;
        Camera.HalfHeight = Math.Max(1, UISys.DesignSceneScale) * GetBaseWidth(); // a tall screen sees as much of both sides
        UISys.WorldCamera = Camera;
    }

    public void OnLeaveBattle()
    {
        m_trans.Active = false;
        m_trans.LocalPosition = m_originalPos;
        m_ahead = 0;
        UISys.WorldCamera = null;
    }
}

/// <summary>Moves the camera before all that is placed by it.</summary>
public sealed class CameraFirstLateUpdate : BaseLogicSys<CameraFirstLateUpdate>
{
    public override void OnLateUpdate() => BattleSys.Instance.CameraMgr.UpdateCamera();
}
