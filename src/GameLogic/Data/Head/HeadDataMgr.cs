namespace GameLogic;

public sealed class HeadDataMgr : BaseLogicSys<HeadDataMgr>
{
    public bool IsHaveNewUnLockHead() => false;
    public bool HaveCanActiveIcon() => false;
    public bool HaveCanActiveFrame() => false;
    public bool HaveCanActiveTitle() => false;
    public void OnLoginData() { }
}
