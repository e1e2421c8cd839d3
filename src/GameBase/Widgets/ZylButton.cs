namespace GameBase;

/// <summary>A button that also tells when it is held. After a long press there is no click.</summary>
public sealed class ZylButton : Button
{
    bool isPointerDown,
        longPressTriggered;
    double timePressStarted;

    /// <summary>Seconds of real time; 0: no long press.</summary>
    [Setting]
    public float durationThreshold { get; set; }

    public Signal onClick => Clicked;
    public Signal onLongPress { get; } = new();
    public Signal onLongPressStart { get; } = new();
    public Signal onLongPressCancel { get; } = new();

    public override bool Takes(PointerKind kind, Pointer p) =>
        kind is PointerKind.Down or PointerKind.Up && durationThreshold > 0 || kind is PointerKind.Exit || base.Takes(kind, p);

    public override void On(PointerKind kind, Pointer p)
    {
        if (kind == PointerKind.Down)
            Press();
        if (kind is PointerKind.Up or PointerKind.Exit)
            Release();
        if (kind != PointerKind.Click || !longPressTriggered)
            base.On(kind, p);
    }

    void Press()
    {
        if (durationThreshold <= 0)
            return;
        (timePressStarted, isPointerDown, longPressTriggered) = (Time.Real, true, false);
        onLongPressStart.Raise();
    }

    void Release()
    {
        if (durationThreshold > 0)
            onLongPressCancel.Raise();
        isPointerDown = false;
    }

    protected override void OnUpdate()
    {
        if (!isPointerDown || longPressTriggered || Time.Real - timePressStarted <= durationThreshold)
            return;
        longPressTriggered = true;
        onLongPress.Raise();
    }

    protected override void OnDisable() => isPointerDown = false;
}
