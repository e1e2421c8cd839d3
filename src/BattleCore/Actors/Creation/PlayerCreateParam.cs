/*
 * Gathers a player's whole build as plain fields, with small helpers for adding to and searching
 * its lists. The same type is used for players, shadows and puppets, and the components of a
 * player keep reading it through his create data, as SummonPetCmpt does for summons. Nested
 * objects start out empty instead of null. Searches by id give null when nothing matches, while
 * the getters by index require an index below the matching count.
 */
namespace BattleCore;

/// <summary>A player's build, and what he carries over from the earlier stages of the run.</summary>
public sealed class PlayerCreateParam
{
    public ulong roleId;
    public string roleName = "";
    public int playerLv;
    public int bodyType;
    public uint clothID;
    /// <summary>
    /// Also gives the shadow its attack, as ShadowPlayerEntity reads its weapon from here.
    /// </summary>
    public uint weaponID;
    public uint equipSuitStar;
    public uint TitleID;
    public long LeagueID;
    public PlayerHorseData horse = new();
    public PlayerWingData wingData = new();
    public PlayerMiJIngData MiJingData = new();
    public ShadowPlayerData ShadowData = new();
    /// <summary>
    /// Its element list is what SummonPetCmpt indexes, both for a new summon and for one that is
    /// brought back.
    /// </summary>
    public PlayerSummonData summonData = new();
    public PlayerTianGongData TianGongData = new();
    public PlayerSacredEquipData SacredEquipData = new();
    public ActorAttrData m_baseAttrData = new();
    public int AutoReliveNum;
    public FP AutoReliveHpPercent;
    public int Shield;
    public int ShieldNew;
    public int NoDeathCount;
    public int NoDeathCountNew;
    public int NeedLearnBuffID;

    /// <summary>0 is a player who enters dead.</summary>
    public BigNumber HP;
    public int MP;
    /// <summary>
    /// Also opens spirit skills: a row whose ReferSkillID is in this list takes effect on the
    /// shadow.
    /// </summary>
    public List<uint> SelectSkillList = [];
    public List<int> EquipBuffList = [];
    /// <summary>
    /// Two slots that start as entries with id 0, so an empty slot is recognised by its values and
    /// not by null.
    /// </summary>
    public ZhaoShiEntry[] m_zhaoShiList = [new(), new()];
    public List<PetCreateParam> m_petList = [];
    public List<ZhaoShiEntry> m_allZhaoShiList = [];
    public List<uint> m_fabaoList = [];
    public List<BianShenEntry> m_allBianShenList = [];
    public List<LongHunSkillEntry> m_allLongHunSkillList = [];
    public int m_curLongHunSkillIndex;
    public int m_curSummonUseIndex;
    public int m_curSummonUseTime;
    public int m_curSummonFightTime;
    public List<uint> m_learnBianShenSkillIdList = [];
    public int TotalUseZhaoShiNum;
    public List<uint> m_activeFiveElemSkillIdList = [];
    public PlayerSacredBeastData SacredBeastData = new();
    public int SacredBeastStage;
    public List<BuffRecordData> BuffRecordList = [];

    /// <summary>
    /// Duplicates are kept, so adding 101 twice makes the count 2; the AddOnce helpers below behave
    /// differently.
    /// </summary>
    public void AddSkill(uint skillID) => SelectSkillList.Add(skillID);

    public int GetSelectSkillCnt() => SelectSkillList.Count;

    /// <summary>
    /// The index must lie between 0 and GetSelectSkillCnt() - 1, otherwise the list throws.
    /// </summary>
    public uint GetSkillID(int i) => SelectSkillList[i];

    public int GetEquipBuffCnt() => EquipBuffList.Count;

    public int GetEquipBuffID(int idx) => EquipBuffList[idx];

    public void AddPetParam(PetCreateParam param) => m_petList.Add(param);

    public int GetPetCnt() => m_petList.Count;

    public PetCreateParam GetPetParam(int idx) => m_petList[idx];

    /// <summary>
    /// Builds a new entry and appends it without looking for one with the same id.
    /// </summary>
    public void AddZhaoShiData(int zhaoshiID, int lv, int skillID) =>
        m_allZhaoShiList.Add(
            new ZhaoShiEntry
            {
                m_id = zhaoshiID,
                m_level = lv,
                m_skillID = (uint)skillID,
            }
        );

    /// <summary>
    /// Returns the first entry added with this id, so a later one with the same id stays hidden;
    /// null if there is none.
    /// </summary>
    public ZhaoShiEntry? GetZhaoShiData(int zhaoshiID) => m_allZhaoShiList.Find(entry => entry.m_id == zhaoshiID);

    public void AddFabaoData(uint fabaoID) => m_fabaoList.Add(fabaoID);

    public int GetFabaoCnt() => m_fabaoList.Count;

    public uint GetFabaoID(int idx) => m_fabaoList[idx];

    public void AddBianShenData(BianShenEntry entry) => m_allBianShenList.Add(entry);

    public int GetAllBianShenCnt() => m_allBianShenList.Count;

    /// <summary>
    /// The entry stores its type as int, hence the cast. As above, the first match wins and no
    /// match gives null.
    /// </summary>
    public BianShenEntry? GetBianShenEntry(uint bianShenType) => m_allBianShenList.Find(entry => entry.m_bianShenType == (int)bianShenType);

    /// <summary>
    /// The list is new, but its entries are the stored ones, so a change to an entry changes the
    /// build. With none fighting it is empty, not null.
    /// </summary>
    public List<BianShenEntry> GetFightingBianShenData() => m_allBianShenList.FindAll(entry => entry.m_isFighting);

    public void AddBianShenLearnSkillId(uint skillId) => AddOnce(m_learnBianShenSkillIdList, skillId);

    public void AddFiveElemLearnSkillId(uint skillId) => AddOnce(m_activeFiveElemSkillIdList, skillId);

    /// <summary>
    /// Null means that the skill is not listed, which ShadowPlayerEntity treats as level 1 for the
    /// star's skill.
    /// </summary>
    public ShadowSkillEntry? GetShadowSkillEntry(uint skillId) => ShadowData.SkillList.Find(entry => entry.SkillID == skillId);

    /// <summary>
    /// Keeps a list free of repeats while preserving its order, which a set would not promise. Each
    /// call searches the whole list, so it suits short ones.
    /// </summary>
    internal static void AddOnce(List<uint> list, uint id)
    {
        if (!list.Contains(id))
            list.Add(id);
    }
}
