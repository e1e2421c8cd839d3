using System.Buffers.Binary;
using System.Collections.Concurrent;

namespace LocalServer.Network;

/// <summary>A cache of packets that many players get: each is packed once a day.</summary>
sealed class Notices
{
    const int SvrTimeAt = 12;

    readonly ConcurrentDictionary<(Type, long Of), (int Day, byte[] Packet)> m_known = [];

    /// <summary>The serialised packet, shared by all receivers: read only.</summary>
    public byte[] Find<T>(Func<T> make, long of)
        where T : class, IMessage
    {
        var key = (typeof(T), of);
        uint now = Clock.Now;
        if (!m_known.TryGetValue(key, out var known) || known.Day != Clock.Day)
            m_known[key] = known = (Clock.Day, Connection.Pack(make()));
        else if (known.Packet.Length > SvrTimeAt && BinaryPrimitives.ReadUInt32BigEndian(known.Packet.AsSpan(SvrTimeAt)) != now)
        {
            byte[] packet = [.. known.Packet];
            BinaryPrimitives.WriteUInt32BigEndian(packet.AsSpan(SvrTimeAt), now);
            m_known[key] = known = (known.Day, packet);
        }
        return known.Packet;
    }
}
