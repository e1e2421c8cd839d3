namespace BattleCore;

/// <summary>Names of the attach points: the battle knows their numbers, a model its nodes.</summary>
public static class AvatarDefine
{
    public static readonly DummyPoint[] m_allDummyArray = [.. Enum.GetValues<DummyPoint>().Where(p => p != DummyPoint.DM_MAX)];
    public static readonly Dictionary<int, string> m_dummyIdxMap = m_allDummyArray.ToDictionary(p => (int)p, p => p.ToString());
    public static readonly Dictionary<string, DummyPoint> m_dummyNameMap = m_allDummyArray.ToDictionary(p => p.ToString());

    public static string? GetDummyPointName(DummyPoint point) => m_dummyIdxMap.GetValueOrDefault((int)point);

    public static DummyPoint GetDummyPointByName(string name) => m_dummyNameMap.GetValueOrDefault(name);
}
