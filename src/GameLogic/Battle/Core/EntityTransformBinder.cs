/*
 * Moves scene nodes and line ends toward the place of a battle entity over a set duration, instead
 * of letting them jump. Sync works out a speed from the distance still to go and enters the binder
 * in EntityTransformBinderPool. The pool's Update then calls UpdateTransformPos each time it runs,
 * until that returns false and the binder drops out. Create has to come before AddTrans, because
 * AddTrans places what it is given straight from the bound source. Destroy leaves the pool and
 * lets go of nodes and entity.
 */
namespace GameLogic;

/// <summary>Moves pictures smoothly to where the battle has put their entity.</summary>
public interface IEntityTransformBinder
{
    void AddTrans(Node trans);
    void Destroy();
    void SyncInit();
    void Sync();

    /// <summary>False: it has arrived.</summary>
    bool UpdateTransformPos();
}

/// <summary>The binders that are still moving.</summary>
public static class EntityTransformBinderPool
{
    /// <summary>
    /// A null slot is a binder that was removed and waits for the next Update to close the gap.
    /// </summary>
    static readonly List<IEntityTransformBinder?> m_listBinder = [];

    public static void AddBinder(IEntityTransformBinder binder) => m_listBinder.Add(binder);

    /// <summary>
    /// Blanks the slot instead of shortening the list, so the indexes of a running Update stay
    /// valid when a binder is destroyed in the middle of it.
    /// </summary>
    public static void RmvBinder(IEntityTransformBinder binder)
    {
        int at = m_listBinder.IndexOf(binder);
        if (at >= 0)
            m_listBinder[at] = null;
    }

    /// <summary>
    /// Compacts the list in place while walking it: from A, null, B with both still moving, B goes
    /// to slot 1 and the tail is cut off. Binders added during the walk are reached in the same
    /// pass, since Count is read anew each round.
    /// </summary>
    public static void Update()
    {
        int kept = 0;
        for (int i = 0; i < m_listBinder.Count; i++)
            if (m_listBinder[i] is { } binder && binder.UpdateTransformPos())
                m_listBinder[kept++] = binder;
        m_listBinder.RemoveRange(kept, m_listBinder.Count - kept);
    }
}

public sealed class EntityTransformBinder : IEntityTransformBinder
{
    /// <summary>
    /// At or below this duration nodes are placed at once, which also keeps the divisions by the
    /// duration away from zero.
    /// </summary>
    const float NoSmoothing = 0.0001f;

    readonly List<Node> m_listTrans = [];
    EntityTransform? m_entityTrans;
    Action? m_chgCallBack;
    Vector3 m_target;
    Quaternion m_targetRotation;
    float m_smoothDurTime,
        m_smoothPosSpeed;
    /// <summary>
    /// MoveTo sets this one frame back, so an Update in the same frame already turns a little.
    /// </summary>
    double m_smoothStartTime;
    /// <summary>
    /// m_inPool mirrors membership in the pool and prevents a second entry; m_turning tells that
    /// rotation and scale are still being blended.
    /// </summary>
    bool m_inPool,
        m_turning;

    public void Create(EntityTransform entityTrans, float smootDurTime) => (m_entityTrans, m_smoothDurTime) = (entityTrans, smootDurTime);

    public void SetTransPosChgCallBack(Action callback) => m_chgCallBack = callback;

    /// <summary>
    /// SyncInit places the whole list, so adding a node during a move also sets the earlier ones to
    /// the entity's current place.
    /// </summary>
    public void AddTrans(Node trans)
    {
        m_listTrans.Add(trans);
        SyncInit();
    }

    Vector3 Scale => BattleCoreUtil.TsToVec(m_entityTrans!.Scale);

    /// <summary>
    /// Jumps without smoothing. A binder still in the pool finds no distance left at its next
    /// update and leaves by itself.
    /// </summary>
    public void SyncInit()
    {
        if (m_listTrans.Count == 0 || m_entityTrans == null)
            return;
        m_turning = false;
        m_target = BattleCoreUtil.TsToVec(m_entityTrans.position);
        Place(m_target, Calc.Look(BattleCoreUtil.TsToVec(m_entityTrans.forward)), Scale);
    }

