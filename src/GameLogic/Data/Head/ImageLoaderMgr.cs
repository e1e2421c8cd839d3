namespace GameLogic;

public sealed class ImageLoaderMgr : Singleton<ImageLoaderMgr>
{
    public void ClearData() { }
}
