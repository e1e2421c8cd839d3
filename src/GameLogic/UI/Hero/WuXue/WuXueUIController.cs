namespace GameLogic;

public sealed class WuXueUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IWuXueUI_Event.ShowWuXueDetailUI, art => Ui.Open<WuXueDetailUI>(window => window.Init(art)));
        On(IWuXueUI_Event.ShowWuXueFromDetailUI, art => Ui.Open<WuXueDetailUI>(window => window.ShowFrom(art)));
        On(IWuXueUI_Event.ShowWuXueZhaoShiUseUI, place => Ui.Open<WuXueZhaoShiUseUI>(window => window.Init(place)));
        On(IWuXueUI_Event.CloseWuXueDetailUI, Ui.Close<WuXueDetailUI>);
        On(IWuXueUI_Event.WuXueActiveResult, success => Sound(success, SysEffectSoundID.SysSoundWuXueActive));
        On(IWuXueUI_Event.WuXueLvUpResult, success => Sound(success, SysEffectSoundID.SysSoundWuXueLvUp));
    }

    static void Sound(bool success, SysEffectSoundID sound)
    {
        if (success)
            AudioSys.GameMgr.PlayUISoundEffect(sound);
    }
}
