/*
 * Sends web requests in the background and brings the answers back through `App.Post`. `Get` and
 * `Post` return a `WebRequest` at once, while `Run` works on the thread pool, gathers the outcome
 * in locals and posts one action that copies it over and calls `Finish`. `OnCancel` trips `Stop`,
 * which ends the transfer through a linked token. A status of 400 or more sets an error but keeps
 * the body, whereas `NetworkError` marks timeouts and exceptions.
 */
using System.Net;

namespace Engine;

public record FilePart(string Field, string FileName, byte[] Bytes);

public sealed class WebRequest : Request<byte[]>
{
    internal readonly CancellationTokenSource Stop = new();

    public int Status { get; internal set; }
    public bool NetworkError { get; internal set; }
    public bool TimedOut { get; internal set; }
    /// <summary>
    /// Decoded anew on each read, so keep it in a local when it is needed often.
    /// </summary>
    public string Text => Result is null ? "" : System.Text.Encoding.UTF8.GetString(Result);

    internal override void OnCancel() => Stop.Cancel();
}

/// <summary>A request is given up after so many seconds of silence; as long as something comes it may last.</summary>
public static class Web
{
    // a form is not sent again when the server has just hung up: hang up before it does
    static readonly HttpClient client = new(
        new SocketsHttpHandler
        {
            PooledConnectionIdleTimeout = TimeSpan.FromSeconds(5),
            AutomaticDecompression = DecompressionMethods.All,
            Proxy = new FarProxy(),
        }
    )
    {
        // The client's own limit would cover the whole exchange; the timer in `Run` measures
        // silence instead.
        Timeout = Timeout.InfiniteTimeSpan,
    };

    /// <summary>What the system has set up, but nothing on this machine goes by way of another one.</summary>
    sealed class FarProxy : IWebProxy
    {
        public ICredentials? Credentials { get; set; } = HttpClient.DefaultProxy.Credentials;

        public Uri? GetProxy(Uri to) => HttpClient.DefaultProxy.GetProxy(to);

        /// <summary>
        /// Without the loopback test, a proxy set in the system could be asked to reach a server on
        /// this very machine.
        /// </summary>
        public bool IsBypassed(Uri to) => to.IsLoopback || HttpClient.DefaultProxy.IsBypassed(to);
    }

    /// <summary>Turns an address into what is really asked for. Called on any thread.</summary>
    public static Func<Uri, Uri> Sign { get; set; } = address => address;

    public static WebRequest Get(string url, float seconds = 10) => Send(url, seconds, () => new(HttpMethod.Get, url));

    public static WebRequest Post(string url, IReadOnlyDictionary<string, string> form, FilePart? file = null, float seconds = 10) =>
        Send(url, seconds, () => new(HttpMethod.Post, url) { Content = Body(form, file) });

    static HttpContent Body(IReadOnlyDictionary<string, string> form, FilePart? file)
    {
        if (file is null)
            return new FormUrlEncodedContent(form);
        var parts = new MultipartFormDataContent();
        foreach (var (key, value) in form)
            parts.Add(new StringContent(value), key);
        parts.Add(new ByteArrayContent(file.Bytes), file.Field, file.FileName);
        return parts;
    }

    static WebRequest Send(string url, float seconds, Func<HttpRequestMessage> message)
    {
        var request = new WebRequest();
        // `message` is called inside the try block of `Run`, so a malformed address ends as an
        // error on the request and not as an exception at the caller.
        Task.Run(() => Run(request, url, seconds, message));
        return request;
    }

    static async Task Run(WebRequest request, string url, float seconds, Func<HttpRequestMessage> message)
    {
        byte[]? answer = null;
        var status = 0;
        string? error = null;
        var network = false;
        var late = false;
        // Trips on a cancelled request as well as on the silence timer.
        using var time = CancellationTokenSource.CreateLinkedTokenSource(request.Stop.Token);
        // Zero or negative seconds mean no limit.
        var patience = seconds > 0 ? TimeSpan.FromSeconds(seconds) : Timeout.InfiniteTimeSpan;
        time.CancelAfter(patience);
        try
        {
            // A file address is read from disk and reported as status 200, so callers need not
            // tell it from a web answer.
            if (Uri.TryCreate(url, UriKind.Absolute, out var address) && address.IsFile)
            {
                answer = await File.ReadAllBytesAsync(address.LocalPath, time.Token);
                status = 200;
            }
            else
            {
                using var sent = message();
                sent.RequestUri = Sign(sent.RequestUri!);
                // Returns once the headers are in. The default would buffer the whole body first,
                // leaving `Read` no chance to report progress or renew the timer.
                using var reply = await client.SendAsync(sent, HttpCompletionOption.ResponseHeadersRead, time.Token);
                status = (int)reply.StatusCode;
                answer = await Read(reply, request, time, patience);
                if (status >= 400)
                    error = $"status {status}";
            }
        }
        catch (OperationCanceledException)
        {
            (error, network, late) = ("timed out", true, true);
        }
        catch (Exception e) // whatever it was, somebody waits for an answer
        {
            (error, network) = (e.Message, true);
        }
        App.Post(() =>
        {
            // An answer that comes late must not finish a request a second time.
            if (request.Done)
                return;
            (request.Status, request.NetworkError, request.TimedOut) = (status, network, late);
            request.Finish(answer, error);
        });
        App.Hurry();
    }

    static async Task<byte[]> Read(HttpResponseMessage reply, WebRequest request, CancellationTokenSource time, TimeSpan patience)
    {
        // Null when the server gives no length, and also after automatic decompression, which
        // drops the header; progress is then not reported.
        var whole = reply.Content.Headers.ContentLength;
        using var from = await reply.Content.ReadAsStreamAsync(time.Token);
        using var bytes = new MemoryStream();
        var buffer = new byte[65536];
        for (int read; (read = await from.ReadAsync(buffer, time.Token)) > 0; )
        {
            // Each piece starts the timer again: with 10 seconds, a download of a minute passes as
            // long as no gap lasts that long.
            time.CancelAfter(patience);
            bytes.Write(buffer, 0, read);
            // Rules out null as well as a division by zero. 65536 bytes of 262144 give 0.25.
            if (whole > 0)
                request.Progress = (float)bytes.Length / whole.Value;
        }
        return bytes.ToArray();
    }
}
