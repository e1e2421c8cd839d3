namespace GameLogic;

public sealed class MenPaiDataMgr : DataCenterModule<MenPaiDataMgr>;
