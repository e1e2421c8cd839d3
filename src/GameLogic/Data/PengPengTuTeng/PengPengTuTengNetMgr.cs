namespace GameLogic;

public sealed class PengPengTuTengNetMgr : NetModule<PengPengTuTengNetMgr>
{
    public void PPTTClickReq(byte reserve) => Request(new CSPPTTClickReq { Reserve = reserve });
}
