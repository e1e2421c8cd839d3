namespace GameLogic;

public sealed class WeChatGroupBuyDataMgr : BaseLogicSys<WeChatGroupBuyDataMgr>
{
    /// <summary>The answer opens the window.</summary>
    public bool IsBtnClickOpenUI { get; set; }

    public bool CaptainRoleId() => false;
    public bool CheckCanReceiveReward() => false;
}
