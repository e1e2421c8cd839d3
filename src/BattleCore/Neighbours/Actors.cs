/*
 * Models the actors of a battle: enums number the entity kinds, sides, states and events, and
 * plain classes carry attributes, event parameters and creation data. An ActorEntity is an Entity
 * that builds its own data, buff manager, event dispatcher and dummy point on construction, while
 * MoveCmpt, Target and SkillCaster start out null. InitEntity has to run before Context is read,
 * and a component needs its OwnActor first, because it reaches the battle through that actor.
 * ActorEntityMgr finds actors by id in its player list, and ActorPhysics reports through a list
 * that the caller supplies.
 */
namespace BattleCore;

// Names that the rest of the core refers to, until the real classes land: each is deleted from here when it does.

public enum EntityTypeDefine
{
    /// <summary>
    /// Numbering starts at 1, so a default value of 0 matches no entity kind. Later members count
    /// up from here, which makes EntityMonster 2 and EntityShadowPlayer 12; inserting one in the
    /// middle renumbers those after it.
    /// </summary>
    EntityHero = 1,
    EntityMonster,
    EntityPet,
    EntityFlyBullet,
    EntityLightChainBullet,
    EntityRayBullet,
    EntityShootPointBullet,
    EntityMapItem,
    EntityTrap,
    BattleLevelLogic,
    EntityMapCollectItem,
    EntityShadowPlayer,
    EntitySummonPet,
    EntityPuppetPlayer,
    EntityBeastTideCollectItem,
}

