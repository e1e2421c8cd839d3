namespace GameLogic;

/// <summary>Small values of activity windows, by the name of the activity.</summary>
public sealed class ActivitySaveData : BaseClientData
{
    readonly OrderedDictionary<string, int> m_activeSaveDict = [];

    /// <param name="activity">An activity type by its name, or "FunType" and that of a function.</param>
    public Values this[string activity] => new(this, activity);

    public readonly struct Values(ActivitySaveData all, string activity)
    {
        public int LastClickTime
        {
            get => GetValue("m_lastClickTime");
            set => SetValue("m_lastClickTime", value);
        }
        public int SkipAnim
        {
            get => GetValue("m_skipAnim");
            set => SetValue("m_skipAnim", value);
        }
        public int ShowTipTime
        {
            get => GetValue("m_showTipTime");
            set => SetValue("m_showTipTime", value);
        }

        int GetValue(string proName) => all.m_activeSaveDict.GetValueOrDefault(activity + proName);

        void SetValue(string proName, int pValue) => all.m_activeSaveDict[activity + proName] = pValue;
    }

    public override void Serialize(DJsonData json)
    {
        foreach (var (key, value) in m_activeSaveDict)
            json.AddDictData(key, value);
    }

    public override void Deserialize(DJsonData json)
    {
        foreach (string key in json.GetDictKeyList() ?? [])
            if (json.TryGetInt(key, out int value))
                m_activeSaveDict[key] = value;
    }
}
