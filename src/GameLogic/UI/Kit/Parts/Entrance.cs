namespace GameLogic;

/// <summary>A round way to something else.</summary>
public sealed record Way(string Icon, string Name, Action Open, bool Red = false)
{
    /// <summary>Not looked at yet.</summary>
    internal News? News { get; init; }

    internal void Enter(RedDot dot)
    {
        News?.Look();
        dot.Show(Red, News);
        Open();
    }

    internal static Way To(ExchangeShopType shop, string icon) =>
        new(icon, UiCaptions.Translate("集市|Market"), () => GameEvent.Get<IMenPaiUI>().ShowMenPaiExchangeUI(shop))
        {
            News = News.GoodsOf(shop),
        };
}

/// <summary>Icon, name and red dot on a disc.</summary>
public partial class Entrance : UIWindowWidget
{
    public void Set(Way way)
    {
        m_imgIcon.Set(way.Icon);
        m_textName.Set(way.Name);
        m_dot.Show(way.Red, way.News);
        Click(() => way.Enter(m_dot));
    }
}
