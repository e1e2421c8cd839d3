namespace GameLogic;

public sealed class PvpNetMsgMgr : NetModule<PvpNetMsgMgr>
{
    public void PvpReliveReq(Action revived, Action<bool> done) => Request(new CSPvpReliveReq(), _ => revived(), done);
}
