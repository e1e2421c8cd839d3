namespace GameLogic;

public sealed class LevelEmojiDataMgr : BaseLogicSys<LevelEmojiDataMgr>;
