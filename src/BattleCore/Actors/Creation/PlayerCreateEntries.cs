/*
 * Defines the data objects that make up a player's build, from horse and wings to pets, spirits
 * and summons. PlayerCreateParam holds most of them, and the pet, shadow and summon entities read
 * their share during creation. Lists and nested objects are created along with their owner, so
 * code that fills them can add at once.
 */
namespace BattleCore;

// The parts of a player's build.

public sealed class PlayerHorseData
{
    public uint HorseID;
    public byte FashionStar;

    public void Reset()
    {
        HorseID = 0;
        FashionStar = 0;
    }
}

public sealed class PlayerWingData
{
    public uint WingID;
    public byte FashionStar;
}

/// <summary>
/// Set copies the three values, not the reference, so the two entries stay independent; null writes
/// 0 to all three.
/// </summary>
public sealed class ZhaoShiEntry
{
    public int m_id;
    public int m_level;
    public uint m_skillID;

    /// <summary>Null for none.</summary>
    public void Set(ZhaoShiEntry? other) => (m_id, m_level, m_skillID) = (other?.m_id ?? 0, other?.m_level ?? 0, other?.m_skillID ?? 0);
}

public sealed class BianShenEntry
{
    public int m_bianShenType;
    public int m_leftBianShenCount;
    public uint m_bianShenStarLv;
    public bool m_isFighting;
    public int m_addBianShenCount;

    /// <summary>Moves to use for one transformation more.</summary>
    public int m_maxTotalUseZhaoShiNum;
    public List<uint> m_allSkillIdList = [];

    /// <summary>
    /// Adding 5, 7 and 5 again leaves 5 and 7, in the order of first use.
    /// </summary>
    public void AddSkillId(uint skillId) => PlayerCreateParam.AddOnce(m_allSkillIdList, skillId);
}

public sealed class LongHunSkillEntry
{
    public int m_skillID;
    public uint m_skillLevel;
}

public sealed class PetCreateParam
{
    public int m_petID;
    public int m_quality;
    public int m_prefix;
    public int m_level;
    public bool m_isVaried;
    /// <summary>
    /// Taken over by PetEntity as its base attributes; level and quality are not worked into them
    /// there.
    /// </summary>
    public ActorAttrData m_attrData = new();
    public int m_normalSkillID;
    public List<int> m_subSkillList = [];

    /// <summary>
    /// Keeps duplicates, unlike AddSkillId above: an id added twice is also handed to the pet's
    /// sub-skill manager twice.
    /// </summary>
    public void AddSubSkill(int id) => m_subSkillList.Add(id);

    /// <summary>
    /// Makes a new array on each call, so changing the result leaves the list alone.
    /// </summary>
    public int[] GetSubSkillArray() => [.. m_subSkillList];
}

public sealed class PlayerMiJIngData
{
    public int MiJingCurWave;
    public int MiJingScore;
    public int MiJingPlayerLevel;
    public int MiJingCurScore;
    public int ZhaoShiSkillCount;
    /// <summary>
    /// The two slots start as null, whereas those of PlayerCreateParam.m_zhaoShiList start as empty
    /// entries.
    /// </summary>
    public ZhaoShiEntry?[] CurEquipZhaoShi = new ZhaoShiEntry?[2];
    public List<PlayerCollectItemRecore> CollectItemRecord = [];
    public List<int> SkillList = [];
    public int UseNoDeathCount;
}

public sealed class ShadowPlayerData
{
    public bool IsWear;
    public ShadowEntry CurShadowEntry = new();
    public List<ShadowSkillEntry> SkillList = [];
    public List<int> FormatIdList = [];
}

/// <summary>
/// SpiritID and StarLevel together select the star row for the shadow's extra skill and buff, and
/// m_attrData becomes the shadow's base attributes.
/// </summary>
public sealed class ShadowEntry
{
    public uint SpiritID;
    public uint SpiritLevel;
    public uint StarLevel;
    public ActorAttrData m_attrData = new();
}

/// <summary>
/// Id and level select the row of the effect; ShadowPlayerEntity skips an entry with id 0.
/// </summary>
public sealed class ShadowSkillEntry
{
    public uint SkillID;
    public uint SkillLevel;
}

public sealed class PlayerSummonData
{
    public uint StoveLevel;
    /// <summary>
    /// Summons are called by their position here, so reordering the list changes which creature an
    /// index stands for.
    /// </summary>
    public List<PlayerSummonElemData> m_elemDatas = [];
}

public sealed class PlayerSummonElemData
{
    public uint SummonID;
    public uint SummonLevel;
    /// <summary>
    /// Type and level together select the awakened model in SummonPetEntity.GetModelID.
    /// </summary>
    public uint AwakeType;
    public uint AwakeLevel;
    public ActorAttrData AttrData = new();
    /// <summary>
    /// The order sets the pet's skill indexes, and the count decides which AI it gets.
    /// </summary>
    public List<PlayerSummonSkillElemData> SummonSkillElemDatas = [];
}

public sealed class PlayerSummonSkillElemData
{
    public uint SkillType;
    public uint Level;
}

public sealed class PlayerTianGongData
{
    public TianGongEntry CurTianGongEntry = new();
}

public sealed class TianGongEntry
{
    public uint TianGongID;
}

public sealed class PlayerSacredEquipData
{
    public List<SacredEquipEntry> SacredList = [];
}

public sealed class SacredEquipEntry
{
    public int PinJie;
    public int SerialNumber;
    public int Quality;
    public int Type;
}

public sealed class PlayerSacredBeastData
{
    public List<uint> SacredBeastSkillList = [];
}

public sealed class BuffRecordData
{
    public int m_buffId;
    public int m_stackNum;
    public bool m_fromRandomSkill;
}
