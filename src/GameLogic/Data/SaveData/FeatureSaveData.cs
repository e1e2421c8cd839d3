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
    [Saved("MiJing_LastClickTime")] public int m_lastClickTime;
}

public sealed class GongfaSaveData : BaseClientData
{
    /// <summary>The role whose note about joining a sect is settled.</summary>
    [Saved("Gongfa_m_haveShowRedNote")] public long m_haveShowRedNoteRoleID;
}

/// <summary>Which fetter treasures have been looked at. The record is the device's, its members are the role's.</summary>
public sealed class FettersFaBaoSaveData : BaseClientData
{
    public int m_allClicked;
    public List<int> m_clickedFaBaoList = [];

    static string Role => (DataCenterSys.Instance.CurPlayerData?.roleid ?? 0).ToString(CultureInfo.InvariantCulture);

    public override void Serialize(DJsonData json)
    {
        json.AddDictData("m_allClicked" + Role, m_allClicked);
        json.AddDictData("m_clickedFetterFaBao" + Role, NumberText.Write(m_clickedFaBaoList));
    }

    public override void Deserialize(DJsonData json)
    {
        m_allClicked = json.GetIntDataByKey("m_allClicked" + Role);
        m_clickedFaBaoList = NumberText.ReadList(json.GetStringDataByKey("m_clickedFetterFaBao" + Role) ?? "");
    }
}

/// <summary>What is new in the arena of treasure battles.</summary>
public sealed class MHZBSaveData : BaseClientData
{
    [Saved("m_newGuardBeastList")] public Dictionary<int, int> m_newGuardBeastDict = [];
    [Saved("m_newGenieList")] public Dictionary<int, int> m_newGenieDict = [];
}

/// <summary>Which kinds of battle effects the player has masked: 1 masked, 0 shown.</summary>
public sealed class EffectMaskSaveData : BaseClientData
{
    public readonly OrderedDictionary<string, int> EffectMaskDic = [];

    public override void Serialize(DJsonData json)
    {
        foreach (var (kind, masked) in EffectMaskDic) json.AddDictData(kind, masked);
    }

    public override void Deserialize(DJsonData json)
    {
        foreach (string kind in json.GetDictKeyList() ?? [])
            if (json.TryGetInt(kind, out int masked)) EffectMaskDic[kind] = masked;
    }
}
