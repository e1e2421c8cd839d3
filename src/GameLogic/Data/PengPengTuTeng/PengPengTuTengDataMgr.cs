namespace GameLogic;

public sealed class PengPengTuTengDataMgr : BaseLogicSys<PengPengTuTengDataMgr>;
