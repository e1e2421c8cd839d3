namespace Engine;

public class Button : Component, IPointerTarget
{
    public Signal Clicked { get; } = new();
    public bool Interactable { get; set; } = true;
    public bool Tint { get; set; } = true;
    public virtual bool Takes(PointerKind kind, Pointer p) => false;
    public virtual void On(PointerKind kind, Pointer p) { }
}
