/*
 * Sends web requests as coroutines and reports the outcome to a callback. Request settles the time
 * limit and starts Run, which waits for WWWEx and turns its answer into a result code and a text.
 */
using System.Collections;

namespace GameNative;

/// <summary>Plain requests, tried again when they run out of time.</summary>
public sealed class HttpRequestImp : IHttpRequest
{
    /// <summary>
    /// A timeout below 0.1 counts as not given: 0 becomes 10 seconds, while 3 stays 3.
    /// </summary>
    const float LeastSeconds = 0.1f,
        UsualSeconds = 10;

    public void Request(
        string url,
        IReadOnlyDictionary<string, string>? form,
        DHttpRequest.CallBack? callback,
        float timeout,
        bool recordLog
    )
    {
        if (recordLog)
            BLogger.Warning("http request: {0}", Public(url));
        Routine.Start(GlobalCoroutine.Instance, Run(url, form, callback, timeout < LeastSeconds ? UsualSeconds : timeout));
    }

    /// <summary>The query may hold a password or a key.</summary>
    static string Public(string url) => url.Split('?')[0];

    static IEnumerator Run(string url, IReadOnlyDictionary<string, string>? form, DHttpRequest.CallBack? callback, float seconds)
    {
        // WWWEx gets a function, not a request, so it can make a fresh one for another try. No
        // form means a GET; even an empty form is posted.
        var request = new WWWEx(() => form == null ? Web.Get(url, seconds) : Web.Post(url, form, null, seconds));
        yield return request.Run();
        if (request.Answer is { Error: null } answer)
        {
            callback?.Invoke(CSMsgResult.NoError, answer.Text);
            yield break;
        }
        BLogger.Warning("{0}: {1}", Public(url), request.Answer?.Error ?? "no answer");
        // No answer at all is told apart from an answer with an error. Either way the text is
        // empty, not null.
        callback?.Invoke(request.Answer == null ? CSMsgResult.PingTimeOut : CSMsgResult.NetworkError, "");
    }
}
