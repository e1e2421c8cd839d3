namespace BattleCore;

/// <summary>Sacred gear that turns one skill into another.</summary>
public sealed class SacredEquipCfgMgr : FSingleton<SacredEquipCfgMgr>
{
    private readonly ResDictionary<(int, int, int, int), SacredEquipSeriesConfig> m_sacredDic = new();

    public SacredEquipCfgMgr() => m_sacredDic.Init(row => (row.PinJie, row.SerialNumber, row.Quality, row.Type));

    /// <summary>-1 when this piece leaves the skill as it is.</summary>
    public int CheckSacredEquipChangeSkillId(SacredEquipEntry piece, uint skillId) =>
        m_sacredDic[(piece.PinJie, piece.SerialNumber, piece.Quality, piece.Type)] is { ChangeSkillID: not 0 } row
        && row.InitialSkillID == skillId
            ? (int)row.ChangeSkillID
            : -1;
}