/// <summary>
/// Values fall into three bands, each pinned by an explicit marker: base events from 0, actor
/// events after BASE_END and the rest after ACTOR_END. IEntityVisual receives the event as a plain
/// int, so both sides must agree on these numbers.
/// </summary>
public enum EntityVisualEvent
{
    BASE_BEGIN,
    BASE_TRANSFROM_CHANGE,
    BASE_TRANSFROM_INIT_POS,
    BASE_DEBUGER_CHANGE,
    /// <summary>
    /// Pinning the value keeps the next band in place when base events are added: ACTOR_BEGIN is
    /// 101 however many precede this marker, as long as they stay below 100.
    /// </summary>
    BASE_END = 100,
    ACTOR_BEGIN,
    ACTOR_STATE_CHANGE,
    ACTOR_SKILL_ANIM_ID_CHANGE,
    ACTOR_SKILL_ANIM_SCALE_CHANGE,
    ACTOR_WALK_ANIM_SCALE_CHANGE,
    ACTOR_TARGET_CHANGE,
    ACTOR_COLLECT_TARGET_CHANGE,
    ACTOR_BIND_SKILLIMPACT,
    ACTOR_BIANSHEN_START,
    ACTOR_BIANSHEN_END,
    ACTOR_BIANSHEN_LEFT_COUNT_CHANGE,
    ACTOR_SKILL_PLAY,
    ACTOR_SKILL_DESTROY,
    ACTOR_SKILL_CREATE_REPEAT_MGR,
    ACTOR_LONGHUN_SKILL_PLAY,
    ACTOR_SUMMON_OVER,
    ACTOR_GRASS_INTENSITY,
    ACTOR_WEAPON_CHANGE,
    ACTOR_BUFF_STATE_CHANGE,
    ACTOR_BUFF_VISUAL_BIND,
    ACTOR_BUFF_CHANGE,
    ACTOR_BUFF_STACK_CHANGED,
    /// <summary>
    /// Actor events can grow up to 999 without moving what follows; LEVEL_SHOW_MONSTER_WAVE stays
    /// 1001. Within the last band there is no further marker, so an insertion shifts every later
    /// member.
    /// </summary>
    ACTOR_END = 1000,
    LEVEL_SHOW_MONSTER_WAVE,
    LEVEL_SHOW_RELIVE,
    LEVEL_ALL_KILLED,
    LEVEL_SHOW_DROP,
    PLAYER_ENTITY_DECREASE_HP,
    LEVEL_MAIN_ENTITY_DECREASE_AUTORELIVE,
    LEVEL_PLAYER_ENTITY_RELIVE,
    LEVEL_JIANCI_TRAP_VISIBLE_CHG,
    PLAYER_ENTITY_MP_CHG,
    PLAYER_ENTITY_ZHAOSHI_CHG,
    PVP_BATTLE_PLAYER_KDDATE_CHANGE,
    LEVEL_PLAYER_LV_EXP_CHANGE,
    LEVEL_SHOW_BEGIN_COUNT_DOWN,
    LEVEL_COLLECTITEM_DATA_CHG,
    LEVEL_PLAYER_LEARN_SKILL,
    LEVEL_START_LEVEL_EVENT,
    LEVEL_CANT_GET_COLLECTITEM,
    LEVEL_MIJING_SCORE_CHANGE,
    LEVEL_MIJING_REMAIN_MONSTER_CNT,
    LEVEL_MIJING_TIPS_CHANGE,
    LEVEL_MIJING_ENTER_NEXT_STAGE,
    LEVEL_MIJING_NEED_PASUE_IN_SELECT_SKILL_UI,
    LEVEL_GUARD_BLITZ_SCORE_CHANGE,
    LEVEL_MONSTER_GOTO_END_POS,
    LEVEL_PPTT_SCORE_CHANGE,
    LEVEL_TRAP_DOT_EFF,
    LEVEL_PPTT_CHUANSONGMEN_EFF,
    LEVEL_PPTT_PANDINGXIAN_EFF,
    LEVEL_TELEPORTER_POS_LOADING_CHG,
    EXPECTATION_VISUAL_TRANSFORM_CHG,
    AFTER_EXPECT_MOVE_SYNC_POS,
    LEVEL_ISLAND_ADV_SHOW_SELECT_SKILL,
    LEVEL_ISLAND_ADV_SHOW_SELECT_WEAPON,
    LEVEL_ISLAND_ADV_SCORE_CHANGE,
    LEVEL_TANSE_SHOOT_COUNT_CHANGE,
    LEVEL_BEAST_TIDE_COLLECT_ITEM_END_FLY,
    LEVEL_BEAST_TIDE_COLLECTITEM_DATA_CHG,
    LEVEL_BEAST_TIDE_CANT_GET_COLLECTITEM,
    LEVEL_BEAST_TIDE_EXP_CHANGE,
    LEVEL_BEAST_TIDE_CUR_WAVE_TYPE,
    LEVEL_BEAST_TIDE_REMOVE_SKILL,
    LEVEL_BEAST_TIDE_WAVE_WARNING,
    LEVEL_SACRED_BEAST_REALM_TRIGGER,
    LEVEL_SACRED_BEAST_EFFECT_TRIGGER,
    LEVEL_SACRED_BEAST_NEED_LEARN_BUFFID_TRIGGER,
    LEVEL_TOUGHNESS_CHANGED,
}

/// <summary>
/// Numbered separately from EntityTypeDefine. Player, monster and pet happen to be 1, 2 and 3 in
/// both, but the shadow player is 4 here and 12 there, so a cast between the two enums gives wrong
/// kinds.
/// </summary>
public enum ActorEntityType
{
    eActorNone,
    eGamePlayer,
    eMonster,
    ePet,
    eShadowPlayer,
    eSummonPet,
    ePuppetPlayer,
    /// <summary>
    /// Equals 7, one past the last real kind, so an array of this length can be indexed by any of
    /// them. New kinds belong above it.
    /// </summary>
    eMaxType,
}

public enum ActorEntitySide
{
    SideNone,
    SideAtk,
    SideDef,
    SidePvp1,
    /// <summary>
    /// Sides 4 to 18 lie between SidePvp1 and this value without names of their own, so a switch
    /// over the named members does not cover the whole range.
    /// </summary>
    SidePvpMax = 19,
    /// <summary>
    /// Follows SidePvpMax and is therefore 20: a table of this length has a slot for each side from
    /// SideNone at 0 to SidePvpMax at 19.
    /// </summary>
    SideCnt,
}

