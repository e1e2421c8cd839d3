namespace Engine;

public static class Background
{
    /// <summary>On a worker. A fault ends it without a result.</summary>
    public static Request<T> Run<T>(Func<T?> work)
    {
        var request = new Request<T>();
        Task.Run(() =>
        {
            try
            {
                request.Settle(work());
            }
            catch (Exception e)
            {
                Log.Fault(e, "work in the background");
                request.Settle(default, e.Message);
            }
        });
        return request;
    }
}
