/*
 * Stores an actor's fixed-point attributes as 88 slots of one inline array. Each property reads
 * and writes one slot, chosen by the private enum Field. The table s_fieldsOfType leads from an
 * ActorAttrDataType to the slots it stands for, so that code holding only a type reaches the same
 * values as the properties. The order of Field carries meaning: its last member sets the size, and
 * the four toughness gauges must stay at the end. A new attribute needs a member there, a
 * property, and a table line if a type is to address it.
 */
using System.Runtime.CompilerServices;

namespace BattleCore;

public sealed partial class ActorAttrData
{
    /// <summary>
    /// The last member has the value 87 and counting starts at 0, which makes 88. A member added
    /// behind ChaosToughnessNum must be named here instead, or its slot would lie outside the
    /// array.
    /// </summary>
    private const int FieldCount = (int)Field.ChaosToughnessNum + 1;

    /// <summary>The live gauges of toughness stand last: a copy leaves them out.</summary>
    private const int CopiedCount = (int)Field.SkyToughnessNum;

    /// <summary>
    /// Indexed by the number of an ActorAttrDataType; each entry lists the slots of that type. It
    /// is built once and shared by all instances, so its arrays must not be changed for a single
    /// actor.
    /// </summary>
    private static readonly Field[][] s_fieldsOfType = FieldsOfTypes();
    /// <summary>
    /// Holds the values themselves, not a reference to them: assigning the struct copies all 88. It
    /// must not become readonly, because the setters write into it.
    /// </summary>
    private FieldValues m_fp;

    public FP CritAtkRatio
    {
        // The index is a constant, so the compiler checks it against the array's length. The other
        // properties follow the same pattern, each with the member of its own name; a mismatch
        // would silently share another attribute's slot.
        get => m_fp[(int)Field.CritAtkRatio];
        // Stores the value as it comes, without limiting it or telling anyone. Ranges are up to
        // the caller, here and in the other setters.
        set => m_fp[(int)Field.CritAtkRatio] = value;
    }
    public FP CritAtkMulti
    {
        get => m_fp[(int)Field.CritAtkMulti];
        set => m_fp[(int)Field.CritAtkMulti] = value;
    }
    /// <summary>
    /// Reached through two types: its own, and DamageReduce, which covers this slot together with
    /// BulletDamageReduce.
    /// </summary>
    public FP CollisionDamageReduce
    {
        get => m_fp[(int)Field.CollisionDamageReduce];
        set => m_fp[(int)Field.CollisionDamageReduce] = value;
    }
    /// <summary>
    /// Shares the type DamageReduceRatio with BulletDamageReduceRatio, besides having a type of its
    /// own. The flat reduction above is a separate slot under separate types.
    /// </summary>
    public FP CollisionDamageReduceRatio
    {
        get => m_fp[(int)Field.CollisionDamageReduceRatio];
        set => m_fp[(int)Field.CollisionDamageReduceRatio] = value;
    }
    /// <summary>
    /// The other half of DamageReduce. The two halves can differ, since each can also be changed
    /// alone, so neither may be read in place of the other.
    /// </summary>
    public FP BulletDamageReduce
    {
        get => m_fp[(int)Field.BulletDamageReduce];
        set => m_fp[(int)Field.BulletDamageReduce] = value;
    }
    public FP BulletDamageReduceRatio
    {
        get => m_fp[(int)Field.BulletDamageReduceRatio];
        set => m_fp[(int)Field.BulletDamageReduceRatio] = value;
    }
    /// <summary>
    /// This and the next three damage attributes have one type each; no type in the table covers
    /// them together.
    /// </summary>
    public FP JianDamage
    {
        get => m_fp[(int)Field.JianDamage];
        set => m_fp[(int)Field.JianDamage] = value;
    }
    public FP NuDamage
    {
        get => m_fp[(int)Field.NuDamage];
        set => m_fp[(int)Field.NuDamage] = value;
    }
    public FP ShanDamage
    {
        get => m_fp[(int)Field.ShanDamage];
        set => m_fp[(int)Field.ShanDamage] = value;
    }
    public FP FeiDaoDamage
    {
        get => m_fp[(int)Field.FeiDaoDamage];
        set => m_fp[(int)Field.FeiDaoDamage] = value;
    }
    public FP DodgeRatio
    {
        get => m_fp[(int)Field.DodgeRatio];
        set => m_fp[(int)Field.DodgeRatio] = value;
    }

