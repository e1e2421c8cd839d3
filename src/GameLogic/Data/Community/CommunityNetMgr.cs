namespace GameLogic;

public sealed class CommunityNetMgr : NetModule<CommunityNetMgr>;
