namespace Engine;

public sealed class AnimController : Asset
{
}
