using System.Globalization;

namespace GameLogic;

/// <summary>Lights of a fight that the player does not want to see, by the feature they belong to.</summary>
public sealed partial class EffectMaskSettingUI() : StallWindow(Mood.Moonrise)
{
    static EffectMaskSaveData Saved => ClientSaveData.Instance.GetSaveData<EffectMaskSaveData>();

    protected override void RegisterEvent() => RefreshOn(IFuncOpenLogic_Event.OnFuncOpen);

    public override void Refresh()
    {
        var offered = EffectMaskSettingCfgMgr
            .Instance.GetBattleEffectMaskCfgLst()
            .FindAll(row => row.MaskParam != 0 && Game.IsOpen((FuncType)row.FuncID));
        m_textNone.Show(offered.Count == 0);
        m_masks.Fill(offered, (item, row) =>
        {
            string key = row.MaskTypeID.ToString(CultureInfo.InvariantCulture);
            item.m_textDesc.Set(row.MaskDesc);
            item.m_toggleComp.SetSilently(Saved.EffectMaskDic.GetValueOrDefault(key) == 1);
            item.m_toggleComp.Changed.Clear();
            item.m_toggleComp.Changed.Add(hidden =>
            {
                Saved.EffectMaskDic[key] = hidden ? 1 : 0;
                Saved.Save();
            });
        });
    }

    void OnClickSureBtn() => Close();
}
