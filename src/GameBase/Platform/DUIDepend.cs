namespace GameBase;

/// <summary>Loading ahead of use; <see cref="IsFinish"/> once everything is there or given up.</summary>
public interface IPreload
{
    bool IsFinish { get; }
}

/// <summary>A piece that could not be loaded and waits for the player's word.</summary>
public sealed class WebGLPreloadFailOper(string path, Action<bool> onAction)
{
    bool m_answered;

    public string m_path => path;

    /// <summary>Only the first answer counts.</summary>
    public bool ConfirmRetry(bool retry)
    {
        if (m_answered)
            return false;
        m_answered = true;
        onAction(retry);
        return true;
    }
}

public interface IUIDepend
{
    /// <summary>Classes whose templates this one needs.</summary>
    IReadOnlyList<string>? GetUIDepend(string clsName) => null;

    /// <summary>This window must be created at once.</summary>
    bool IsForceSyncLoad(string winName) => false;
    IPreload? Preload(string group, IReadOnlyList<string> paths, int maxCountOnce, Action<WebGLPreloadFailOper> onLoadFailed) => null;
}

/// <summary>What a window needs before it can be created.</summary>
public sealed class DUIDepend : BaseClsTemplate<IUIDepend, DUIDepend.None>
{
    public sealed class None : IUIDepend;

    public static bool IsForceSyncLoad(string winName) => Imp.IsForceSyncLoad(winName);

    /// <summary>null: there is nothing to wait for.</summary>
    public static IPreload? PreloadUIDepend(
        string uiWindowName,
        string uiResPath,
        List<string>? customPreloadList,
        int maxCountOnce,
        Action<WebGLPreloadFailOper> onLoadFailed
    )
    {
        if (!IsRegistered)
            return null;
        List<string> paths =
        [
            .. uiResPath == "" ? [] : new[] { uiResPath },
            .. customPreloadList ?? [],
            .. (Imp.GetUIDepend(uiWindowName) ?? []).Select(name => "UI/" + name),
        ];
        return paths.Count == 0 ? null : Imp.Preload(uiWindowName, paths, maxCountOnce, onLoadFailed);
    }
}
