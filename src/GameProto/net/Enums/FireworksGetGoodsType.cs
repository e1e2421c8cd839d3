namespace net;

public enum FireworksGetGoodsType
{
    None = 0,
    ActiveType = 1, // activity page
    BuyGoodsType = 2, // buy page
}
