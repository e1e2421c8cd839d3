namespace GameLogic;

public sealed class SelectChapterDataMgr : DataCenterModule<SelectChapterDataMgr>;
