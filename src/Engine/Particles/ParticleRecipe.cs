namespace Engine;

public sealed class ParticleRecipe : Asset
{
}
