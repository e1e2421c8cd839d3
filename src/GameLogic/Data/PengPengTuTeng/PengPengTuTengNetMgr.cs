namespace GameLogic;

public sealed class PengPengTuTengNetMgr : NetModule<PengPengTuTengNetMgr>;
