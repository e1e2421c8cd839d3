using static GameLogic.HeadUIType;

namespace GameLogic;

/// <summary>A portrait, frame, chat bubble or title that the role has or may get.</summary>
public sealed class PlayerHeadItemParam(HeadUIType type, ulong id, bool isCustom)
{
    /// <summary>Portraits by id and sex in one key, photos by their number, all others by the id of the row.</summary>
    public ulong m_id = id;
    public HeadUIType m_headImgSelectPageType = type;

    /// <summary>A photo of the player's own.</summary>
    public bool m_isCustom = isCustom;

    // by type: the row, and what the server told
    public HeadConfig? m_headConfig;
    public HeadFrameConfig? m_headFrameConfig;
    public ChatFrameConfig? m_chatFrameConfig;
    public TitleConfig? m_roleTitleConfig;
    public CSSysHeadEntry? m_headEntry;
    public CSHeadFrameEntry? m_headFrameEntry;
    public CSChatFrameEntry? m_chatFrameEntry;
    public CSPhotoEntry? m_photoEntry;
    public CSTitleEntry? m_roleTitleEntry;

    static long Now => (uint)TimeUtil.GetServerSeconds();

    public bool IsActive =>
        m_headImgSelectPageType switch
        {
            Head_IconPage => m_headEntry?.IsActive == 1,
            head_BorderPage => m_headFrameEntry?.IsActive == 1,
            Chat_IconPage => m_chatFrameEntry?.IsActive == 1,
            _ => m_roleTitleEntry != null && !OutTime,
        };

    /// <summary>It had its time.</summary>
    public bool OutTime =>
        m_headImgSelectPageType switch
        {
            Head_IconPage => IsOver(m_headConfig?.ValidTime, m_headEntry?.ActiveTime),
            head_BorderPage => IsOver(m_headFrameConfig?.ValidTime, m_headFrameEntry?.ActiveTime),
            Chat_IconPage => IsOver(m_chatFrameConfig?.ValidTime, m_chatFrameEntry?.ActiveTime),
            _ => m_roleTitleEntry is { ExpireTime: not -1 } title && title.ExpireTime < Now,
        };

    static bool IsOver(int? lasts, uint? since) => lasts > 0 && since + lasts < Now;

    /// <summary>The role could unlock it now.</summary>
    public bool IsCanActive =>
        !m_isCustom
        && Game.Me != null
        && !IsActive
        && m_headImgSelectPageType switch
        {
            Head_IconPage when m_headConfig?.ActiveType == (byte)HeadActiveType.HEAD_ACTIVE_TYPE_FASHIONABLE_DRESS =>
                HeadDataMgr.Instance.FashionIsActive(m_headConfig.FashionID),
            Head_IconPage => HoldsItem(m_headConfig?.ActiveType, m_headConfig?.ActiveCondition),
            head_BorderPage => HoldsItem(m_headFrameConfig?.ActiveType, m_headFrameConfig?.ActiveCondition),
            Chat_IconPage => HoldsItem(m_chatFrameConfig?.ActiveType, m_chatFrameConfig?.ActiveCondition),
            _ => m_roleTitleConfig?.Activate is { ActivateType: (uint)HeadActiveType.HEAD_ACTIVE_TYPE_ITEM, Param: [var item, var count] }
                && ActorHelper.GetItemNum(item) >= count,
        };

    static bool HoldsItem(byte? type, HeadActiveConditionData? need) =>
        type == (byte)HeadActiveType.HEAD_ACTIVE_TYPE_ITEM
        && need?.ArrConditionParam is [var item, var count]
        && ActorHelper.GetItemNum((uint)item) >= count;

    /// <summary>Some are a secret until they can be had.</summary>
    public bool CanShow =>
        IsActive
        || IsCanActive
        || m_headImgSelectPageType switch
        {
            head_BorderPage => m_headFrameConfig?.ShowType != 1,
            Chat_IconPage => m_chatFrameConfig?.ShowType != 1,
            Head_TitlePage => m_roleTitleConfig?.ShowType != 1,
            _ => true,
        };
}
