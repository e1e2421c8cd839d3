namespace GameLogic;

/// <summary>What the player asks for his mount. The new state arrives by itself.</summary>
public sealed class HorseNetMsgMgr : Singleton<HorseNetMsgMgr>
{
    const int MostJoined = 3;

    public void HorseLevelUpReq(Action? grown = null) => Net.Request(new CSHorseLevelUpReq(), _ => grown?.Invoke());

    public void HorseStageUpReq(Action? grown = null) => Net.Request(new CSHorseStageUpReq(), _ => grown?.Invoke());

    public void HorseAwakeLevelUpReq(Action? grown = null) => Net.Request(new CSHorseAwakeLevelUpReq(), _ => grown?.Invoke());

    public void HorseRideOnReq() => Net.Request(new CSHorseRideOnReq());

    public void HorseRideOffReq() => Net.Request(new CSHorseRideOffReq());

    public void HorseSkillUpgradeReq(uint skillGID) => Net.Request(new CSHorseSkillUpgradeReq { SkillGID = skillGID });

    public void HorseSkillActiveReq(uint skillID) => Net.Request(new CSHorseSkillActiveReq { SkillID = skillID });

    public void HorseSkillUnloadReq(uint skillGID) => Net.Request(new CSHorseSkillUnloadReq { SkillGID = skillGID });

    public void HorseSkillComposeReq(List<uint> itemList)
    {
        uint[] joined = [.. itemList.Take(MostJoined)];
        Net.Request(new CSHorseSkillComposeReq { ItemNum = (ushort)joined.Length, ItemList = joined }, reply =>
            GameEvent.Get<IHorseLogic>().OnSkillCompoundResult(reply.Ret == 1, reply.ItemID)
        );
    }
}
