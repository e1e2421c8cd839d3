/*
 * Serves the sects' tables: the sects themselves, their people, offices, tasks, donations, gifts,
 * talks and arts. People, tasks and talks are indexed twice, by their own id for single rows and
 * by sect or person for lists. Many list getters copy, so that callers may sort or trim the result
 * without harming the table. Task order depends on the player's current office and sect, which are
 * asked of MenPaiDataMgr on each call.
 */
using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>Sects: people, offices, tasks, gifts and arts.</summary>
public sealed class MenPaiCfgMgr : Singleton<MenPaiCfgMgr>
{
    readonly ResDictionary<uint, MenPaiBaseConfig> m_dicMenPaiBaseCfg = new(row => row.MenPaiID);
    readonly ResDictionary<uint, MenPaiNpcConfig> m_dicMenPaiNpcCfg = new(row => row.NpcID);
    readonly ResDictionaryList<uint, MenPaiNpcConfig> m_dicMenPaiNpcCfgList = new(row => row.MenPaiID);
    readonly ResDictionary<uint, MenPaiDonateConfig> m_dicMenPaiDonateCfg = new(row => row.DonateType);
    readonly ResDictionaryList<uint, MenPaiOfficeConfig> m_dicMenPaiOfficeCfgList = new(row => row.MenPaiID);
    readonly ResDictionary<uint, MenPaiTaskConfig> m_dicMenPaiTaskCfg = new(row => row.TaskID);
    /// <summary>
    /// GetMenPaiTaskCfgs sorts a sect's rows with those matching the player's office first. For
    /// office 2, tasks with MinOffice 1, 2 and 3 come out as 2, 1, 3; equal offices are ordered by
    /// TaskID.
    /// </summary>
    readonly ResDictionaryList<uint, MenPaiTaskConfig> m_dicMenPaiTaskCfgList = new(row => row.MenPaiID);
    readonly ResDictionary<uint, MenPaiNpcHaoGanConfig> m_dicMenPaiHaoGanCfg = new(row => row.HaoGanDuLv);
    readonly ResDictionary<uint, MenPaiNpcFuncConfig> m_dicMenPaiNpcFuncCfg = new(row => row.FuncType);
    readonly ResDictionary<uint, MenPaiTalkConfig> m_dicMenPaiTalkCfg = new(row => row.TalkID);
    /// <summary>
    /// GetNpcTalkCfgs knows two kinds of nothing: null when the person has no talks, and an empty
    /// list when there are talks but none of the wanted type.
    /// </summary>
    readonly ResDictionaryList<uint, MenPaiTalkConfig> m_dicMenPaiTalkCfgList = new(row => row.MenPaiNpcID);
    readonly ResDictionary<uint, MenPaiNpcGiftConfig> m_dicMenPaiNpcGiftCfg = new(row => row.ItemID);
    readonly ResDictionary<uint, MenPaiNpcModelConfig> m_dicMenPaiNpcModelCfg = new(row => row.NpcID);
    /// <summary>
    /// GetTeaching searches the rows of the sects together, so an art listed under several sects is
    /// credited to the first in table order.
    /// </summary>
    readonly ResDictionaryList<uint, MenPaiWuXueConfig> m_dicMenPaiWuXueCfgList = new(row => row.MenPaiID);
    /// <summary>
    /// The key is cut down to a byte to match GetNpcTianFuCfg, so ids must stay within 0 to 255 to
    /// remain distinct.
    /// </summary>
    readonly ResDictionary<byte, MenPaiNpcTianFuConfig> m_dicNpcTianFu = new(row => (byte)row.TianFuID);
    readonly ResDictionary<uint, MenPaiQiYuConfig> m_dicMenPaiQiYuConfig = new(row => row.QiYuID);

    /// <summary>
    /// A single row instead of a table, read at construction; it can be null, and the public setter
    /// lets other code replace it.
    /// </summary>
    public MenPaiParamConfig? MenPaiParamCfg { get; set; } = ReadOneConfig<MenPaiParamConfig>();

    public List<MenPaiBaseConfig> GetAllMenPaiBaseCfg() => [.. m_dicMenPaiBaseCfg.RawList];

    public MenPaiBaseConfig? GetMenPaiBaseCfg(uint menPaiId) => m_dicMenPaiBaseCfg[menPaiId];

    public MenPaiNpcConfig? GetNpcCfg(uint npcId) => m_dicMenPaiNpcCfg[npcId];

    public List<MenPaiNpcConfig> GetAllNpcCfgs() => [.. m_dicMenPaiNpcCfg.RawList];

    public List<MenPaiNpcConfig> GetMenPaiNpcCfgs(uint menPaiId) => [.. m_dicMenPaiNpcCfgList[menPaiId]];

    /// <summary>
    /// The leader is the person whose SortID is 1; null when the sect has none.
    /// </summary>
    public MenPaiNpcConfig? GetNpcLeaderCfg(uint menPaiId) => m_dicMenPaiNpcCfgList[menPaiId].Find(row => row.SortID == 1);

    public MenPaiNpcTianFuConfig? GetNpcTianFuCfg(byte tianfuID) => m_dicNpcTianFu[tianfuID];

    public MenPaiNpcFuncConfig? GetNpcFuncCfg(uint type) => m_dicMenPaiNpcFuncCfg[type];

    public MenPaiTalkConfig? GetNpcTalkCfg(uint talkId) => m_dicMenPaiTalkCfg[talkId];

    /// <summary>Null for somebody who never talks.</summary>
    public List<MenPaiTalkConfig>? GetNpcTalkCfgs(uint npcId, MenPaiNpcFuncType type) =>
        m_dicMenPaiTalkCfgList.Data.GetValueOrDefault(npcId)?.FindAll(row => row.FuncType == (byte)type);

