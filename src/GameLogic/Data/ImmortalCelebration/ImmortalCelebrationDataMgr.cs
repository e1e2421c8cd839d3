namespace GameLogic;

public sealed class ImmortalCelebrationDataMgr : DataCenterModule<ImmortalCelebrationDataMgr>;
