namespace GameLogic;

public sealed class MailDataMgr : DataCenterModule<MailDataMgr>;
