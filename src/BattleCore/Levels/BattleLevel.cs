namespace BattleCore;

/// <summary>Puts the walls of a map into the collision world, and opens its gate.</summary>
public sealed class BattleLevel : BattleSystem
{
    public const string GateCloseName = "GateClose";
    public const string GateCloseNameL = "GateClose_L";
    public const string GateCloseNameR = "GateClose_R";

    private PhyGameObject? m_goGateCollider;
    private PhyGameObject? m_goGateColliderL;
    private PhyGameObject? m_goGateColliderR;

    public LevelColliderData? m_colliderData;

    /// <summary>False for a map without walls.</summary>
    public bool Create(int mapId)
    {
        FProfiler.BeginTraceTime("GetLevelCollider");
        LevelColliderData? data = BattleLevelConfigMgr.Instance.LoadLevelCollider(mapId, Context.IsSkillEditor);
        FProfiler.EndTraceTime();
        if (data == null)
            return false;

        m_colliderData = data;
        for (int i = 0; i < data.m_collider.Count; i++)
        {
            LevelCollider collider = data.m_collider[i];
            PhyGameObject go = Context.world.AddMergeShape(BattleLevelUtil.ConvertToPhyShape((uint)i + 1, collider));
            switch (collider.name)
            {
                case GateCloseName:
                    m_goGateCollider = go;
                    break;
                case GateCloseNameL:
                    m_goGateColliderL = go;
                    break;
                case GateCloseNameR:
                    m_goGateColliderR = go;
                    break;
            }
        }
        return true;
    }

    public void OpenGate()
    {
        Context.world.RemoveGameObject(m_goGateCollider);
        Context.world.RemoveGameObject(m_goGateColliderL);
        Context.world.RemoveGameObject(m_goGateColliderR);
        m_goGateCollider = m_goGateColliderL = m_goGateColliderR = null;
    }
}

public static class BattleLevelUtil
{
    public static MergeShape ConvertToPhyShape(uint source, LevelCollider collider) =>
        new(collider.name, collider.layer, source, collider.center, TSVector2.right, collider.m_listVertex, collider.m_loop, true);

    public static LevelCollider ConvertColliderFromPhy(MergeShape mergeShape) =>
        new()
        {
            name = mergeShape.m_name,
            layer = mergeShape.m_layer,
            m_loop = mergeShape.m_loop,
            center = mergeShape.m_center,
            m_listVertex = [.. mergeShape.m_vertex],
        };
}
