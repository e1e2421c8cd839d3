namespace GameLogic;

/// <summary>Learning, raising and equipping martial arts. The new state comes by push.</summary>
public sealed class WuXueNetMgr : Singleton<WuXueNetMgr>
{
    static IWuXueUI Windows => GameEvent.Get<IWuXueUI>();

    public void StudyWuXueReq(uint wuxueId) =>
        Net.Request(
            new CSStudyWuXueReq { WuXueID = wuxueId },
            _ =>
            {
                Ui.Tip(ID_LABEL_WUXUE_LEARN_SUCCESS_TIP);
                Windows.WuXueActiveResult(true);
                GameEvent.Get<IMenPaiLogic>().OnMenPaiRedChange(MenPaiRedType.TYPE_GONG_FA);
            },
            refused: () => Windows.WuXueActiveResult(false)
        );

    public void UpWuXueLvReq(uint wuxueId) =>
        Net.Request(
            new CSUpWuXueLvReq { WuXueID = wuxueId },
            _ => Windows.WuXueLvUpResult(true),
            refused: () => Windows.WuXueLvUpResult(false)
        );

    /// <param name="exchangeId">The art that gives way; 0: none.</param>
    public void InstallWuXueReq(uint wuxueId, WuXueInstallPos pos, uint exchangeId) =>
        Net.Request(new CSInstallWuXueReq { WuXueID = wuxueId, Pos = (byte)pos }, _ =>
        {
            Game.Me?.WuXueData.GetWuXueInfoByWuXueID(exchangeId)?.UpdatePos(WuXueInstallPos.WUXUE_INSTALL_POS_NONE);
            Windows.InstallZhaoShiSuccess();
        });

    public void UnInstallWuXueReq(WuXueInstallPos pos) => Net.Request(new CSUninstallWuXueReq { Pos = (byte)pos });
}
