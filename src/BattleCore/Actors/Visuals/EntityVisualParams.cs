/*
 * Declares the data objects for visual events as public fields without checks. Types with a
 * parameterless constructor can come from EntityVisualEventParam.CreateEventParam, which hands out
 * used objects with their old values, so the sender has to set every field. Types whose
 * constructor takes arguments do not fit that method and are built with new.
 */
namespace BattleCore;

// What visual events carry. A visual copies what it keeps.

public sealed class EntityVisualSkillPlayParam
{
    public uint m_skillGID;
    public uint m_skillId;
    public int m_skillDispId;
    public SkillDispData? m_dispData;
    public SkillPlayData? m_entityPlayData;
}

public sealed class EntityVisualSkillDestroyParam
{
    public uint m_skillGID;
    public uint m_skillId;
}

public sealed class EntityVisualSkillCreateRepeatMgrParam
{
    public SkillRepeatVisualInterface? visualInter;
}

public sealed class EntityBindSkillImpactParam
{
    public SkillEntityImpactVisualInter? visualInter;
}

public sealed class EntityBuffStateChangeParam
{
    public int buffStateId;
}

public sealed class EntityBuffChangeParam
{
    public int buffId;
}

public sealed class EntityBuffVisualBind
{
    public BuffMangerVisualInter? visualInter;
}

/// <summary>
/// Names the buff but not its new count, which the visual has to get elsewhere.
/// </summary>
public sealed class EntityBuffStackNumChanged
{
    public int BuffId;
}

/// <summary>
/// ActorBootyCmpt fills it for an item, for gold or for healing, and leaves the amounts of the
/// other two at 0.
/// </summary>
public sealed class LevelDropParam
{
    public ulong roleID;
    public TSVector dropPos;
    public int itemID;
    public int itemNum;
    public uint DropGold;
    public int RecoverNum;
    public bool IsFixEquip;
    public bool IsBoss;
    public bool IsEquip;
    /// <summary>
    /// Set from the row for ordinary equipment; other drops from ActorBootyCmpt carry 0.
    /// </summary>
    public uint Quality;

    /// <summary>
    /// A shallow copy with values of its own, for a receiver that needs the drop after the pooled
    /// object is used again.
    /// </summary>
    public LevelDropParam Clone() => (LevelDropParam)MemberwiseClone();
}

public sealed class LevelMonsterWaveParam
{
    public int waveCount;
    public int curWave;
    public FP refreshTime;
    public bool isBoss;
    public bool isElite;
    public int killedMonsterCnt;
}

public sealed class LevelWarningParam
{
    public bool isWarningBoss;
    public FP displayTime;
}

public sealed class LearnSkillParam(ulong roleId, int skillId, bool isInit)
{
    public ulong RoleId = roleId;
    /// <summary>
    /// Starts with the one skill given; more can be added to the list.
    /// </summary>
    public List<int> SkillList = [skillId];
    public bool IsInit = isInit;
}

public sealed class LevelEventParam
{
    public ulong RoleId;
    public uint GID;
    /// <summary>
    /// Made once with the object, so on reuse it still holds the earlier entries until it is
    /// cleared or replaced.
    /// </summary>
    public List<int> SkillList = [];
    public int skillCount;
    public uint canLearnNum;
}

public sealed class ExpectationVisualParam
{
    public FP PosX;
    public FP PosY;
    public FP PosZ;
    public FP ForwardX;
    public FP ForwardZ;
}

public sealed class IslandAdvSelectSkillParam(uint operId, IEnumerable<uint> skillIdList)
{
    public uint OperId = operId;
    /// <summary>
    /// Copied, so later changes to the caller's collection do not reach the event.
    /// </summary>
    public List<uint> SkillIdList = [.. skillIdList];
}

public sealed class IslandAdvSelectWeaponParam(uint operId, IEnumerable<uint> weaponIdList)
{
    public uint OperId = operId;
    public List<uint> WeaponIdList = [.. weaponIdList];
}

public sealed class WeaponChangeParam
{
    public uint WeaponId;
    public uint ModelId;
}

public sealed class SacredBeastRealmParam
{
    public int Type;
}

public sealed class ToughnessChangeParam
{
    public uint m_actorID;
    public int m_toughnessDamage;
    public int m_toughnessType;
    public int m_totalCfgDamage;
}
