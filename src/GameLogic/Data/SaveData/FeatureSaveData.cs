using System.Globalization;

namespace GameLogic;

/// <summary>The last choice of the common choose window. Only that of the kind chosen last survives.</summary>
public sealed class CommonChooseSaveData : BaseClientData
{
    public CommonChooseType ChooseType;

    /// <summary>Counted from 1.</summary>
    public List<int> LastChooseIndexs = [];

    public override void Serialize(DJsonData json)
    {
        json.AddDictData("ChooseType", (int)ChooseType);
        json.AddDictData("LastChooseIndexs" + ChooseType, NumberText.Write(LastChooseIndexs));
    }

    public override void Deserialize(DJsonData json)
    {
        ChooseType = (CommonChooseType)json.GetIntDataByKey("ChooseType");
        LastChooseIndexs = NumberText.ReadList(json.GetStringDataByKey("LastChooseIndexs" + ChooseType) ?? "");
    }
}

public sealed class MiJingSaveData : BaseClientData
{
    [Saved("MiJing_LastClickTime")]
    public int m_lastClickTime;
}

/// <summary>Which fetter treasures have been looked at: one record for the device, with members for each of its roles.</summary>
public sealed class FettersFaBaoSaveData : BaseClientData
{
    const string All = "m_allClicked",
        Clicked = "m_clickedFetterFaBao";

    sealed class Seen
    {
        public int All;
        public List<int> Clicked = [];
    }

    readonly OrderedDictionary<string, Seen> m_roles = [];

    Seen Mine => Of((Game.Me?.roleid ?? 0).ToString(CultureInfo.InvariantCulture));
    public int m_allClicked
    {
        get => Mine.All;
        set => Mine.All = value;
    }
    public List<int> m_clickedFaBaoList => Mine.Clicked;

    Seen Of(string role)
    {
        if (!m_roles.TryGetValue(role, out var seen))
            m_roles.Add(role, seen = new());
        return seen;
    }

    public override void Serialize(DJsonData json)
    {
        foreach (var (role, seen) in m_roles)
        {
            json.AddDictData(All + role, seen.All);
            json.AddDictData(Clicked + role, NumberText.Write(seen.Clicked));
        }
    }

    public override void Deserialize(DJsonData json)
    {
        foreach (string key in json.GetDictKeyList() ?? [])
            if (key.StartsWith(All, StringComparison.Ordinal))
                Of(key[All.Length..]).All = json.GetIntDataByKey(key);
            else if (key.StartsWith(Clicked, StringComparison.Ordinal))
                Of(key[Clicked.Length..]).Clicked = NumberText.ReadList(json.GetStringDataByKey(key) ?? "");
    }
}

/// <summary>What is new in the arena of treasure battles.</summary>
public sealed class MHZBSaveData : BaseClientData
{
    [Saved("m_newGuardBeastList")]
    public Dictionary<int, int> m_newGuardBeastDict = [];

    [Saved("m_newGenieList")]
    public Dictionary<int, int> m_newGenieDict = [];
}

/// <summary>Which kinds of battle effects the player has masked: 1 masked, 0 shown.</summary>
public sealed class EffectMaskSaveData : BaseClientData
{
    public readonly OrderedDictionary<string, int> EffectMaskDic = [];

    public override void Serialize(DJsonData json)
    {
        foreach (var (kind, masked) in EffectMaskDic)
            json.AddDictData(kind, masked);
    }

    public override void Deserialize(DJsonData json)
    {
        foreach (string kind in json.GetDictKeyList() ?? [])
            if (json.TryGetInt(kind, out int masked))
                EffectMaskDic[kind] = masked;
    }
}
