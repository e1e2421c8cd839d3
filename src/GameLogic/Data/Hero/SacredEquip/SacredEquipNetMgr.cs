namespace GameLogic;

/// <summary>What the player asks for his sacred gear. Its new state arrives by itself.</summary>
public sealed class SacredEquipNetMgr : NetModule<SacredEquipNetMgr>
{
    static ISacredEquipUI Told => GameEvent.Get<ISacredEquipUI>();

    public override void Init()
    {
        On<CSNotifySacredBagData>(SacredEquipDataMgr.Instance.DisposeSacredBagData);
        On<CSNotifySacredEquipData>(SacredEquipDataMgr.Instance.DisposeSacredEquipData);
        On<CSNotifySacredNormalData>(SacredEquipDataMgr.Instance.DisposeSacredNormalData);
    }

    public void WearSacredEquipReq(uint gid) => Request(new CSWearSacredEquipReq { ItemGID = gid }, _ => Told.CloseSacredEquipTipUI());

    public void UpSacredEquipLevelReq(uint gid, int count) => Request(new CSUpSacredEquipLevelReq { ItemGID = gid, Times = count });

    public void SacredEquipReforgeReq(uint gid) => Request(new CSSacredEquipReforgeReq { ItemGID = gid });

    public void SacredEquipDecomposeReq(List<uint> gids) =>
        Request(new CSSacredEquipDecomposeReq { EquipCnt = gids.Count, EquipList = [.. gids] }, _ => Told.SacredEquipResolveSuccess());

    public void SacredEquipLockOperateReq(uint gid, bool locked) =>
        Request(new CSSacredEquipLockOperateReq { ItemGID = gid, Operate = (byte)(locked ? 1 : 0) });

    public void SacredIconClickReq(uint gid) => Request(new CSSacredIconClickReq { ItemGID = gid });

    public void SacredEquipInlayReq(uint gid, uint stone, uint hole) =>
        Request(
            new CSSacredEquipInlayReq
            {
                ItemGID = gid,
                StoneGID = stone,
                HoleID = hole,
            }
        );

    public void SacredEquipRemoveStoneReq(uint gid, uint hole) =>
        Request(new CSSacredEquipRemoveStoneReq { ItemGID = gid, EquipHoleID = (byte)hole });
}
