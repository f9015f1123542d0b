using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;

namespace VellowMere;

/// <summary>Client for network time servers (SNTP, RFC 4330).</summary>
public static class NetworkTime
{
    const int PacketLength = 48;
    static readonly DateTime epoch = new(1900, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>Returns the server's time in UTC. Throws if no reply comes within three seconds.</summary>
    public static DateTime QueryServerTime(string server, int port = 123)
    {
        var address = Dns.GetHostAddresses(server)[0];
        using var socket = new Socket(address.AddressFamily, SocketType.Dgram, ProtocolType.Udp) { ReceiveTimeout = 3000 };
        socket.Connect(address, port);
        var packet = new byte[PacketLength];
        packet[0] = 0x23;       // version 4, from a client
        socket.Send(packet);
        return ParseReply(packet.AsSpan(0, socket.Receive(packet)));
    }

    public static DateTime ParseReply(ReadOnlySpan<byte> reply)
    {
        if (reply.Length < PacketLength) throw new InvalidDataException("The reply is too short.");
        var (mode, stratum) = (reply[0] & 7, reply[1]);
        long seconds = BinaryPrimitives.ReadUInt32BigEndian(reply[40..]);
        long fraction = BinaryPrimitives.ReadUInt32BigEndian(reply[44..]);
        if (mode != 4 || stratum == 0 || seconds == 0 && fraction == 0) throw new InvalidDataException("The server does not know the time.");
        if (seconds < 1L << 31) seconds += 1L << 32;        // its counter restarts in February 2036
        return epoch.AddMilliseconds(seconds * 1000 + (fraction * 1000 >> 32));
    }
}
