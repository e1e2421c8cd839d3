namespace GameLogic;

public static class GameRuntime
{
    static bool m_isSkillEditor;

    /// <summary>The one developer setting: everything that only developers may see or do asks here.</summary>
    public static bool IsDeveloper { get; set; }

    /// <summary>Stands in the platform's addresses where they say "{server}".</summary>
    public static string ServerUrl { get; set; } = "";

    /// <summary>Null for a server that lets in everybody who has an account.</summary>
    public static WorldSecret? Secret { get; set; }

    /// <summary>Can be switched on in the editor only.</summary>
    public static bool IsSkillEditor
    {
        get => m_isSkillEditor;
        set => m_isSkillEditor = value && ZylPlatform.IsEditorPlatform();
    }
}
