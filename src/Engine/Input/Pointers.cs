namespace Engine;

/// <summary>Turns touches into pointer events: hit target, receiver of each kind, click or drag.</summary>
static class Pointers
{
    const float DragAfter = 8;

    sealed class Press
    {
        public required Pointer Pointer;
        public Node? Pressed;
        public Node? ClickNode;
        public readonly List<IPointerTarget> Dragged = [];
        public readonly List<Node> Inside = [];
        public bool Dragging;
    }

    static readonly List<Press> presses = [];
    static readonly List<IPointerTarget> takers = [];
    static readonly List<int> lifted = [];

    public static IReadOnlyList<Pointer> Held { get; private set; } = [];

    public static void Route()
    {
        foreach (var (id, at) in Input.Fingers)
        {
            if (Of(id) is { } press)
                Move(press, at);
            else
                Begin(id, at);
        }
        foreach (var press in presses)
            if (!Input.Fingers.ContainsKey(press.Pointer.Id))
                lifted.Add(press.Pointer.Id);
        foreach (var id in lifted)
            Lift(Of(id)!);
        lifted.Clear();
        if (Input.Wheel != 0 && Hits.At(Input.Mouse, out _) is { } under)
            WheelView(under.Node)?.Wheel(Input.Wheel);
        TextField.Focused?.Edit();
    }

    /// <summary>Whether this finger was set down on the node or on something below it.</summary>
    public static bool PressedBelow(Node node, Pointer pointer) =>
        Of(pointer.Id) is { Dragging: false } press && press.Pressed?.IsBelow(node) == true;

    public static Node? PressedBy(int finger) => Of(finger)?.Pressed;

    static Press? Of(int finger)
    {
        foreach (var press in presses)
            if (press.Pointer.Id == finger)
                return press;
        return null;
    }

    public static void Reset()
    {
        presses.Clear();
        Held = [];
    }

    /// <summary>The nearest one that moves up and down, else one that glides sideways: pages are only dragged.</summary>
    static ScrollView? WheelView(Node node)
    {
        ScrollView? sideways = null;
        foreach (var view in node.AllAbove<ScrollView>())
        {
            if (!view.Running)
                continue;
            if (view.Vertical)
                return view;
            if (view is { Horizontal: true, Inertia: true })
                sideways ??= view;
        }
        return sideways;
    }

    static void Begin(int id, Vector2 at)
    {
        var hit = Hits.At(at, out var camera)?.Node;
        var pointer = new Pointer
        {
            Id = id,
            Position = at,
            Start = at,
            Hit = hit,
            Camera = camera,
        };
        var press = new Press { Pointer = pointer, Pressed = hit };
        presses.Add(press);
        Held = [.. presses.Select(p => p.Pointer)];
        if (TextField.Focused is { } field && hit?.IsBelow(field.Node) != true)
            field.Blur();
        if (hit is not null)
            foreach (var view in hit.AllAbove<ScrollView>())
                view.Stop();
        press.ClickNode = Taker(hit, PointerKind.Click, pointer);
        Enter(press);
        Send(hit, PointerKind.Down, pointer);
    }

    static void Move(Press press, Vector2 at)
    {
        var pointer = press.Pointer;
        pointer.Delta = at - pointer.Position;
        pointer.Position = at;
        var hit = Hits.At(at, out var camera)?.Node;
        (pointer.Hit, pointer.Camera) = (hit, camera ?? pointer.Camera);
        Enter(press);
        if (pointer.Delta == default)
            return;
        if (
            !press.Dragging
            && Vector2.Distance(at, pointer.Start) > DragAfter
            && Taker(press.Pressed, PointerKind.DragStart, pointer) is not null
        )
        {
            press.Dragging = true;
            press.Dragged.AddRange(takers);
            foreach (var node in press.Inside)
                node.Get<Button>()?.Release();
            SendTo(press.Dragged, PointerKind.DragStart, pointer);
        }
        if (press.Dragging)
            SendTo(press.Dragged, PointerKind.Drag, pointer);
    }

    static void Lift(Press press)
    {
        var pointer = press.Pointer;
        pointer.Delta = default;
        presses.Remove(press);
        Held = [.. presses.Select(p => p.Pointer)];
        Send(press.Pressed, PointerKind.Up, pointer);
        if (press.Dragging)
            SendTo(press.Dragged, PointerKind.DragEnd, pointer);
        else if (
            press.ClickNode is not null
            && ReferenceEquals(Taker(Hits.At(pointer.Position, out _)?.Node, PointerKind.Click, pointer), press.ClickNode)
        )
            SendTo([.. takers], PointerKind.Click, pointer);
        pointer.Hit = null;
        Enter(press);
    }

    /// <summary>Every node from the one hit upward is entered; those no longer there are left, the inner ones first.</summary>
    static void Enter(Press press)
    {
        var (inside, hit) = (press.Inside, press.Pointer.Hit);
        for (var i = 0; i < inside.Count; i++)
        {
            if (hit?.IsBelow(inside[i]) == true)
                continue;
            var left = inside[i--];
            inside.Remove(left);
            Tell(left, PointerKind.Exit, press.Pointer);
        }
        for (var n = hit; n is not null; n = n.Parent)
        {
            if (inside.Contains(n))
                continue;
            inside.Add(n);
            Tell(n, PointerKind.Enter, press.Pointer);
        }
    }

    static void Tell(Node node, PointerKind kind, Pointer pointer)
    {
        foreach (var c in node.Parts)
            if (c is IPointerTarget target && Takes(target, kind, pointer))
                Send(target, kind, pointer);
    }

    static void Send(Node? from, PointerKind kind, Pointer pointer)
    {
        if (Taker(from, kind, pointer) is not null)
            SendTo([.. takers], kind, pointer);
    }

    static void SendTo(List<IPointerTarget> targets, PointerKind kind, Pointer pointer)
    {
        foreach (var target in targets)
            if (Takes(target, kind, pointer))
                Send(target, kind, pointer);
    }

    /// <summary>The first node upward with a component that takes this kind; all of its takers stand in `takers`.</summary>
    static Node? Taker(Node? from, PointerKind kind, Pointer pointer)
    {
        takers.Clear();
        for (var n = from; n is not null; n = n.Parent)
        {
            foreach (var c in n.Parts)
                if (c is IPointerTarget target && Takes(target, kind, pointer))
                    takers.Add(target);
            if (takers.Count > 0)
                return n;
        }
        return null;
    }

    static bool Takes(IPointerTarget target, PointerKind kind, Pointer pointer)
    {
        if (target is Component { Running: false })
            return false;
        try
        {
            return target.Takes(kind, pointer);
        }
        catch (Exception e)
        {
            Log.Fault(e, $"{target}, asked for {kind}");
            return false;
        }
    }

    static void Send(IPointerTarget target, PointerKind kind, Pointer pointer)
    {
        try
        {
            target.On(kind, pointer);
        }
        catch (Exception e)
        {
            Log.Fault(e, $"{kind} of {target}");
        }
    }
}
