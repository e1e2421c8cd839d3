using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Collects, sorts and hands over what each camera sees.</summary>
static class Drawing
{
    static readonly List<DrawItem> collected = [],
        sorted = [];
    static readonly List<Camera> cameras = [];
    static readonly List<(DrawItem Key, int Group)> groups = [];
    static int[] places = [];
    static readonly Comparison<int> byKey = static (a, b) => Compare(a, b);

    public static void Run()
    {
        Look();
        var drawn = Pass.Members(PassKind.Draw);
        foreach (var camera in cameras)
            Draw(camera, drawn);
    }

    /// <summary>The running cameras, first those that draw first; last the eyes of canvases without a camera.</summary>
    public static List<Camera> Look()
    {
        cameras.Clear();
        foreach (var c in Pass.Members(PassKind.View))
            cameras.Add((Camera)c);
        SortByOrder();
        foreach (var canvas in Canvas.All)
            if (canvas.OverAll && canvas.IsRoot)
                cameras.Add(canvas.Eye);
        return cameras;
    }

    /// <summary>Few cameras, mostly in order already.</summary>
    static void SortByOrder()
    {
        for (var i = 1; i < cameras.Count; i++)
        for (var k = i; k > 0 && cameras[k].Order < cameras[k - 1].Order; k--)
            (cameras[k], cameras[k - 1]) = (cameras[k - 1], cameras[k]);
    }

    static void Draw(Camera camera, List<Component> drawn)
    {
        var queue = Queue(camera, drawn);
        try
        {
            Devices.Current.Draw(camera, queue);
        }
        catch (Exception e)
        {
            Log.Fault(e, "drawing");
        }
    }

    public static List<DrawItem> Queue(Camera camera, List<Component> drawn)
    {
        collected.Clear();
        foreach (var c in drawn)
        {
            if (!c.Running || !Sees(camera, c))
                continue;
            try
            {
                ((IDrawn)c).Draw(camera, collected);
            }
            catch (Exception e)
            {
                Log.Fault(e, $"drawing '{c.Node.Path}'");
            }
        }
        GroupUp(camera);
        if (places.Length < collected.Count)
            places = new int[collected.Capacity];
        var order = places.AsSpan(0, collected.Count);
        for (var i = 0; i < order.Length; i++)
            order[i] = i;
        order.Sort(byKey);
        sorted.Clear();
        foreach (var i in order)
            sorted.Add(collected[i]);
        return sorted;
    }

    /// <summary>What hangs below a canvas is seen by its camera only, whatever its layer.</summary>
    static bool Sees(Camera camera, Component c)
    {
        Canvas? root = null;
        for (var n = c.Node; n is not null; n = n.Parent)
            root = n.Canvas ?? root;
        if (root is null)
            return (camera.Layers & 1 << c.Node.Layer) != 0 && camera.Running;
        return ReferenceEquals(root.Eye, camera) && (c is not Canvas || ReferenceEquals(c, root));
    }

    /// <summary>For each item the key of the sort group it belongs to; empty when there is no group at all.</summary>
    static void GroupUp(Camera camera)
    {
        groups.Clear();
        if (SortGroup.Used == 0)
            return;
        foreach (var item in collected)
        {
            SortGroup? group = null;
            for (var n = (item.Source as Component)?.Node; n is not null && n.Canvas is null; n = n.Parent)
                if (n.Get<SortGroup>() is { Enabled: true } outer)
                    group = outer;
            groups.Add(
                group is null
                    ? (item, 0)
                    : (
                        item with
                        {
                            Layer = Canvas.LayerOf(group.SortingLayer),
                            Order = group.Order,
                            Queue = 3000,
                            Depth = camera.DepthOf(group.Node.Position),
                        },
                        group.Id
                    )
            );
        }
    }

    static int Compare(int a, int b)
    {
        if (groups.Count > 0 && (groups[a].Group != groups[b].Group || groups[a].Group == 0))
        {
            var (one, other) = (groups[a], groups[b]);
            var order = Compare(in one.Key, in other.Key);
            if (order != 0)
                return order;
            if (one.Group != other.Group)
                return one.Group.CompareTo(other.Group);
            return a.CompareTo(b);
        }
        var items = CollectionsMarshal.AsSpan(collected);
        var inside = Compare(in items[a], in items[b]);
        return inside != 0 ? inside : a.CompareTo(b);
    }

    static int Compare(in DrawItem x, in DrawItem y)
    {
        if (x.Layer != y.Layer)
            return x.Layer.CompareTo(y.Layer);
        if (x.Order != y.Order)
            return x.Order.CompareTo(y.Order);
        if (x.Queue != y.Queue)
            return x.Queue.CompareTo(y.Queue);
        if (x.Place != y.Place)
            return x.Place.CompareTo(y.Place);
        return y.Depth.CompareTo(x.Depth);
    }
}
