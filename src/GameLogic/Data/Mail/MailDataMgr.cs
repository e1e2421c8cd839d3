namespace GameLogic;

public sealed class MailDataMgr : DataCenterModule<MailDataMgr>
{
    public void QueryMailList() => Net.Request(new CSMailQueryListReq(), wait: false);
}
