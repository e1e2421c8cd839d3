namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IGoodSignUI
{
    void ShowGoodSignUI(); // opens the sign-in
    void ShowGoodSignSelectUI(uint goodsID); // opens the choice of goods
    void RefreshGoodSignSelectUI(uint goodsID); // goods tapped in the choice
    void SendSelectGoodToRefresh(uint goodsID); // chosen goods sent
}
