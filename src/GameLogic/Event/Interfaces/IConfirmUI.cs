/*
 * UI events that open a titled confirm box from its parameter object and close it.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IConfirmUI
{
    void ShowTipTitleConfirmUI(ButtonTipTitleConfirmUIParam uiParam);
    void CloseTipTitleConfirmUI();
}
