namespace ContentBuilder.Tests;

/// <summary>A test that writes files; they go with it.</summary>
public abstract class FolderTest : IDisposable
{
    protected string Folder { get; } = Directory.CreateTempSubdirectory("content").FullName;

    public void Dispose() => Directory.Delete(Folder, recursive: true);
}
