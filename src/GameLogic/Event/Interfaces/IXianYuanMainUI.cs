namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowXianYuanMainUI", "ShowXianYuanRecordUI", "XianYuanBuyGiftUI")]
public interface IXianYuanMainUI
{
    void ShowXianYuanUI(uint xianYuanId);
    void UpdateXianYuanData();
    void UpdateXianYuanGiftData();
    void UpdateXianYuanRecord(CSGetXianYuanRecordRes data);
    void UpdateGlobalXianYuanData(); // current bond and ranking stored
    void UpdateXianYuanGiftCfg();
    void UpdatXianYuanRoleModel(CSRoleModelInfoRes resData);
    void XianYuanAwardBoxRes();
}
