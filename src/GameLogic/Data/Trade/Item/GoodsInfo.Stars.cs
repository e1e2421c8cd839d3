namespace GameLogic;

public sealed partial class GoodsInfo
{
    int m_maxEquipStarNum;

    public EquipUpStarLvConfig? GetEquipUpStarLvConfig => Tables.GetEquipUpStarLvConfig(EquipPos, EquipStarLv);
    public EquipUpStarLvConfig? GetNextEquipUpStarLvConfig => Tables.GetEquipUpStarLvConfig(EquipPos, EquipStarLv + 1);
    public EquipStarLvSuitConfig? GetEquipStarLvSuitConfig => Tables.GetEquipStarLvSuitConfig(EquipWakeUpStarLv);
    public bool IsMaxEquipStar => GetNextEquipUpStarLvConfig == null;
    public uint EquipWakeUpLv => (uint)(GetEquipUpStarLvConfig?.WakeUpLv ?? 0);

    IEnumerable<EquipUpStarLvConfig> Stars => Tables.GetDictEquipStarLvConfig().RawList.Where(row => row.EquipType == Pos);

    /// <summary>Star levels below the present stage, and up to its end.</summary>
    public uint EquipWakeUpMinStarLv => (uint)Stars.Count(row => row.WakeUpLv < EquipWakeUpLv);
    public uint EquipWakeUpMaxStarLv => (uint)Stars.Count(row => row.WakeUpLv <= EquipWakeUpLv);

    static bool IsStage(uint star) => Tables.GetEquipStarLvSuitConfig(star) != null;

    public uint EquipWakeUpStarLv => IsStage(EquipStarLv) ? EquipStarLv : EquipLastWakeUpStarLv;

    public uint EquipLastWakeUpStarLv
    {
        get
        {
            for (uint star = EquipStarLv; star > 0; )
                if (IsStage(--star))
                    return star;
            return 0;
        }
    }

    public uint EquipNextWakeUpStarLv
    {
        get
        {
            uint star = EquipStarLv;
            while (star < EquipMaxStarNum)
                if (IsStage(++star))
                    break;
            return star;
        }
    }

    public int EquipMaxStarNum
    {
        get
        {
            if (m_maxEquipStarNum == 0)
                foreach (var row in Tables.GetDictEquipStarLvConfig().RawList)
                    if (Pos == 0 || row.EquipType == Pos)
                        m_maxEquipStarNum = Math.Max(m_maxEquipStarNum, (int)row.StarLv);
            return m_maxEquipStarNum;
        }
    }
}
