namespace GameLogic;

public sealed class SuperMonthCardNetMgr : NetModule<SuperMonthCardNetMgr>
{
    static SuperMonthCardDataMgr Data => SuperMonthCardDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifySuperMonthCardCfg>(Data.Update);
        On<CSNotifySuperMonthCardData>(Data.Update);
    }

    public void RequestAwardSuperMonthCard(int card) => Request(new CSRecvSuperMonthCardAwardReq { MonthCardType = card });

    public void RequestClickSuperMonthCard() => Request(new CSSuperMonthCardClickReq(), wait: false);

    public void RequestSuperMonthCardChooseBooty(uint card, uint kind, uint field, uint option) =>
        Request(
            new CSSuperMonthCardChooseBootyReq
            {
                MonthCardType = card,
                BootyType = kind,
                Field = field,
                BootyID = option,
            }
        );
}
