namespace BattleCore;

/// <summary>What the creation of every bullet starts from.</summary>
public struct CreateBulletBaseParam
{
    public BulletMgr bulletMgr;
    public ActorEntity caster;
    public uint skillId;
    public SkillAttrDamageData[] attrData;
    public ActorEntitySideFilter side;
    public int sceneColliderLayerMask;
    public int sceenColliderExceptTag;
    public int shootId;
}
