namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "CloseEnterTipsUI")]
public interface IMenPaiUI
{
    void ShowMenPaiDonateUI(); // opens the donation
    void ShowMenPaiFengluUI(); // opens the salary
    void CloseMenPaiFengluUI(); // closes the salary
    void ShowMenPaiTaskUI(); // opens the tasks
    void ShowMenPaiXiulianUI(); // opens the cultivation
    void ShowMenPaiNpcUI(uint npcId); // opens an NPC
    void ShowXiulianTeachUI(); // opens the teaching
    void ShowMenPaiGongFaUI(uint menpaiId); // opens the martial arts
    void ShowMenPaiExchangeUI(ExchangeShopType type); // opens an exchange shop
    void ShowMenPaiUpOfficeUI(); // opens the promotion
    void CloseMenPaiUpOfficeUI(); // closes the promotion, highest office
    void ShowNpcGiftUI(uint npcId); // opens the gifts
    void UpdateFinShuangXiu(CSXiaLvShuangXiuRes res); // dual cultivation answered
    void UpdateYuanJin(); // companion removed
    void ShowEnterTipsUI(); // sect joined
    void ShowMenPaiEncouterUI(); // opens the encounter
    void OnMenPaiEncouterChanged(); // encounter stored
}
