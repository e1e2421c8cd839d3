using System.Text;
using System.Text.RegularExpressions;

namespace GameBase;

/// <summary>A label with icons, moving faces and links among its words.</summary>
public sealed partial class RichTextItem : Text
{
    const float FrameTime = 0.15f,
        IconHeight = 1.3f;

    /// <summary>Where in the written text a link stands.</summary>
    readonly record struct Link(int From, int To, IZylLinkParam Param);

    readonly List<IList<string>> m_pictures = [];
    readonly List<Vector2> m_places = [];
    readonly List<Image> m_images = [];
    readonly List<Link> m_links = [];
    readonly List<(Rect Place, IZylLinkParam Param)> m_linkPlaces = [];
    readonly List<ZylLinkText> m_linkTexts = [];
    readonly List<Rect> m_lines = [];
    object? m_exData;
    float m_letterSize,
        m_runTime;
    int m_frame;
    bool m_moved;

    /// <summary>What the links of this label are told besides their own words.</summary>
    public void UpdateExData(object? parmValue)
    {
        if (ReferenceEquals(m_exData, parmValue))
            return;
        m_exData = parmValue;
        if (m_links.Count > 0)
            Reread();
    }

    protected override string Read(string content)
    {
        m_pictures.Clear();
        m_links.Clear();
        m_moved = true;
        if (!content.Contains('['))
            return content;
        var written = new StringBuilder();
        int at = 0;
        foreach (Match token in Token().Matches(content))
        {
            written.Append(content, at, token.Index - at);
            at = token.Index + token.Length;
            if (RichTextCfgHelper.PicturesOf(token.Value) is { } pictures)
            {
                m_pictures.Add(pictures);
                written.Append(Gap);
            }
            else if (!RichTextCfgHelper.IsLink(token.Value))
                written.Append(token.Value);
            else if (RichTextCfgHelper.LinkOf(token.Value, m_exData) is { } link)
            {
                int from = written.Length;
                m_links.Add(new(from, written.Append(link.GetText()).Length, link));
            }
        }
        return written.Append(content, at, content.Length - at).ToString();
    }

    protected override void Build(Quads quads)
    {
        base.Build(quads);
        if (m_pictures.Count + m_images.Count + m_links.Count + m_linkTexts.Count == 0)
            return;
        m_letterSize = FindGaps(m_places);
        m_linkPlaces.Clear();
        foreach (var link in m_links)
        {
            m_lines.Clear();
            FindPlaces(link.From, link.To, m_lines);
            foreach (var line in m_lines)
                m_linkPlaces.Add((line, link.Param));
        }
        m_moved = true;
    }

    protected override void OnLate()
    {
        if (m_moved)
            PlaceParts();
        if (m_images.Count == 0)
            return;
        m_runTime += Time.Delta;
        if (m_runTime < FrameTime)
            return;
        m_runTime -= FrameTime;
        m_frame++;
        for (int i = 0; i < m_images.Count; i++)
            if (m_pictures[i].Count > 1)
                Show(i);
    }

    void PlaceParts()
    {
        m_moved = false;
        Resize(m_images, Math.Min(m_pictures.Count, m_places.Count), "sprite_icon");
        for (int i = 0; i < m_images.Count; i++)
        {
            m_images[i].CatchesTouches = false;
            Show(i);
            var node = m_images[i].Node;
            (node.ExtraSize, node.LocalPosition) = (new(m_letterSize * IconHeight), new(m_places[i], 0));
        }
        Resize(m_linkTexts, m_linkPlaces.Count, "link_text_info");
        for (int i = 0; i < m_linkTexts.Count; i++)
        {
            var (place, param) = m_linkPlaces[i];
            m_linkTexts[i].Param = param;
            var node = m_linkTexts[i].Node;
            (node.ExtraSize, node.LocalPosition) = (new(place.W, place.H), new(place.X + place.W / 2, place.Y + place.H / 2, 0));
        }
    }

    void Resize<T>(List<T> parts, int count, string name)
        where T : Graphic, new()
    {
        for (; parts.Count > count; parts.RemoveAt(parts.Count - 1))
            EngineObject.Destroy(parts[^1].Node);
        while (parts.Count < count)
            parts.Add(new Node(name, Node).Add<T>());
    }

    void Show(int i) => RichTextCfgHelper.SpriteTool?.Invoke(m_images[i], m_pictures[i][m_frame % m_pictures[i].Count]);

    [GeneratedRegex(@"\[[^\[\]]+\]")]
    private static partial Regex Token();
}
