using System.Collections;

namespace GameNative;

/// <summary>Plain requests, tried again when they run out of time.</summary>
public sealed class HttpRequestImp : IHttpRequest
{
    const int Attempts = 3;
    const float LeastSeconds = 0.1f, UsualSeconds = 10;

    public void Request(string url, IReadOnlyDictionary<string, string>? form, DHttpRequest.CallBack? callback, float timeout, bool recordLog)
    {
        // the query may hold a password or a key
        if (recordLog) BLogger.Warning("http request: {0}", url.Split('?')[0]);
        Routine.Start(GlobalCoroutine.Instance, Run(url, form, callback, timeout < LeastSeconds ? UsualSeconds : timeout));
    }

    static IEnumerator Run(string url, IReadOnlyDictionary<string, string>? form, DHttpRequest.CallBack? callback, float seconds)
    {
        var result = CSMsgResult.PingTimeOut;
        string text = "";
        for (int i = 0; i < Attempts && result == CSMsgResult.PingTimeOut; i++)
        {
            var request = form == null ? Web.Get(url, seconds) : Web.Post(url, form, null, seconds);
            yield return request;
            if (request.TimedOut) continue;
            result = request.Error == null ? CSMsgResult.NoError : CSMsgResult.NetworkError;
            if (request.Error == null) text = request.Text;
        }
        callback?.Invoke(result, text);
    }
}
