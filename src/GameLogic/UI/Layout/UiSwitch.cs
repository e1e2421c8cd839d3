namespace GameLogic;

/// <summary>Beside a widget or a toggle: shows some nodes only while it is selected, others only while it is not.</summary>
public sealed class UiSwitch : Component, IToggleLook
{
    [Setting]
    internal List<Node> On = [];

    [Setting]
    internal List<Node> Off = [];

    public bool IsOn { get; private set; }

    public void Show(bool on)
    {
        bool turns = IsOn != on;
        IsOn = on;
        foreach (var node in On)
            node.Active = on;
        foreach (var node in Off)
            node.Active = !on;
        if (turns && On.Exists(UiGround.IsGround))
            UiGround.Recolor(Node);
    }
}
