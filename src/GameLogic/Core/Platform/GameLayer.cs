/*
 * Turns layer names into numbers once and shares the results. Each LayerCache asks Layers.Of while
 * it is constructed, and GameLayer holds one static instance for each layer it names. Its
 * properties only read the stored number, so whatever Layers.Of answered at that time stays for
 * the rest of the run.
 */
namespace GameLogic;

/// <summary>The number of a named layer, looked up once.</summary>
public sealed class LayerCache(string name)
{
    public readonly string m_name = name;
    /// <summary>
    /// Set from the same constructor parameter as m_name, so the two belong together and neither
    /// changes later.
    /// </summary>
    public readonly int LayerId = Layers.Of(name);
}

public static class GameLayer
{
    public static readonly LayerCache m_default = new("Default");
    public static readonly LayerCache m_ColliderWalk = new("Collider_Walk");
    public static readonly LayerCache m_ColliderBoundary = new("Collider_Boundary");
    public static readonly LayerCache m_colliderSceneBox = new("Collider_Scene_Box");
    public static readonly LayerCache m_colliderSceneWater = new("Collider_Scene_Water");
    public static readonly LayerCache m_effect = new("Effect");
    public static readonly LayerCache m_ui = new("UI");
    public static readonly LayerCache m_actorNone = new("Actor_None");
    public static readonly LayerCache m_actorAtk = new("Actor_Atk");
    public static readonly LayerCache m_actorDef = new("Actor_Def");
    public static readonly LayerCache m_colliderAtkBox = new("Collider_Atk_Box");
    /// <summary>
    /// The name goes to Layers.Of letter for letter, here with a small b in "box", unlike
    /// Collider_Atk_Box.
    /// </summary>
    public static readonly LayerCache m_colliderDefBox = new("Collider_Def_box");
    public static readonly LayerCache m_uiActor = new("UI_Actor");
    public static readonly LayerCache m_uiShenqi = new("UI_Shenqi");

    /// <summary>
    /// Collider_Scene_Water, Collider_Atk_Box and Collider_Def_box have no shortcut among these;
    /// their numbers come from the LayerId of the field.
    /// </summary>
    public static int DefaultLayer => m_default.LayerId;
    public static int WalkerLayer => m_ColliderWalk.LayerId;
    public static int BounderLayer => m_ColliderBoundary.LayerId;
    public static int ColliderSceneBoxLayer => m_colliderSceneBox.LayerId;
    public static int EffectLayer => m_effect.LayerId;
    public static int UILayer => m_ui.LayerId;
    public static int ActorNoneLayer => m_actorNone.LayerId;
    public static int ActorAtkLayer => m_actorAtk.LayerId;
    public static int ActorDefLayer => m_actorDef.LayerId;
    public static int UIActorLayer => m_uiActor.LayerId;
    public static int UIShenqiLayer => m_uiShenqi.LayerId;
}
