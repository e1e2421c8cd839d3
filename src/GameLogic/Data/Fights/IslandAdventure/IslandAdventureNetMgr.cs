namespace GameLogic;

public sealed class IslandAdventureNetMgr : NetModule<IslandAdventureNetMgr>
{
    static IslandAdventureDataMgr Data => IslandAdventureDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyIslandAdventureCfg>(Data.DisposeIslandAdventureCfg);
        On<CSNotifyIslandAdventureData>(Data.DisposeIslandAdventureData);
    }

    public void IslandAdventureClickReq() => Request(new CSIslandAdventureClickReq());

    public void IslandAdventureBattleCountReq() => Request(new CSBuyIslandAdventureCntReq());

    public void IslandAdventureScoreAwardReq(uint id, bool isAll) =>
        Request(new CSIslandAdventureScoreAwardReq { ID = id, IsAll = (byte)(isAll ? 1 : 0) });
}
