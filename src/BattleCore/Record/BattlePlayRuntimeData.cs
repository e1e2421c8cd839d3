namespace BattleCore;

/// <summary>What a battle has made of one player.</summary>
public sealed class BattlePlayRuntimeData
{
    public const int MaxBianShen = 10;

    public ulong m_roleID;
    public uint m_actorID;
    public BigNumber m_HP;
    public int m_MP;
    public int m_autoReliveNum;
    public FP m_autoReliveHpRate;
    public int m_totalReliveNum;
    public int m_freeReliveNum;
    public int Shield;
    public int ShieldNew;
    public int NoDeathCount;
    public int NoDeathCountNew;
    public int NeedLearnBuffID;
    public int m_maxDamageCount;
    public int m_damage;
    public int m_gold;
    public int TotalUseZhaoShiNum;
    public List<BootyConfig> m_bootAwardCfgs = [];
    public bool HavePvpExtraData;
    public readonly BattlePlayRuntimePvpExtraData m_pvpExtraData = new();
    public bool HaveMiJingleExtraData;
    public readonly BattleMiJingExtraData MiJingExtraData = new();

    /// <summary>In a stage of the story.</summary>
    public readonly List<int> Learnt = [];
    public bool HaveBianShenExtraData;
    public int BianShenExtraDataCount;
    public readonly BattleBianShenExtraData?[] m_bianShenExtraDatas = new BattleBianShenExtraData?[MaxBianShen];
    public readonly List<uint> LearnBianShenSkillIdList = [];
    public bool HaveGuardBlitzExtraData;
    public readonly BattleGuardBlitzExtraData m_guardBlitzExtraData = new();
    public bool HavePPTTExtraData;
    public readonly BattlePPTTExtraData m_ppttExtraData = new();
    public bool HaveHDMXExtraData;
    public readonly BattleHDMXExtraData m_hdmxExtraData = new();
    public int CurLongHunSkillIndex;
    public int CurSummonIndex;
    public int SummonUseTime;
    public int SummonFightTime;
    public readonly List<uint> ActiveFiveElemSkillIdList = [];
    public readonly List<uint> SacredBeastSkillList = [];
    public int SacredBeastStage;
    public readonly List<BuffRecordData> BuffRecordList = [];

    public int GetBootyCnt() => m_bootAwardCfgs.Count;

    public bool GetBootyInfo(int idx, out int itemId, out int itemCnt, out int itemType, out int[]? itemParam)
    {
        if ((uint)idx >= (uint)m_bootAwardCfgs.Count)
        {
            itemId = itemCnt = itemType = 0;
            itemParam = null;
            return false;
        }
        BootyConfig row = m_bootAwardCfgs[idx];
        itemId = row.ItemID;
        itemCnt = row.ItemCnt;
        itemType = row.ItemType;
        itemParam = row.ItemParam;
        return true;
    }
}