    public List<MenPaiNpcGiftConfig> GetAllNpcGiftCfgs() => [.. m_dicMenPaiNpcGiftCfg.RawList];

    public MenPaiNpcGiftConfig? GetNpcGiftConfig(uint itemId) => m_dicMenPaiNpcGiftCfg[itemId];

    public List<MenPaiNpcModelConfig> GetAllNpcModelCfgs() => [.. m_dicMenPaiNpcModelCfg.RawList];

    public MenPaiNpcModelConfig? GetNpcModelConfig(uint npcId) => m_dicMenPaiNpcModelCfg[npcId];

    public MenPaiNpcHaoGanConfig? GetHaoGanCfg(uint haoGanLv) => m_dicMenPaiHaoGanCfg[haoGanLv];

    public List<MenPaiNpcHaoGanConfig> GetAllHaoGanCfgs() => [.. m_dicMenPaiHaoGanCfg.RawList];

    public List<MenPaiDonateConfig> GetAllDonateCfgs() => [.. m_dicMenPaiDonateCfg.RawList];

    public MenPaiDonateConfig? GetDonateCfg(uint donateType) => m_dicMenPaiDonateCfg[donateType];

    /// <summary>-1: as often as one likes.</summary>
    public int GetDonateLimitCnt(uint donateType)
    {
        // In the table 0 means no limit, which callers see as -1; a row with 5 gives 5.
        if (GetDonateCfg(donateType) is { } row)
            return row.DailyDonateTimes == 0 ? -1 : (int)row.DailyDonateTimes;
        // An unknown kind of donation allows none, which keeps it apart from the unlimited -1.
        return 0;
    }

    public List<MenPaiOfficeConfig> GetOfficeCfgs(uint menpaiId) => [.. m_dicMenPaiOfficeCfgList[menpaiId]];

    /// <summary>
    /// Levels repeat from sect to sect, so the sect's rows are picked first and then searched for
    /// the level.
    /// </summary>
    public MenPaiOfficeConfig? GetOfficeCfg(uint menpaiId, uint officeLv) =>
        m_dicMenPaiOfficeCfgList[menpaiId].Find(row => row.OfficeLevel == officeLv);

    public string? GetOfficeName(uint menpaiId, uint officeLv) => GetOfficeCfg(menpaiId, officeLv)?.OfficeName;

    public int GetXiulianLimitCnt(uint menpaiId, uint officeLv) => (int)(GetOfficeCfg(menpaiId, officeLv)?.DailyXiuLianCnt ?? 0);

    /// <summary>
    /// The office row names only a booty id, and BootyConfigMgr turns it into the rewards. An
    /// unknown office gives null.
    /// </summary>
    public List<BootyConfig>? GetFengluRewardInfo(uint menpaiId, uint officeLv) =>
        GetOfficeCfg(menpaiId, officeLv) is { } office
            ? BootyConfigMgr.Instance.GetBootyConfigByBootyID((int)office.DailyFengLuBootyID)
            : null;

    /// <summary>
    /// Offices 0 to 3 give buluo_icon01 to buluo_icon04, office 4 gives buluo_icon06, and higher
    /// ones share buluo_icon07; the numbering skips 05.
    /// </summary>
    public string GetMenPaiOfficeIcon(uint office) =>
        office switch
        {
            < 4 => $"buluo_icon0{office + 1}",
            4 => "buluo_icon06",
            _ => "buluo_icon07",
        };

    public MenPaiTaskConfig? GetMenPaiTaskCfg(uint taskId) => m_dicMenPaiTaskCfg[taskId];

    /// <summary>
    /// Unlike the copying getters, this returns the stored list itself, or null for a sect without
    /// arts; treat it as read-only.
    /// </summary>
    public List<MenPaiWuXueConfig>? GetAllMenPaiWuXueCfgs(uint menpaiId) => m_dicMenPaiWuXueCfgList.Data.GetValueOrDefault(menpaiId);

    /// <summary>Who teaches an art; null: no sect.</summary>
    public MenPaiWuXueConfig? GetTeaching(uint art) => m_dicMenPaiWuXueCfgList.RawList.Find(row => row.WuXueID == art);

    public MenPaiQiYuConfig? GetMenPaiQiYuConfig(uint QiYuID) => m_dicMenPaiQiYuConfig[QiYuID];

    /// <summary>Tasks for the role's own office first, then by office.</summary>
    public List<MenPaiTaskConfig> GetMenPaiTaskCfgs(uint menpaiId) =>
        [
            .. m_dicMenPaiTaskCfgList[menpaiId]
                .OrderByDescending(row => IsMathcSelfOffice((uint)row.MinOffice))
                .ThenBy(row => row.MinOffice)
                .ThenBy(row => row.TaskID),
        ];

    /// <summary>
    /// Compares with the office held at the moment of the call, so a task list sorted earlier does
    /// not follow a promotion.
    /// </summary>
    public bool IsMathcSelfOffice(uint office) => office == MenPaiDataMgr.Instance.GetCurMenPaiOfficeLv();

    /// <summary>
    /// Searches the sorted tasks of the player's current sect. Since equal offices are ordered by
    /// TaskID, the match is the one with the lowest TaskID for that office, or null.
    /// </summary>
    public MenPaiTaskConfig? GetSelfMaxTaskCfg(uint office) =>
        GetMenPaiTaskCfgs(MenPaiDataMgr.Instance.GetCurMenPaiId()).Find(row => row.MinOffice == office);
}
