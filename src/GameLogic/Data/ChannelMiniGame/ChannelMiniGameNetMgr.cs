namespace GameLogic;

public sealed class ChannelMiniGameNetMgr : NetModule<ChannelMiniGameNetMgr>;
