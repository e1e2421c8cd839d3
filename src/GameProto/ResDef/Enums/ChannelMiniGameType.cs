namespace ResDef;

/// <summary>Mini-games of the channel hub.</summary>
public enum ChannelMiniGameType
{
    CM_GAME_TYPE_NONE = 0,
    CM_GAME_TYPE_HDMX = 1,
    CM_GAME_TYPE_PPTT = 2,
    CM_GAME_TYPE_SGJM = 3,
    CM_GAME_TYPE_TS = 4,
    CM_GAME_TYPE_JCSL = 5,
    CM_GAME_TYPE_TL = 6,
    CM_GAME_TYPE_LYXF = 7,
}
