using System.Text.RegularExpressions;

namespace GameBase;

/// <summary>A label with icons and moving faces among its words.</summary>
public sealed partial class RichTextItem : Text
{
    const float FrameTime = 0.15f, IconHeight = 1.3f;

    readonly List<IList<string>> m_pictures = [];
    readonly List<Vector2> m_places = [];
    readonly List<Image> m_images = [];
    float m_letterSize, m_runTime;
    int m_frame;
    bool m_moved;

    protected override string Read(string content)
    {
        m_pictures.Clear();
        m_moved = true;
        return !content.Contains('[') ? content : Token().Replace(content, token =>
        {
            if (RichTextCfgHelper.PicturesOf(token.Value) is not { } pictures) return token.Value;
            m_pictures.Add(pictures);
            return Gap.ToString();
        });
    }

    protected override void Build(Quads quads)
    {
        base.Build(quads);
        if (m_pictures.Count == 0 && m_images.Count == 0) return;
        m_letterSize = FindGaps(m_places);
        m_moved = true;
    }

    protected override void OnLate()
    {
        if (m_moved) PlaceImages();
        if (m_images.Count == 0) return;
        m_runTime += Time.Delta;
        if (m_runTime < FrameTime) return;
        m_runTime -= FrameTime;
        m_frame++;
        for (int i = 0; i < m_images.Count; i++)
            if (m_pictures[i].Count > 1) Show(i);
    }

    void PlaceImages()
    {
        m_moved = false;
        int count = Math.Min(m_pictures.Count, m_places.Count);
        for (; m_images.Count > count; m_images.RemoveAt(m_images.Count - 1)) EngineObject.Destroy(m_images[^1].Node);
        while (m_images.Count < count)
        {
            var image = new Node("sprite_icon", Node).Add<Image>();
            image.CatchesTouches = false;
            m_images.Add(image);
        }
        for (int i = 0; i < count; i++)
        {
            Show(i);
            var node = m_images[i].Node;
            (node.ExtraSize, node.LocalPosition) = (new(m_letterSize * IconHeight), new(m_places[i], 0));
        }
    }

    void Show(int i) => RichTextCfgHelper.SpriteTool?.Invoke(m_images[i], m_pictures[i][m_frame % m_pictures[i].Count]);

    [GeneratedRegex(@"\[[^\[\]]+\]")]
    private static partial Regex Token();
}
