namespace net;

public enum SpringActivityPageType
{
    SpringActivityWish = 0,
    SpringActivityGift = 1,
    SpringActivitySign = 2,
    SpringActivityCollect = 3,
}
