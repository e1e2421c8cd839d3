namespace GameLogic;

public sealed class PetNetMgr : NetModule<PetNetMgr>
{
    public void RegCmdHandle() { }
    public void PetDataRes(CSMsgResult result, CSPkg? pkg) { }
    public void PetDataReq() { }
    public void PetAltarDataReq() { }
}
