namespace GameLogic;

/// <summary>How the skill editor's camera keeps to somebody.</summary>
public class EditorCameraFollowBase(EditorGameCamera ownCamera)
{
    protected readonly EditorGameCamera m_ownCamera = ownCamera;
    protected GameActor? m_followActor;

    public virtual void LateUpdate() { }

    public virtual void ResetFollow() { }

    public virtual void ProcessDrag(Vector2 angle) { }

    public virtual void ProcessZoom(float delta) { }

    public void SetFollowActor(GameActor? actor) => m_followActor = actor;
}

/// <summary>Turns around whoever it follows. Angles are degrees, distances units of the world.</summary>
public sealed class EditorCameraFollow(EditorGameCamera ownCamera) : EditorCameraFollowBase(ownCamera)
{
    const float Height = 1.5f,
        GroundProbe = 0.5f,
        LowestPlace = 0.2f;

    readonly EditorOrbit m_orbit = new();

    public Vector3 CameraLookAtPositon => m_followActor == null ? default : m_followActor.Position + new Vector3(0, Height, 0);

    static int CameraLineCollider => 1 << (GameLayer.WalkerLayer & 31);

    public override void LateUpdate()
    {
        if (m_followActor == null)
            return;
        var seen = CameraLookAtPositon;
        var at = m_orbit.Place(seen);
        // far away and low it would look up through the floor
        m_ownCamera.CameraTrans.Position = at with { Y = Math.Max(at.Y, LowestPlace) };
        m_ownCamera.CameraTrans.LookAt(seen);
    }

    public override void ResetFollow() => m_orbit.Reset();

    public override void ProcessDrag(Vector2 angle) => Handle(angle, 0);

    public override void ProcessZoom(float delta) => Handle(default, delta);

    void Handle(Vector2 drag, float scroll)
    {
        if (m_followActor == null)
            return;
        var at = m_ownCamera.CameraTrans.Position;
        bool rests = at.Y <= CameraLookAtPositon.Y && DPhysics.LinecastCheck(at, at - new Vector3(0, GroundProbe, 0), CameraLineCollider);
        m_orbit.Turn(drag, scroll, rests, Engine.Time.RealDelta);
    }
}

/// <summary>Where an orbit camera stands, from drags and turns of the wheel alone.</summary>
public sealed class EditorOrbit
{
    const float Nearest = 2.8f,
        Farthest = 30,
        SpeedX = 0.4f,
        SpeedY = 0.24f,
        Smoothing = 0.02f,
        Lowest = -30,
        Highest = 60,
        Round = 360;

    float m_yawSpeed,
        m_pitchSpeed;

    /// <summary>Where it is turning to.</summary>
    public float Yaw { get; private set; }
    public float Pitch { get; private set; }

    /// <summary>How far it has come.</summary>
    public float YawNow { get; private set; }
    public float PitchNow { get; private set; }
    public float Distance { get; private set; }

    public void Reset() => Distance = Math.Clamp(5, Nearest, Farthest);

    public Vector3 Place(Vector3 seen) =>
        seen
        + Vector3.Transform(new(0, 0, -Distance), Quaternion.CreateFromYawPitchRoll(YawNow * MathF.PI / 180, PitchNow * MathF.PI / 180, 0));

    /// <param name="rests">It lies on the ground below what it looks at, and can sink no deeper.</param>
    /// <param name="delta">Seconds since the last frame; 0: it turns at once.</param>
    public void Turn(Vector2 drag, float scroll, bool rests, float delta)
    {
        Yaw += drag.X * SpeedX;
        if (!rests || drag.Y < 0)
            Pitch = Clamp(Pitch - drag.Y * SpeedY, Lowest);
        YawNow = Ease(YawNow, Yaw, ref m_yawSpeed, delta);
        PitchNow = Ease(PitchNow, Pitch, ref m_pitchSpeed, delta);
        while (Math.Abs(YawNow) > Round)
        {
            float back = Round * Math.Sign(YawNow);
            (YawNow, Yaw) = (YawNow - back, Yaw - back);
        }
        PitchNow = Clamp(PitchNow, rests ? Pitch : Lowest);
        Distance = Math.Clamp(Distance - scroll, Nearest, Farthest);
    }

    static float Ease(float from, float to, ref float speed, float delta) =>
        delta > 0 ? Calc.SmoothDamp(from, to, ref speed, Smoothing, delta) : to;

    static float Clamp(float angle, float lowest) => Math.Clamp(angle % Round, lowest, Highest);
}