public enum ActorStateID
{
    NullStateID,
    Idle,
    Move,
    Skill,
    Die,
    Stun,
    Appear,
    /// <summary>
    /// Equals 7, the number of states including NullStateID; a new state has to go before it to be
    /// counted.
    /// </summary>
    Count,
}

public enum ActorStateEvent
{
    NullTransitionID,
    Actor_Move,
    Actor_StopMove,
    Actor_Arrived,
    Actor_Skill_Cast,
    Actor_Finish_Cast,
    Actor_Enter_Stun,
    Actor_Finish_Stun,
    Actor_Die,
    Actor_Relive,
    Actor_EnterAppear,
    Actor_LeaveAppear,
    /// <summary>
    /// Equals 12, one past Actor_LeaveAppear, and bounds the event numbers in the way Count bounds
    /// the states.
    /// </summary>
    Actor_State_Max,
}

public enum ActorEntityEventType
{
    CtrlMoveToPos,
    ActorCtrlMoveDir,
    ActorStateEvent,
    ActorBuffStateChange,
    ActorMoveSpeedChanged,
    ActorCanMoveChanged,
    MoveColliderMaskChanged,
    ActorColliderEnableChange,
    ActorHpChg,
    ActorMpChg,
    ActorStateChanged,
    ActorShiledChanged,
    ActorNoDeathCountChange,
    ActorBianShenStart,
    ActorBianShenEnd,
    ActorUseLongHunSkill,
    ActorSummonPet,
    SkillImpacted,
    ProcessDamage,
    UpdateWorldBossHP,
    ActorBuffAdd,
    ActorBuffRmv,
    BuffImpactInvsible,
    KillEntity,
    UseActiveSkill,
    ActorToughnessChanged,
}

public interface IEntityVisual
{
    void OnEntityEvent(int eventId);
}

public sealed class EntityVisualFactory;

public sealed class EntityVisualEventParam
{
    /// <summary>
    /// The type argument alone decides what is created; eventId does not affect the result. The
    /// caller must therefore pick the parameter class that fits the event, and each call allocates
    /// a fresh object with its fields at their defaults.
    /// </summary>
    public static T CreateEventParam<T>(EntityVisualEvent eventId) where T : class, new() => new();
}

public class EntityVisualSkillPlayParam
{
    public uint m_skillGID;
    public uint m_skillId;
    public int m_skillDispId;
    /// <summary>
    /// Starts as null despite the non-nullable type, as does m_entityPlayData, so the sender must
    /// fill both before handing the object on.
    /// </summary>
    public SkillDispData m_dispData = null!;
    public SkillPlayData m_entityPlayData = null!;
}

public class EntityVisualSkillDestroyParam
{
    public uint m_skillGID;
    public uint m_skillId;
}

public class EntityVisualSkillCreateRepeatMgrParam
{
    public SkillRepeatVisualInterface visualInter = null!;
}

public class EntityBindSkillImpactParam
{
    public SkillEntityImpactVisualInter visualInter = null!;
}

public class EntityTransform
{
    public TSVector position;
    public TSVector SourcePosition;
    public TSVector forward = TSVector.forward;
    public TSVector Scale = TSVector.one;

    /// <summary>
    /// Replaces all three axes with one factor, so an earlier non-uniform Scale is lost.
    /// </summary>
    public void SetScale(FP scale) => Scale = new TSVector(scale);
    /// <summary>
    /// Turns a local offset into a world position by rotating it to face along forward and then
    /// adding position; Scale is not applied. With position (10, 0, 5) and forward along +x, the
    /// local point (0, 0, 2) becomes (12, 0, 5), apart from fixed-point rounding.
    /// </summary>
    public TSVector TransformPoint(TSVector point) => position + TSQuaternion.LookRotation(forward) * point;
}

