namespace Engine;

public enum Ease { Linear, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, OutQuart }

public sealed class Tween : IWait
{
    public int Id { get; }
    public bool Done { get; private set; }

    public static Tween Run(EngineObject owner, float seconds, Action<float> set) => throw new NotImplementedException();
    public static Tween Value(EngineObject owner, float from, float to, float seconds, Action<float> set) => throw new NotImplementedException();
    public static Tween Move(Node n, Vector3 to, float seconds, bool world = false) => throw new NotImplementedException();
    public static Tween Scale(Node n, Vector3 to, float seconds) => throw new NotImplementedException();
    public static Tween TurnZ(Node n, float to, float seconds) => throw new NotImplementedException();
    public static Tween Resize(Node n, Vector2 to, float seconds) => throw new NotImplementedException();
    public static Tween Fade(Graphic g, float to, float seconds) => throw new NotImplementedException();
    public static Tween Fade(Group g, float to, float seconds) => throw new NotImplementedException();
    public Tween Ease(Ease ease) => this;
    public Tween Repeat(int times = -1, bool pingPong = false) => this;
    public Tween Real() => this;
    public Tween Then(Action done) => this;
    public void Stop(bool runThen = false) { }
    public static void Stop(int id) { }
    public static void StopAll(EngineObject owner, bool runThen = false) { }
}
