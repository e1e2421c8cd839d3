namespace GameLogic;

/// <summary>What the player asks for his dragon soul. Its new state arrives by itself.</summary>
public sealed class LongHunNetMgr : NetModule<LongHunNetMgr>
{
    static ILongHunUI Told => GameEvent.Get<ILongHunUI>();

    public override void Init()
    {
        Hear<CSNotifyLongHunBagData>((role, data) => role.UpdateLongHunBagData(data), () => Told.PlayerLongHunDataChange());
        Hear<CSNotifyLongHunEquipData>((role, data) => role.UpdateLongHunEquipData(data), () => Told.PlayerLongHunDataChange());
        Hear<CSNotifyLongHunData>((role, data) => role.UpdateLongHunData(data), () => Told.PlayerLongHunDataChange());
        Hear<CSNotifyLongHunSkillData>((role, data) => role.UpdateLongHunSkillData(data), () => Told.OnLongHunSkillDataChange());
        Hear<CSNotifyLongHunEquipSkillData>(
            (role, data) => role.UpdateLongHunEquipSkillData(data),
            () => Told.OnLongHunEquipSkillDataChange()
        );
        Hear<CSNotifyLongHunTaskData>((role, data) => role.UpdateLongHunTaskData(data), () => Told.OnLongHunTaskDataChange());
    }

    static void Hear<M>(Action<PlayerData, M> apply, Action tell)
        where M : class, IMessage<M>, new() =>
        On<M>(data =>
        {
            if (Game.Me is { } me)
                apply(me, data);
            tell();
        });

    static byte Flag(bool on) => (byte)(on ? 1 : 0);

    public void UpLongHunLevelReq(bool isAuto, Action? grown = null) =>
        Request(new CSUpLongHunLevelReq { IsAuto = Flag(isAuto) }, _ => grown?.Invoke());

    public void WearLongHunEquipReq(uint gid) => Request(new CSWearLongHunEquipReq { ItemGID = gid }, _ => Told.CloseLongHunAttrTipUI());

    public void UnWearLongHunEquipReq(uint gid) =>
        Request(new CSUnWearLongHunEquipReq { ItemGID = gid }, _ => Told.CloseLongHunAttrTipUI());

    public void UpLongHunEquipLevelReq(uint gid, bool isTen) =>
        Request(new CSUpLongHunEquipLevelReq { ItemGID = gid, IsTen = Flag(isTen) });

    public void LongHunEquipReforgeReq(uint gid) =>
        Request(new CSLongHunEquipReforgeReq { ItemGID = gid }, _ => Told.OnEquipReforgeSuccess());

    public void LongHunEquipMingKeReq(uint gid) =>
        Request(new CSLongHunEquipMingKeReq { ItemGID = gid }, reply => Told.OnEquipMingKeSuccess(reply.ItemGID));

    public void LongHunEquipXilianReq(uint gid) =>
        Request(new CSLongHunEquipXilianReq { ItemGID = gid }, reply => Told.ShowXiLianUI(reply.ItemGID));

    public void DealLongHunXilianResultReq(uint gid, bool agree) =>
        Request(new CSDealLongHunXilianResultReq { ItemGID = gid, Agree = Flag(agree) }, _ => Told.CloseXiLianUI());

    public void LongHunEquipInlayReq(uint gid, uint stone, uint hole) =>
        Request(
            new CSLongHunEquipInlayReq
            {
                ItemGID = gid,
                StoneGID = stone,
                HoleID = hole,
            }
        );

    public void LongHunEquipRemoveStoneReq(uint gid, uint hole) =>
        Request(new CSLongHunEquipRemoveStoneReq { ItemGID = gid, EquipHoleID = (byte)hole });

    public void LongHunEquipDecomposeReq(List<uint> gids) =>
        Request(new CSLongHunEquipDecomposeReq { EquipCnt = gids.Count, EquipList = [.. gids] }, _ => Told.CloseLongHunAttrTipUI());

    public void ReqEquipSkill(int skillID, int index) => Request(new CSEquipLongHunSkillReq { SkillID = skillID, SkillIndex = index });

    public void ReqUpSkillLv(int skillID) => Request(new CSUpLongHunSkillReq { SkillID = skillID });

    public void ReqDrawnTaskAward(uint taskID) => Request(new CSDrawnLongHunTaskAwardReq { TaskID = taskID });

    public void LongHunEquipUpStarLvReq(uint gid, bool isAuto, uint useItemId) =>
        Request(
            new CSLongHunEquipUpStarLvReq
            {
                ItemGID = gid,
                IsAuto = Flag(isAuto),
                UseItemID = useItemId,
            },
            reply => Told.UpStarResult(reply.OldStarLv < (Game.Me?.LongHunData.GetLongHunInfo(reply.ItemGID)?.EquipStarLv ?? 1))
        );

    public void Lock(uint gid, bool locked)
    {
        if (locked)
            Request(new CSLongHunEquipLockReq { ItemGID = gid });
        else
            Request(new CSLongHunEquipUnLockReq { ItemGID = gid });
    }
}
