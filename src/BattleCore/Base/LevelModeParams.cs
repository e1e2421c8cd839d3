/*
 * Holds plain settings for particular kinds of level, which the host hands over through the
 * nullable fields of StartLevelParam. Arrays and lists start out empty or filled, not null, so a
 * reader can walk them without a check.
 */
namespace BattleCore;

public sealed class WorldBossParam
{
    public int m_currHP;
    public int m_maxHP;
    public int m_damage;
    public int m_curHPCount;
    public int m_maxHPCount;
    public FP m_damageReduce;
}

public sealed class CustomBossParam
{
    public uint BossID;
    public byte IsWeak;
    public FP WeakRatio;
    /// <summary>
    /// The count is held apart from BuffList and nothing here ties the two together: whoever fills
    /// one must set the other.
    /// </summary>
    public ushort BuffCnt;
    public uint[] BuffList = [];
}

public sealed class WuXingBossParam
{
    public ushort BuffCnt;
    public uint[] BuffList = [];
    public ushort SpiritBuffCnt;
    public uint[] SpiritBuffList = [];
    /// <summary>
    /// Starts with one default entry, so index 0 can be filled in directly; Add puts a second entry
    /// behind it.
    /// </summary>
    public List<ActorAttrData> m_attrData = [new()];
}

public sealed class HellMonsterExtAddParam
{
    public FP HpAddRatio;
    public byte CurHellLevelType;
}

public sealed class GuardBlitzStartParam
{
    public int Difficult;
}

public sealed class InheritAttrData
{
    public uint AttrID;
    public FP AttrVal;
}

public sealed class XianYuanStartParam
{
    public uint XianYuanID;
    public uint XianYuanRank;
    public uint MonsterID;
    public List<InheritAttrData> m_attrData = [];
}

public sealed class MHZBStartParam
{
    public uint AtkRank;
    public uint DefRank;
    public uint MonsterID;
    /// <summary>
    /// Set together with GenieIDs, whose length does not follow it.
    /// </summary>
    public uint GenieIDCnt;
    public uint[] GenieIDs = [];
    public List<InheritAttrData> m_attrData = [];
}

public sealed class LeagueBossStartParam
{
    public uint MonsterID;
}

public sealed class SkillEditorRunParam
{
    public uint casterResID;
    public int weaponId;
    public int bodyType;
    public uint clothesID;
    public int skillDispId;
    public int m_nextSkillId;
    public bool needTarget;

    /// <summary>The monster that is there to be hit; 0: nobody is.</summary>
    public uint targetResID;
}
