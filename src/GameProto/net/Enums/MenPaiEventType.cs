namespace net;

/// <summary>Entries of the sect log.</summary>
public enum MenPaiEventType
{
    MENPAI_EVENT_JOIN_MENPAI = 1, // joined
    MENPAI_EVENT_OFFICE_UP = 2, // promoted; parameter = new office level
    MENPAI_EVENT_TASK_FINISH = 3, // task done; parameter = task
    MENPAI_EVENT_NPC_TALK = 4, // talk; parameter = talk text
    MENPAI_EVENT_NPC_QINGAN = 5, // greeting; parameter = talk text
    MENPAI_EVENT_NPC_GIFT = 6, // gift; parameters = NPC, item
}
