namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IXiaKeXingUI
{
    void ShowXiaKeXingMainUI(); // opens the hero tokens
    void ShowBuyXiaKeLingUI(); // opens the token purchase
}
