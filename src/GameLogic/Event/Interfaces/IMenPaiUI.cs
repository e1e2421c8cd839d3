/*
 * UI events for the sect windows: openers take the id or shop type that decides their content, and
 * a few changes are signalled back.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "CloseEnterTipsUI")]
public interface IMenPaiUI
{
    void ShowMenPaiDonateUI();
    void ShowMenPaiFengluUI();
    void CloseMenPaiFengluUI();
    void ShowMenPaiTaskUI();
    void ShowMenPaiXiulianUI();
    void ShowMenPaiNpcUI(uint npcId);
    void ShowXiulianTeachUI();
    void ShowMenPaiGongFaUI(uint menpaiId);
    /// <summary>
    /// one window serves several shops, so type must be given.
    /// </summary>
    void ShowMenPaiExchangeUI(ExchangeShopType type);
    void ShowMenPaiUpOfficeUI();
    void CloseMenPaiUpOfficeUI(); // closes the promotion, highest office
    void ShowNpcGiftUI(uint npcId);
    /// <summary>
    /// the reply travels with the event, so a listener need not look up the result.
    /// </summary>
    void UpdateFinShuangXiu(CSXiaLvShuangXiuRes res);
    void UpdateYuanJin(); // companion removed
    void ShowEnterTipsUI(); // sect joined
    void ShowMenPaiEncouterUI();
    void OnMenPaiEncouterChanged();
}