    /// <summary>Seconds of one strike: more is slower.</summary>
    public FP AttackSpeed
    {
        get => m_fp[(int)Field.AttackSpeed];
        set => m_fp[(int)Field.AttackSpeed] = value;
    }
    public FP LevelUpRecoverHp
    {
        get => m_fp[(int)Field.LevelUpRecoverHp];
        set => m_fp[(int)Field.LevelUpRecoverHp] = value;
    }
    public FP MoveSpeed
    {
        get => m_fp[(int)Field.MoveSpeed];
        set => m_fp[(int)Field.MoveSpeed] = value;
    }
    public FP HeadShotRatio
    {
        get => m_fp[(int)Field.HeadShotRatio];
        set => m_fp[(int)Field.HeadShotRatio] = value;
    }
    /// <summary>
    /// Unlike the reductions, the additions for collision and bullet have no common type: a change
    /// meant for both has to name both.
    /// </summary>
    public FP CollisionDamageAdd
    {
        get => m_fp[(int)Field.CollisionDamageAdd];
        set => m_fp[(int)Field.CollisionDamageAdd] = value;
    }
    public FP BulletDamageAdd
    {
        get => m_fp[(int)Field.BulletDamageAdd];
        set => m_fp[(int)Field.BulletDamageAdd] = value;
    }
    public FP HitRatio
    {
        get => m_fp[(int)Field.HitRatio];
        set => m_fp[(int)Field.HitRatio] = value;
    }
    public FP InitSkillCount
    {
        get => m_fp[(int)Field.InitSkillCount];
        set => m_fp[(int)Field.InitSkillCount] = value;
    }
    public FP EquipAttrRatio
    {
        get => m_fp[(int)Field.EquipAttrRatio];
        set => m_fp[(int)Field.EquipAttrRatio] = value;
    }
    public FP GuaJiRewardRatio
    {
        get => m_fp[(int)Field.GuaJiRewardRatio];
        set => m_fp[(int)Field.GuaJiRewardRatio] = value;
    }
    public FP MagicPoisonRatio
    {
        get => m_fp[(int)Field.MagicPoisonRatio];
        set => m_fp[(int)Field.MagicPoisonRatio] = value;
    }
    public FP MagicThunderRatio
    {
        get => m_fp[(int)Field.MagicThunderRatio];
        set => m_fp[(int)Field.MagicThunderRatio] = value;
    }
    public FP MagicFireRatio
    {
        get => m_fp[(int)Field.MagicFireRatio];
        set => m_fp[(int)Field.MagicFireRatio] = value;
    }
    public FP MagicIceRatio
    {
        get => m_fp[(int)Field.MagicIceRatio];
        set => m_fp[(int)Field.MagicIceRatio] = value;
    }
    /// <summary>
    /// The percentage and the plain value below are separate slots with separate types; nothing
    /// here converts one into the other.
    /// </summary>
    public FP RecoveryHpPercent
    {
        get => m_fp[(int)Field.RecoveryHpPercent];
        set => m_fp[(int)Field.RecoveryHpPercent] = value;
    }
    public FP RecoveryHpVal
    {
        get => m_fp[(int)Field.RecoveryHpVal];
        set => m_fp[(int)Field.RecoveryHpVal] = value;
    }
    /// <summary>
    /// This and the next three lie side by side in slots 27 to 30, but
    /// HPPercentAddDamageReduceRatio is in slot 70. A loop over neighbouring slots would miss it.
    /// </summary>
    public FP HPPercentAddAtkSpeed
    {
        get => m_fp[(int)Field.HPPercentAddAtkSpeed];
        set => m_fp[(int)Field.HPPercentAddAtkSpeed] = value;
    }
    public FP HPPercentAddAtkDamage
    {
        get => m_fp[(int)Field.HPPercentAddAtkDamage];
        set => m_fp[(int)Field.HPPercentAddAtkDamage] = value;
    }
    public FP HPPercentAddRecoveryHp
    {
        get => m_fp[(int)Field.HPPercentAddRecoveryHp];
        set => m_fp[(int)Field.HPPercentAddRecoveryHp] = value;
    }
    public FP HPPercentAddDogeRatio
    {
        get => m_fp[(int)Field.HPPercentAddDogeRatio];
        set => m_fp[(int)Field.HPPercentAddDogeRatio] = value;
    }
    public FP AddExpRatio
    {
        get => m_fp[(int)Field.AddExpRatio];
        set => m_fp[(int)Field.AddExpRatio] = value;
    }
    /// <summary>
    /// The matching type is spelled AddGetMoneyRatio, so a search for one name does not find the
    /// other. The table joins them.
    /// </summary>
    public FP AddGetoneyRatio
    {
        get => m_fp[(int)Field.AddGetoneyRatio];
        set => m_fp[(int)Field.AddGetoneyRatio] = value;
    }
    public FP BlockDamage
    {
        get => m_fp[(int)Field.BlockDamage];
        set => m_fp[(int)Field.BlockDamage] = value;
    }
    public FP BlockDamageRatio
    {
        get => m_fp[(int)Field.BlockDamageRatio];
        set => m_fp[(int)Field.BlockDamageRatio] = value;
    }
    public FP ZhaoShiCD
    {
        get => m_fp[(int)Field.ZhaoShiCD];
        set => m_fp[(int)Field.ZhaoShiCD] = value;
    }
    public FP BuffAttrPromote
    {
        get => m_fp[(int)Field.BuffAttrPromote];
        set => m_fp[(int)Field.BuffAttrPromote] = value;
    }
    public FP HurtAddRatio
    {
        get => m_fp[(int)Field.HurtAddRatio];
        set => m_fp[(int)Field.HurtAddRatio] = value;
    }
    public FP HurtThrough
    {
        get => m_fp[(int)Field.HurtThrough];
        set => m_fp[(int)Field.HurtThrough] = value;
    }
    public FP HurtThroughRatio
    {
        get => m_fp[(int)Field.HurtThroughRatio];
        set => m_fp[(int)Field.HurtThroughRatio] = value;
    }
    public FP LevelPressure
    {
        get => m_fp[(int)Field.LevelPressure];
        set => m_fp[(int)Field.LevelPressure] = value;
    }
    /// <summary>
    /// First of five attack values in slots 41 to 45. Each can be changed by its own type, and all
    /// five by FiveEleAtk.
    /// </summary>
    public FP MetalAtk
    {
        get => m_fp[(int)Field.MetalAtk];
        set => m_fp[(int)Field.MetalAtk] = value;
    }
    public FP WoodAtk
    {
        get => m_fp[(int)Field.WoodAtk];
        set => m_fp[(int)Field.WoodAtk] = value;
    }
    public FP WaterAtk
    {
        get => m_fp[(int)Field.WaterAtk];
        set => m_fp[(int)Field.WaterAtk] = value;
    }
    public FP FireAtk
    {
        get => m_fp[(int)Field.FireAtk];
        set => m_fp[(int)Field.FireAtk] = value;
    }
    public FP EarthAtk
    {
        get => m_fp[(int)Field.EarthAtk];
        set => m_fp[(int)Field.EarthAtk] = value;
    }
    /// <summary>
    /// First of five defence values in slots 46 to 50, reached singly or together through
    /// FiveEleDef. That type leaves the attack values alone.
    /// </summary>
    public FP MetalDef
    {
        get => m_fp[(int)Field.MetalDef];
        set => m_fp[(int)Field.MetalDef] = value;
    }
    public FP WoodDef
    {
        get => m_fp[(int)Field.WoodDef];
        set => m_fp[(int)Field.WoodDef] = value;
    }
    public FP WaterDef
    {
        get => m_fp[(int)Field.WaterDef];
        set => m_fp[(int)Field.WaterDef] = value;
    }
    public FP FireDef
    {
        get => m_fp[(int)Field.FireDef];
        set => m_fp[(int)Field.FireDef] = value;
    }
    public FP EarthDef
    {
        get => m_fp[(int)Field.EarthDef];
        set => m_fp[(int)Field.EarthDef] = value;
    }
    public FP RuleAddFaBaoTriggerRatio
    {
        get => m_fp[(int)Field.RuleAddFaBaoTriggerRatio];
        set => m_fp[(int)Field.RuleAddFaBaoTriggerRatio] = value;
    }
    /// <summary>
    /// Opens four groups of the same shape, Sky, Terra, Ocean and Chaos, each with hit ratio,
    /// attack, defence and add ratio, in slots 52 to 67. Only the four attacks also have a common
    /// type, HolyElement.
    /// </summary>
    public FP SkyHitRatio
    {
        get => m_fp[(int)Field.SkyHitRatio];
        set => m_fp[(int)Field.SkyHitRatio] = value;
    }
    public FP SkyAtk
    {
        get => m_fp[(int)Field.SkyAtk];
        set => m_fp[(int)Field.SkyAtk] = value;
    }
    public FP SkyDef
    {
        get => m_fp[(int)Field.SkyDef];
        set => m_fp[(int)Field.SkyDef] = value;
    }
    public FP SkyAddRatio
    {
        get => m_fp[(int)Field.SkyAddRatio];
        set => m_fp[(int)Field.SkyAddRatio] = value;
    }
    /// <summary>
    /// The critical and toughness attributes have no member called Terra; their sets consist of
    /// Sky, Ground, Ocean and Chaos.
    /// </summary>
    public FP TerraHitRatio
    {
        get => m_fp[(int)Field.TerraHitRatio];
        set => m_fp[(int)Field.TerraHitRatio] = value;
    }
    public FP TerraAtk
    {
        get => m_fp[(int)Field.TerraAtk];
        set => m_fp[(int)Field.TerraAtk] = value;
    }
    public FP TerraDef
    {
        get => m_fp[(int)Field.TerraDef];
        set => m_fp[(int)Field.TerraDef] = value;
    }
    public FP TerraAddRatio
    {
        get => m_fp[(int)Field.TerraAddRatio];
        set => m_fp[(int)Field.TerraAddRatio] = value;
    }
    public FP OceanHitRatio
    {
        get => m_fp[(int)Field.OceanHitRatio];
        set => m_fp[(int)Field.OceanHitRatio] = value;
    }
    public FP OceanAtk
    {
        get => m_fp[(int)Field.OceanAtk];
        set => m_fp[(int)Field.OceanAtk] = value;
    }
    public FP OceanDef
    {
        get => m_fp[(int)Field.OceanDef];
        set => m_fp[(int)Field.OceanDef] = value;
    }
    public FP OceanAddRatio
    {
        get => m_fp[(int)Field.OceanAddRatio];
        set => m_fp[(int)Field.OceanAddRatio] = value;
    }
    public FP ChaosHitRatio
    {
        get => m_fp[(int)Field.ChaosHitRatio];
        set => m_fp[(int)Field.ChaosHitRatio] = value;
    }
    public FP ChaosAtk
    {
        get => m_fp[(int)Field.ChaosAtk];
        set => m_fp[(int)Field.ChaosAtk] = value;
    }
    public FP ChaosDef
    {
        get => m_fp[(int)Field.ChaosDef];
        set => m_fp[(int)Field.ChaosDef] = value;
    }
    public FP ChaosAddRatio
    {
        get => m_fp[(int)Field.ChaosAddRatio];
        set => m_fp[(int)Field.ChaosAddRatio] = value;
    }
    public FP MpAdd
    {
        get => m_fp[(int)Field.MpAdd];
        set => m_fp[(int)Field.MpAdd] = value;
    }
    public FP SkillDamageAdd
    {
        get => m_fp[(int)Field.SkillDamageAdd];
        set => m_fp[(int)Field.SkillDamageAdd] = value;
    }
    public FP HPPercentAddDamageReduceRatio
    {
        get => m_fp[(int)Field.HPPercentAddDamageReduceRatio];
        set => m_fp[(int)Field.HPPercentAddDamageReduceRatio] = value;
    }
    /// <summary>
    /// A slot of its own, not a sum of the four attacks. The type of the same name leads to SkyAtk,
    /// TerraAtk, OceanAtk and ChaosAtk, and no table entry lists this slot. A change made through
    /// the table therefore does not show here, and setting this property does not touch those
    /// attacks.
    /// </summary>
    public FP HolyElement
    {
        get => m_fp[(int)Field.HolyElement];
        set => m_fp[(int)Field.HolyElement] = value;
    }
    public FP PickUpRange
    {
        get => m_fp[(int)Field.PickUpRange];
        set => m_fp[(int)Field.PickUpRange] = value;
    }
    public FP DiffWorldAtkAddRatio
    {
        get => m_fp[(int)Field.DiffWorldAtkAddRatio];
        set => m_fp[(int)Field.DiffWorldAtkAddRatio] = value;
    }
    public FP SKillIntensity
    {
        get => m_fp[(int)Field.SKillIntensity];
        set => m_fp[(int)Field.SKillIntensity] = value;
    }
    public FP ShieldUpLimit
    {
        get => m_fp[(int)Field.ShieldUpLimit];
        set => m_fp[(int)Field.ShieldUpLimit] = value;
    }
    /// <summary>
    /// Separate from the general CritAtkRatio: the type CritAtkRatio lists only the general slot,
    /// so a change to it leaves this one and its Ground, Ocean and Chaos counterparts as they are.
    /// </summary>
    public FP SkyCritAtkRatio
    {
        get => m_fp[(int)Field.SkyCritAtkRatio];
        set => m_fp[(int)Field.SkyCritAtkRatio] = value;
    }
    public FP SkyCritAtkMulti
    {
        get => m_fp[(int)Field.SkyCritAtkMulti];
        set => m_fp[(int)Field.SkyCritAtkMulti] = value;
    }
    public FP GroundCritAtkRatio
    {
        get => m_fp[(int)Field.GroundCritAtkRatio];
        set => m_fp[(int)Field.GroundCritAtkRatio] = value;
    }
    public FP GroundCritAtkMulti
    {
        get => m_fp[(int)Field.GroundCritAtkMulti];
        set => m_fp[(int)Field.GroundCritAtkMulti] = value;
    }
    public FP OceanCritAtkRatio
    {
        get => m_fp[(int)Field.OceanCritAtkRatio];
        set => m_fp[(int)Field.OceanCritAtkRatio] = value;
    }
    public FP OceanCritAtkMulti
    {
        get => m_fp[(int)Field.OceanCritAtkMulti];
        set => m_fp[(int)Field.OceanCritAtkMulti] = value;
    }
    public FP ChaosCritAtkRatio
    {
        get => m_fp[(int)Field.ChaosCritAtkRatio];
        set => m_fp[(int)Field.ChaosCritAtkRatio] = value;
    }
    public FP ChaosCritAtkMulti
    {
        get => m_fp[(int)Field.ChaosCritAtkMulti];
        set => m_fp[(int)Field.ChaosCritAtkMulti] = value;
    }
    /// <summary>
    /// First of the four gauges in slots 84 to 87. CopiedCount ends just before it, so a copy
    /// bounded by that count does not bring these four along.
    /// </summary>
    public FP SkyToughnessNum
    {
        get => m_fp[(int)Field.SkyToughnessNum];
        set => m_fp[(int)Field.SkyToughnessNum] = value;
    }
    public FP OceanToughnessNum
    {
        get => m_fp[(int)Field.OceanToughnessNum];
        set => m_fp[(int)Field.OceanToughnessNum] = value;
    }
    public FP GroundToughnessNum
    {
        get => m_fp[(int)Field.GroundToughnessNum];
        set => m_fp[(int)Field.GroundToughnessNum] = value;
    }
    public FP ChaosToughnessNum
    {
        get => m_fp[(int)Field.ChaosToughnessNum];
        set => m_fp[(int)Field.ChaosToughnessNum] = value;
    }

