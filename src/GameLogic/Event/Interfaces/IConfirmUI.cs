namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IConfirmUI
{
    void ShowTipTitleConfirmUI(ButtonTipTitleConfirmUIParam uiParam); // asks for confirmation
    void CloseTipTitleConfirmUI(); // closes the confirmation
}
