namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic)]
public interface IADLogic
{
    void OnADDataChange();
    void AdCfgChg();
    void AdWatchNotify(AdType adType, int param); // advert reward granted
    void AdPlayFail();
}
