using System.Collections;

namespace GameNative;

/// <summary>Plain requests, tried again when they run out of time.</summary>
public sealed class HttpRequestImp : IHttpRequest
{
    const float LeastSeconds = 0.1f, UsualSeconds = 10;

    public void Request(string url, IReadOnlyDictionary<string, string>? form, DHttpRequest.CallBack? callback, float timeout, bool recordLog)
    {
        // the query may hold a password or a key
        if (recordLog) BLogger.Warning("http request: {0}", url.Split('?')[0]);
        Routine.Start(GlobalCoroutine.Instance, Run(url, form, callback, timeout < LeastSeconds ? UsualSeconds : timeout));
    }

    static IEnumerator Run(string url, IReadOnlyDictionary<string, string>? form, DHttpRequest.CallBack? callback, float seconds)
    {
        var request = new WWWEx(() => form == null ? Web.Get(url, seconds) : Web.Post(url, form, null, seconds));
        yield return request.Run();
        if (request.Answer is not { } answer) callback?.Invoke(CSMsgResult.PingTimeOut, "");
        else if (answer.Error != null) callback?.Invoke(CSMsgResult.NetworkError, "");
        else callback?.Invoke(CSMsgResult.NoError, answer.Text);
    }
}
