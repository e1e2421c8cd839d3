using System.Collections;

namespace GameLogic;

/// <summary>"settle" in a script: whatever has just opened is read and put away, until the player stands in the quiet hub.</summary>
sealed class NewsReader : SoberPlayer
{
    const double Glance = 0.3,
        Calm = 0.6;

    static bool s_reads;

    public static void Register() => Dev.Word("settle", _ => Routine.Start(null, Read()), () => s_reads);

    static IEnumerator Read()
    {
        s_reads = true;
        for (double since = Engine.Time.Real; Engine.Time.Real < since + Calm; )
        {
            yield return null;
            if (IsHome)
                continue;
            foreach (var step in Pause(Glance))
                yield return step;
            if (Top is not (null or GameMainUI or LoadingUI or WaitWindow))
                Top.Dismiss();
            since = Engine.Time.Real;
        }
        s_reads = false;
    }
}
