namespace GameLogic;

/// <summary>Chapters side by side, each in its moon gate, and behind the last one the promise of more. The middle one is the largest.</summary>
public sealed class ChapterGates<T>
    where T : SelectChapterUIItem, new()
{
    const float SwipeThreshold = 30,
        SideScale = 0.62f;

    readonly UIWindow m_window;
    readonly ScrollView m_scroll;
    readonly List<T> m_gates = [];
    readonly UICenterOnChild m_middle = new();
    UIScrollScale? m_scale;

    /// <param name="centred">Told of each gate that moves to the middle, by its place.</param>
    public ChapterGates(UIWindow window, ScrollView scroll, Action<int> centred)
    {
        (m_window, m_scroll) = (window, scroll);
        m_middle.Init(scroll, SwipeThreshold);
        m_middle.SetCallback(centred);
    }

    public void Show(IReadOnlyList<ChapterConfig> chapters)
    {
        m_window.AdjustIconNum(m_gates, chapters.Count + 1, m_scroll.Content!);
        for (int i = 0; i < m_gates.Count; i++)
            m_gates[i].Show(chapters.ElementAtOrDefault(i));
        m_scale ??= new(m_scroll, 1, SideScale, m_gates[0].Root.Get<UiBox>()!.Preferred(float.PositiveInfinity).X, (gate, scale) =>
            gate.Children[0].LocalScale = new(scale, scale, 1)
        );
    }

    public void Centre(int place, bool atOnce) => m_middle.CenterOnChild(place, atOnce);

    /// <summary>Each frame, by the window.</summary>
    public void Update()
    {
        m_middle.Update();
        m_scale?.Update();
    }
}
