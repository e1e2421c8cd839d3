namespace Engine;

/// <summary>Finds the front-most graphic that catches a touch. Colour, alpha and sprite do not matter.</summary>
static class Hits
{
    struct Search
    {
        public Graphic? Best;
        public Camera? Camera;
        public int Layer,
            Order;
    }

    /// <summary>Beside the screen, in a window of another shape, one presses what fills it, such as the veil that closes a dialog.</summary>
    public static Graphic? At(Vector2 screen, out Camera? camera)
    {
        var nearest = Vector2.Clamp(screen, Vector2.Zero, new(Screen.Width, Screen.Height));
        var hit = Front(nearest, out camera);
        return nearest == screen || hit is not null && FillsScreen(hit.Node, camera!) ? hit : null;
    }

    static bool FillsScreen(Node node, Camera camera)
    {
        const float rounding = 2;
        var (area, depth) = (ClipArea.World(node), camera.ToScreen(node.Position).Z);
        var low = camera.ToWorld(new(rounding, rounding, depth));
        var high = camera.ToWorld(new(Screen.Width - rounding, Screen.Height - rounding, depth));
        return area.Holds(new(low.X, low.Y)) && area.Holds(new(high.X, high.Y));
    }

    static Graphic? Front(Vector2 screen, out Camera? camera)
    {
        var cameras = Drawing.Look();
        for (var i = cameras.Count - 1; i >= 0; i--)
        {
            var search = new Search { Camera = cameras[i] };
            foreach (var canvas in Canvas.All)
            {
                if (!ReferenceEquals(canvas.Eye, cameras[i]) || !canvas.IsRoot)
                    continue;
                var at = cameras[i].ToWorld(new(screen, canvas.PlaneDistance));
                var into = cameras[i].Node.Forward;
                var node = canvas.Node;
                if (node.Parent is { } parent)
                    (at, into) = (parent.ToLocal(at), parent.ToLocal(at + into) - parent.ToLocal(at));
                Walk(node, at, into, canvas.LayerNumber, canvas.Order, ref search);
            }
            if (search.Best is null)
                continue;
            camera = cameras[i];
            return search.Best;
        }
        camera = null;
        return null;
    }

    /// <summary>at and into: the line of sight in the space of the node's parent.</summary>
    static void Walk(Node node, Vector3 at, Vector3 into, int layer, int order, ref Search search)
    {
        if (!node.Shown)
            return;
        var scale = node.LocalScale;
        if (scale.X == 0 || scale.Y == 0)
            return;
        at -= node.LocalPosition;
        if (!node.LocalRotation.IsIdentity)
        {
            var back = Quaternion.Conjugate(node.LocalRotation);
            (at, into) = (Vector3.Transform(at, back), Vector3.Transform(into, back));
        }
        if (scale != Vector3.One)
        {
            if (scale.Z == 0)
                scale.Z = 1;
            (at, into) = (at / scale, into / scale);
        }
        if (node.Canvas is { } canvas)
            (layer, order) = (canvas.LayerNumber, canvas.Order);

        var point = MathF.Abs(into.Z) < 1e-6f ? at : at - into * (at.Z / into.Z);
        var inside = node.HasRect && node.Rect.Holds(new(point.X, point.Y));
        foreach (var c in node.Parts)
        {
            if (!c.Running)
                continue;
            if (c is ClipArea && !inside || c is Group { CatchesTouches: false })
                return;
        }
        if (inside)
            foreach (var c in node.Parts)
                if (
                    c is Graphic { Running: true, CatchesTouches: true } graphic
                    && (search.Best is null || layer > search.Layer || layer == search.Layer && order >= search.Order)
                )
                    (search.Best, search.Layer, search.Order) = (graphic, layer, order);
        foreach (var child in node.Kids)
            Walk(child, at, into, layer, order, ref search);
    }
}
