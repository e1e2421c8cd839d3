namespace GameLogic;

/// <summary>Offers to pay when something is not enough.</summary>
public sealed partial class NotEnoughConfirmUI : PanelWindow
{
    NotEnoughConfirmParam m_param = new();

    public void Init(NotEnoughConfirmParam? param)
    {
        if (param == null)
            return;
        m_param = param;
        SetTitle(param.m_titleId != 0 ? Ui.GetText(param.m_titleId) : param.m_title ?? "");
        m_textContent.SetOrHide(param.m_contenId != 0 ? Ui.GetText(param.m_contenId) : param.m_content);
        bool price = string.IsNullOrEmpty(param.BtnText);
        m_imgCost.Show(price);
        if (price)
            m_imgCost.Set(UICommonCfg.GetCurrencyIconName(param.m_currencyType));
        m_textCost.SetOrHide(price ? "x" + Ui.Number(param.m_cost) : null);
        m_textConfirm.SetOrHide(param.BtnText);
        SetEffect(m_panel, param.NeedCommonEffect ? CommonEffectID.EffectCommonUISunshine : 0);
        param.CreateExtraAction?.Invoke(this, m_tfExtra);
    }

    public override Button? MainButton => m_btnComfirm;

    public override void Dismiss()
    {
        Close();
        m_param.m_cancelCallback?.Invoke();
    }

    void OnClickComfirmBtn()
    {
        if (m_param.CloseWhenClickConfirm)
            Close();
        m_param.m_confirmCallback?.Invoke();
    }
}
