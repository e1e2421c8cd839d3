using static ResDef.LeagueMazeFuncID;

namespace GameLogic;

/// <summary>The maze: the room before it, its present floor, and what the player may still do there this week.</summary>
public sealed partial class LeagueDataMgr
{
    sealed class MazeState
    {
        public LeagueMazeRoomData? Room;
        public List<LeagueMazeRoomData> Rooms = [];
        public LeagueMazeMapEntry? Map;
        public CSNotifyLeagueMazeRoleData? Own;
        public bool Moves;
    }

    static MazeState Data => PerRole<MazeState>.Now;
    static uint Now => (uint)TimeUtil.GetServerSeconds();

    // ---- what the server says
    public void NotifyMazeRoomData(LeagueMazeRoomData? room)
    {
        var before = Data.Room;
        Data.Room = room;
        if (room == null)
            LeagueMazeTeamSys.Instance.ClearInviteCoolTime();
        else if (before != null && IsSame(before, room))
            return; // told again after a lost connection: it calls nobody there
        Windows.OnLeagueMazeRoomDataChg();
    }

    static bool IsSame(LeagueMazeRoomData one, LeagueMazeRoomData other) =>
        one.Diffculty == other.Diffculty && one.RoleList.Take((int)one.RoleCnt).SequenceEqual(other.RoleList.Take((int)other.RoleCnt));

    public void NotifyLeagueMazeMapData(CSNotifyLeagueMazeMapData data)
    {
        Data.Map = data.MapData;
        Windows.OnLeagueMazeMapDataChg();
    }

    public void NotifyLeagueMazeRoleData(CSNotifyLeagueMazeRoleData data)
    {
        Data.Own = data;
        // a new week: last week's maze is gone, and so is the pair that went there
        if (data.Join == 0 && Data.Map != null)
            (Data.Map, Data.Room) = (null, null);
        Windows.OnLeagueMazeRoleDataChg();
        Windows.UpdateRedNode();
    }

    public void UpdateMazeRoomTeamData(CSRefreshMazeRoomListRes data)
    {
        Data.Rooms = [.. data.RoomList.Take(data.RoomCnt).Where(room => room.RoleCnt < 2)];
        Windows.OnUpdateMazeRoomReqData();
    }

    public void ClearMazeData()
    {
        Data.Room = null;
        Data.Map = null;
        Data.Own = null;
        Data.Rooms = [];
    }

    // ---- rooms
    public LeagueMazeRoomData? GetLeagueRoomData() => Data.Room;

    public IReadOnlyList<LeagueMazeRoomData> GetMazeRoomTeamDataList() => Data.Rooms;

    public bool HadRoom() => Data.Room != null;

    public bool HadMazeMapData() => Data.Map != null;

    public bool IsSelfCaptain() => Data.Room is { RoleCnt: > 0 } room && ActorHelper.IsSelfRoleId(room.RoleList[0]);

    public LeagueMemberEntry? FindMember(ulong role) =>
        Current.League?.LeagueMemberData.MemberList.FirstOrDefault(member => member.RoleBaseData.RoleID == role);

    /// <summary>Once a week.</summary>
    public int GetChangeCnt() => Data.Own is { Join: 0 } ? 1 : 0;

    // ---- in the maze
    public LeagueMazeMapEntry? GetLeagueMazeMapData() => Data.Map;

    /// <param name="roleID">0: the logged-in role.</param>
    public LeagueMazePlayerEntry? GetPlayerMazeData(ulong roleID) =>
        Data.Map?.PlayerList.Take(Data.Map.PlayerCnt).FirstOrDefault(one => one.RoleID == (roleID == 0 ? Me : roleID));

    /// <summary>A move is on its way.</summary>
    public bool IsMazeGoReq
    {
        get => Data.Moves;
        set => Data.Moves = value;
    }

    public bool IsLastFloor => Data.Map is { } map && LeagueConfigMgr.Instance.GetMazeDifficultyCfg(map.Diffculty, map.Floor + 1) == null;
    public bool IsFin => IsLastFloor && GetPlayerMazeData(0) is { RecvBossAward: 1 };

    public bool CheckStepEnough()
    {
        if (GetPlayerMazeData(0) is not { } own)
            return false;
        if (own.Step == 0)
            Windows.ShowLeagueMazeBuyStepUI();
        return own.Step > 0;
    }

    // ---- the pedlar
    public uint GetMazeShopEndTime() => Data.Own?.ShopEndTime ?? 0;

    public bool IsMazeShopOpen => GetMazeShopEndTime() > Now;

    public bool CheckMazeShopShow() => IsMazeShopOpen && Data.Own!.Click != 0;

    /// <summary>What is left of his prices, in tenths; 0: all of them.</summary>
    public int GetMazeShopDiscount() => Data.Own?.ShopDiscount ?? 0;

    /// <summary>A maze lasts a week, unless the whole activity ends before.</summary>
    public static long MazeEnd => Math.Min(WeekEnd, Game.ActivityEnd(ActivityType.ACTIVITY_TYPE_LEAGUE_MAZE) ?? long.MaxValue);

    public int GetHadBuyStepCnt() => Data.Own?.BuyStepCnt ?? 0;

    public int MazeStepPurchasesLeft => Math.Max(0, (int)LeagueConfigMgr.Instance.GetMazeParam(MAZE_BUY_STEP_MAX) - GetHadBuyStepCnt());

    public bool HaveMazeRedNode() =>
        IsInLeague
        && Game.IsOpen(FuncType.FUNC_TYPE_LEAGUE_MAZE)
        && Game.IsOpen(ActivityType.ACTIVITY_TYPE_LEAGUE_MAZE)
        && (GetChangeCnt() > 0 || !IsFin && GetPlayerMazeData(0) is { Step: > 0 } || CheckMazeShopShow());
}
