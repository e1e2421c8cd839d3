namespace Engine;

public enum ListFlow { Down, Up, Right, Left }

/// <summary>Beside a `ScrollView`: only the rows in sight exist.</summary>
public sealed class RecyclingList : Component
{
    public IReadOnlyList<Node> Templates { get; set; } = [];
    public ListRow? Take(Node template) => null;
    public ListRow? Take(string templateName) => null;
    public void Init(int count, Func<int, ListRow?> row, ListFlow flow = ListFlow.Down) { }
    public void SetCount(int count, bool toStart) { }
    public void Refresh() { }
    public void Resized(int index) { }
    public void ScrollTo(int index, float offset = 0) { }
    public ListRow? Built(int index) => null;
}

public sealed class ListRow : Component
{
    public int Index { get; internal set; } = -1;
}
