namespace GameLogic;

/// <summary>Everything that the hero's strength, his wings', talents' or an elf's is made of.</summary>
public sealed partial class EquipPropertyDetailUI : PanelWindow
{
    const double Exact = 10000;
    const int Columns = 2,
        RowTall = 62,
        Least = 1,
        Most = 10;

    public void ShowProperty()
    {
        if (Game.Me is not { } me)
            return;
        uint pets = me.PetData.GetFightingPetPower();
        m_textPets.SetOrHide(pets == 0 ? null : UiCaptions.Translate($"出战宠物的战力 {pets}|Power of his fighting pets: {pets}"));
        Fill(
            (long)me.FightVal,
            me.AttrImpactMgr.listEffect.Select(attr =>
            {
                var row = AttrDataConfigMgr.Instance.GetAttrDataConfigByAttrID((int)attr.m_dataType);
                float value = attr.m_value - (row?.FightValCalcBase ?? 0);
                me.EquipData.SetAttackStepVal((int)(row?.AttrID ?? 0), ref value);
                return AttrHelper.Data(
                    (int)attr.m_dataType,
                    (int)attr.m_addType,
                    (float)(Math.Round(value * Exact, MidpointRounding.AwayFromZero) / Exact)
                );
            })
        );
    }

    /// <summary>What all of one kind add to the hero, and what that is worth.</summary>
    public void Fill(IReadOnlyList<ResAttrImpactData> gives) => Fill(AttrSum.Worth(gives), gives);

    /// <summary>What somebody else counts.</summary>
    public void Fill(long power, IEnumerable<ResAttrImpactData> attributes)
    {
        m_textPower.Set(power);
        m_rows.FillAttrs([
            .. attributes.Where(attr =>
                attr.Value != 0 && AttrDataConfigMgr.Instance.GetAttrDataConfigByAttrID((int)attr.DataType) is { IsShow: not 0 }
            ),
        ]);
        m_goRows.Get<UiBox>()!.SetHeight(Math.Clamp((m_rows.Count + Columns - 1) / Columns, Least, Most) * RowTall);
    }
}
