namespace GameLogic;

public sealed class IslandAdventureNetMgr : NetModule<IslandAdventureNetMgr>
{
    public void IslandAdventureClickReq() => Request(new CSIslandAdventureClickReq());
}
