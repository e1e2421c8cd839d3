namespace GameLogic;

/// <summary>Small values of activity windows. The caller names the activity right before it reads or writes one.</summary>
public sealed class ActivitySaveData : BaseClientData
{
    public static string m_activityType = "";
    readonly OrderedDictionary<string, int> m_activeSaveDict = [];

    public int LastClickTime { get => GetValue("m_lastClickTime"); set => SetValue("m_lastClickTime", value); }
    public int SkipAnim { get => GetValue("m_skipAnim"); set => SetValue("m_skipAnim", value); }
    public int ShowTipTime { get => GetValue("m_showTipTime"); set => SetValue("m_showTipTime", value); }

    public int GetValue(string proName) => m_activeSaveDict.GetValueOrDefault(m_activityType + proName);
    public void SetValue(string proName, int pValue) => m_activeSaveDict[m_activityType + proName] = pValue;

    public override void Serialize(DJsonData json)
    {
        foreach (var (key, value) in m_activeSaveDict) json.AddDictData(key, value);
    }

    public override void Deserialize(DJsonData json)
    {
        foreach (string key in json.GetDictKeyList() ?? [])
            if (json.TryGetInt(key, out int value)) m_activeSaveDict[key] = value;
    }
}
