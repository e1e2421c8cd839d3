namespace GameLogic;

public static class UIActorTurning
{
    /// <summary>Dragging on the area turns the figure, which leans a little towards the player.</summary>
    public static void TurnBy(this UIActorWidget figure, Node area, float lean = 13.5f)
    {
        const float degreesPerPoint = 0.6f;
        float yaw = 0, last = 0;
        area.Need<UiTouch>();
        var touches = area.Need<PointerEvents>();
        touches.Add(PointerKind.DragStart, pointer => (last, yaw) = (pointer.Position.X, figure.GoModelRootTrans.LocalEuler.Y));
        touches.Add(PointerKind.Drag, pointer =>
        {
            yaw -= (pointer.Position.X - last) * degreesPerPoint;
            last = pointer.Position.X;
            float angle = yaw * MathF.PI / 180;
            figure.GoModelRootTrans.LocalEuler = new(lean * MathF.Cos(angle), yaw, lean * MathF.Sin(angle));
        });
    }
}
