namespace GameLogic;

/// <summary>A round way to something else.</summary>
public sealed record Way(string Icon, string Name, Action Open, bool Red = false);

/// <summary>Icon, name and red dot on a disc.</summary>
public partial class Entrance : UIWindowWidget
{
    public void Set(Way way)
    {
        m_imgIcon.Set(way.Icon);
        m_textName.Set(way.Name);
        m_dot.Show(way.Red);
        Click(way.Open);
    }
}
