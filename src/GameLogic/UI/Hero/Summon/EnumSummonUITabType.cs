namespace GameLogic;

/// <summary>Pages of the summon window.</summary>
public enum EnumSummonUITabType
{
    TYPE_NONE = 0,
    TYPE_BASE_INFO = 1,
    TYPE_WAKE_UP = 2,
    TYPE_SKILL = 3,
    TYPE_FAIRT_FURNACE = 4,
    TYPE_MAX = 5,
}
