namespace Engine;

public sealed partial class Node
{
    /// <summary>The whole subtree as last child, keeping the local placement: settings are taken over, nothing else.</summary>
    public static Node? Copy(Node? source, Node? parent = null) =>
        source == null || parent is { Alive: false } or { dying: true } ? null : Template.Copy(source, parent);

    /// <summary>For pools: whoever gets this copy of a template next finds it as new, whatever was done to it.</summary>
    public void Renew(Node template) => Template.Renew(template, this);

    internal void TakeOver(Node from)
    {
        Layer = from.Layer;
        if (hasRect)
            return;
        if (LocalPosition != from.LocalPosition)
            LocalPosition = from.LocalPosition;
        if (LocalRotation != from.LocalRotation)
            LocalRotation = from.LocalRotation;
        if (LocalScale != from.LocalScale)
            LocalScale = from.LocalScale;
    }

    /// <summary>A node with the same data, without children and components.</summary>
    internal Node Twin() =>
        new(Name)
        {
            Layer = Layer,
            Tag = Tag,
            active = active,
            place = place,
            turn = turn,
            scale = scale,
            hasRect = hasRect,
            anchorLow = anchorLow,
            anchorHigh = anchorHigh,
            pivot = pivot,
            anchored = anchored,
            extra = extra,
        };

    internal void Hang(Node to) => Attach(to);

    /// <summary>Out of the template, into a scene or, with it, into another template.</summary>
    internal void Enter(Node? to)
    {
        if (to is not null)
            Attach(to);
        else if (!Template.Building)
            Scenes.Roots.Add(this);
        if (to?.Live ?? !Template.Building)
            Enter(live: true);
        RefreshShown();
        Canvas.Touch(this);
        Engine.Layout.Changed(to);
    }
}
