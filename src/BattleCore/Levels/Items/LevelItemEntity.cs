namespace BattleCore;

/// <summary>Something that stands on the map. This kind only stands there; water and obstacles block their cells in the grid.</summary>
public class LevelItemEntity(BattleContext context) : Entity(context)
{
    protected MapItemCfg m_itemCfg = null!;
    protected ObstacleData m_data = null!;

    /// <summary>From the first cell to the middle of all that it covers.</summary>
    protected TSVector centerOffset;

    public override string name => "";
    public uint ItemID => m_itemCfg.ItemID;
    public MapItemCfg Row => m_itemCfg;
    public TSVector2 GridPos => m_data.m_Position;

    public override int GetTypeId() => (int)EntityTypeDefine.EntityMapItem;

    public TSVector GetCenterPos() => transform.position + centerOffset;

    public void Init(MapItemCfg itemCfg, ObstacleData data)
    {
        m_itemCfg = itemCfg;
        m_data = data;
        centerOffset = new TSVector(FP.Half * (int)itemCfg.Width - FP.Half, FP.Zero, FP.Half * (int)itemCfg.Height - FP.Half);
        CreateVisual();
        OnInit();
    }

    public void Destroy()
    {
        DestoryVisual();
        OnDestroy();
    }

    public virtual void OnInit() { }

    public virtual void OnDestroy() { }
}
