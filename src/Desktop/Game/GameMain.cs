/*
 * Starts the game's logic and passes on the escape key. OnStart first runs Prepare, which sets the
 * timing, the native and base libraries and the number tables; if the tables are missing it
 * reports failure and goes no further. Only then is ScriptApp started.
 */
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
    const string Numbers = "Config/FixLibData/Fix64LutData";

    /// <summary>False without the numbers that battles reckon with.</summary>
    internal static bool Prepare()
    {
        App.FrameRate = FrameRate;
        ZylNativeMgr.Init();
        BaseLibMgr.InitLib();
        // Separate from the frame rate: at 45 frames a second, 60 steps come to about 1.33 a
        // frame.
        Time.FixedStep = 1 / 60f;
        if (Assets.Load<byte[]>(Numbers) is not { } tables)
            return false;
        Fix64LutData.LoadLut(tables);
        return true;
    }

    protected override void OnStart()
    {
        if (!Prepare())
        {
            const string missing = "no " + Numbers;
            DBugly.ReportException("[FixedLib] LoadAsset fixedLib fail.", missing, Environment.StackTrace);
            TavexStartup.EnterFailed(missing);
            return;
        }
        // An exception ends here: it is logged, and its message goes to the failure screen.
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
