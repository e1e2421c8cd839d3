/*
 * A click flips a boolean value, and toggles that share a ToggleSet switch one another off. A
 * write runs through the base setter: Allowed may turn an off back into on, Settled switches off
 * the rest of the set, Show updates the mark and looks, and Changed comes last unless the write is
 * silent.
 */
namespace Engine;

public sealed class Toggle : ValueWidget<bool>
{
    ToggleSet? group;
    Graphic? mark;

    public ToggleSet? Group
    {
        get => group;
        set
        {
            group?.Members.Remove(this);
            group = value;
            group?.Members.Add(this);
        }
    }

    /// <summary>Seen while the toggle is on.</summary>
    public Graphic? Mark
    {
        get => mark;
        set
        {
            mark = value;
            Show();
        }
    }

    public override bool Takes(PointerKind kind, Pointer p) => kind == PointerKind.Click;

    public override void On(PointerKind kind, Pointer p)
    {
        if (kind == PointerKind.Click && Interactable)
            Value = !Value;
    }

    /// <summary>Where one must stay on, the last one does.</summary>
    private protected override bool Allowed(bool wanted) =>
        wanted || Running && Value && group is { AllowNone: false, Alive: true } && !group.AnyOnBut(this);

    private protected override void Settled(bool silent)
    {
        if (!Value || group == null)
            return;
        // Loops over a copy, because switching another toggle off can reach AnyOnBut, which prunes
        // this list. Value is already true here, so the others find one still on and may go off.
        foreach (var other in group.Members.ToArray())
        {
            if (ReferenceEquals(other, this) || !other.Alive)
                continue;
            if (silent)
                other.SetSilently(false);
            else
                other.Value = false;
        }
    }

    private protected override void Show()
    {
        if (mark != null)
            mark.Enabled = Value;
        foreach (var c in Node.Parts)
            if (c is IToggleLook look)
                look.Show(Value);
        if (Created)
            PressLook.Show(Node, false, Interactable);
    }
}

/// <summary>Beside a toggle: shows whether it is on, however that came about.</summary>
public interface IToggleLook
{
    void Show(bool on);
}

/// <summary>At most one of its toggles is on.</summary>
public sealed class ToggleSet : Component
{
    internal readonly List<Toggle> Members = [];

    public bool AllowNone { get; set; }

    /// <summary>
    /// With AllowNone false and only A on, switching A off gets false here; Allowed then answers
    /// true, which equals the stored value, so nothing changes or is raised.
    /// </summary>
    internal bool AnyOnBut(Toggle toggle)
    {
        // Dead members go first, so that one still holding true cannot count as the toggle that
        // stays on.
        Members.RemoveAll(static member => !member.Alive);
        foreach (var member in Members)
            if (member.Value && !ReferenceEquals(member, toggle))
                return true;
        return false;
    }
}
