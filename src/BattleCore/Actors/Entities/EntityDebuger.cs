namespace BattleCore;

public sealed class EntityCmptDebugKeyInfo
{
    public string m_name = "";
    public string val = "";
}

public sealed class EntityCmptDebugInfo
{
    public string m_name = "";
    public List<EntityCmptDebugKeyInfo> m_info = [];
}

/// <summary>What an inspector of the host may show of an entity.</summary>
public sealed class EntityDebuger
{
    public List<EntityCmptDebugInfo> m_cmptInfo = [];

    public EntityCmptDebugInfo? FindDebugCmpt(string cmptName) => m_cmptInfo.Find(info => info.m_name == cmptName);
}
