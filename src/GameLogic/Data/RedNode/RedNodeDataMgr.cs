namespace GameLogic;

/// <summary>What the server wants the player to see: marks by type, and by type and parameter.</summary>
public sealed class RedNodeDataMgr : BaseLogicSys<RedNodeDataMgr>
{
    /// <summary>Types that were ever on since the login, each with the parameter that came last.</summary>
    readonly Dictionary<RedNodeType, (int Param, bool IsHave)> m_redDataDic = [];
    readonly HashSet<(RedNodeType Type, int Param)> m_redDataParamDic = [];

    public void SetRedDataByType(RedNodeType type, int param, bool value)
    {
        m_redDataDic[type] = (param, value);
        if (value)
            m_redDataParamDic.Add((type, param));
        else
            m_redDataParamDic.Remove((type, param));
        GameEvent.Get<ICommUI>().UpdateRedData(type, param);
        GameEvent.Get<ICommUI>().OnRedDotValueChangeByType(type, param, value);
    }

    /// <summary>The player has seen it.</summary>
    /// <param name="param">0: the one that came last.</param>
    /// <param name="isNeedNet">Tells the server, which then does not send it again.</param>
    public void ClearRedDataByType(RedNodeType type, int param, bool isNeedNet)
    {
        m_redDataParamDic.Remove((type, param));
        if (!m_redDataDic.TryGetValue(type, out var last))
            return;
        if (param == 0)
            param = last.Param;
        if (isNeedNet)
            RedNodeNetMgr.Instance.ClearRedNodeReq(type, param);
        m_redDataDic[type] = (last.Param, false);
        RedDotDataMgr.Instance.OnMarkCleared(type, param);
        GameEvent.Get<ICommUI>().UpdateRedData(type, param);
    }

    public bool GetRedDataByType(RedNodeType type) => m_redDataDic.TryGetValue(type, out var last) && last.IsHave;

    public bool GetRedDataByType(int type) => GetRedDataByType((RedNodeType)type);

    public bool GetRedDataByTypeAndParam(uint type, uint param) => m_redDataParamDic.Contains(((RedNodeType)type, (int)param));

    public bool GetRedDataHaveParam(RedNodeType type) => m_redDataParamDic.Any(mark => mark.Type == type);

    public override void OnRoleLogout()
    {
        m_redDataDic.Clear();
        m_redDataParamDic.Clear();
    }
}