public abstract class Entity
{
    /// <summary>
    /// Null until InitEntity runs; the null! only quiets the compiler, so reading Context earlier
    /// yields null without a warning.
    /// </summary>
    private BattleContext m_context = null!;

    public readonly EntityTransform transform = new();
    public IEntityVisual? visual;

    public virtual BattleContext Context => m_context;
    public abstract string name { get; }
    public abstract int GetTypeId();

    public void InitEntity(BattleContext context) => m_context = context;
    /// <summary>
    /// Resets position only. Forward, Scale, SourcePosition, visual and the context keep their
    /// previous values, so whoever reuses the entity has to set those it depends on.
    /// </summary>
    public void ClearWhenInPool() => transform.position = TSVector.zero;

    public void CreateVisual()
    {
    }

    public void FlushVisualEvent()
    {
    }

    public void SendVisualEvent(EntityVisualEvent eventId, object? eventParam, bool canMerged, bool syncSend)
    {
    }
}

public readonly struct ActorEntitySideFilter(ActorEntitySide side, bool filterEnemy)
{
    /// <summary>
    /// The two tests combine so that filterEnemy flips the comparison. For SideAtk with filterEnemy
    /// true, SideDef matches and SideAtk does not; with false it is the reverse. SideNone is
    /// refused first, because it would otherwise count as an enemy of everyone. A default filter
    /// has SideNone and false, and so matches nobody.
    /// </summary>
    public bool IsMatch(ActorEntitySide other) => other != ActorEntitySide.SideNone && (other == side) != filterEnemy;
}

public struct ActorEntityHitInfo
{
    public ActorEntity? actor;
}

public class EntityDummyPoint(ActorEntity actor)
{
    /// <summary>
    /// A zero offset makes the result the actor's own position, whatever its forward is.
    /// </summary>
    public TSVector GetDummyPosition(SkillCoreDummyPoint point) => GetDummyPosition(point, TSVector.zero);
    /// <summary>
    /// The offset is in the actor's local space and is resolved through the transform at the time
    /// of the call, so the result follows the actor as it moves and turns. The point argument does
    /// not alter the result.
    /// </summary>
    public TSVector GetDummyPosition(SkillCoreDummyPoint point, TSVector offset) => actor.transform.TransformPoint(offset);
}

public class ActorConfigData
{
    public FP RuntimeCapusRadius;
    public FP m_capusHeight;
    public SkillAttrDamageData? m_colliderDamageAttr;
    public bool m_hasColliderDamage;
}

public class ActorVisualRuntime
{
    public float SkillAnimScale;
    public int SkillAnimIndex;
}

public sealed class ActorAttrImpactData
{
    public ActorAttrDataType m_dataType;
    public FP Value;
}

public sealed class ActorAttrImpactMgr
{
    public readonly List<ActorAttrImpactData> listEffect = [];

    public void RefreshFinalAttr(ActorAttrData attr)
    {
    }
}

