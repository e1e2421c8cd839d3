/*
 * Answers questions about the treasure battle from its tables: which band a rank falls in, what a
 * unit looks like, and how a rank is drawn. The currency and island icon getters go through
 * GetBaseConfig and fall back to 0 or an empty string when no band fits. Beasts and genies have
 * separate tables, and the icon lookup tries them in that order. Sprites and text colours are
 * computed from the rank in code and need no table.
 */
using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>The treasure battle: rank bands, guard beasts, genies and rewards.</summary>
public sealed class MHZBConfigMgr : Singleton<MHZBConfigMgr>
{
    /// <summary>
    /// GetBaseConfig scans the rows instead of using the key, because a rank may lie inside a band:
    /// with a band of 4 to 10, rank 7 finds the row keyed 4. Both ends count, and the first match
    /// in table order wins. Rank 0 takes the last row of the table, so the order of the rows
    /// matters.
    /// </summary>
    readonly ResDictionary<int, MHZBBaseConfig> m_dictMHZBBaseCfg = new(row => row.RankMin);
    readonly ResDictionary<uint, MHZBGuardBeastConfig> m_dictMHZBGuardBeastCfg = new(row => row.GuardBeastID);
    readonly ResDictionary<int, MHZBPlayerPosConfig> m_dictPlayerPosCfg = new(row => row.PosID);
    readonly ResDictionary<uint, MHZBGenieConfig> m_dictMHZBGenieCfg = new(row => row.UnitID);
    readonly ResDictionary<uint, MHZBGenieSlotConfig> m_dictMHZBGenieSlotCfg = new(row => row.SlotID);
    readonly ResDictionary<int, MHZBRankBootyConfig> m_dictMHZBAwardCfg = new(row => row.RankMin);
    readonly Dictionary<int, float> m_dictMHZBParamCfg = ReadParams<MHZBParamConfig>(row => ((int)row.FuncID, row.FuncParam));

    public float GetFloatParam(MHZBFuncID paramID) => m_dictMHZBParamCfg.GetValueOrDefault((int)paramID);

    public int GetIntParam(MHZBFuncID paramID) => (int)GetFloatParam(paramID);

    public List<MHZBRankBootyConfig> GetMHZBRankBootyConfigList() => m_dictMHZBAwardCfg.RawList;

    public List<MHZBGuardBeastConfig> GetAllGuardBeastCfg() => m_dictMHZBGuardBeastCfg.RawList;

    public MHZBGuardBeastConfig? GetGuardBeastCfg(int guardBeastId) => m_dictMHZBGuardBeastCfg[(uint)guardBeastId];

    public List<MHZBGenieConfig> GetAllMHZBGenieCfg() => m_dictMHZBGenieCfg.RawList;

    public MHZBGenieConfig? GetGenieConfig(int genieID) => m_dictMHZBGenieCfg[(uint)genieID];

    public List<MHZBGenieSlotConfig> GetAllGenieSlotCfg() => m_dictMHZBGenieSlotCfg.RawList;

    public MHZBPlayerPosConfig? GetMHZBPlayerPosConfig(int posID) => m_dictPlayerPosCfg[posID];

    /// <summary>The band of a rank; who has none yet belongs to the last.</summary>
    public MHZBBaseConfig? GetBaseConfig(int rankNum) =>
        rankNum == 0
            ? m_dictMHZBBaseCfg.RawList.LastOrDefault()
            : m_dictMHZBBaseCfg.RawList.Find(row => row.RankMin <= rankNum && rankNum <= row.RankMax);

    public int GetMHZBBaseHangCurrencyCnt(int rankNum) => (int)(GetBaseConfig(rankNum)?.HangCurrencyCnt ?? 0);

    public int GetMHZBBaseHangCurrencyType(int rankNum) => (int)(GetBaseConfig(rankNum)?.HangCurrencyType ?? 0);

    public string GetIslandIconNmae(int rankNum) => GetBaseConfig(rankNum)?.Icon ?? "";

    /// <summary>
    /// Beasts are asked first, so an ID present in both tables shows the beast's icon.
    /// </summary>
    public string GetUnitIconName(int ID) => GetGuardBeastCfg(ID)?.Icon ?? GetGenieConfig(ID)?.Icon ?? "";

    /// <summary>
    /// A unit that is no guard beast takes its quality from the elves' table, not from the genie
    /// row; 1 is the answer when neither table knows it.
    /// </summary>
    public int GetQuality(int ID) =>
        GetGuardBeastCfg(ID)?.Quality ?? (int)(ElvesConfigMgr.Instance.GetElvesBaseCfg((uint)ID)?.Quality ?? 1);

    /// <summary>
    /// The numbers do not follow the rank: 1 gives ysmmzzb_zjm017, 2 gives ysmmzzb_zjm015, 3 gives
    /// ysmmzzb_zjm016, and other ranks ysmmzzb_zjm014.
    /// </summary>
    public string GetTitleSprite(int rank) =>
        "ysmmzzb_zjm0"
        + rank switch
        {
            1 => 17,
            2 => 15,
            3 => 16,
            _ => 14,
        };

    /// <summary>
    /// Rank 1 gives ysmmzzb_zjm018 and rank 3 gives ysmmzzb_zjm020; outside 1 to 3 there is no
    /// sprite.
    /// </summary>
    public string GetRankSprite(int rank) => rank is >= 1 and <= 3 ? $"ysmmzzb_zjm0{rank + 17}" : "";

    public string GetTextColor(int rank) => rank == 1 ? "fff3a0" : "fffde4";

    public string GetTitleOutlineColor(int rank) =>
        rank switch
        {
            1 => "840508",
            2 or 3 => "1255b3",
            _ => "aa460d",
        };
}
