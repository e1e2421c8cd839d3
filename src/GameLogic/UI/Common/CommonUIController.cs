namespace GameLogic;

/// <summary>Opens the windows that belong to no single feature.</summary>
public sealed class CommonUIController : UiController
{
    public override void RegUIMessage()
    {
        On(ICommUI_Event.ShowGetRewardUI, (awards, showExp, withAdvert, advert) =>
        {
            if (!BootyHelper.Shown(awards, showExp).Any())
                return;
            Ui.Open<GetRewardUI>(window =>
            {
                window.InitAd(withAdvert, advert);
                window.Init(awards, showExp);
            });
        });
        On(ICommUI_Event.ShowGetBigPrizeUI, prize => Ui.Open<GetBigPrizeUI>(window => window.SetData(prize)));
        On(ICommUI_Event.ShowGetRewardUIInBattle, librarySkillId =>
        {
            if (BattleSys.Instance.CheckNotShowAward())
                return;
            Ui.Close<ChooseRandomSkillTipUI>(); // it says the same
            Ui.Open<GetRewardUIInBattle>(window => window.Init(librarySkillId));
        });
        On(ICommUI_Event.CloseGetRewardUIInBattle, Ui.Close<GetRewardUIInBattle>);
        On(ICommUI_Event.ShowCommonChooseUI, param => Ui.Open<CommonChooseUI>(window => window.Init(param)));
        On(ICommUI_Event.ShowCommonOptionalUI, (chosen, offered, request, arg) =>
            Ui.Open<CommonOptionalUI>(window => window.Init(chosen, offered, request, arg))
        );
        On(ICommUI_Event.ShowGameWorldTip, news => Ui.Open<GameWorldTip>(window => window.AddMessage(news)));
        On(ICommUI_Event.ShowSaoDangUI, () => Ui.Open<SaoDangUI>());
        On(ICommUI_Event.ShowEmojiEditorUI, () => Ui.Open<EmojiEditorUI>());
        On(ICommUI_Event.ShowConsentAgreementUI, () => Ui.Open<ConsentAgreementUI>(window => window.Init()));
        SDKCallback.ShowWebPayUIAction += url =>
        {
            if (Game.IsOpen(ActivityType.ACTIVITY_TYPE_WEB_PAY))
                Ui.Open<WebPayUI>(window => window.Init(url));
        };
        On(IBattleUI_Event.OnShowFigthChange, PowerNews.Tell);
    }
}
