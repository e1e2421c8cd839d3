namespace BattleCore;

public sealed class BattlePvpLevelData
{
    public readonly List<BattlePvpPlayerInfo> PlayerBattleInfos = [];

    public BattlePvpPlayerInfo? GetPlayerBattleInfo(ulong roleId) => PlayerBattleInfos.Find(info => info.RoleId == roleId);

    public void Reset() => PlayerBattleInfos.Clear();
}