    public void Sync()
    {
        if (m_entityTrans != null)
            MoveTo(m_entityTrans.position, m_entityTrans.forward);
    }

    /// <summary>Ahead of the battle, to where the entity is expected.</summary>
    public void SyncExpectMove(TSVector pos, TSVector forwoard) => MoveTo(pos, forwoard);

    void MoveTo(in TSVector pos, in TSVector forward)
    {
        if (m_listTrans.Count == 0 || m_entityTrans == null)
            return;
        if (m_smoothDurTime <= NoSmoothing)
        {
            SyncInit();
            return;
        }
        (m_target, m_targetRotation) = (BattleCoreUtil.TsToVec(pos), Calc.Look(BattleCoreUtil.TsToVec(forward)));
        // The first node stands for all of them. With 0.3 units to go and a duration of 0.1
        // seconds the speed is 3, so a frame of 0.02 seconds covers 0.06. A new target during a
        // move starts from where the picture is now.
        m_smoothPosSpeed = Vector3.Distance(m_listTrans[0].Position, m_target) / m_smoothDurTime;
        (m_smoothStartTime, m_turning) = (Engine.Time.Now - Engine.Time.Delta, true);
        // New target and speed are enough for a binder already listed; a second entry would move
        // it twice per update.
        if (m_inPool)
            return;
        m_inPool = true;
        EntityTransformBinderPool.AddBinder(this);
    }

    public bool UpdateTransformPos()
    {
        if (m_listTrans.Count == 0 || !m_listTrans[0].Alive)
            return m_inPool = false;
        var first = m_listTrans[0];
        var (at, step) = (first.Position, m_smoothPosSpeed * Engine.Time.Delta);
        var way = m_target - at;
        // A distance of zero counts as arrived too, so Normalize is not given a zero vector.
        bool arrived = way.LengthSquared() <= step * step;
        var next = arrived ? m_target : at + Vector3.Normalize(way) * step;
        if (m_turning)
        {
            // The blend starts from the current rotation and scale, not from those at the
            // beginning, so t = 0.5 covers half of what is left. The exact values are set once t
            // reaches 1.
            float t = (float)((Engine.Time.Now - m_smoothStartTime) / m_smoothDurTime);
            m_turning = t < 1;
            if (m_turning)
                Place(next, Quaternion.Slerp(first.LocalRotation, m_targetRotation, t), Vector3.Lerp(first.LocalScale, Scale, t));
            else
                Place(next, m_targetRotation, Scale);
        }
        else
        {
            foreach (var trans in m_listTrans)
                trans.Position = next;
            m_chgCallBack?.Invoke();
        }
        // Stays in the pool until both the way and the turn are finished.
        return m_inPool = !arrived || m_turning;
    }

    void Place(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        foreach (var trans in m_listTrans)
            (trans.Position, trans.LocalRotation, trans.LocalScale) = (position, rotation, scale);
        m_chgCallBack?.Invoke();
    }

    /// <summary>
    /// The pool entry has to go before m_inPool is cleared, as that flag decides whether there is
    /// one.
    /// </summary>
    public void Destroy()
    {
        if (m_inPool)
            EntityTransformBinderPool.RmvBinder(this);
        (m_inPool, m_chgCallBack, m_entityTrans) = (false, null, null);
        m_listTrans.Clear();
    }
}

/// <summary>The same for lines: both ends follow an entity, or one end goes where it is told.</summary>
public sealed class LineRenderTransformBinder : IEntityTransformBinder
{
    const float NoSmoothing = 0.0001f;

