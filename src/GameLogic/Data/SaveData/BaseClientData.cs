using System.Globalization;
using System.Reflection;

namespace GameLogic;

/// <summary>A field of a save record and the name under which it is stored.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SavedAttribute(string key) : Attribute
{
    public string Key => key;
}

/// <summary>A record that the device keeps between runs. Whoever changes it calls <see cref="Save"/> at once.</summary>
public abstract class BaseClientData
{
    protected string m_configName = "";

    static bool IsMiniGameStore => MiniGameLib.IsMiniGame() && !DPlatform.IsInstantGame();

    public void Init(string configName)
    {
        m_configName = configName;
        Load();
    }

    public void Load()
    {
        string text = IsMiniGameStore ? MiniGameLib.GetStorageSync(m_configName) : Prefs.Get(m_configName) ?? "";
        if (text == "" || DJson.Deserialize(text) is not { } json)
            return;
        try
        {
            Deserialize(json);
        }
        catch (InvalidCastException)
        {
            DLogger.Warning("save record {0} is damaged", GetType().Name);
        } // what was read before it stays
    }

    public void Save()
    {
        var json = new DJsonData();
        Serialize(json);
        if (DJson.Serialize(json) is not { Length: > 0 } text)
            return;
        if (IsMiniGameStore)
        {
            MiniGameLib.SetStorageSync(m_configName, text);
            return;
        }
        Prefs.Set(m_configName, text);
        Prefs.Save();
    }

    // ---- the marked fields, in the order of their declaration

    IEnumerable<(FieldInfo field, string key)> SavedFields =>
        GetType()
            .GetFields()
            .OrderBy(f => f.MetadataToken)
            .Where(f => f.IsDefined(typeof(SavedAttribute)))
            .Select(f => (f, f.GetCustomAttribute<SavedAttribute>()!.Key));

    public virtual void Serialize(DJsonData json)
    {
        foreach (var (field, key) in SavedFields)
        {
            switch (field.GetValue(this))
            {
                case int v:
                    json.AddDictData(key, v);
                    break;
                case uint v:
                    json.AddDictData(key, v);
                    break;
                case long v:
                    json.AddDictData(key, v);
                    break;
                case IEnumerable<int> v:
                    json.AddDictData(key, NumberText.Write(v));
                    break;
                case IEnumerable<KeyValuePair<int, int>> v:
                    json.AddDictData(key, NumberText.Write(v));
                    break;
                case var v:
                    json.AddDictData(key, v as string);
                    break;
            }
        }
    }

    /// <summary>A missing number reads as 0. What does not fit its field leaves the default.</summary>
    public virtual void Deserialize(DJsonData json)
    {
        foreach (var (field, key) in SavedFields)
        {
            try
            {
                if (Read(json, key, field.FieldType) is { } value)
                    field.SetValue(this, value);
            }
            catch (InvalidCastException)
            {
                DLogger.Warning("save record {0}: {1} is damaged", GetType().Name, key);
            }
        }
    }

    static object? Read(DJsonData json, string key, Type type)
    {
        if (type == typeof(int))
            return json.GetIntDataByKey(key);
        if (type == typeof(uint))
            return unchecked((uint)json.GetInt64DataByKey(key));
        if (type == typeof(long))
            return json.GetInt64DataByKey(key);
        string? text = json.GetStringDataByKey(key);
        if (type == typeof(string))
            return text;
        if (string.IsNullOrEmpty(text))
            return null;
        if (type == typeof(int[]))
            return NumberText.ReadList(text).ToArray();
        if (type == typeof(List<int>))
            return NumberText.ReadList(text);
        return type == typeof(Dictionary<int, int>)
            ? NumberText.ReadMap(text)
            : throw new NotSupportedException($"{type} in a save record");
    }
}

/// <summary>Lists and maps of numbers in one text: "1,2,3" and "1_5,2_7,".</summary>
static class NumberText
{
    static int Number(string s) => int.TryParse(s, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int v) ? v : 0;

    public static string Write(IEnumerable<int> list) => string.Join(',', list);

    public static string Write(IEnumerable<KeyValuePair<int, int>> map) => string.Concat(map.Select(p => $"{p.Key}_{p.Value},"));

    public static List<int> ReadList(string text) => text == "" ? [] : [.. text.Split(',').Select(Number)];

    public static Dictionary<int, int> ReadMap(string text)
    {
        var map = new Dictionary<int, int>();
        foreach (string[] p in text.Split(',').Select(p => p.Split('_')))
            if (p.Length >= 2)
                map[Number(p[0])] = Number(p[1]);
        return map;
    }
}
