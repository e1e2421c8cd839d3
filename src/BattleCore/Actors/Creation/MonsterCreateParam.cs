/*
 * Holds the values a level sets for a single spawned monster, as plain data without logic.
 * ActorEntityCreateData takes it whole and copies the monster id out of it.
 */
namespace BattleCore;

/// <summary>What a level changes in one monster that it spawns.</summary>
public sealed class MonsterCreateParam
{
    public uint m_monsterID;
    public FP m_atkAddRate;
    public FP m_hpAddRate;
    public FP m_damageReduceRate;
    public FP m_fiveDamageRate;

    /// <summary>0 keeps the monster's own.</summary>
    public FP m_moveSpeed;
    public int m_wave;
    public bool m_isBoss;
    public int m_score;
    /// <summary>
    /// The data object below exists from the start, so a null check cannot tell whether it was
    /// filled; this flag can. The beast tide pair works the same way.
    /// </summary>
    public bool m_haveIslandAdvData;
    public IslandAdvExtraData m_islandAdvExtraData = new();
    public bool m_haveBeastTideData;
    public BeastTideExtraData m_beastTideExtraData = new();
}

public sealed class IslandAdvExtraData
{
    public int ItemType;
    public uint WeaponId;
    public uint LinkSkillLibId;
    public uint CalcId;
    public int WaveDataIdx;
    public bool IsBooty;
    public FP ColliderX;
    public FP ColliderY;
}

public sealed class BeastTideExtraData
{
    public uint m_dropItemGroupID;
    public uint m_dropItemCount;
    public FP m_dropItemRatio;
}
