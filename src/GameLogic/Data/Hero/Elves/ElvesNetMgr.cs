namespace GameLogic;

/// <summary>What the player asks for his elves. Their new state arrives by itself.</summary>
public sealed class ElvesNetMgr : NetModule<ElvesNetMgr>
{
    public override void Init() => On<CSNotifyElfData>(data => Game.Me?.ElvesData.UpdateElvesData(data));

    public void ActivateElvesReq(uint elvesId, Action? grown = null) => Request(new CSElfActivateReq { ElfID = elvesId }, _ =>
        {
            Ui.Tip(ID_LABEL_QYL_ACTIVED_SUC);
            grown?.Invoke();
        });

    public void ElvesUpLvReq(uint elvesId, Action? grown = null) => Request(new CSElfLevelUpReq { ElfID = elvesId }, _ => grown?.Invoke());

    public void ElvesEvolutionUpReq(uint elvesId, Action? grown = null) =>
        Request(new CSElfEvolutionReq { ElfID = elvesId }, _ => grown?.Invoke());

    public void ElvesPromotionReq(uint elvesId, uint count) => Request(new CSElfPromotionReq { ElfID = elvesId, Cnt = (int)count });

    public void ElvesPromotionBreakReq(uint elvesId, Action? grown = null) =>
        Request(new CSElfPromotionBreakReq { ElfID = elvesId }, _ => grown?.Invoke());

    public void ElvesAidReq(uint helpId, uint elvesId, uint repElvesId) =>
        Request(
            new CSElfHelpUpReq
            {
                HelpID = helpId,
                ElfID = elvesId,
                ReplaceElfID = repElvesId,
            }
        );

    public void ElvesFightReq(uint elvesId, uint slotId) => Request(new CSElfPlaceReq { SlotID = slotId, ElfID = elvesId });

    public void ElvesUnFightReq(uint slotId) => Request(new CSElfUnPlaceReq { SlotID = slotId });
}
