using GameLogic;

/// <summary>Lets frames pass without an engine around them.</summary>
static class Clock
{
    public static void Pass(float seconds = 0.02f)
    {
        Engine.Time.Advance(seconds);
        GameTime.StartFrame();
    }
}
