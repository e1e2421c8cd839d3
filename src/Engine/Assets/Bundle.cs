namespace Engine;

public sealed class Bundle
{
    public static Bundle? Open(byte[] zip) => null;
    public T? Load<T>(string fileName) where T : class => null;
    public IReadOnlyList<T> All<T>() where T : class => [];
    public void Close() { }
}
