namespace GameLogic;

public sealed class WechatInviteNetMgr : NetModule<WechatInviteNetMgr>;
