namespace GameLogic;

/// <summary>A part of a window that is seen only while there are rows in it.</summary>
public sealed class UiSection : Component
{
    readonly HashSet<Node> m_filled = [];

    internal void Count(Node rows, int count)
    {
        if (count > 0)
            m_filled.Add(rows);
        else
            m_filled.Remove(rows);
        Node.Active = m_filled.Count > 0;
    }
}
