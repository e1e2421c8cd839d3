using Engine;
using GameBase;
using GameLogic;
using GameNative;
using ZylFixLib;

namespace Desktop.Game;

/// <summary>Sets up what the game's logic stands on, starts it once, and hands it the escape key.</summary>
sealed class GameMain : Component
{
    const int FrameRate = 45;

    protected override void OnStart()
    {
        App.FrameRate = FrameRate;
        ZylNativeMgr.Init();
        BaseLibMgr.InitLib();
        if (Assets.Load<byte[]>("Config/FixLibData/Fix64LutData") is { } tables)
            Fix64LutData.LoadLut(tables);
        else
        {
            const string missing = "no Config/FixLibData/Fix64LutData";
            DBugly.ReportException("[FixedLib] LoadAsset fixedLib fail.", missing, Environment.StackTrace);
            TavexStartup.EnterFailed(missing);
            return;
        }
        Time.FixedStep = 1 / 60f;
        try
        {
            ScriptApp.Instance.InitInGameMode();
        }
        catch (Exception e)
        {
            Log.Fault(e, "start of the game");
            TavexStartup.EnterFailed(e.Message);
        }
    }

    protected override void OnUpdate()
    {
        if (Input.Pressed(Key.Escape))
            SDKCallback.OnBackBtnClick();
    }
}
