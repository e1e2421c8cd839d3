namespace GameLogic;

/// <summary>Gives each text a small number in order of first use, valid for this run. 0 is none.</summary>
public static class StringId
{
    static readonly Dictionary<string, int> m_eventTypeHashMap = [];
    static readonly List<string> m_eventHashToStringMap = [""];

    public static int StringToHash(string val)
    {
        if (m_eventTypeHashMap.TryGetValue(val, out int id))
            return id;
        id = m_eventHashToStringMap.Count;
        m_eventTypeHashMap.Add(val, id);
        m_eventHashToStringMap.Add(val);
        return id;
    }

    /// <summary>Empty for a number never given.</summary>
    public static string HashToString(int hash) => (uint)hash < (uint)m_eventHashToStringMap.Count ? m_eventHashToStringMap[hash] : "";
}
