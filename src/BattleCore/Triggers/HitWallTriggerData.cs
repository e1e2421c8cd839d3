namespace BattleCore;

/// <summary>A bullet or rule struck the scene. One record serves all such events: copy what you keep.</summary>
public class HitWallTriggerData
{
    public int shootId;
    public int wallLayer;
    public TSVector hitPos;
    public TSVector hitNormal;
    public TSVector hitInDir;
    internal bool isInUse;
}
