/*
 * Walks an actor to a target, waypoint by waypoint. StartMoveToPoint stores the target and stop
 * distance, then RebuildMovePath fills m_movePath with the target alone if a circle cast finds the
 * straight way free, or else with waypoints from the battle logic. MoveByPathList makes one step
 * per call: it heads for the first waypoint, lets TryStep test others and walls, and removes a
 * waypoint once reached. An empty m_movePath is the sign that the move is over, be it by arrival,
 * for lack of a path or by giving up.
 */
namespace BattleCore;

// Moves to a point, along waypoints where the straight way is blocked.
public sealed partial class MoveAgent
{
    /// <summary>
    /// Cosine of about 16 degrees: a smaller turn than that is made at once.
    /// </summary>
    private static readonly FP s_sameFaceDot = 96 * FP.EN2;

    /// <summary>Who cannot take a step for so long gives up, and may want something else.</summary>
    private static readonly FP s_patience = FP.Half;

    /// <summary>
    /// Battle time at which a blocked walk ends; a tested step that succeeds moves it on by
    /// s_patience.
    /// </summary>
    private FP m_giveUpTime;

    /// <summary>True when there is no way to go.</summary>
    public bool StartMoveToPoint(TSVector target, FP stopDist)
    {
        BeginMoveData(target, stopDist);
        RebuildMovePath();
        return IsMoveFinished();
    }

    public void BeginMoveData(TSVector targetPos, FP stopDistance)
    {
        m_targetPos = targetPos;
        m_stopDistanceSqrt = stopDistance * stopDistance;
        m_giveUpTime = Context.time + s_patience;
        m_movePath.Clear();
    }

    /// <summary>
    /// Keeps the target, stop distance and give-up time, so a walk under way can get a new path
    /// without starting its patience anew.
    /// </summary>
    public void RebuildMovePath()
    {
        m_inFlockSlowTime = FP.Zero;
        m_movePath.Clear();
        if (IsStraightWayFree())
            m_movePath.Add(m_targetPos);
        else
            FindPath(m_trans.position, m_targetPos, m_movePath);
        EndMoveData();
        m_needCheckStepCollider = false;
    }

    /// <summary>Drops the waypoints that are reached already.</summary>
    public void EndMoveData()
    {
        // Counts the leading waypoints within reach and removes them together. With the default of
        // 0.01 squared, reach is 0.1 on the ground. A target that close leaves the path empty, so
        // StartMoveToPoint returns true for it too.
        int reached = 0;
        while (reached < m_movePath.Count)
        {
            TSVector way = m_movePath[reached] - m_trans.position;
            way.y = FP.Zero;
            if (way.sqrMagnitude > m_param.minMoveDistSqr)
                break;
            reached++;
        }
        m_movePath.RemoveRange(0, reached);
    }

    /// <summary>
    /// The outcome is read from movePath, which stays empty when there is no battle logic to ask.
    /// </summary>
    public bool FindPath(TSVector startPos, TSVector endPos, List<TSVector> movePath)
    {
        movePath.Clear();
        startPos.y = MoveUtil.GroundHeight;
        endPos.y = MoveUtil.GroundHeight;
        Context.logic?.FindPath(startPos, endPos, movePath);
        return false;
    }

