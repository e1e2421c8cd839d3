namespace GameLogic;

/// <summary>Keys and sticks as two axes.</summary>
public sealed class JoyStickMgr : Singleton<JoyStickMgr>
{
    public float GetAxis(string axisName) => Engine.Input.Axis(axisName);
}
