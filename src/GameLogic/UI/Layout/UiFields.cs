namespace GameLogic;

/// <summary>On the root of every widget: its nodes by the names of their fields, and the text of its first line.</summary>
public sealed class UiFields : Component
{
    /// <summary>Shared by all copies of a template.</summary>
    internal sealed class Names
    {
        public readonly List<string> All = [];
        public string Caption = "";
    }

    [Setting]
    internal Names Known = new();

    [Setting]
    internal List<Node> Nodes = [];
    int m_last;

    public string Caption => Known.Caption;

    internal void Add(string name, Node node)
    {
        Known.All.Add(name);
        Nodes.Add(node);
    }

    /// <summary>Fields are bound in the order of the file, so the next one is nearly always right.</summary>
    public Node? Find(string name)
    {
        for (int i = 0; i < Nodes.Count; i++, m_last++)
        {
            if (m_last >= Nodes.Count)
                m_last = 0;
            if (Known.All[m_last] == name)
                return Nodes[m_last++];
        }
        return null;
    }
}