    public void MoveByPathList(FP speed, FP deltaTime)
    {
        // TryStep sets it again when a step passes, so it reads zero after standing, being blocked
        // or snapping to a waypoint.
        m_lastSpeed = FP.Zero;
        if (m_movePath.Count == 0)
            return;
        TSVector pos = m_trans.position;
        if (TSVector.DistanceSquare(pos, m_targetPos) <= m_stopDistanceSqrt)
        {
            m_movePath.Clear();
            return;
        }
        if (m_inFlockSlowTime > Context.time)
            speed *= m_flockSlowScale;

        TSVector next = m_movePath[0];
        TSVector delta = next - pos;
        FP length = delta.magnitude;
        TSVector velocity;
        // The tiny length is caught here as well, because the other branch divides by it. The
        // velocity of this branch is the bare offset and serves only for facing.
        if (speed * deltaTime >= length || length <= FP.EN4)
        {
            // The last step to a waypoint passes no test: recorded battles walk so.
            velocity = new TSVector(delta.x, FP.Zero, delta.z);
            pos = next;
            m_movePath.RemoveAt(0);
        }
        else
        {
            if (!TryStep(speed, deltaTime, pos, delta / length, out velocity))
            {
                // Being blocked keeps the path until the deadline passes, so the same waypoint is
                // tried again on the next call.
                if (Context.time >= m_giveUpTime)
                    m_movePath.Clear();
                return;
            }
            m_giveUpTime = Context.time + s_patience;
            TSVector step = velocity * deltaTime;
            // TryStep lengthens steps along z, so one can pass the waypoint although the first
            // test said otherwise: 0.1 becomes 0.123, with 0.11 to go. The actor is then set on
            // the waypoint instead of beyond it.
            if (step.sqrMagnitude >= delta.sqrMagnitude)
            {
                pos = next;
                m_movePath.RemoveAt(0);
            }
            else
            {
                pos += step;
            }
        }
        m_trans.position = pos;
        FacePathDir(velocity);
    }

    private bool IsStraightWayFree()
    {
        if (m_inEditorMode || Context.IsYiJieShouChao)
            return true;
        TSVector delta = m_targetPos - m_trans.position;
        return !CircleCast(m_trans.position, m_param.walkRadius, delta.normalized, out _, delta.magnitude, m_param.colliderMask);
    }

    private bool TryStep(FP speed, FP deltaTime, in TSVector pos, TSVector dir, out TSVector velocity)
    {
        velocity = TSVector.zero;
        // Stretches the speed by the share of z in the direction: 1 along x, 1.23 along z, about
        // 1.12 on the diagonal.
        speed *= new TSVector(dir.x, dir.y, dir.z * MoveUtil.ActorPosScale).magnitude;
        FP moveDist = speed * deltaTime;
        if (!CheckColliderActor(pos, ref dir, moveDist, m_flockSpeedScale, out bool moveChanged, out bool inFlockStatus, out FP moveScale))
            return false;
        speed *= moveScale;
        if (moveChanged)
            m_needCheckStepCollider = true;
        if (inFlockStatus)
        {
            // While the actor turns around his own side, the next step keeps the distance scaled
            // by m_flockDistanceMaxScale; the first step without such a turn goes back to 1.
            m_flockSpeedScale = m_flockDistanceMaxScale;
            m_inFlockSlowTime = Context.time + m_flockSlowDurTime;
        }
        else
        {
            m_flockSpeedScale = FP.One;
        }
        // An untouched path was tested when it was built. Once a turn, push or back-off has led
        // off it, steps are tested until RebuildMovePath lowers the flag.
        if (m_needCheckStepCollider && CheckIsColliderWall(pos, dir, m_param.checkWallRadius, moveDist, m_param.colliderMask))
            return false;
        m_lastSpeed = speed;
        velocity = dir * speed;
        velocity.y = FP.Zero;
        return true;
    }

    private void FacePathDir(in TSVector velocity)
    {
        if (m_noTurn)
        {
            m_trans.rotation = TSQuaternion.LookRotation(TSVector.forward);
            return;
        }
        // Too short a velocity gives no direction to look in, so the old facing stays.
        if (velocity.sqrMagnitude < FP.EN5)
            return;
        TSVector face = velocity.normalized;
        if (m_param.turnSmoothly)
        {
            TSVector forward = m_trans.forward;
            FP dot = TSVector.Dot(face, forward);
            // The limit is one of each step, not of time.
            if (dot < s_sameFaceDot)
                face = TurnTowards(forward, face, m_param.turnSpeed * m_param.turnSpeedMaxAccel / (FP.One + dot / 2));
        }
        m_trans.rotation = TSQuaternion.LookRotation(face);
    }
}
