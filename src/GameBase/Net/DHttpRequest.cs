namespace GameBase;

public interface IHttpRequest
{
    void Request(string url, IReadOnlyDictionary<string, string>? form, DHttpRequest.CallBack? callback, float timeout, bool recordLog) { }
}

public sealed class DHttpRequest : BaseClsTemplate<IHttpRequest, DHttpRequest.None>
{
    public sealed class None : IHttpRequest;

    /// <summary>Called once, on the main thread; the text is empty unless the result is NoError.</summary>
    public delegate void CallBack(CSMsgResult result, string respone);

    /// <param name="timeout">Seconds; 0 means the usual ones.</param>
    public static void Request(string url, CallBack? callback, float timeout, bool recordLog) =>
        Imp.Request(url, null, callback, timeout, recordLog);

    /// <summary>With form fields it is a POST.</summary>
    public static void Request(string url, IReadOnlyDictionary<string, string>? form, CallBack? callback, float timeout, bool recordLog) =>
        Imp.Request(url, form, callback, timeout, recordLog);
}
