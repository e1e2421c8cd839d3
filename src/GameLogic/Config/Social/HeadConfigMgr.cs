/*
 * Finds portraits, frames, bubbles and titles by id, by the way they are activated, or as the
 * default. Lookups by id use the dictionaries; the others scan the rows and return the first match
 * in table order. Activation types are stored as bytes, and IsActive compares them with the enum.
 */
using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>Portraits, frames, chat bubbles and titles.</summary>
public sealed class HeadConfigMgr : Singleton<HeadConfigMgr>
{
    readonly ResDictionary<uint, TitleConfig> m_roleTitleCfg = new(row => row.TitleID);
    readonly ResDictionary<int, TitleFuncParamConfig> m_roleTitleFuncParamCfg = new(row => row.FuncID);

    /// <summary>
    /// The portrait id sits in the upper 32 bits of the key and the sex in the lower. GetHeadCfg
    /// relies on this: for portrait 7 and sex 2 without a row, it takes 7 back out of the key and
    /// tries sex 0.
    /// </summary>
    public ResDictionary<ulong, HeadConfig> DicHeadCfg { get; } = new(row => Make64Key(row.HeadID, row.Sex));
    public ResDictionary<int, HeadFrameConfig> DicHeadFrameCfg { get; } = new(row => row.HeadFrameID);
    public ResDictionary<int, ChatFrameConfig> DicChatFrameCfg { get; } = new(row => row.ChatFrameID);
    public List<TitleConfig> RoleTitleCfg => m_roleTitleCfg.RawList;

    /// <summary>Some portraits are for every body.</summary>
    /// <param name="key">Portrait and sex in one key.</param>
    public HeadConfig? GetHeadCfg(ulong key) => DicHeadCfg[key] ?? DicHeadCfg[Make64Key((uint)(key >> 32), 0)];

    public HeadFrameConfig? GetHeadFrameCfg(int id) => DicHeadFrameCfg[id];

    public ChatFrameConfig? GetChatFrameCfg(int id) => DicChatFrameCfg[id];

    public TitleConfig? GetRoleTitleCfg(uint titleId) => m_roleTitleCfg[titleId];

    /// <summary>
    /// The first frame marked as default; 0 when the table has none.
    /// </summary>
    public int GetHeadDefaultFrameId() =>
        DicHeadFrameCfg.RawList.Find(row => IsActive(row.ActiveType, HeadActiveType.HEAD_ACTIVE_TYPE_DEFAULT))?.HeadFrameID ?? 0;

    /// <summary>The bubble of the player's own lines, or that of all others.</summary>
    public ChatFrameConfig? GetChatSelfDefaultFrameCfg(bool getSelfDefault) =>
        DicChatFrameCfg.RawList.Find(row =>
            IsActive(row.ActiveType, HeadActiveType.HEAD_ACTIVE_TYPE_DEFAULT) && row.SelfDefaultFrame == (getSelfDefault ? 1 : 0)
        );

    /// <summary>
    /// Compares only the first condition parameter and ignores the activation type, unlike the
    /// lookup by active ID below, which accepts item frames alone.
    /// </summary>
    public HeadFrameConfig? GetHeadFrameCfgByItemId(int ItemId) =>
        DicHeadFrameCfg.RawList.Find(row => row.ActiveCondition.ArrConditionParam[0] == ItemId);

    /// <summary>
    /// The type is tested first, so the condition parameter is read only for rows activated by an
    /// item; there the first entry must exist.
    /// </summary>
    public HeadFrameConfig? GetHeadFrameConfigByActiveID(int activeId) =>
        DicHeadFrameCfg.RawList.Find(row =>
            IsActive(row.ActiveType, HeadActiveType.HEAD_ACTIVE_TYPE_ITEM) && row.ActiveCondition.ArrConditionParam[0] == activeId
        );

    public ChatFrameConfig? GetChatFrameConfigByActiveID(int activeId) =>
        DicChatFrameCfg.RawList.Find(row =>
            IsActive(row.ActiveType, HeadActiveType.HEAD_ACTIVE_TYPE_ITEM) && row.ActiveCondition.ArrConditionParam[0] == activeId
        );

    public TitleConfig? GetRoleTileCfgByActiveID(uint activeId) => m_roleTitleCfg.RawList.Find(row => row.Activate.Param[0] == activeId);

    public int GetRoleTitleParamValue(TitleParam key) => m_roleTitleFuncParamCfg[(int)key]?.FuncVal ?? 0;

    static bool IsActive(byte type, HeadActiveType wanted) => type == (byte)wanted;
}
