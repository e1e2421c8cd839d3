namespace GameLogic;

public static class UIActorTurning
{
    /// <summary>Dragging on the area turns the figure about its own axis: it keeps leaning as it was placed.</summary>
    public static void TurnBy(this UIActorWidget figure, Node area)
    {
        const float degreesPerPoint = 0.6f;
        if (figure.TurnedBy == area)
            return;
        figure.TurnedBy = area;
        float last = 0;
        area.Need<UiTouch>();
        var touches = area.Need<PointerEvents>();
        touches.Add(PointerKind.DragStart, pointer => last = pointer.Position.X);
        touches.Add(PointerKind.Drag, pointer =>
        {
            float angle = (last - pointer.Position.X) * degreesPerPoint * MathF.PI / 180;
            last = pointer.Position.X;
            var root = figure.GoModelRootTrans;
            root.LocalRotation = Quaternion.Normalize(root.LocalRotation * Quaternion.CreateFromAxisAngle(Vector3.UnitY, angle));
        });
    }
}
