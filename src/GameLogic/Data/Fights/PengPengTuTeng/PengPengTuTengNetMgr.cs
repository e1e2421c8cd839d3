namespace GameLogic;

public sealed class PengPengTuTengNetMgr : NetModule<PengPengTuTengNetMgr>
{
    static PengPengTuTengDataMgr Data => PengPengTuTengDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyPPTTCfg>(Data.UpdatePPTuTengNotifyCfg);
        On<CSNotifyPPTTData>(Data.UpdatePPTuTengNotifyData);
    }

    public void PPTTScoreAwardReq(uint id, bool isAll) => Request(new CSPPTTScoreAwardReq { ID = id, IsAll = (byte)(isAll ? 1 : 0) });

    public void BuyPPTTBattleCountReq(byte reserve) => Request(new CSBuyPPTTBattleCountReq { Reserve = reserve });

    public void PPTTClickReq(byte reserve) => Request(new CSPPTTClickReq { Reserve = reserve });
}
