namespace GameLogic;

/// <summary>Goods on somebody's land: where they are between his end and that of whoever wants them, and who pulls.</summary>
public sealed class TerritoryResInfo(CSTerritorySupplyEntry entry, ulong owner, CSRoleTerritoryShowData? ownerData = null, byte isFin = 0)
{
    public const float MapHalfHeight = 200;

    public uint SupplyId => entry.SupplyID;
    public uint Index => entry.Index;
    public int Speed => entry.Speed;
    public ulong SelfRoleId => owner;
    public CSRoleTerritoryShowData? SelfRoleData => ownerData;
    public ulong RobRoleId => entry.RobRoleID;
    public CSRoleTerritoryShowData RobRoleData => entry.RobRoleData;
    public IReadOnlyList<CSTerritorySupplyPetEntry> MyPetList => entry.MyPetList;
    public IReadOnlyList<CSTerritorySupplyPetEntry> RobPetList => entry.RobPetList;

    public TerritorySupplyBaseConfig? Row { get; } = TerritoryConfigMgr.Instance.GetTerrSupplyBaseCfg(entry.SupplyID);
    public bool IsPlayerTerr => owner == Game.Me?.roleid;
    public bool IsSeen => (TerritorySupplyState)entry.State is TerritorySupplyState.Waits or TerritorySupplyState.Moves && Row != null;

    /// <summary>It has come to the player. Nobody tells when it arrives: the time that it takes is known.</summary>
    public bool IsFin =>
        (IsPlayerTerr ? entry.State == (byte)TerritorySupplyState.Arrived : isFin != 0)
        || IsWon && FinTime > 0 && FinTime < TimeUtil.GetServerSeconds();

    /// <summary>It is on its way to the player.</summary>
    public bool IsWon => IsPlayerTerr ? Speed < 0 : Speed > 0;

    public long FinTime => entry.State == (byte)TerritorySupplyState.Moves ? entry.FinTime : 0;

    readonly float m_way = TerritoryConfigMgr.Instance.GetTerrParamCfg((int)TerritoryParam.Way)?.FuncVal ?? 0;

    /// <summary>From the owner's end, below, to the other one.</summary>
    public float PosRatio
    {
        get
        {
            if (m_way <= 0)
                return 0;
            long gone = entry.StartTime == 0 ? 0 : Math.Max(0, TimeUtil.GetServerSeconds() - entry.StartTime);
            return 2 * MapHalfHeight / m_way * (entry.StartPos + (float)entry.Speed * gone) - MapHalfHeight;
        }
    }
}