    /// <summary>
    /// Where a line's node has a ComplexLineRenderController, Draw hands the ends to that instead
    /// of to the line.
    /// </summary>
    readonly List<(LineView Line, ComplexLineRenderController? Shape)> m_listTrans = [];
    EntityTransform? m_entityTrans;
    /// <summary>
    /// The first two are the ends as drawn now; the two targets count only while no entity is
    /// bound.
    /// </summary>
    Vector3 m_sourcePos,
        m_destPos,
        m_targetSourcePos,
        m_targetDestPos;
    float m_smoothDurTime,
        m_smoothSourceSpeed,
        m_smoothDestSpeed;
    bool m_inPool;

    public void Create(EntityTransform entityTrans, float smootDurTime)
    {
        (m_entityTrans, m_smoothDurTime) = (entityTrans, smootDurTime);
        (m_sourcePos, m_destPos) = (Source, Dest);
    }

    public void Create(Vector3 source, Vector3 dest, float smootDurTime)
    {
        (m_entityTrans, m_smoothDurTime) = (null, smootDurTime);
        m_sourcePos = source;
        m_destPos = dest;
        m_targetSourcePos = source;
        m_targetDestPos = dest;
    }

    /// <summary>
    /// Read afresh on each use, so an update heads for the entity's newest place, while the speed
    /// stays that of the last Sync.
    /// </summary>
    Vector3 Source => m_entityTrans == null ? m_targetSourcePos : BattleCoreUtil.TsToVec(m_entityTrans.SourcePosition);
    Vector3 Dest => m_entityTrans == null ? m_targetDestPos : BattleCoreUtil.TsToVec(m_entityTrans.position);

    public void AddTrans(Node trans)
    {
        foreach (var line in trans.AllBelow<LineView>())
        {
            line.InWorld = true;
            m_listTrans.Add((line, line.Node.Get<ComplexLineRenderController>()));
        }
        if (m_listTrans.Count > 0)
            SyncInit();
    }

    public void SyncInit()
    {
        (m_sourcePos, m_destPos) = (Source, Dest);
        Draw();
    }

    public void SetTargetDestPos(Vector3 target)
    {
        m_targetDestPos = target;
        Sync();
    }

    public void Sync()
    {
        if (m_listTrans.Count == 0)
            return;
        if (m_smoothDurTime <= NoSmoothing)
        {
            SyncInit();
            return;
        }
        (m_smoothSourceSpeed, m_smoothDestSpeed) = (
            Vector3.Distance(Source, m_sourcePos) / m_smoothDurTime,
            Vector3.Distance(Dest, m_destPos) / m_smoothDurTime
        );
        if (m_inPool)
            return;
        m_inPool = true;
        EntityTransformBinderPool.AddBinder(this);
    }

    public bool UpdateTransformPos()
    {
        if (m_listTrans.Count == 0 || !m_listTrans[0].Line.Alive)
            return m_inPool = false;
        // A single & makes both ends step in every update; && would hold the second end back until
        // the first had arrived.
        bool there = Step(ref m_sourcePos, Source, m_smoothSourceSpeed) & Step(ref m_destPos, Dest, m_smoothDestSpeed);
        Draw();
        return m_inPool = !there;
    }

    /// <summary>
    /// Moves at most one step and snaps to the goal when it is within reach, so it does not
    /// overshoot.
    /// </summary>
    static bool Step(ref Vector3 at, Vector3 to, float speed)
    {
        var way = to - at;
        float step = speed * Engine.Time.Delta;
        if (way.LengthSquared() <= step * step)
        {
            at = to;
            return true;
        }
        at += Vector3.Normalize(way) * step;
        return false;
    }

    void Draw()
    {
        ReadOnlySpan<Vector3> ends = [m_sourcePos, m_destPos];
        foreach (var (line, shape) in m_listTrans)
            if (shape != null)
                shape.SetPosition(m_sourcePos, m_destPos);
            else
                line.SetPoints(ends);
    }

    public void Destroy()
    {
        if (m_inPool)
            EntityTransformBinderPool.RmvBinder(this);
        (m_inPool, m_entityTrans) = (false, null);
        m_listTrans.Clear();
    }
}
