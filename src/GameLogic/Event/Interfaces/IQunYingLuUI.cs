/*
 * UI events for the card collection: openers take a chapter or card id, and draw replies are
 * passed on.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "UpdateQunYingWineUI", "UpdataQunYingChangeUI")]
public interface IQunYingLuUI
{
    void ShowQunYingLuUI(QunYingLuType type);
    void UpdateQunYingChapeterData(); // activated card sets stored
    void ShowQunYingLevelInfoUI(uint ChapterId);
    void ShowQunYingWineAwardUI(CSTakeCardTakeRes res);
    void UpdateQunYingBagUI();
    void ShowCardInfoTipUI(uint CardId, bool isResolve);
    void ShowCardResolveUI(uint CardId);
    /// <summary>
    /// brings the whole draw reply, whereas the ByType variant brings the data of one draw.
    /// </summary>
    void UpdateTakeCardData(CSTakeCardDataRes res);
    void UpdateTakeCardDataByType(CSTakeCardBaseData res);
    void JumpTackCardAnim(bool isJump);
    void RefreshCardChip();
}
