namespace GameLogic;

/// <summary>The player ticks qualities; the last choice of the same kind is remembered.</summary>
public sealed partial class CommonChooseUI : PanelWindow
{
    const int Qualities = 6;

    readonly List<int> m_curChooseIndexList = [];
    CommonChooseParam? m_param;

    static CommonChooseSaveData Saved => ClientSaveData.Instance.GetSaveData<CommonChooseSaveData>();

    public override Button? MainButton => m_btnOK;

    public void Init(CommonChooseParam? param)
    {
        if (param == null)
        {
            Close();
            return;
        }
        m_param = param;
        SetTitle(param.m_textName ?? "");
        m_textTip.SetOrHide(param.m_textTip);
        m_curChooseIndexList.Clear();
        if (Saved.ChooseType == param.m_ChooseType)
            m_curChooseIndexList.AddRange(Saved.LastChooseIndexs);
        Func<ColorQuality, string>? name = param.m_ChooseType switch
        {
            CommonChooseType.ChoosePet => UICommonCfg.GetColorPetName,
            CommonChooseType.ChooseQiYuan => UICommonCfg.GetColorQiYuanName,
            CommonChooseType.ChooseFaBaoHunLing => UICommonCfg.GetColorFaBaoHunLingName,
            _ => null,
        };
        m_chooseItems.Fill(name == null ? 0 : Qualities, (row, i) =>
        {
            int quality = i + 1;
            row.m_textName.Set(name!((ColorQuality)quality));
            row.m_textName.Color = UICommonCfg.GetQualityColorOnPaper((ColorQuality)quality);
            row.m_imgQuality.Set(UICommonCfg.GetItemQualityImgName((ColorQuality)quality));
            row.m_imgGou.Show(m_curChooseIndexList.Contains(quality));
            row.Click(() =>
            {
                if (!m_curChooseIndexList.Remove(quality))
                    m_curChooseIndexList.Add(quality);
                row.m_imgGou.Show(m_curChooseIndexList.Contains(quality));
            });
        });
    }

    void OnClickOKBtn()
    {
        if (m_param is not { } param || Ui.Refuse(m_curChooseIndexList.Count == 0, param.m_notChooseTips))
            return;
        param.OkBtnCb?.Invoke([.. m_curChooseIndexList]);
        Close();
    }

    protected override void OnDestroy()
    {
        if (m_param == null)
            return;
        (Saved.LastChooseIndexs, Saved.ChooseType) = ([.. m_curChooseIndexList], m_param.m_ChooseType);
        Saved.Save();
    }
}
