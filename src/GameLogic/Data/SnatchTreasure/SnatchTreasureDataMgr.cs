
namespace GameLogic;

public sealed class SnatchTreasureDataMgr : DataCenterModule<SnatchTreasureDataMgr>
{
    public void OnLoginData() { }
    public void UpdateActPlayerData(CSNotifyDuoBaoActPlayerData data) { }

    public bool CheckCanOperate() => false;
}
