/*
 * Finds the privileges of the token by type, or gives them as a new list that callers may reorder
 * without touching the table.
 */
namespace GameLogic;

/// <summary>What comes with the hero's token.</summary>
public sealed class XiaKeXingCfgMgr : Singleton<XiaKeXingCfgMgr>
{
    readonly ResDictionary<uint, XiaKeXingPrivilegeConfig> m_xiaKePrivilegeCfgDic = new(row => row.Type);

    public List<XiaKeXingPrivilegeConfig> GetAllPrivilegeCfgs() => [.. m_xiaKePrivilegeCfgDic.RawList];

    public XiaKeXingPrivilegeConfig? GetPrivilegeCfgByType(uint type) => m_xiaKePrivilegeCfgDic[type];
}
