namespace GameLogic;

public sealed class WelfareDataMgr : BaseLogicSys<WelfareDataMgr>
{
    /// <summary>A new player is not shown the first-time windows.</summary>
    public bool ForceHideFirstTime { get; set; }
    public void OnLoginData() { }

    /// <summary>Nothing is sold here for real money.</summary>
    public bool IsShieldCharge => false;
}