    private static Field[][] FieldsOfTypes()
    {
        // Has to be longer than the highest type number used below. A type numbered 98 or more
        // would throw here, and since this runs in a static initializer, the class itself would
        // then be unusable.
        var fields = new Field[98][];
        // Types without a line below get an empty list instead of null, so a loop over the slots
        // simply does nothing for them. They share one empty array.
        Array.Fill(fields, []);
        // The usual case is one type for one slot. The type's number is the position in the table
        // and the member of Field the position in the values; the two enums are numbered
        // independently, so neither number may stand in for the other.
        fields[(int)ActorAttrDataType.CritAtkRatio] = [Field.CritAtkRatio];
        fields[(int)ActorAttrDataType.CritAtkMulti] = [Field.CritAtkMulti];
        // One type for two slots. Whoever applies a value to each listed slot changes both
        // reductions by the full value, not by half each.
        fields[(int)ActorAttrDataType.DamageReduce] = [Field.BulletDamageReduce, Field.CollisionDamageReduce];
        fields[(int)ActorAttrDataType.DamageReduceRatio] = [Field.BulletDamageReduceRatio, Field.CollisionDamageReduceRatio];
        // The same slot as under DamageReduce. Lists may overlap, so a slot does not tell through
        // which type it was changed.
        fields[(int)ActorAttrDataType.CollisionDamageReduce] = [Field.CollisionDamageReduce];
        fields[(int)ActorAttrDataType.CollisionDamageReduceRatio] = [Field.CollisionDamageReduceRatio];
        fields[(int)ActorAttrDataType.BulletDamageReduce] = [Field.BulletDamageReduce];
        fields[(int)ActorAttrDataType.BulletDamageReduceRatio] = [Field.BulletDamageReduceRatio];
        fields[(int)ActorAttrDataType.JianDamage] = [Field.JianDamage];
        fields[(int)ActorAttrDataType.NuDamage] = [Field.NuDamage];
        fields[(int)ActorAttrDataType.ShanDamage] = [Field.ShanDamage];
        fields[(int)ActorAttrDataType.FeiDaoDamage] = [Field.FeiDaoDamage];
        fields[(int)ActorAttrDataType.DodgeRatio] = [Field.DodgeRatio];
        fields[(int)ActorAttrDataType.AttackSpeed] = [Field.AttackSpeed];
        fields[(int)ActorAttrDataType.LevelUpRecoverHp] = [Field.LevelUpRecoverHp];
        fields[(int)ActorAttrDataType.MoveSpeed] = [Field.MoveSpeed];
        // The lines need not follow the order of either enum, because each one names its own
        // position.
        fields[(int)ActorAttrDataType.InitSkillCount] = [Field.InitSkillCount];
        fields[(int)ActorAttrDataType.EquipAttrRatio] = [Field.EquipAttrRatio];
        fields[(int)ActorAttrDataType.GuaJiRewardRatio] = [Field.GuaJiRewardRatio];
        fields[(int)ActorAttrDataType.HitRatio] = [Field.HitRatio];
        fields[(int)ActorAttrDataType.HeadShotRatio] = [Field.HeadShotRatio];
        fields[(int)ActorAttrDataType.CollisionDamageAdd] = [Field.CollisionDamageAdd];
        fields[(int)ActorAttrDataType.BulletDamageAdd] = [Field.BulletDamageAdd];
        fields[(int)ActorAttrDataType.MagicPoisonRatio] = [Field.MagicPoisonRatio];
        fields[(int)ActorAttrDataType.MagicThunderRatio] = [Field.MagicThunderRatio];
        fields[(int)ActorAttrDataType.MagicFireRatio] = [Field.MagicFireRatio];
        fields[(int)ActorAttrDataType.MagicIceRatio] = [Field.MagicIceRatio];
        fields[(int)ActorAttrDataType.RecoveryHpPercent] = [Field.RecoveryHpPercent];
        fields[(int)ActorAttrDataType.RecoveryHpVal] = [Field.RecoveryHpVal];
        fields[(int)ActorAttrDataType.HPPercentAddAtkSpeed] = [Field.HPPercentAddAtkSpeed];
        fields[(int)ActorAttrDataType.HPPercentAddAtkDamage] = [Field.HPPercentAddAtkDamage];
        fields[(int)ActorAttrDataType.HPPercentAddRecoveryHp] = [Field.HPPercentAddRecoveryHp];
        fields[(int)ActorAttrDataType.HPPercentAddDogeRatio] = [Field.HPPercentAddDogeRatio];
        fields[(int)ActorAttrDataType.AddExpRatio] = [Field.AddExpRatio];
        // Here the two spellings meet; both are needed as they stand.
        fields[(int)ActorAttrDataType.AddGetMoneyRatio] = [Field.AddGetoneyRatio];
        fields[(int)ActorAttrDataType.BlockDamageRatio] = [Field.BlockDamageRatio];
        fields[(int)ActorAttrDataType.BlockDamage] = [Field.BlockDamage];
        fields[(int)ActorAttrDataType.ZhaoShiCD] = [Field.ZhaoShiCD];
        fields[(int)ActorAttrDataType.BuffAttrPromote] = [Field.BuffAttrPromote];
        fields[(int)ActorAttrDataType.HurtAddRatio] = [Field.HurtAddRatio];
        fields[(int)ActorAttrDataType.HurtThrough] = [Field.HurtThrough];
        fields[(int)ActorAttrDataType.HurtThroughRatio] = [Field.HurtThroughRatio];
        fields[(int)ActorAttrDataType.LevelPressure] = [Field.LevelPressure];
        fields[(int)ActorAttrDataType.MetalAtk] = [Field.MetalAtk];
        fields[(int)ActorAttrDataType.WoodAtk] = [Field.WoodAtk];
        fields[(int)ActorAttrDataType.WaterAtk] = [Field.WaterAtk];
        fields[(int)ActorAttrDataType.FireAtk] = [Field.FireAtk];
        fields[(int)ActorAttrDataType.EarthAtk] = [Field.EarthAtk];
        fields[(int)ActorAttrDataType.MetalDef] = [Field.MetalDef];
        fields[(int)ActorAttrDataType.WoodDef] = [Field.WoodDef];
        fields[(int)ActorAttrDataType.WaterDef] = [Field.WaterDef];
        fields[(int)ActorAttrDataType.FireDef] = [Field.FireDef];
        fields[(int)ActorAttrDataType.EarthDef] = [Field.EarthDef];
        // Covers the five attacks at once. An attribute added to this family has to be added here
        // as well, or the common type would pass it by.
        fields[(int)ActorAttrDataType.FiveEleAtk] = [Field.MetalAtk, Field.WoodAtk, Field.WaterAtk, Field.FireAtk, Field.EarthAtk];
        // The defence counterpart, with the same rule for additions.
        fields[(int)ActorAttrDataType.FiveEleDef] = [Field.MetalDef, Field.WoodDef, Field.WaterDef, Field.FireDef, Field.EarthDef];
        fields[(int)ActorAttrDataType.RuleAddFaBaoTriggerRatio] = [Field.RuleAddFaBaoTriggerRatio];
        fields[(int)ActorAttrDataType.SkyHitRatio] = [Field.SkyHitRatio];
        fields[(int)ActorAttrDataType.SkyAtk] = [Field.SkyAtk];
        fields[(int)ActorAttrDataType.SkyDef] = [Field.SkyDef];
        fields[(int)ActorAttrDataType.SkyAddRatio] = [Field.SkyAddRatio];
        fields[(int)ActorAttrDataType.TerraHitRatio] = [Field.TerraHitRatio];
        fields[(int)ActorAttrDataType.TerraAtk] = [Field.TerraAtk];
        fields[(int)ActorAttrDataType.TerraDef] = [Field.TerraDef];
        fields[(int)ActorAttrDataType.TerraAddRatio] = [Field.TerraAddRatio];
        fields[(int)ActorAttrDataType.OceanHitRatio] = [Field.OceanHitRatio];
        fields[(int)ActorAttrDataType.OceanAtk] = [Field.OceanAtk];
        fields[(int)ActorAttrDataType.OceanDef] = [Field.OceanDef];
        fields[(int)ActorAttrDataType.OceanAddRatio] = [Field.OceanAddRatio];
        fields[(int)ActorAttrDataType.ChaosHitRatio] = [Field.ChaosHitRatio];
        fields[(int)ActorAttrDataType.ChaosAtk] = [Field.ChaosAtk];
        fields[(int)ActorAttrDataType.ChaosDef] = [Field.ChaosDef];
        fields[(int)ActorAttrDataType.ChaosAddRatio] = [Field.ChaosAddRatio];
        fields[(int)ActorAttrDataType.MpAdd] = [Field.MpAdd];
        fields[(int)ActorAttrDataType.SkillDamageAdd] = [Field.SkillDamageAdd];
        fields[(int)ActorAttrDataType.HPPercentAddDamageReduceRatio] = [Field.HPPercentAddDamageReduceRatio];
        // Leads to four attacks and not to the slot called HolyElement. A value of 10 applied to
        // each listed slot raises SkyAtk, TerraAtk, OceanAtk and ChaosAtk by 10 each.
        fields[(int)ActorAttrDataType.HolyElement] = [Field.SkyAtk, Field.TerraAtk, Field.OceanAtk, Field.ChaosAtk];
        fields[(int)ActorAttrDataType.PickUpRange] = [Field.PickUpRange];
        fields[(int)ActorAttrDataType.DiffWorldAtkAddRatio] = [Field.DiffWorldAtkAddRatio];
        fields[(int)ActorAttrDataType.SKillIntensity] = [Field.SKillIntensity];
        fields[(int)ActorAttrDataType.ShieldUpLimit] = [Field.ShieldUpLimit];
        // The gauges can be addressed by type like other attributes, although a copy leaves them
        // out.
        fields[(int)ActorAttrDataType.SkyToughnessNum] = [Field.SkyToughnessNum];
        fields[(int)ActorAttrDataType.OceanToughnessNum] = [Field.OceanToughnessNum];
        fields[(int)ActorAttrDataType.GroundToughnessNum] = [Field.GroundToughnessNum];
        fields[(int)ActorAttrDataType.ChaosToughnessNum] = [Field.ChaosToughnessNum];
        fields[(int)ActorAttrDataType.SkyCritAtkRatio] = [Field.SkyCritAtkRatio];
        fields[(int)ActorAttrDataType.SkyCritAtkMulti] = [Field.SkyCritAtkMulti];
        fields[(int)ActorAttrDataType.GroundCritAtkRatio] = [Field.GroundCritAtkRatio];
        fields[(int)ActorAttrDataType.GroundCritAtkMulti] = [Field.GroundCritAtkMulti];
        fields[(int)ActorAttrDataType.OceanCritAtkRatio] = [Field.OceanCritAtkRatio];
        fields[(int)ActorAttrDataType.OceanCritAtkMulti] = [Field.OceanCritAtkMulti];
        fields[(int)ActorAttrDataType.ChaosCritAtkRatio] = [Field.ChaosCritAtkRatio];
        fields[(int)ActorAttrDataType.ChaosCritAtkMulti] = [Field.ChaosCritAtkMulti];
        return fields;
    }

