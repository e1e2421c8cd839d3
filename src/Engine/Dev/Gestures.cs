using System.Collections;

namespace Engine;

/// <summary>What a hand does, one frame after the other.</summary>
static class Gestures
{
    const int DragFrames = 12;

    public sealed class Answer
    {
        public string? Problem;
    }

    public static IEnumerable Click(string target, Answer answer)
    {
        if (Targets.Find(target) is { } wanted && wanted.Above<ScrollView>()?.Reveal(wanted) == true)
            yield return null;
        answer.Problem = Targets.Reach(target, out var node, out var at);
        if (answer.Problem is not null)
            yield break;
        Hands.Fingers[0] = at;
        yield return null;
        // a window that comes while the finger is down takes the click away
        if (node!.Alive)
        {
            // a button that shrinks under the finger may show another of its parts there: it is clicked all the same
            var pressed = Pointers.PressedBy(0);
            answer.Problem = Targets.Covers(pressed, node) ?? Targets.Covers(Hits.At(at, out _)?.Node, pressed ?? node);
        }
        Hands.Fingers.Remove(0);
        yield return null;
    }

    public static IEnumerable Drag(string target, Vector2 by, Answer answer)
    {
        answer.Problem = Targets.Reach(target, out _, out var at);
        if (answer.Problem is not null)
            yield break;
        for (var i = 0; i <= DragFrames; i++)
        {
            Hands.Fingers[0] = at + by * i / DragFrames;
            yield return null;
        }
        Hands.Fingers.Remove(0);
        yield return null;
    }

    public static IEnumerable Press(params Key[] keys)
    {
        Hands.Keys.UnionWith(keys);
        yield return null;
        Hands.Keys.ExceptWith(keys);
        yield return null;
    }
}
