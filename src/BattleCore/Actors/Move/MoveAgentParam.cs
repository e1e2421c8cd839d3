namespace BattleCore;

public sealed class MoveAgentParam
{
    /// <summary>Squared distance at which a waypoint counts as reached.</summary>
    public FP minMoveDistSqr = FP.EN2;
    public bool turnSmoothly = true;
    public FP turnSpeed = 180;
    public FP aimTurnSpeed = 360;
    public FP turnSpeedMaxAccel = 3;

    /// <summary>Speed along a wall.</summary>
    public FP colliderSpeedRatio = 13 * FP.EN1;
    public FP walkRadius;
    public FP checkWallRadius;
    public int colliderMask;
}
