namespace GameLogic;

public sealed class BianShenNetMgr : NetModule<BianShenNetMgr>
{
    static IBianShenUI UI => GameEvent.Get<IBianShenUI>();

    public override void Init()
    {
        On<CSNotifyBianShenData>(data =>
        {
            Game.Me?.BianShenData.UpdateBianShenData(data);
            UI.UpdateBianShenData();
        });
        On<CSNotifyBianShenFightData>(data =>
        {
            Game.Me?.BianShenData.UpdateBianShenFightData(data);
            UI.UpdateBianShenFightData();
        });
    }

    // ---- transformations: the new state arrives by itself

    static void Refresh<R>(R reply) => UI.UpdateBianShenData();

    public void ActivateBianShenReq(uint bianShenType) => Request(new CSActivateBianShenReq { BianShenType = (int)bianShenType }, reply =>
        {
            Ui.Tip(ID_LABEL_QYL_ACTIVED_SUC);
            Refresh(reply);
        });

    /// <param name="index">The slot, from 0.</param>
    public void WearBianShenReq(uint bianShenType, uint index) =>
        Request(new CSWearBianShenReq { BianShenType = (int)bianShenType, iIdx = index }, Refresh);

    public void UnWearBianShenReq(uint bianShenType) => Request(new CSUnWearBianShenReq { BianShenType = (int)bianShenType }, Refresh);

    public void BianShenUpLvReq(uint bianShenType) => Request(new CSBianShenUpLvReq { BianShenType = (int)bianShenType }, Refresh);

    public void ActivateBianShenSkillReq(uint bianShenType, uint skillPos) =>
        Request(new CSActivateBianShenSkillReq { BianShenType = (int)bianShenType, SkillPos = (int)skillPos }, Refresh);

    public void BianShenSkillUpLvReq(uint bianShenType, uint skillPos) =>
        Request(new CSBianShenSkillUpLvReq { BianShenType = (int)bianShenType, SkillPos = (int)skillPos }, Refresh);

    /// <param name="useItemId">The one of the two items that pays.</param>
    public void BianShenUpStarLvReq(uint bianShenType, uint useItemId) =>
        Request(new CSBianShenUpStarLvReq { BianShenType = (int)bianShenType, UseItemID = useItemId }, Refresh);

    // ---- stamps, by their numbers in the bag

    public void BianShenMosaicStampReq(uint type, uint itemGID, uint slotId) =>
        Request(
            new CSBianShenMosaicStoneReq
            {
                BianShenType = type,
                SlotID = slotId,
                StoneGID = itemGID,
            }
        );

    public void BianShenMoveStampReq(uint type, uint slotId) =>
        Request(new CSBianShenMoveStoneReq { BianShenType = type, SlotID = slotId });

    /// <summary>What the last merge has used up.</summary>
    public uint MergedStamp { get; private set; }

    public void BianShenStoneComposeReq(uint itemNum, uint[] itemGIDList, uint itemID)
    {
        MergedStamp = itemID;
        Request(new CSBianShenStoneComposeReq { ItemNum = (ushort)itemNum, ItemList = itemGIDList }, reply =>
            UI.ShowBianShenStampCompoundResultUI(reply.Ret == 1, reply.ItemID)
        );
    }

    /// <summary>Asks for another stamp in place of this one; the player may refuse the offer.</summary>
    public void BianShenStoneReforgeReq(int ItemGID) =>
        Request(new CSBianShenStoneReforgeReq { ItemID = ItemGID }, reply => UI.BianShenStoneReforgeRes(reply.ItemID));

    public void BianShenVerifyStoneReforgeReq(int ItemID) => Request(new CSBianShenVerifyStoneReforgeReq { ItemID = ItemID });

    public void BianShenStoneDecomposeReq(int itemCnt, int[] itemGIDs) =>
        Request(new CSBianShenStoneDecomposeReq { ItemCnt = itemCnt, ItemList = itemGIDs }, done: granted =>
        {
            // after the reward window
            if (granted)
                UI.BianShenStoneDecomposeRes();
        });
}
