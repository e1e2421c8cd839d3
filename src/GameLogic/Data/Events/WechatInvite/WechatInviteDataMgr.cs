namespace GameLogic;

public sealed class WechatInviteDataMgr : Singleton<WechatInviteDataMgr>
{
    public int BondScore => 0;

    public bool ShowHomeBtnRed() => false;
}
