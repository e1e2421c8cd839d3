/*
 * Turns a server name or address text into an end point for a socket. GetEndPoint takes a literal
 * address as it is and asks Resolve for anything else, then prefers IPv6 addresses where the
 * system supports them. A lookup that fails or takes too long gives an empty list and so null.
 */
using System.Net;
using System.Net.Sockets;

namespace BattleCore;

public static class NetUtil
{
    private static readonly TimeSpan s_longestLookUp = TimeSpan.FromSeconds(3);

    /// <summary>The address of a server; of a name with both kinds the newer kind is taken. Null when there is none.</summary>
    public static IPEndPoint? GetEndPoint(string server, int port)
    {
        if (IPAddress.TryParse(server, out IPAddress? literal))
            return new IPEndPoint(literal, port);
        IPAddress[] addresses = Resolve(server);
        if (Socket.OSSupportsIPv6 && IsHaveIpV6Address(addresses, out IPAddress[] newer))
            addresses = newer;
        return addresses.Length > 0 ? new IPEndPoint(addresses[0], port) : null;
    }

    /// <summary>
    /// Without an IPv6 address outIPs is the whole input, not an empty list.
    /// </summary>
    public static bool IsHaveIpV6Address(IPAddress[] IPs, out IPAddress[] outIPs)
    {
        IPAddress[] found = Array.FindAll(IPs, address => address.AddressFamily == AddressFamily.InterNetworkV6);
        outIPs = found.Length > 0 ? found : IPs;
        return found.Length > 0;
    }

    private static IPAddress[] Resolve(string server)
    {
        try
        {
            // Blocks the calling thread for up to three seconds; Wait wraps a failed lookup in an
            // AggregateException, hence the catch.
            Task<IPAddress[]> lookUp = Dns.GetHostAddressesAsync(server);
            return lookUp.Wait(s_longestLookUp) ? lookUp.Result : [];
        }
        catch (AggregateException)
        {
            return [];
        }
    }
}
