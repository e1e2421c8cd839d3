namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic)]
public interface IMenPaiLogic
{
    void OnMenPaiDataChange(); // sect data handled, all parts
    void OnMenPaiBaseDataChange(); // sect base data stored
    void OnMenPaiDonateDataChange(); // donations stored
    void OnMenPaiXiuLianDataChange(); // cultivation stored
    void OnMenPaiFengluDataChange(); // salary stored
    void OnMenPaiTaskDataChange(); // sect tasks stored
    void OnMenPaiNpcDataChange(); // sect NPCs stored
    void OnMenPaiEventDataChange(); // sect records stored
    void OnMenPaiGongXianChange(); // contribution stored
    void OnSendNpcGiftSucc(uint itemId, uint npcId, CSMenPaiSendNpcGiftRes msg); // gift to an NPC accepted
    void OnMenPaiRedChange(MenPaiRedType type); // red mark of a sect function
    void OnMenPaiOfficeRecordDataChange(); // office records stored
}
