/*
 * Gives the battle the host's layer numbers for its colliders. Each name is looked up through
 * BattleContext.Driver on first read, not when the class loads, so the driver must be registered
 * before the first read.
 */
namespace BattleCore;

/// <summary>A collision layer of the host, asked for by name once.</summary>
public sealed class BattleLayerCache(string name)
{
    /// <summary>
    /// Negative means not known yet. A negative answer from the host is not kept either, so the
    /// next read asks again.
    /// </summary>
    private int m_layerId = -1;

    public int LayerId => m_layerId >= 0 ? m_layerId : m_layerId = BattleContext.Driver.NameToLayer(name);
}

public static class BattleLayer
{
    private static readonly BattleLayerCache m_ColliderWalk = new("Collider_Walk");
    private static readonly BattleLayerCache m_ColliderBoundary = new("Collider_Boundary");
    private static readonly BattleLayerCache m_colliderSceneBox = new("Collider_Scene_Box");
    private static readonly BattleLayerCache m_colliderSceneWater = new("Collider_Scene_Water");
    private static readonly BattleLayerCache m_colliderAtkBox = new("Collider_Atk_Box");
    private static readonly BattleLayerCache m_colliderDefBox = new("Collider_Def_box");

    // Layer numbers, not masks.
    public static int WalkerLayer => m_ColliderWalk.LayerId;
    /// <summary>
    /// A mask is made by shifting: layer 8 gives 1 &lt;&lt; 8, which is 256.
    /// </summary>
    public static int BounderLayer => m_ColliderBoundary.LayerId;
    public static int ColliderSceneBoxLayer => m_colliderSceneBox.LayerId;
    public static int ColliderSceneWater => m_colliderSceneWater.LayerId;
    public static int ColliderAtkBox => m_colliderAtkBox.LayerId;
    public static int ColliderDefBox => m_colliderDefBox.LayerId;
}
