namespace GameLogic;

/// <summary>The stick: appears where the finger comes down, and hides nobody while it rests; keys steer beside it.</summary>
public partial class TouchMove : UIWindowWidget, IUICtrlMove
{
    const float ButtonDist = 50,
        DeadZone = 10,
        KeyZone = 0.01f,
        Resting = 0.22f,
        Held = 0.7f;

    readonly ZylVector2 m_moveScreenDir = new(),
        m_keyMoveScreenDir = new();
    Vector2 m_moveTouchCenterPos;
    int? m_moveTouchFingerId;
    bool m_keyControl;

    /// <summary>Whenever the player lets it go.</summary>
    public Action? OnPointUpAction { get; set; }

    protected override void RegisterEvent() => On(IBattleLogic_Event.BreakTouchMove, DoMovePointUp);

    protected override void OnCreate()
    {
        if (Root.Get<Graphic>() == null)
            Root.Add<UiTouch>();
        var touches = Root.Need<PointerEvents>();
        touches.Add(PointerKind.Down, OnPointDown);
        touches.Add(PointerKind.Up, p =>
        {
            if (p.Id == m_moveTouchFingerId)
                LetGo();
        });
        InPutSys.Instance.MoveCtrlUI = this;
        ShowArrow(false);
        Fade(Resting);
    }

    void Fade(float alpha) => m_imgTouchBG.Node.Need<Group>().Alpha = alpha;

    protected override void OnDestroy()
    {
        if (InPutSys.Instance.MoveCtrlUI == this)
            InPutSys.Instance.MoveCtrlUI = null;
    }

    void ShowArrow(bool shown) => m_arrow.Active = shown;

    Vector2 Local(Pointer p)
    {
        var at = Root.ToLocal(UISys.Mgr.Camera.ToWorld(new(p.Position, UISys.Mgr.Canvas.PlaneDistance)));
        return new(at.X, at.Y);
    }

    static Pointer? Find(int id)
    {
        foreach (var p in Engine.Input.Pointers)
            if (p.Id == id)
                return p;
        return null;
    }

    /// <summary>One finger drives the stick, the others do not matter.</summary>
    void OnPointDown(Pointer p)
    {
        if (m_moveTouchFingerId is { } id && id != p.Id && Find(id) != null)
            return;
        m_moveTouchFingerId = p.Id;
        m_moveTouchCenterPos = Local(p);
        m_imgTouchBG.MoveTo(0, 0);
        var rest = m_imgTouchBG.Node.LocalPosition;
        m_imgTouchBG.MoveTo(m_moveTouchCenterPos.X - rest.X, m_moveTouchCenterPos.Y - rest.Y);
        m_moveScreenDir.SetZero();
        Fade(Held);
        GameEvent.Get<IBattleLogic>().StartTouchMove();
    }

    void DoMovePointUp()
    {
        m_moveTouchFingerId = null;
        m_imgTouchBG.MoveTo(0, 0);
        m_touchButton.MoveTo(0, 0);
        m_moveScreenDir.SetZero();
        ShowArrow(false);
        Fade(Resting);
        InPutSys.Instance.OnUIManualStop();
    }

    void LetGo()
    {
        DoMovePointUp();
        OnPointUpAction?.Invoke();
    }

    protected override void OnUpdate()
    {
        if (m_moveTouchFingerId is { } id)
        {
            if (Find(id) is { } finger)
                Steer(m_moveScreenDir, Local(finger) - m_moveTouchCenterPos);
            else
                LetGo();
        }
        UpdateKeyMove();
    }

    void Steer(ZylVector2 dir, Vector2 drag)
    {
        var knob = Aim(dir, drag);
        m_touchButton.MoveTo(knob.X, BattleCoreSys.Instance.OnlyMoveLeftRight() ? 0 : knob.Y);
        bool steers = !dir.IsZero();
        ShowArrow(steers);
        if (steers)
            m_arrow.LocalEuler = new(0, 0, MathF.Atan2(-drag.X, drag.Y) * 180 / MathF.PI);
    }

    /// <summary>Where the knob stands; small movements along one axis do not count.</summary>
    internal static Vector2 Aim(ZylVector2 dir, Vector2 drag)
    {
        float length = drag.Length();
        var knob = length > ButtonDist ? drag * (ButtonDist / length) : drag;
        dir.Set(Math.Abs(drag.X) >= DeadZone ? knob.X : 0, Math.Abs(drag.Y) >= DeadZone ? knob.Y : 0);
        return knob;
    }

    void UpdateKeyMove()
    {
        float h = JoyStickMgr.Instance.GetAxis("Horizontal"),
            v = JoyStickMgr.Instance.GetAxis("Vertical");
        bool steers = Math.Abs(h) > KeyZone || Math.Abs(v) > KeyZone;
        if (m_keyControl && !steers)
        {
            InPutSys.Instance.OnUIManualStop();
            OnPointUpAction?.Invoke();
        }
        m_keyControl = steers;
        m_keyMoveScreenDir.Set(h, v);
    }

    public bool TryGetMoveDir(out ZylVector2? dir)
    {
        dir =
            m_moveTouchFingerId != null && !m_moveScreenDir.IsZero() ? m_moveScreenDir
            : m_keyControl ? m_keyMoveScreenDir
            : null;
        return dir != null;
    }
}
