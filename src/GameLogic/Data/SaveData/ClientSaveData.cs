using System.Globalization;

namespace GameLogic;

/// <summary>Hands out the save records: each is read once and then kept.</summary>
public sealed class ClientSaveData : Singleton<ClientSaveData>
{
    // every sound that begins asks for one: the key on the device is put together once
    readonly Dictionary<(string Folder, Type Kind, ulong? Role), BaseClientData> m_dictSaveData = [];

    public T GetSaveData<T>()
        where T : BaseClientData, new()
    {
        var asked = (Files.Data, typeof(T), Owner<T>());
        if (m_dictSaveData.TryGetValue(asked, out var known))
            return (T)known;
        var made = new T();
        made.Init(GetDataKey<T>());
        m_dictSaveData[asked] = made;
        return made;
    }

    /// <summary>Three of the records belong to the role, all others to the device.</summary>
    static ulong? Owner<T>() =>
        typeof(T) == typeof(ActorSaveData) || typeof(T) == typeof(MHZBSaveData) || typeof(T) == typeof(ActivitySaveData)
            ? Game.Me?.roleid
            : null;

    /// <summary>Where the data folder first lay: a game that has moved still knows who plays.</summary>
    static string Home
    {
        get
        {
            const string key = "device.home";
            if (Prefs.Get(key) == null)
                Prefs.Set(key, DEngineUtil.GetHashCodeByString(Files.Data).ToString(CultureInfo.InvariantCulture));
            return Prefs.Get(key)!;
        }
    }

    public string GetDataKey<T>()
    {
        string key = Home + Device.Id + typeof(T).Name;
        return Owner<T>() is { } role ? key + role.ToString(CultureInfo.InvariantCulture) : key;
    }

    public void SaveAllData()
    {
        foreach (var record in m_dictSaveData.Values)
            record.Save();
    }
}
