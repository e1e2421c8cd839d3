namespace net;

/// <summary>Chat channels.</summary>
public enum CS_CHAT_TYPE
{
    CS_CHAT_SYSTEM = 1, // system messages
    CS_CHAT_WORLD = 2, // own world; default channel
    CS_CHAT_PRIATE = 3, // one role, same world
    CS_CHAT_GLOBAL = 4, // cross-server channel
    CS_CHAT_GLOBAL_PRIVATE = 5, // private conversation across servers
    CS_CHAT_LEAGUE = 6, // guild channel
    CS_CHAT_TYPE_MAX = 7, // bound of values, no channel
}
