namespace GameLogic;

/// <summary>What is asked for the land. Its new state arrives by itself.</summary>
public sealed class TerritoryNetMgr : NetModule<TerritoryNetMgr>
{
    const uint Arrives = 140001,
        ComesHome = 140002;

    static TerritoryDataMgr Data => TerritoryDataMgr.Instance;

    bool m_collects;

    public override void Init()
    {
        On<CSNotifyTerritoryData>(Data.UpdateData);
        On<CSNotifyTerritorySupplyData>(data =>
        {
            if (Data.VisitingRoleId != 0)
                Data.UpdateVisitTerrData(data.RoleID, data.RoleData, data.SupplyData, 0);
        });
    }

    public void VisitTerrReq(ulong role, Action? arrived = null) => Request(new CSTerritoryVisitReq { RoleID = role }, m =>
        {
            Data.UpdateVisitTerrData(m.RoleID, m.RoleData, m.SupplyData, Arrives);
            arrived?.Invoke();
        });

    /// <summary>His own goods, or those of a neighbour.</summary>
    public void SendPetsReq(TerritoryResInfo goods, IReadOnlyCollection<uint> pets)
    {
        if (goods.IsPlayerTerr)
            Request(
                new CSTerritoryMoveSupplyReq
                {
                    Index = (byte)goods.Index,
                    PetCnt = pets.Count,
                    PetList = [.. pets],
                }
            );
        else
            Request(
                new CSTerritoryRobSupplyReq
                {
                    RoleID = goods.SelfRoleId,
                    Index = (byte)goods.Index,
                    PetCnt = pets.Count,
                    PetList = [.. pets],
                }
            );
    }

    public void FreshTerrResReq() => Request(new CSTerritoryRefreshSupplyReq());

    public void TerrTaskReceiveReq(uint taskId) => Request(new CSTerritoryTaskAwardReq { TaskID = (int)taskId });

    public void FreshVisitTerrReq() => Request(new CSTerritoryRefreshVisitReq());

    public void AlwaysFreshVisitTerrReq() => Send(new CSTerritoryGetVisitReq());

    /// <summary>Once for all that has arrived: what the server tells until it answers may still show it.</summary>
    public void GetResRewardReq()
    {
        if (m_collects)
            return;
        m_collects = true;
        Request(new CSTerritorySupplyAwardReq(), done: _ => m_collects = false);
    }

    public void LevelOthersTerrReq() => Request(new CSTerritoryLeaveVisitReq(), _ =>
        {
            Data.ClearVisitTerrData();
            GameEvent.Get<ITerritoryUI>().UpdateVisitingData(ComesHome);
        });
}
