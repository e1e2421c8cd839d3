namespace GameLogic;

/// <summary>Somebody in the treasure arena: his island, and who guards it.</summary>
public sealed class LordInfoData
{
    const int Places = 4;

    public LordInfoData(CSMHZBMatchPlayerEntry entry)
    {
        Rank = entry.Rank;
        IsRobot = entry.IsRobot == 1;
        BattleType = (MHZBBattleType)entry.BattleType;
        ShowData = entry.ShowData;
        GuardBeastID = entry.GuardBeastID;
        foreach (var slot in entry.GenieList.Take(entry.GenieCnt))
            if (slot.SlotID is >= 1 and <= Places)
                GenieList[slot.SlotID - 1] = slot.ID;
    }

    public LordInfoData(CSRoleBaseShowData own, int rank, int beast, IEnumerable<CSMHZBSlotEntry> genies)
    {
        (Rank, ShowData, GuardBeastID) = (rank, own, beast);
        foreach (var slot in genies)
            if (slot.SlotID is >= 1 and <= Places)
                GenieList[slot.SlotID - 1] = slot.ID;
    }

    public int Rank { get; }
    public bool IsRobot { get; }

    public MHZBBattleType BattleType { get; }
    public CSRoleBaseShowData ShowData { get; }
    public int GuardBeastID { get; }

    /// <summary>By place; 0: nobody.</summary>
    public int[] GenieList { get; } = new int[Places];

    public bool IsSweep => BattleType == MHZBBattleType.Sweep;

    /// <summary>Guard first, then his elves.</summary>
    public IEnumerable<int> Squad => [GuardBeastID, .. GenieList];
    public ulong RoleId => ShowData.RoleID;
    public ulong FightVal => ShowData.FightVal;
    public bool IsSelf => ActorHelper.IsSelfRoleId(RoleId);
    public string NameAndWorld =>
        IsRobot ? RoleName : Ui.SafeName(TextConfigMgr.Instance.SetPlayerNameFormat(ShowData.RoleName, ShowData.WorldID));
    public string RoleName => IsRobot ? Ui.GetText(ID_LABEL_MHZB_GUARD_NAME) : Ui.SafeName(ShowData.RoleName);
}
