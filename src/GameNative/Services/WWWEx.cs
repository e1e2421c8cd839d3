using System.Collections;

namespace GameNative;

/// <summary>A web request that is sent again when it runs out of time.</summary>
sealed class WWWEx(Func<WebRequest> send)
{
    const int Attempts = 3;

    /// <summary>null: none of the attempts was answered in time.</summary>
    public WebRequest? Answer { get; private set; }

    public IEnumerator Run()
    {
        for (int i = 0; i < Attempts && Answer == null; i++)
        {
            var request = send();
            yield return request;
            if (!request.TimedOut)
                Answer = request;
        }
    }
}
