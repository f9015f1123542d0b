/*
 * Tests how the time is read from a time server and how TimeManager keeps its clock. CreateReply
 * builds the packets, which go straight to the parser or are sent by a UDP socket that plays the
 * server on this computer. The clock tests advance a world by hand, with a simulated device clock
 * or a server name that cannot be resolved.
 */
using System.Net;
using System.Net.Sockets;

namespace VellowMere;

public class TimeTests
{
    /// <summary>
    /// The time stands at byte 40 as whole seconds and at byte 44 as a fraction of 2^32, both
    /// big-endian as in NTP. The defaults make a reply that the parser accepts.
    /// </summary>
    static byte[] CreateReply(uint seconds, uint fraction = 0, byte mode = 0x24, byte stratum = 2)
    {
        var reply = new byte[48];
        (reply[0], reply[1]) = (mode, stratum);
        System.Buffers.Binary.BinaryPrimitives.WriteUInt32BigEndian(reply.AsSpan(40), seconds);
        System.Buffers.Binary.BinaryPrimitives.WriteUInt32BigEndian(reply.AsSpan(44), fraction);
        return reply;
    }

    /// <summary>
    /// A fraction of 0x80000000 is half of 2^32, hence .500. Zero seconds mean the moment in 2036
    /// when the 32-bit counter starts again, but only with a fraction other than zero.
    /// </summary>
    [Theory]
    [InlineData(0xE0000000, 0, "2019-02-02T11:39:44.000")]
    [InlineData(0xE0000000, 0x80000000, "2019-02-02T11:39:44.500")]
    [InlineData(0xE0000000, 0xFFFFFFFF, "2019-02-02T11:39:44.999")]
    [InlineData(0, 1, "2036-02-07T06:28:16.000")]
    public void The_time_is_read_from_the_servers_reply(uint seconds, uint fraction, string expectedTime) =>
        Assert.Equal(expectedTime, NetworkTime.ParseReply(CreateReply(seconds, fraction)).ToString("yyyy-MM-dd'T'HH:mm:ss.fff"));

    /// <summary>
    /// In order: empty, one byte short, no time at all, the mode byte of a request, and stratum 0.
    /// </summary>
    public static TheoryData<byte[]> InvalidReplies => [[], new byte[47], CreateReply(0), CreateReply(0xE0000000, mode: 0x23), CreateReply(0xE0000000, stratum: 0)];

    [Theory, MemberData(nameof(InvalidReplies))]
    public void An_invalid_reply_of_the_time_server_is_refused(byte[] reply) => Assert.Throws<InvalidDataException>(() => NetworkTime.ParseReply(reply));

    [Fact]
    public async Task The_time_server_receives_a_valid_request()
    {
        // Port 0 lets the system pick a free port.
        using var server = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        var port = ((IPEndPoint)server.Client.LocalEndPoint!).Port;
        // The query blocks until it is answered, so it runs in another thread while the test acts
        // as the server.
        var answer = Task.Run(() => NetworkTime.QueryServerTime("127.0.0.1", port));
        var question = await server.ReceiveAsync().WaitAsync(TimeSpan.FromSeconds(10));
        Assert.Equal([0x23, .. new byte[47]], question.Buffer);
        await server.SendAsync(CreateReply(0xE0000000), question.RemoteEndPoint);
        Assert.Equal(2019, (await answer).Year);
    }

    [Fact]
    public void A_silent_time_server_causes_a_timeout()
    {
        using var server = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        // The socket is open but never answers, so the query fails by waiting and not because the
        // port is closed.
        Assert.Throws<SocketException>(() => NetworkTime.QueryServerTime("127.0.0.1", ((IPEndPoint)server.Client.LocalEndPoint!).Port));
    }

    [Fact]
    public void The_clock_is_right_again_after_standby()
    {
        var world = new World();
        var device = new DateTime(2026, 5, 1, 12, 0, 0);
        var clock = world.PersistentScene.Add(new TimeManager(new() { GetSystemTime = () => device }, () => ""));
        // Time awake moves the device and the world, time asleep only the device.
        void Wait(double awake, double asleep = 0)
        {
            device = device.AddSeconds(awake + asleep);
            world.Advance(awake);
        }
        Wait(0.1);
        world.IsPaused = true;
        for (var i = 0; i < 24; i++) Wait(0.1);
        // 25 steps make 2.5 seconds, of which the clock shows the whole ones, even though the
        // world is paused.
        Assert.Equal(new(2026, 5, 1, 12, 0, 2), clock.GetCurrentTime());

        Wait(0.1, asleep: 3600);
        for (var i = 0; i < 11; i++) Wait(0.1);
        Assert.Equal(new(2026, 5, 1, 13, 0, 3), clock.GetCurrentTime(), TimeSpan.FromSeconds(1));

        // Uncorrected, the clock would fall behind by 60 x 1.5 = 90 seconds.
        for (var i = 0; i < 60; i++) Wait(1, asleep: 1.5);      // the window is only in the background
        Assert.Equal(device, clock.GetCurrentTime(), TimeSpan.FromSeconds(5));
    }

    [Fact]
    public void Without_a_time_server_the_computers_clock_is_used()
    {
        var world = new World();
        var clock = world.PersistentScene.Add(new TimeManager(new(), () => "no-such-server.invalid"));
        var asking = clock.Start(clock.SetServerTime());
        // The lookup takes real time, so the loop sleeps between frames, for some ten seconds at
        // most.
        for (var i = 0; i < 1000 && asking.IsRunning; i++)
        {
            Thread.Sleep(10);
            world.Advance(0.01);
        }
        Assert.Equal(2026, clock.GetCurrentTime().Year);
        Assert.StartsWith("[Time Server] Network Fail: ", Assert.Single(world.Errors));
    }
}