public sealed class ActorAttrData
{
    public BigNumber MaxHP;
    public BigNumber Damage;
    public int MaxMP;
    public FP CritAtkRatio;
    public FP CritAtkMulti;
    public FP CollisionDamageReduce;
    public FP CollisionDamageReduceRatio;
    public FP BulletDamageReduce;
    public FP BulletDamageReduceRatio;
    public FP JianDamage;
    public FP NuDamage;
    public FP ShanDamage;
    public FP FeiDaoDamage;
    public FP DodgeRatio;
    public FP HeadShotRatio;
    public FP CollisionDamageAdd;
    public FP BulletDamageAdd;
    public FP HitRatio;
    public FP MagicPoisonRatio;
    public FP MagicThunderRatio;
    public FP MagicFireRatio;
    public FP MagicIceRatio;
    public FP RecoveryHpPercent;
    public FP RecoveryHpVal;
    public FP BlockDamage;
    public FP BlockDamageRatio;
    public FP HurtAddRatio;
    public FP HurtThrough;
    public FP HurtThroughRatio;
    public FP LevelPressure;
    public FP MetalAtk;
    public FP WoodAtk;
    public FP WaterAtk;
    public FP FireAtk;
    public FP EarthAtk;
    public FP MetalDef;
    public FP WoodDef;
    public FP WaterDef;
    public FP FireDef;
    public FP EarthDef;
    public FP SkyHitRatio;
    public FP SkyAtk;
    public FP SkyDef;
    public FP SkyAddRatio;
    public FP TerraHitRatio;
    public FP TerraAtk;
    public FP TerraDef;
    public FP TerraAddRatio;
    public FP OceanHitRatio;
    public FP OceanAtk;
    public FP OceanDef;
    public FP OceanAddRatio;
    public FP ChaosHitRatio;
    public FP ChaosAtk;
    public FP ChaosDef;
    public FP ChaosAddRatio;
    public FP SkyCritAtkRatio;
    public FP SkyCritAtkMulti;
    public FP GroundCritAtkRatio;
    public FP GroundCritAtkMulti;
    public FP OceanCritAtkRatio;
    public FP OceanCritAtkMulti;
    public FP ChaosCritAtkRatio;
    public FP ChaosCritAtkMulti;
    public FP SkillDamageAdd;
    public FP DiffWorldAtkAddRatio;
    public FP AttackSpeed;
    public FP ZhaoShiCD;
    public FP MoveSpeed;
    public FP RuleAddFaBaoTriggerRatio;

    /// <summary>
    /// Copies by reflection over the public fields, so a newly added public field is included
    /// without a change here, while a property or private field would be skipped. A public const
    /// would make SetValue throw. Values are boxed on the way, which makes this costly in a
    /// per-frame path, and a field of a reference type would end up shared with src.
    /// </summary>
    public void Set(ActorAttrData src)
    {
        foreach (var field in typeof(ActorAttrData).GetFields()) field.SetValue(this, field.GetValue(src));
    }

    /// <summary>
    /// The result can be null, so callers need a check before touching listEffect or
    /// RefreshFinalAttr.
    /// </summary>
    public ActorAttrImpactMgr? GetZhaoShiSkillImpactMgr(int zhaoShiID) => null;
}

public class ActorData
{
    public readonly ActorAttrData AttrData = new();
    /// <summary>
    /// A long, whereas MaxHP in AttrData is a BigNumber, so comparing or assigning between them
    /// involves a conversion. Reaching 0 does not by itself make the actor dead: that is decided by
    /// CurrState.
    /// </summary>
    public long HP;
    public int HpCount = 1;
    public int MP;
}

public class BufferItem
{
    public int BuffStackNum;
}

public class BuffManger
{
    public bool CanSkill() => true;
    public bool CanBeDamaged() => true;
    public bool CanBeBackOff() => true;
    public BigNumber ProcessAtkVal(ActorEntity target) => 0;
    public FP ProcessCritRatio(ActorEntity target) => FP.Zero;
    public bool ProcessCauseDeath(ActorEntity target, DamageInfo info) => false;
    /// <summary>
    /// Null is a possible answer, so check it before reading BuffStackNum.
    /// </summary>
    public BufferItem? GetBufferItem(int buffID) => null;

    public void SetTranslateState(bool set)
    {
    }

    public bool AddBuff(int buffId, ActorEntity? caster, bool fromRandomSkill, int stackNum, FP promoteVal) => false;

    public void RmvBuff(int buffID)
    {
    }

    public void ChangeBuffStack(int buffId, int cnt)
    {
    }
}

public class UseActiveSkillEventParam
{
    public bool isZhaoShi;
    public bool haveDest;
    public TSVector destPos;
}

public class ActorEntityEventDispatcher
{
    public void SendEvent(ActorEntityEventType eventId, ActorEntity arg)
    {
    }
}

public static class ActorEntityEventHelper
{
    public static void SendStateEvent(ActorEntity actor, ActorStateEvent eventId, object? data)
    {
    }

    public static void SendSkillImpacted(ActorEntity actor, ActorEntity? caster, DamageInfo damageInfo, SkillImpactData impactData, SkillImpactSource? source)
    {
    }

