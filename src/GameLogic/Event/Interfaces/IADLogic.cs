namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic)]
public interface IADLogic
{
    void OnADDataChange(); // advert counters stored
    void AdCfgChg(); // advert settings stored
    void AdWatchNotify(AdType adType, int param); // advert reward granted
    void AdPlayFail(); // advert cannot be shown
}
