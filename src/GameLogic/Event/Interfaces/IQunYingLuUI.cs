namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "UpdateQunYingWineUI", "UpdataQunYingChangeUI")]
public interface IQunYingLuUI
{
    void ShowQunYingLuUI(QunYingLuType type); // opens the cards
    void UpdateQunYingChapeterData(); // activated card sets stored
    void ShowQunYingLevelInfoUI(uint ChapterId); // opens a chapter
    void ShowQunYingWineAwardUI(CSTakeCardTakeRes res); // opens the cards drawn
    void UpdateQunYingBagUI(); // card bag stored
    void ShowCardInfoTipUI(uint CardId, bool isResolve); // opens a card
    void ShowCardResolveUI(uint CardId); // opens the resolving
    void UpdateTakeCardData(CSTakeCardDataRes res); // draw data stored
    void UpdateTakeCardDataByType(CSTakeCardBaseData res); // draw data of one kind stored
    void JumpTackCardAnim(bool isJump); // animation skipped or not
    void RefreshCardChip(); // card chips stored
}