    public static void SendProcessDamage(ActorEntity actor, ActorEntity? caster, DamageInfo damageInfo, SkillImpactData impactData, SkillImpactSource? source)
    {
    }

    public static void SendUseActiveSkill(ActorEntity actor, uint skillId, UseActiveSkillEventParam param)
    {
    }
}

public static class ActorEntityHelper
{
    /// <summary>
    /// Null counts as dead, so a false result also tells the caller that the actor exists. Use this
    /// rather than the IsDied property when the reference may be null.
    /// </summary>
    public static bool IsDied(ActorEntity? actor) => actor == null || actor.IsDied;
    /// <summary>
    /// A null actor gives a null type, which does not equal eGamePlayer, so the answer is false
    /// rather than an exception.
    /// </summary>
    public static bool IsPlayerActor(ActorEntity? actor) => actor?.ActorType == ActorEntityType.eGamePlayer;
    /// <summary>
    /// Builds a filter that accepts each side other than the actor's own, except SideNone. An actor
    /// that is itself on SideNone gets a filter accepting every real side.
    /// </summary>
    public static ActorEntitySideFilter GetEnemySide(ActorEntity actor) => new(actor.ActorEntitySide, true);
}

public static class ActorEntityLayer
{
    public static int GetAllSceneColliderLayerMask() => 0;

    public static int GetBulletSceneColliderLayer(ActorEntitySideFilter battleSide, SkillBulletHitLayerMask mask, out int exceptTag, bool ignoreObstacle)
    {
        exceptTag = 0;
        return 0;
    }

    public static int GetShiledLayer(ActorEntitySide actorSide, out int colliderTag)
    {
        colliderTag = 0;
        return 0;
    }
}

public static class MoveUtil
{
    public static FP GroundHeight => FP.Zero;
    public static FP BulletDefultHeight => FP.One;

    /// <summary>
    /// Points from pos2 towards pos1, so the target goes first. Height is dropped and the length is
    /// kept: (5, 1, 3) and (2, 9, 3) give (3, 0, 0). Normalise it where a unit direction is needed,
    /// and expect a zero vector when both points share x and z.
    /// </summary>
    public static TSVector GetXZForward(TSVector pos1, TSVector pos2) => new(pos1.x - pos2.x, FP.Zero, pos1.z - pos2.z);
    /// <summary>
    /// Keeps the height of dest and takes the ground coordinates of src: dest (1, 2, 3) with src
    /// (7, 8, 9) gives (7, 2, 9). The result is returned, so a caller that ignores it changes
    /// nothing.
    /// </summary>
    public static TSVector SetXZ(TSVector dest, TSVector src) => new(src.x, dest.y, src.z);
}

public class ActorEntityCmpt
{
    /// <summary>
    /// Must be assigned before Context is used, since that property dereferences it; the null!
    /// hides a forgotten assignment from the compiler.
    /// </summary>
    public ActorEntity OwnActor = null!;
    public virtual BattleContext Context => OwnActor.Context;

    public virtual void Awake()
    {
    }

    public virtual void Start()
    {
    }

    public virtual void FixedUpdate(FP deltaTime)
    {
    }

    public virtual void OnDestroy()
    {
    }

    public virtual void OnDrawGizmos()
    {
    }

    public virtual void OnVisualReady()
    {
    }

    public void AddEventListener<T1, T2>(ActorEntityEventType eventId, Action<T1, T2> callback)
    {
    }

    public void AddEventListener<T1, T2, T3, T4>(ActorEntityEventType eventId, Action<T1, T2, T3, T4> callback)
    {
    }
}

public class ActorMoveCmpt : ActorEntityCmpt
{
    public bool AimToTargetDir(TSVector target, FP deltaTime) => false;
    public bool StartTranslateDir(TSVector dir, FP dist, bool colliderWithEnemy, bool colliderWallReflect) => false;
    public bool OnBackOff(TSVector dir, FP dist) => false;

