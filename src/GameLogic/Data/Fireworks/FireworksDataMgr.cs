namespace GameLogic;

public sealed class FireworksDataMgr : BaseLogicSys<FireworksDataMgr>
{
    public void OnLoginData() { }

    public bool CheckCanOperate() => false;
}
