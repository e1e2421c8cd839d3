using System.Security.Cryptography;

namespace LocalServer.Players;

/// <summary>A purchase for money that waits for its payment.</summary>
sealed record Order(string Id, uint Uin, uint GoodsId, int Price, uint Time);

/// <summary>Open orders. One is paid once, and for its own price.</summary>
sealed class Orders
{
    /// <summary>In seconds: so long an order may wait for its payment.</summary>
    const uint PaymentPatience = 3600;

    readonly Dictionary<string, Order> m_open = [];

    public Order Open(uint uin, uint goodsId, int price)
    {
        var order = new Order(Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16)), uin, goodsId, price, Clock.Now);
        lock (m_open)
        {
            foreach (var old in m_open.Values)
                if (old.Time + PaymentPatience < order.Time)
                    m_open.Remove(old.Id);
            m_open[order.Id] = order;
        }
        return order;
    }

    /// <summary>The payment could not be saved: the order stays open, and the payment service reports it again.</summary>
    public void Reopen(Order order)
    {
        lock (m_open)
            m_open[order.Id] = order;
    }

    /// <summary>null: unknown, paid before, or another price.</summary>
    public Order? Close(string id, int paid)
    {
        lock (m_open)
        {
            if (!m_open.TryGetValue(id, out var order) || order.Price != paid)
                return null;
            m_open.Remove(id);
            return order;
        }
    }
}
