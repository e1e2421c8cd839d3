namespace Engine;

/// <summary>A different value raises `Changed` inside the setter, whoever sets it; an equal one raises nothing.</summary>
public abstract class ValueWidget<T> : Component, IPointerTarget
{
    T value = default!;
    public T Value { get => value; set { if (EqualityComparer<T>.Default.Equals(this.value, value)) return; this.value = value; Changed.Raise(value); } }
    public void SetSilently(T value) => this.value = value;
    public Signal<T> Changed { get; } = new();
    public bool Interactable { get; set; } = true;
    public virtual bool Takes(PointerKind kind, Pointer p) => false;
    public virtual void On(PointerKind kind, Pointer p) { }
}
