namespace GameBase;

/// <summary>Pictures that are there before any content is: the logo and what lies behind the first screens.</summary>
public static class UIReleaseTextureHelper
{
    public const string LOGO_TEXTURE_NAME = "logo",
        LOGO_TEXTURE_NAME_LOGIN = "login_logo",
        LOGIN_TEXTURE_NAME = "login",
        START_TEXTURE_NAME = "start",
        LOADING_TEXTURE_NAME = "loading";

    // null: missing or unreadable, and not tried again
    static readonly Dictionary<string, Sprite?> m_textures = [];

    /// <summary>False when there is no such picture; the image then stays as it was.</summary>
    public static bool SetReleaseLogo(Image? img, string texName, bool makePixelPerfect, bool hideWhenLoading = false)
    {
        if (!m_textures.TryGetValue(texName, out var sprite))
        {
            m_textures.Add(
                texName,
                sprite = DResources.LoadStreamAsset(texName + ".png") is { Length: > 0 } bytes ? Sprite.Decode(bytes) : null
            );
            sprite?.Prepare();
        }
        if (sprite == null)
            return false;
        if (img == null)
            return true;
        img.Sprite = sprite;
        img.Color = new(1, 1, 1);
        img.Kind = makePixelPerfect ? ImageKind.Simple : ImageKind.Cover;
        return true;
    }
}
