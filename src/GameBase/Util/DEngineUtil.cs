/*
 * Collects static helpers for nodes and components, random points, text, animation, rendering,
 * sound and input. They keep no state of their own and work directly on the nodes passed in, or
 * hand over to Calc, DResources, BLogger and App. Several walk a whole subtree, so their cost
 * grows with its size. Setting an animation controller by path is the longest route: the asset is
 * loaded through DResources, at once or later, then Bind checks it and assigns it.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace GameBase;

/// <summary>Small services of the engine in the words of the game.</summary>
public static class DEngineUtil
{
    // ---- objects

    public static T AddBehaviour<T>(Node go)
        where T : Component, new() => go.Need<T>();

    public static void RmvBehaviour<T>(Node go)
        where T : Component
    {
        // A node without the component is left alone, so removing twice does no harm here.
        if (go.Get<T>() is { } found)
            EngineObject.Destroy(found);
    }

    public static Node? Instantiate(Node? go) => Node.Copy(go);

    public static void SetObjectActive(Node? go, bool active)
    {
        if (go != null)
            go.Active = active;
    }

    public static Node? FindChild(Node node, string path) => node.Find(path);

    /// <summary>
    /// Null when the path leads nowhere as well as when the node found there lacks the component;
    /// the two cases can't be told apart.
    /// </summary>
    public static T? FindChildComponent<T>(Node node, string path)
        where T : class => node.Find(path)?.Get<T>();

    public static Node? FindChildByName(Node? node, string name) => node == null ? null : node.FindDeep(name);

    /// <summary>The layer of a whole subtree. Nodes on ignorLayer keep theirs, unless that is 0.</summary>
    public static void SetLayer(Node go, int layer, int ignorLayer = 0)
    {
        // Only this node's own layer is spared. The loop below still enters its children, so those
        // beneath a spared node change unless they are on that layer too.
        if (ignorLayer == 0 || go.Layer != ignorLayer)
            go.Layer = layer;
        foreach (var child in go.Children)
            SetLayer(child, layer, ignorLayer);
    }

    // ---- chance

    public static int RandomRangeInt(int min, int max) => Calc.Random(min, max);

    public static float RandomRangeFloat(float min, float max) => Calc.Random(min, max);

    public static Vector2 RandomInsideCircle(float radius)
    {
        float angle = Calc.Random(0, MathF.Tau);
        // The square root spreads the points evenly over the area. A draw of 0.25 gives half the
        // radius, so a quarter of the points fall in the inner circle that holds a quarter of the
        // area; without the root they would crowd at the centre. The suffixes in 0f and 1f keep
        // the draw a float, as integers would pick the integer overload.
        return new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * (MathF.Sqrt(Calc.Random(0f, 1f)) * radius);
    }

    public static Vector2 RandomOnCircle(float radius)
    {
        var (sin, cos) = MathF.SinCos(Calc.Random(0, MathF.Tau));
        return new Vector2(cos, sin) * radius;
    }

    // ---- texts

    /// <summary>Stored keys are made of it, so the rule is fixed.</summary>
    public static int GetHashCodeByString(string text)
    {
        int hash = 0;
        // Works on UTF-16 units and wraps on overflow, so the result may be negative. "ab" gives
        // 97 * 31 + 98 = 3105, and an empty text 0. Unlike string.GetHashCode, it is the same in
        // each run.
        foreach (char c in text)
            hash = unchecked(hash * 31 + c);
        return hash;
    }

    /// <summary>The groups of the first match, the whole match first; one empty text without a match.</summary>
    public static List<string> GetRegexMatchGroups(string pattern, string input) =>
        [.. Regex.Match(input, pattern).Groups.Values.Select(g => g.Value)];

    public static int GetUtf8Len(string text) => Encoding.UTF8.GetByteCount(text);

    public static string GetGuidString() => Guid.NewGuid().ToString();

    // ---- pictures and motion

    public static void SetAnimatorController(Node go, AnimController controller)
    {
        // An animator in the visible part of the subtree is preferred; hidden ones are searched
        // only when there is none. Without any animator nothing happens.
        if ((go.Below<Animator>(hidden: false) ?? go.Below<Animator>()) is { } animator)
            animator.Controller = controller;
    }

    /// <summary>False when there is no such controller; loaded later, the answer is always true.</summary>
    public static bool SetAnimatorController(Node go, string path, BAsyncOper? oper, bool asynLoadAnim, Action? loadSuccess)
    {
        if (!asynLoadAnim)
            return Bind(go, path, DResources.LoadResourceAsset<AnimController>(path));
        // True is returned before the outcome is known. A failed load shows only in the warning
        // from Bind and in loadSuccess not being called; the immediate branch above never calls
        // loadSuccess at all.
        DResources.LoadResourceAssetAsync<AnimController>(
            path,
            controller =>
            {
                if (Bind(go, path, controller))
                    loadSuccess?.Invoke();
            },
            oper
        );
        return true;
    }

    /// <summary>
    /// The result tells whether a controller was loaded, not whether an animator was found to take
    /// it.
    /// </summary>
    static bool Bind(Node go, string path, AnimController? controller)
    {
        if (controller == null)
            BLogger.EditorWarning("GetAnimator failed path:{0}", path);
        else
            SetAnimatorController(go, controller);
        return controller != null;
    }

    /// <param name="rendererQueue">0 leaves the queues alone.</param>
    public static void SetRendererOrder(Node? go, string sortingLayer, int sortingOrder, int rendererQueue)
    {
        if (go == null)
            return;
        foreach (var renderer in go.AllBelow<Renderer>())
        {
            // The queue is set on the materials in renderer.Own, and empty slots are skipped.
            // Layer and order below are set in any case.
            if (rendererQueue != 0)
                foreach (var material in renderer.Own)
                    if (material != null)
                        material.Queue = rendererQueue;
            renderer.SortingLayer = sortingLayer;
            renderer.Order = sortingOrder;
        }
    }

    /// <param name="color">0xRRGGBB.</param>
    public static void SetSpriteRendererColor(Node root, uint color)
    {
        // Shifts bind tighter than &, so each channel is moved down before it is masked. 0xFF8000
        // gives 255, 128 and 0, hence about 1, 0.5 and 0.
        var c = new Color((color >> 16 & 255) / 255f, (color >> 8 & 255) / 255f, (color & 255) / 255f);
        foreach (var sprite in root.AllBelow<SpriteView>())
            sprite.Color = c;
    }

    /// <summary>Moves animations and particles on, whatever the time scale: result and pause windows live over a standing battle.</summary>
    public static void UnscaleUpdate(Node go, float delataTime)
    {
        UnscaleUpdateAnimator(go, delataTime);
        UnscaleUpdateParticle(go, delataTime);
    }

    public static void UnscaleUpdateAnimator(Node go, float time)
    {
        // Hidden nodes are passed over, and disabled animators stay where they are. The particles
        // below have no such second check.
        foreach (var animator in go.AllBelow<Animator>(hidden: false))
            if (animator.Enabled)
                animator.Advance(time);
    }

    public static void UnscaleUpdateParticle(Node go, float time)
    {
        foreach (var particles in go.AllBelow<ParticleView>(hidden: false))
            particles.Advance(time);
    }

    public static MixGroup? AudioMixerFindMatchingGroups(Mixer mixer, string path)
    {
        // Only a single match counts. With several, null is returned instead of the first, so an
        // ambiguous path shows up in the log.
        var found = mixer.Match(path);
        if (found.Count == 1)
            return found[0];
        BLogger.Warning(
            found.Count == 0 ? "get audio mix failed, found no group: {0}" : "get audio mix failed, found many group: {0}",
            path
        );
        return null;
    }

    /// <summary>upAction runs when the press begins, downAction when it ends.</summary>
    public static void SetPressAction(Node go, Action? upAction, Action? downAction, Action? clickAction)
    {
        // The three handlers are registered even for null actions and then do nothing when they
        // fire.
        var events = go.Need<PointerEvents>();
        events.Add(PointerKind.Down, _ => upAction?.Invoke());
        events.Add(PointerKind.Up, _ => downAction?.Invoke());
        events.Add(PointerKind.Click, _ => clickAction?.Invoke());
    }

    public static void SetFrameRate(int framesPerSecond) => App.FrameRate = framesPerSecond;

    public static void SetBLogLevel(uint level) => BLogger.SetLevel(level);
}
