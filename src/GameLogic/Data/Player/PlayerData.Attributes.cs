using System.Reflection;

namespace GameLogic;

/// <summary>The role's combat attributes as the server counts them.</summary>
public sealed partial class PlayerData
{
    /// <summary>The field of each attribute that travels alone; one has another spelling there.</summary>
    static readonly Dictionary<uint, FieldInfo> s_attrFields = Enum.GetValues<ActorAttrDataType>()
        .Distinct()
        .Where(type => (int)type is >= 1 and <= 37 and not (5 or 6 or 22) or >= 62 and <= 77)
        .Select(type =>
            (
                Id: (uint)type,
                Field: typeof(CSActorAttrData).GetField(type == ActorAttrDataType.MaxHp ? nameof(CSActorAttrData.MaxHP) : type.ToString())
            )
        )
        .Where(pair => pair.Field != null)
        .ToDictionary(pair => pair.Id, pair => pair.Field!);

    CSActorAttrData m_attrData = new();

    public CSActorAttrData AttrData => m_attrData;

    /// <summary>What windows show as bonuses.</summary>
    public ActorAttrImpactMgr AttrImpactMgr { get; } = new("PlayerData");

    public void SetAttrData(CSActorAttrData attrData) => m_attrData = ProtoUtil.Copy(attrData, null) ?? new();

    public void UpdateAttrData(CSActorAttrKvData kvAttrData)
    {
        foreach (var item in kvAttrData.AttrItem.Take(kvAttrData.AttrItemNum))
            DoSetAttr(item.AttrID, 0, item.Value, 0);
        foreach (var item in kvAttrData.AttrFloatItem.Take(kvAttrData.AttrFloatItemNum))
            DoSetAttr(item.AttrID, item.Value, 0, 0);
        foreach (var item in kvAttrData.AttrBigItem.Take(kvAttrData.AttrBigItemNum))
            DoSetAttr(item.AttrID, 0, 0, item.Value);
    }

    /// <summary>The attribute takes the value of its own kind.</summary>
    public void DoSetAttr(uint attrID, float floatVal, int intVal, long bigVal)
    {
        if (!s_attrFields.TryGetValue(attrID, out var field))
            return;
        object value =
            field.FieldType == typeof(float) ? floatVal
            : field.FieldType == typeof(int) ? (object)intVal
            : bigVal;
        field.SetValue(m_attrData, value);
    }

    public float GetAttrByType(ActorAttrDataType type) =>
        s_attrFields.TryGetValue((uint)type, out var field) ? Convert.ToSingle(field.GetValue(m_attrData)) : 0;

    /// <summary>In the skill editor nobody has logged in.</summary>
    public void InitAttrForEditor()
    {
        if (!GameRuntime.IsSkillEditor || AttrDataConfigMgr.Instance.DefaultAttrConfig is not { } start)
            return;
        m_attrData.MaxHP = start.MaxHP;
        m_attrData.Damage = start.Damage;
        m_attrData.MoveSpeed = 5;
        m_attrData.CritAtkRatio = 1;
        m_attrData.MagicPoisonRatio = 1;
        m_attrData.MagicThunderRatio = 1;
        m_attrData.MagicFireRatio = 1;
        m_attrData.MagicIceRatio = 1;
    }

    /// <summary>The bonus of each attribute named becomes what was sent.</summary>
    public void UpdateShowAttrData(CSActorAttrKvData kvAttrData)
    {
        foreach (var item in kvAttrData.AttrItem.Take(kvAttrData.AttrItemNum))
            Show(item.AttrID, item.Value);
        foreach (var item in kvAttrData.AttrFloatItem.Take(kvAttrData.AttrFloatItemNum))
            Show(item.AttrID, item.Value);
        foreach (var item in kvAttrData.AttrBigItem.Take(kvAttrData.AttrBigItemNum))
            Show(item.AttrID, item.Value);
    }

    void Show(uint attrID, float value)
    {
        AttrImpactMgr.GetOneTypeData((ActorAttrDataType)attrID)?.Init();
        AttrImpactMgr.AddAttrImpact((ActorAttrDataType)attrID, ActorAttrAddType.ABSOLUTE_VAL, value);
    }
}