    public void MoveToGround()
    {
    }
}

public abstract class ActorEntity : Entity
{
    public uint ActorID;
    public ActorEntitySide ActorEntitySide;
    public ActorStateID CurrState = ActorStateID.Idle;
    public BuffManger BuffMgr = new();
    /// <summary>
    /// Optional, unlike BuffMgr and Event, which exist from construction; code that moves an actor
    /// has to allow for null.
    /// </summary>
    public ActorMoveCmpt? MoveCmpt;
    public EntityDummyPoint DmPoint;
    public bool ColliderEnable = true;
    public ActorEntity? Target;
    public uint KillCasterId;
    public ActorData ActorData = new();
    public ActorConfigData ConfigData = new();
    public ActorVisualRuntime VisualRuntime = new();
    public ActorEntityCreateData CreateData = new();
    public TSVector TranslatePos;
    public bool IsVirtualSpirit;
    public ActorEntityEventDispatcher Event = new();
    public SkillCaster? SkillCaster;

    /// <summary>
    /// Passing this out of the constructor works because EntityDummyPoint only stores the reference
    /// and reads the transform later, when a position is asked for.
    /// </summary>
    protected ActorEntity() => DmPoint = new EntityDummyPoint(this);

    public abstract ActorEntityType ActorType { get; }
    /// <summary>
    /// Death is purely a matter of state: setting CurrState to Die makes this true and leaving that
    /// state makes it false again, with no look at HP.
    /// </summary>
    public bool IsDied => CurrState == ActorStateID.Die;

    /// <summary>
    /// Reads and writes the same vector as transform.position, so the two cannot drift apart.
    /// Setting it raises no event.
    /// </summary>
    public TSVector Position
    {
        get => transform.position;
        set => transform.position = value;
    }

    public TSVector Forward
    {
        get => transform.forward;
        set => transform.forward = value;
    }

    /// <summary>
    /// The kind checks from here to CanIgnoreWater answer false unless a subclass overrides them.
    /// They are independent, so a subclass that overrides IsLeagueBoss does not thereby become a
    /// boss for IsBoss.
    /// </summary>
    public virtual bool IsBoss() => false;
    public virtual bool IsElite() => false;
    public virtual bool IsLeagueBoss() => false;
    public virtual bool IsMHZBBoss() => false;
    public virtual bool IsXianYuanBoss() => false;
    public virtual bool CanIgnoreBox() => false;
    public virtual bool CanIgnoreWater() => false;
    /// <summary>
    /// An actor is its own owner by default, which lets callers ask without first checking the
    /// kind. An override may return null.
    /// </summary>
    public virtual ActorEntity? GetOwnerEntity() => this;
    public bool CheckSetBuffStateId(int buffStateId) => false;

    public void AddDamage(long damage)
    {
    }
}

public class PlayerEntity : ActorEntity
{
    public ulong m_roleId;
    public WeaponType m_weaponType;

    public override string name => "";
    /// <summary>
    /// Must stay in step with ActorType below: this id comes from EntityTypeDefine and the other
    /// from ActorEntityType, and nothing checks that the pair describes the same kind.
    /// </summary>
    public override int GetTypeId() => (int)EntityTypeDefine.EntityHero;
    public override ActorEntityType ActorType => ActorEntityType.eGamePlayer;
}

public class MonsterEntity : ActorEntity
{
    public long m_BossLastUpdateHP;
    public int m_BossLastUpdateHPCnt;

    public override string name => "";
    public override int GetTypeId() => (int)EntityTypeDefine.EntityMonster;
    public override ActorEntityType ActorType => ActorEntityType.eMonster;

    public void CheckToughnessNum(int type, long elemDamage)
    {
    }
}

