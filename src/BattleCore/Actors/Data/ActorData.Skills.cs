namespace BattleCore;

// Transformations, spirit skills and summons.
public sealed partial class ActorData
{
    public const int EntryCount = 10;

    public readonly BianShenEntry?[] BianShenEntrys = new BianShenEntry?[EntryCount];
    public readonly List<uint> m_learnBianShenSkillIdList = [];
    public readonly LongHunSkillEntry?[] LongHunSkillEntrys = new LongHunSkillEntry?[EntryCount];
    public int CurLongHunSkillIndex;
    public readonly SkillCDInfo LongHunSkillCDInfo = new();
    public int CurSummonIndex;
    public readonly SkillCDInfo SummonCDInfo = new();

    /// <summary>Seconds of the running summon that were over before this battle.</summary>
    public int CurSummonUseTime;

    public BianShenEntry? GetBianShenEntry(uint bianShenType)
    {
        foreach (BianShenEntry? entry in BianShenEntrys)
        {
            if (entry != null && entry.m_bianShenType == (int)bianShenType)
                return entry;
        }
        return null;
    }

    public void AddLearnBianShenSkillId(uint skillId) => PlayerCreateParam.AddOnce(m_learnBianShenSkillIdList, skillId);

    public void AddLearnFiveElemSkillId(uint skillId) => PlayerCreateParam.AddOnce(m_activeFiveElemSkillIdList, skillId);

    public LongHunSkillEntry? GetLongHunSkillEntry(int index) => (uint)index < EntryCount ? LongHunSkillEntrys[index] : null;

    public LongHunSkillEntry? GetCurLongHunSkillEntry() => GetLongHunSkillEntry(CurLongHunSkillIndex);

    public bool LongHunSkillIsInCD() => CurLongHunSkillIndex != 0 && Left(LongHunSkillCDInfo) > FP.Zero;

    public void UseLongHunSkill()
    {
        if (LongHunSkillIsInCD() || GetCurLongHunSkillEntry() is not { m_skillID: not 0, m_skillLevel: not 0 } entry)
            return;
        if (LongHunConfigMgr.Instance.GetSkillCfg((uint)entry.m_skillID, entry.m_skillLevel) is not { } row)
            return;
        CurLongHunSkillIndex++;
        LongHunSkillCDInfo.m_startTime = Context.time;
        LongHunSkillCDInfo.m_cdTime = (int)row.SkillCoolTime;
    }

    public FP GetLongHunSkillCDPercent()
    {
        FP left = Left(LongHunSkillCDInfo);
        return left <= FP.Zero ? FP.Zero : left / LongHunSkillCDInfo.m_cdTime;
    }

    public FP GetSummonLeftTime()
    {
        FP left = Left(SummonCDInfo) - CurSummonUseTime;
        return left <= FP.Zero ? FP.Zero : left;
    }

    public bool SummonIsInCD() => CurSummonIndex != 0 && GetSummonLeftTime() > FP.Zero;

    public void PlayerSummon(FP cdTime)
    {
        if (SummonIsInCD())
            return;
        CurSummonIndex++;
        SummonCDInfo.m_startTime = Context.time;
        SummonCDInfo.m_cdTime = cdTime;
        CurSummonUseTime = 0;
    }

    public FP GetSummonCDPercent()
    {
        FP left = GetSummonLeftTime();
        return left == FP.Zero ? FP.Zero : left / SummonCDInfo.m_cdTime;
    }

    public uint GetCurSummonID()
    {
        List<PlayerSummonElemData>? summons = m_actor.CreateData.m_playerParam?.summonData.m_elemDatas;
        return summons != null && CurSummonIndex < summons.Count ? summons[CurSummonIndex].SummonID : 0;
    }

    public int GetCurSummoningIndex() => SummonIsInCD() ? CurSummonIndex - 1 : -1;

    public void SetSummonTime(int useTime, int fightTime)
    {
        CurSummonUseTime = useTime;
        SummonCDInfo.m_startTime = Context.time;
        SummonCDInfo.m_cdTime = fightTime;
    }

    public int GetSummonUseTime() => (int)(SummonCDInfo.m_cdTime - GetSummonLeftTime());

    public int GetSummonFightTime() => (int)SummonCDInfo.m_cdTime;

    private FP Left(SkillCDInfo cd) => cd.m_cdTime - (Context.time - cd.m_startTime);
}
