namespace GameLogic;

public abstract partial class UIWindowBase
{
    /// <summary>Over a node that stands already; null when it does not.</summary>
    public T? CreateWidget<T>(Node? root, bool visible = true)
        where T : UIWindowWidget, new()
    {
        var widget = new T();
        return widget.Create(this, root, visible) ? widget : null;
    }

    /// <summary>Over a new copy of a template that lies in this window.</summary>
    public T? CreateWidgetByPrefab<T>(Node? template, Node? parent = null, bool visible = true)
        where T : UIWindowWidget, new()
    {
        if (Node.Copy(template, parent ?? Root) is not { } root)
            return null;
        UiGround.Fit(root);
        return CreateWidget<T>(root, visible);
    }

    /// <summary>From the template of its class.</summary>
    public T? CreateWidgetByType<T>(Node? parent = null, bool visible = true)
        where T : UIWindowWidget, new() => CreateWidgetByResPath<T>(UiTemplates.PathOf<T>(), parent, visible);

    public T? CreateWidgetByResPath<T>(string resPath, Node? parent = null, bool visible = true)
        where T : UIWindowWidget, new()
    {
        var widget = new T();
        return widget.CreateByPath(resPath, this, parent, visible) ? widget : null;
    }

    /// <summary>Makes or destroys widgets at the end of the list until it holds as many as wanted.</summary>
    public void AdjustIconNum<T>(List<T> listIcon, int tarNum, Node parent, Node? template = null)
        where T : UIWindowWidget, new()
    {
        while (listIcon.Count < tarNum)
        {
            var made = template == null ? CreateWidgetByType<T>(parent) : CreateWidgetByPrefab<T>(template, parent);
            if (made == null)
                return;
            listIcon.Add(made);
        }
        while (listIcon.Count > Math.Max(0, tarNum))
        {
            listIcon[^1].Destroy();
            listIcon.RemoveAt(listIcon.Count - 1);
        }
    }
}
