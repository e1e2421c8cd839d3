/*
 * Turns a layer's name into its number, which is its place in one fixed list, so a new name can
 * only go at the end.
 */
namespace Engine;

/// <summary>The numbers are stored in collider files and never change.</summary>
public static class Layers
{
    static readonly string[] names =
    [
        "Default",
        "Collider_Walk",
        "Collider_Boundary",
        "Collider_Scene_Box",
        "Collider_Scene_Water",
        "Effect",
        "UI",
        "Actor_None",
        "Actor_Atk",
        "Actor_Def",
        "Collider_Atk_Box",
        "Collider_Def_box",
        "UI_Actor",
        "UI_Shenqi",
    ];

    /// <summary>
    /// Gives -1 for an unknown name; upper and lower case count.
    /// </summary>
    public static int Of(string name) => Array.IndexOf(names, name);
}
