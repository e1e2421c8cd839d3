namespace GameLogic;

/// <summary>Words for play scripts: the windows that ask or tell something, with few words or with as many as fit.</summary>
public static class QuestionDemos
{
    static string Few => Ui.GetText(ID_LABEL_EMJIO_CD_TIME);
    static string Many => string.Join("\n", Enumerable.Repeat(Ui.GetText(ID_LABEL_WECHAT_SHARE_UI_HELP_CONTENT), 4));

    static string Text(string amount) => amount.EndsWith("many", StringComparison.Ordinal) ? Many : Few;

    public static void Register()
    {
        Dev.Word("ask", Ask);
        Dev.Word("lack", amount => GameEvent
                .Get<IShopUI>()
                .ShowNotEnoughConfirmUI(
                    new()
                    {
                        m_titleId = ID_LABEL_COMM_TIP,
                        m_content = Text(amount),
                        m_cost = 120,
                        m_currencyType = CurrencyType.CURRENCY_DIAMOND,
                    }
                ));
        Dev.Word("box", amount =>
            MessageBox.Show(
                Ui.GetText(ID_LABEL_COMM_TIP),
                Text(amount),
                Ui.GetText(ID_LABEL_COMM_CONFIRM),
                Ui.GetText(ID_LABEL_COMM_CANCEL),
                null
            )
        );
        Dev.Word("say", amount => UISys.Mgr.ShowTipMsg(amount == "many" ? Ui.GetText(ID_LABEL_WECHAT_SHARE_UI_HELP_CONTENT) : Few));
        Dev.Word("rules", amount =>
            Ui.Open<ZevevOvavRuleUI>(window => window.InitContent(amount == "many" ? string.Join("\n\n", Enumerable.Repeat(Many, 6)) : Few))
        );
        Dev.Word("loading", _ => GameEvent.Get<ICommUI>().ShowAsyncWaitUITip("demo", Few));
        Dev.Word("loaded", _ => GameEvent.Get<ICommUI>().RemoveAsyncWaitRecord("demo"));
        Dev.Word("address", url => Ui.Open<WebPayUI>(window => window.Init(url)));
    }

    /// <summary>"3 many": three answers to a long question, with all that a dialog can show.</summary>
    static void Ask(string how)
    {
        bool full = how.EndsWith("many", StringComparison.Ordinal);
        var param = new ButtonTipTitleConfirmUIParam
        {
            m_content = Text(how) + (full ? "" : $" {UICommonCfg.GetCurrencyIconName(CurrencyType.CURRENCY_DIAMOND, true)}60"),
            m_btnNum = how[0] - '0',
        };
        if (full)
        {
            param.m_showOnceTag = "demo";
            param.SetButtonInfo(
                1,
                Ui.GetText(ID_LABEL_COMM_CONFIRM),
                "x120",
                UICommonCfg.GetCurrencyIconName(CurrencyType.CURRENCY_DIAMOND),
                () => { }
            );
            param.m_arrExtraText[0] = Ui.GetText(ID_LABEL_AD_LEFT_TIME_TODAY, 3);
        }
        GameEvent.Get<IConfirmUI>().ShowTipTitleConfirmUI(param);
    }
}
