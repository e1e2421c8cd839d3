namespace GameLogic;

public sealed class AdDataMgr : Singleton<AdDataMgr>
{
    public void Init() { }
    public void OnRoleLogout() { }

    /// <summary>null: adverts of this kind give nothing here.</summary>
    public CSAdConfigEntry? GetAdConfigDataEntry(AdType adType) => null;
    public CSAdTypeDataEntry? GetAdData(AdType adType) => null;
    public bool CanShowAd(AdType adType) => false;
    public int GetADRemainCnt(AdType adType) => 0;
    public bool CheckRedPoint(AdType adType) => false;
    public void ShowAd(AdType adType, string extraParam, bool isShowTime) { }
}
