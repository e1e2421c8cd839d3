/*
 * Logic events for the sect: one signal covers the data as a whole, others cover a single part, so
 * a listener can choose how often it refreshes.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic)]
public interface IMenPaiLogic
{
    void OnMenPaiDataChange(); // sect data handled, all parts
    void OnMenPaiBaseDataChange();
    void OnMenPaiDonateDataChange();
    void OnMenPaiXiuLianDataChange();
    void OnMenPaiFengluDataChange();
    void OnMenPaiTaskDataChange();
    void OnMenPaiNpcDataChange();
    void OnMenPaiEventDataChange();
    void OnMenPaiGongXianChange(); // contribution stored
    /// <summary>
    /// the gift, its receiver and the server reply travel together.
    /// </summary>
    void OnSendNpcGiftSucc(uint itemId, uint npcId, CSMenPaiSendNpcGiftRes msg);
    void OnMenPaiRedChange(MenPaiRedType type);
    void OnMenPaiOfficeRecordDataChange();
}
