namespace GameLogic;

public sealed class WeChatGroupBuyDataMgr : BaseLogicSys<WeChatGroupBuyDataMgr>
{
    /// <summary>The answer opens the window.</summary>
    public bool IsBtnClickOpenUI { get; set; }

    /// <summary>0: in no group.</summary>
    public ulong CaptainRoleId => 0;

    public bool CheckCanReceiveReward() => false;
}