    /// <summary>
    /// The values are positions in the array, numbered from 0 without gaps. Properties and table
    /// use the names and follow a reordering by themselves; FieldCount and CopiedCount depend on
    /// which members stand at the end. A byte leaves room for 256 members.
    /// </summary>
    private enum Field : byte
    {
        /// <summary>
        /// Value 0, and so the element declared as m_first, from which the hash code is taken.
        /// </summary>
        CritAtkRatio,
        CritAtkMulti,
        CollisionDamageReduce,
        CollisionDamageReduceRatio,
        BulletDamageReduce,
        BulletDamageReduceRatio,
        JianDamage,
        NuDamage,
        ShanDamage,
        FeiDaoDamage,
        DodgeRatio,
        AttackSpeed,
        LevelUpRecoverHp,
        MoveSpeed,
        HeadShotRatio,
        CollisionDamageAdd,
        BulletDamageAdd,
        HitRatio,
        InitSkillCount,
        EquipAttrRatio,
        GuaJiRewardRatio,
        MagicPoisonRatio,
        MagicThunderRatio,
        MagicFireRatio,
        MagicIceRatio,
        RecoveryHpPercent,
        RecoveryHpVal,
        HPPercentAddAtkSpeed,
        HPPercentAddAtkDamage,
        HPPercentAddRecoveryHp,
        HPPercentAddDogeRatio,
        AddExpRatio,
        AddGetoneyRatio,
        BlockDamage,
        BlockDamageRatio,
        ZhaoShiCD,
        BuffAttrPromote,
        HurtAddRatio,
        HurtThrough,
        HurtThroughRatio,
        LevelPressure,
        MetalAtk,
        WoodAtk,
        WaterAtk,
        FireAtk,
        EarthAtk,
        MetalDef,
        WoodDef,
        WaterDef,
        FireDef,
        EarthDef,
        RuleAddFaBaoTriggerRatio,
        SkyHitRatio,
        SkyAtk,
        SkyDef,
        SkyAddRatio,
        TerraHitRatio,
        TerraAtk,
        TerraDef,
        TerraAddRatio,
        OceanHitRatio,
        OceanAtk,
        OceanDef,
        OceanAddRatio,
        ChaosHitRatio,
        ChaosAtk,
        ChaosDef,
        ChaosAddRatio,
        MpAdd,
        SkillDamageAdd,
        HPPercentAddDamageReduceRatio,
        /// <summary>
        /// Slot 71, reached by the property only; the table does not mention it.
        /// </summary>
        HolyElement,
        PickUpRange,
        DiffWorldAtkAddRatio,
        SKillIntensity,
        ShieldUpLimit,
        SkyCritAtkRatio,
        SkyCritAtkMulti,
        GroundCritAtkRatio,
        GroundCritAtkMulti,
        OceanCritAtkRatio,
        OceanCritAtkMulti,
        ChaosCritAtkRatio,
        /// <summary>
        /// Slot 83, the last one inside CopiedCount. A new attribute that copies are to include
        /// belongs above the toughness members, for example right after this one; the counts then
        /// grow by themselves.
        /// </summary>
        ChaosCritAtkMulti,
        /// <summary>
        /// Its value, 84, is the number of slots before it and thereby CopiedCount. An attribute
        /// put behind this line would be left out of copies.
        /// </summary>
        SkyToughnessNum,
        OceanToughnessNum,
        GroundToughnessNum,
        /// <summary>
        /// Has to stay last, since FieldCount is computed from it.
        /// </summary>
        ChaosToughnessNum,
    }

    /// <summary>
    /// Makes the runtime lay out the single field 88 times in a row, so the values lie within the
    /// owning object without an array of their own. Such a struct must declare exactly one instance
    /// field.
    /// </summary>
    [InlineArray(FieldCount)]
    private struct FieldValues
    {
        /// <summary>
        /// Stands for element 0 only; the other elements are reached by index or through a span.
        /// </summary>
        private FP m_first;

        // The built-in comparison refuses inline arrays.
        public override bool Equals(object? obj)
        {
            // Rejects null as well as other types.
            if (obj is not FieldValues other)
                return false;
            // Both structs are viewed as spans over their 88 elements, without allocating an
            // array.
            ReadOnlySpan<FP> own = this,
                others = other;
            // True only if all 88 values agree. The gauges count here although a copy leaves them
            // out, so data copied without them can compare as unequal.
            return own.SequenceEqual(others);
        }

        /// <summary>
        /// Equal structs agree in element 0 and hence in the hash, as the contract demands. Structs
        /// that differ only in later elements share a hash and are told apart by Equals.
        /// </summary>
        public override int GetHashCode() => m_first.GetHashCode();
    }
}
