using System.Globalization;

namespace GameLogic;

/// <summary>Hands out the save records: each is read once and then kept.</summary>
public sealed class ClientSaveData : Singleton<ClientSaveData>
{
    readonly OrderedDictionary<string, BaseClientData> m_dictSaveData = [];

    public T GetSaveData<T>() where T : BaseClientData, new()
    {
        string key = GetDataKey<T>();
        if (m_dictSaveData.TryGetValue(key, out var known)) return (T)known;
        var made = new T();
        made.Init(key);
        m_dictSaveData[key] = made;
        return made;
    }

    /// <summary>Three of the records belong to the role, all others to the device.</summary>
    public string GetDataKey<T>()
    {
        string key = DEngineUtil.GetHashCodeByString(Files.Data).ToString(CultureInfo.InvariantCulture) + Device.Id + typeof(T).Name;
        bool perRole = typeof(T) == typeof(ActorSaveData) || typeof(T) == typeof(MHZBSaveData) || typeof(T) == typeof(ActivitySaveData);
        return perRole && DataCenterSys.Instance.CurPlayerData is { } role ? key + role.roleid.ToString(CultureInfo.InvariantCulture) : key;
    }

    public void SaveAllData()
    {
        foreach (var record in m_dictSaveData.Values) record.Save();
    }
}
