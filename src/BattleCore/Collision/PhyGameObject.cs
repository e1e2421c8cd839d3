/*
 * Ties a name and a layer to a physics body; setting position or direction keeps the other and
 * needs a body.
 */
using BattleCore.Physics2D;

namespace BattleCore;

/// <summary>A collider as the battle knows it.</summary>
public sealed class PhyGameObject
{
    public string name = "";
    public int layer;
    public Body? body;

    public TSVector2 Position
    {
        set => body!.SetTransform(value, body.Forward);
    }

    public TSVector2 Forward
    {
        set => body!.SetTransform(body.Position, value);
    }
}
