namespace GameLogic;

public abstract class UIWindow
{
    public virtual bool IsFixedUI() => false;
    public void Close() => UISys.Mgr.CloseWindow(this);
}
