using System.Buffers;
using System.Buffers.Binary;
using System.Net.Sockets;
using System.Threading.Channels;
using LocalServer.Players;

namespace LocalServer.Network;

/// <summary>One client: frames in, frames out. What is not a sound frame ends it.</summary>
sealed class Connection(Server server, Socket socket)
{
    const int FirstBuffer = 1 << 12,
        MostWaiting = 4096,
        SentAtOnce = 1 << 14,
        FrameExtra = 32,
        CmdAt = 2;

    /// <summary>What a thread packs with, again and again.</summary>
    sealed class Packing
    {
        public readonly CSPkg Packet = new();
        public readonly PbWriteBuf Bytes = new(SecureFrame.Largest);
        public readonly PbStack Stack = new();
    }

    [ThreadStatic]
    static Packing? s_packing;

    readonly SecureFrame m_in = Codec(server),
        m_out = Codec(server);
    readonly Channel<Leaving> m_queue = Channel.CreateBounded<Leaving>(MostWaiting);
    readonly PbStack m_stack = new();

    /// <summary>A packet, and the transaction that it waits for. A promise is not sent when the disk refuses.</summary>
    public readonly record struct Leaving(byte[] Packet, Task<bool>? Kept = null, bool IsPromise = false);

    /// <summary>The logged-in player; null before the login.</summary>
    public Player? Player { get; set; }

    /// <summary>
    /// Done when the disk holds what the last request has changed,
    /// or the request has been refused. The next one waits for it.
    /// </summary>
    public Task? Settling { get; set; }

    public void Close() => socket.Dispose();

    static SecureFrame Codec(Server server)
    {
        var codec = new SecureFrame { TakesSimple = false };
        codec.SetEncryptKey(server.EncryptKey);
        return codec;
    }

    public async Task Run()
    {
        var writing = Write();
        try
        {
            await Read();
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException) { }
        finally
        {
            Close();
            m_queue.Writer.TryComplete();
            Player?.Left(this);
        }
        await writing;
        await (Settling ?? Task.CompletedTask); // the world is not closed before
    }

    async Task Read()
    {
        var buffer = new byte[FirstBuffer];
        int held = 0;
        while (await socket.ReceiveAsync(buffer.AsMemory(held)) is var got and > 0)
        {
            held += got;
            if (server.Faults.IsHanging && !await OutlastsHang())
                return;
            int at = 0;
            while (Take(buffer, at, held) is var length and > 0)
            {
                at += length;
                if (Settling is { } settling)
                    await settling;
                Settling = null;
            }
            held -= at;
            Buffer.BlockCopy(buffer, at, buffer, 0, held);
            // part of a large frame: the rest needs room
            if (held == buffer.Length)
                Array.Resize(ref buffer, 2 * held);
        }
    }

    /// <summary>False for a client that has gone meanwhile: its login must not push out the one it has made since.</summary>
    async Task<bool> OutlastsHang()
    {
        while (server.Faults.IsHanging)
            await Task.Delay(50);
        return !socket.Poll(0, SelectMode.SelectRead) || socket.Available > 0;
    }

    /// <summary>The length of the frame handled; 0 when more bytes must come, or after a fault, which ends the connection.</summary>
    public int Take(byte[] buffer, int at, int held)
    {
        var state = m_in.Read(buffer.AsSpan(at, held - at), SecureFrame.Largest + 1, out int length);
        if (state == FrameState.Partial)
            return 0;
        if (state != FrameState.Good || !Handle(buffer, at + SecureFrame.PrefixSize, at + length))
        {
            Close();
            return 0;
        }
        return length;
    }

    /// <summary>False for what only a broken or hostile client sends.</summary>
    bool Handle(byte[] buffer, int from, int to)
    {
        var packet = new CSPkg();
        var bytes = new PbReadBuf(buffer, to);
        bytes.setUsedSize(from);
        if (packet.unpack(bytes, 0, m_stack) != 0 || packet.Body.Message is not { } message)
            return false;
        return server.Router.Handle(this, message, packet.Head.Echo);
    }

    /// <param name="echo">Of the request that it answers; 0 for a push.</param>
    public void Send(IMessage message, uint echo = 0)
    {
        if (!server.Faults.Drops(message.MsgId))
            Leave(Pack(message, echo));
    }

    /// <param name="packet">Of the notices that many get.</param>
    public void Send(byte[] packet)
    {
        if (packet.Length > CmdAt && !server.Faults.Drops(BinaryPrimitives.ReadUInt16BigEndian(packet.AsSpan(CmdAt))))
            Leave(packet);
    }

    /// <summary>Empty, with a word in the log, for what no packet can hold.</summary>
    public static byte[] Pack(IMessage message, uint echo = 0)
    {
        var packing = s_packing ??= new();
        var (packet, bytes) = (packing.Packet, packing.Bytes);
        packet.Head.create();
        packet.Head.Cmd = (ushort)message.MsgId;
        packet.Head.Echo = echo;
        packet.Head.SvrTime = Clock.Now;
        packet.Body.Message = message;
        bytes.clearUsedData();
        bool isPacked = packet.pack(bytes, 0, packing.Stack) == 0;
        packet.Body.Message = null;
        if (isPacked)
            return bytes.getBeginPtr().AsSpan(0, bytes.getUsedSize()).ToArray();
        Console.Error.WriteLine($"message {message.MsgId} does not pack");
        packing.Stack.m_stack.Clear();
        return [];
    }

    void Leave(byte[] packet)
    {
        if (packet.Length > 0 && !Outbox.Takes(this, packet))
            Queue(new(packet));
    }

    public void Queue(Leaving packet)
    {
        // one that does not read what it asked for is let go
        if (!m_queue.Writer.TryWrite(packet))
            Close();
    }

    /// <summary>Ends a session that another login has replaced: the client gets the reason as its last message.</summary>
    public void Dismiss()
    {
        Send(new CSActLogoutRes { GameReason = (int)LogoutReason.LoggedInElsewhere });
        m_queue.Writer.TryComplete();
    }

    /// <summary>What is said together leaves together: a login alone is told in some 170 packets.</summary>
    async Task Write()
    {
        byte[] frames = [];
        int filled = 0;
        try
        {
            await foreach (var (packet, kept, isPromise) in m_queue.Reader.ReadAllAsync())
            {
                if (kept is { IsCompleted: false })
                    await Flush();
                if (kept == null || await kept || !isPromise)
                {
                    if (filled + packet.Length + FrameExtra > frames.Length)
                    {
                        await Flush();
                        frames = ArrayPool<byte>.Shared.Rent(Math.Max(SentAtOnce, packet.Length + FrameExtra));
                    }
                    int length = m_out.Write(packet, frames.AsSpan(filled), simple: false);
                    if (length == 0)
                        break; // too long for any frame
                    filled += length;
                }
                if (!m_queue.Reader.TryPeek(out _))
                    await Flush();
            }
            await Flush();
            socket.Shutdown(SocketShutdown.Both); // unlike closing, it lets the last words arrive
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            Close();
        }

        async ValueTask Flush()
        {
            for (int sent = 0; sent < filled; )
                sent += await socket.SendAsync(frames.AsMemory(sent, filled - sent));
            if (frames.Length > 0)
                ArrayPool<byte>.Shared.Return(frames);
            (frames, filled) = ([], 0);
        }
    }
}
