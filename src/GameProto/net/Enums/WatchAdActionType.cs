namespace net;

/// <summary>What happened to an advert.</summary>
public enum WatchAdActionType
{
    WATCH_AD_TYPE_FIN = 0, // never sent by game
    WATCH_AD_TYPE_BEGIN = 1, // view about to start
    WATCH_AD_TYPE_CLICK = 2, // ad clicked; AdType 0
    WATCH_AD_TYPE_CLOSE = 3, // ad closed; AdType 0
}
