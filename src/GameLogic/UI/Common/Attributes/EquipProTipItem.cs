using System.Globalization;

namespace GameLogic;

/// <summary>What an attribute row shows.</summary>
public sealed class EquipProTipItemParam
{
    public string m_proName = "";
    public double m_val,
        m_changeVal;
    public bool m_change,
        m_isPercent,
        m_isShowAdd = true,
        m_isShowBracket,
        m_isShowChangeVal = true,
        m_changeArrowAngle,
        m_autoSetArrowIcon,
        m_autoChangeColor,
        m_isIntType = true,
        m_isRightArrow;
    public float m_arrowAngle;

    public EquipProTipItemParam() { }

    /// <param name="nextAttrData">The same attribute at the next level.</param>
    public EquipProTipItemParam(ResAttrImpactData? curAttrData, ResAttrImpactData? nextAttrData = null)
    {
        var row = AttrDataConfigMgr.Instance.GetAttrDataConfigByAttrID((int)(curAttrData?.DataType ?? 0));
        (m_proName, m_val, m_changeVal) = (row?.AttrName ?? "", curAttrData?.Value ?? 0, nextAttrData?.Value ?? 0);
        m_change = m_isShowChangeVal = nextAttrData != null;
        m_isPercent = row?.IsShowPercent == 1 || curAttrData is { AddType: not (byte)ActorAttrAddType.ABSOLUTE_VAL };
    }
}

/// <summary>An attribute: its name, its value, and how that would change.</summary>
public sealed partial class EquipProTipItem : UIWindowWidget
{
    static readonly Color s_less = UICommonCfg.ParseColor("ff4040");

    public void Init(EquipProTipItemParam param)
    {
        double change = param.m_changeVal;
        string sign = !param.m_isShowAdd ? ""
            : change > 0 ? "+"
            : "-",
            changed = sign + Write(Math.Abs(change), param);
        m_textName.Set(param.m_proName);
        m_textValue.Set(Write(param.m_val, param));
        m_textChange.SetOrHide(
            !param.m_isShowChangeVal ? null
            : param.m_isShowBracket ? $"({changed})"
            : changed
        );
        if (param.m_autoChangeColor)
            m_textChange.Color = change > 0 ? Color.White : s_less;
        if (param.m_autoSetArrowIcon)
            m_imgArrow.Set(change > 0 ? "Com_img_37" : "Com_img_38");
        if (param.m_isRightArrow)
            m_imgArrow.Set("Com_img_013");
        if (param.m_changeArrowAngle)
            m_imgArrow.Node.LocalEuler = new(0, 0, param.m_arrowAngle);
        m_imgArrow.Show(param.m_change);
    }

    static string Write(double value, EquipProTipItemParam param) =>
        param.m_isPercent
            ? Math.Round(value * 100, 4, MidpointRounding.AwayFromZero).ToString("0.0#", CultureInfo.InvariantCulture) + "%"
            : value.ToString(param.m_isIntType ? "0" : "0.0", CultureInfo.InvariantCulture);

    public void SetNameColor(Color color) => m_textName.Color = color;

    public void SetValColor(Color color) => m_textValue.Color = color;

    public void SetChangeValColor(Color color) => m_textChange.Color = color;

    /// <summary>A gain on top of what stands above it.</summary>
    public void SetExtraAttr() => m_textValue.Set("+" + m_textValue.Content);
}
