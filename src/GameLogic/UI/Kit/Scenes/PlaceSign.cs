namespace GameLogic;

/// <summary>A house in a landscape, with its sign.</summary>
public sealed partial class PlaceSign : UIWindowWidget
{
    public void Set(Way way, bool open = true)
    {
        m_imgIcon.Set(way.Icon);
        m_textName.Set(way.Name);
        m_dot.Show(way.Red, way.News);
        m_imgLock.Show(!open);
        m_imgSign.Gray(!open);
        Click(() => way.Enter(m_dot));
    }
}
