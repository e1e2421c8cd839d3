namespace GameLogic;

/// <summary>A word to the operator. Whoever writes may watch a film for something in return.</summary>
public sealed partial class FeedBackUI() : StallWindow(Mood.Lanterns, new(5832))
{
    static AdType Film => AdType.AD_TYPE_H5;

    protected override void RegisterEvent() => RefreshOn(IADLogic_Event.OnADDataChange, IADLogic_Event.AdCfgChg);

    protected override void OnCreate()
    {
        (m_inputField.MultiLine, m_inputField.Limit) = (true, SettingNetMgr.LongestFeedback);
        Say(UiCaptions.Translate("骂我也行。\n我识字不多。|Scold me if you like.\nI read slowly."));
    }

    public override void Refresh() => m_btnH5AD.Show(AdDataMgr.Instance.CanShowAd(Film));

    void OnClickSendBtn() => SettingNetMgr.Instance.SendReflectionReq(m_inputField.Value);

    void OnClickH5ADBtn()
    {
        if (Ui.Refuse(AdDataMgr.Instance.GetADRemainCnt(Film) < 1, ID_LABEL_AD_TOMO_COMEW))
            return;
        if (
            AdDataMgr.Instance.GetAdConfigDataEntry(Film) is not { } film
            || BootyConfigMgr.Instance.GetBootyConfigByBootyID(film.BootyParam[0]) is not { } gains
        )
            return;
        string list = string.Join(
            " , ",
            gains.Select(row => BootyHelper.GetBaseShowData(row)!).Select(shown => $"{shown.ItemName} * {shown.Num}")
        );
        var question = new ButtonTipTitleConfirmUIParam
        {
            m_title = Ui.GetText(ID_LABEL_LOOK_AD),
            m_btnNum = 1,
            m_content = Ui.GetText(ID_LABEL_AD_GET_STR, UICommonCfg.GetColorDescOnPaper(list, ColorQuality.COLOR_LAN)),
            m_arrBtnName = [Ui.GetText(ID_LABEL_LOOK_AD), null, null],
            m_arrExtraImg = ["film", null, null],
        };
        question.SetClickAction(0, () => Adverts.Watch(Film));
        GameEvent.Get<IConfirmUI>().ShowTipTitleConfirmUI(question);
    }
}

/// <summary>Codes that the operator has given away.</summary>
public sealed partial class ExChangeGiftUI() : StallWindow(Mood.Market, new(5833))
{
    const int Longest = 29,
        Knocks = 3;

    int m_knocks;

    protected override void OnCreate()
    {
        m_inputField.Limit = Longest;
        Say(UiCaptions.Translate("报个暗号。\n小声点。|The password.\nAnd not so loud."));
        if (GameRuntime.IsDeveloper)
            m_panel.Click(() =>
            {
                if (++m_knocks >= Knocks)
                    DebugSys.Instance.OpenFpsPannel();
            });
    }

    void OnClickExChangeBtn()
    {
        string code = m_inputField.Value.Trim();
        if (
            !Ui.Refuse(code == "", ID_LABEL_SETTING_EXCODE_EMPTY)
            && !Ui.Refuse(code.Length > Longest, ID_LABEL_SETTING_EXCHANGE_GIFT_TOO_LONG)
        )
            SettingNetMgr.Instance.ExchangeGiftReq(code);
    }
}

/// <summary>A line that others read beside the player's name.</summary>
public sealed partial class JiangHuSignUI() : StallWindow(Mood.Bamboo, new())
{
    const int Longest = 25;

    protected override void OnCreate()
    {
        m_inputField.Limit = Longest;
        m_inputField.SetSilently(Game.Me?.Sign ?? "");
        Say(UiCaptions.Translate("写短点。\n风大。|Keep it short.\nIt is windy."));
    }

    void OnClickOKBtn()
    {
        string line = m_inputField.Value;
        if (Ui.Refuse(line == "", ID_LABEL_SETTING_SIGN_EMPTY) || Ui.Refuse(line.Length > Longest, ID_LABEL_SETTING_SIGN_TOO_LONG))
            return;
        SettingNetMgr.Instance.SetPersonalSignReq(line);
        Close();
    }
}
