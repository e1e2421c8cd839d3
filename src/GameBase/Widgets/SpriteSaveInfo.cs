namespace GameBase;

/// <summary>A named set of sprites that one asset holds.</summary>
public sealed class SpriteSaveInfo : Component
{
    readonly Dictionary<string, Sprite> m_spriteMap = [];

    [Setting]
    public List<Sprite> Sprites = [];

    /// <summary>The first sprite of a name wins.</summary>
    public void CacheSprites()
    {
        for (int i = 0; i < Sprites.Count; i++)
        {
            if (Sprites[i] == null)
                BLogger.Fatal("[{0}] cache sprite fail, miss sprite[{1}]", Name, i);
            m_spriteMap.TryAdd(Sprites[i].Name, Sprites[i]);
        }
    }

    public Sprite? GetSprite(string spriteName) => m_spriteMap.GetValueOrDefault(spriteName);
}