/// <summary>
/// Each query empties listResult before anything else, so one list can be reused between queries,
/// but earlier hits must be consumed or copied first. The list is required: null throws.
/// </summary>
public class ActorPhysics
{
    public void RaycastActor(TSVector startPos, TSVector dir, FP dist, List<ActorEntity> listResult, ActorEntitySideFilter side) => listResult.Clear();
    public void SphereCastActor(TSVector startPos, FP radius, TSVector dir, FP dist, List<ActorEntity> listResult, ActorEntitySideFilter side) => listResult.Clear();
    public void SphereOverlapActor(TSVector center, FP radius, List<ActorEntity> listResult, ActorEntitySideFilter side) => listResult.Clear();
    public void RangeOverlapActor(TSVector center, FP radius, TSVector forward, FP degree, List<ActorEntity> listResult, ActorEntitySideFilter side) => listResult.Clear();
    public void BoxOverlapActor(TSVector center, FP width, FP length, TSVector forward, List<ActorEntity> listResult, ActorEntitySideFilter side) => listResult.Clear();
}

public sealed class ActorEntityMgr : BattleSystem
{
    private readonly List<ActorEntity> m_listPlayer = [];
    private readonly List<ActorEntity> m_listSide = [];

    public readonly ActorPhysics Physics = new();

    /// <summary>
    /// Walks the player list from the start, so the cost grows with its length, the first of two
    /// equal ids wins, and an unknown id gives null.
    /// </summary>
    public ActorEntity? GetActorById(uint actorId) => m_listPlayer.Find(actor => actor.ActorID == actorId);
    public ActorEntity? FindPlayerEntityByRoleId(ulong roleID) => null;
    /// <summary>
    /// Hands out the live list that GetActorById searches, not a copy: adding or removing an actor
    /// through it changes lookups at once, and doing so during a foreach over it throws.
    /// </summary>
    public List<ActorEntity> GetPlayerEntityList() => m_listPlayer;
    /// <summary>
    /// Returns the same list object on each call, whatever the side, so a caller must not treat two
    /// results as independent lists.
    /// </summary>
    public List<ActorEntity> GetAllActorsBySide(ActorEntitySide side) => m_listSide;
    /// <summary>
    /// The caller owns listResult and loses what it held before, in contrast to the overload above,
    /// which returns a list belonging to the manager.
    /// </summary>
    public void GetAllActorsBySide(ActorEntitySideFilter side, FMultiList<ActorEntity> listResult) => listResult.Clear();
    public ActorEntity? FindNearActor(TSVector centerPos, ActorEntitySideFilter side, FP distance, ActorEntity? ignorActor) => null;
    public ActorEntity? FindRandomActor(TSVector centerPos, ActorEntitySideFilter side, FP distance, ActorEntity? ignorActor) => null;
    public ActorEntity? FindRandomActorNotRepeation(TSVector centerPos, ActorEntitySideFilter side, FP distance, ActorEntity? ignorActor) => null;
    public ActorEntity? CreateActorEntity(ActorEntityCreateData createData, bool isStartActor) => null;

    public void OnActorKill(ActorEntity killer, ActorEntity victim, List<ActorEntity> assistList)
    {
    }

    public void ResetFindEnemyActorList()
    {
    }
}

public sealed class MoveAgentMgr : BattleSystem;

public sealed class ActorEntityCreateData
{
    /// <summary>
    /// Null unless a caller assigns it; the result of CreateMonsterCreateData leaves it so. Check
    /// it before reading player settings.
    /// </summary>
    public PlayerCreateParam? m_playerParam;

    public static ActorEntityCreateData CreateMonsterCreateData(uint monsterID, ActorEntitySide side) => new();

    public void SetBornPos(TSVector pos, TSVector forward)
    {
    }
}

public sealed class PlayerCreateParam
{
    public uint weaponID;
    /// <summary>
    /// Starts as an empty array rather than null, so it can be looped over before anything is
    /// assigned.
    /// </summary>
    public ZhaoShiEntry[] m_zhaoShiList = [];
    public ActorAttrData m_baseAttrData = new();
}

public sealed class ZhaoShiEntry
{
    public int m_id;
    public uint m_skillID;
}

public sealed class BuffRecordData;
