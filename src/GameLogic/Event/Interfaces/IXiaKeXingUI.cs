namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IXiaKeXingUI
{
    void ShowXiaKeXingMainUI();
    void ShowBuyXiaKeLingUI();
}
