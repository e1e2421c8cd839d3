namespace BattleCore;

/// <summary>What players learn while hordes come.</summary>
public sealed class BeastTideLevelRandomSkillCtrl(BattleLevelLogic owner)
{
    private readonly Dictionary<ulong, List<RandomSkillReportData>> m_reportDic = [];

    /// <summary>Remembers the level of a skill that the player has chosen.</summary>
    public void CacheSkill(uint skillNo, uint skillLv, ulong roleId)
    {
        if (!m_reportDic.TryGetValue(roleId, out List<RandomSkillReportData>? report))
            m_reportDic[roleId] = report = [];
        RandomSkillReportData? known = report.Find(line => line.SkillId == skillNo);
        if (known == null)
            report.Add(known = new RandomSkillReportData { SkillId = skillNo });
        known.Level = skillLv;
    }

    /// <summary>The chosen skills, and the main attack at the end.</summary>
    public List<RandomSkillReportData> GetSkillReport(ulong roleId)
    {
        List<RandomSkillReportData> report = [.. m_reportDic.GetValueOrDefault(roleId, [])];
        foreach (PlayerEntity player in owner.Context.actorMgr.GetPlayerEntityList())
        {
            if (player.m_roleId == roleId)
                report.Add(new RandomSkillReportData { SkillId = player.NormalSkillId, Level = 1 });
        }
        return report;
    }
}
