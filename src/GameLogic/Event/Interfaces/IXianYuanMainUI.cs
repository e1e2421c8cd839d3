namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowXianYuanMainUI", "ShowXianYuanRecordUI", "XianYuanBuyGiftUI")]
public interface IXianYuanMainUI
{
    void ShowXianYuanUI(uint xianYuanId); // opens the bonds
    void UpdateXianYuanData(); // own bonds stored
    void UpdateXianYuanGiftData(); // gifts stored
    void UpdateXianYuanRecord(CSGetXianYuanRecordRes data); // records answered
    void UpdateGlobalXianYuanData(); // current bond and ranking stored
    void UpdateXianYuanGiftCfg(); // gifts set
    void UpdatXianYuanRoleModel(CSRoleModelInfoRes resData); // role model answered
    void XianYuanAwardBoxRes(); // reward box taken
}
