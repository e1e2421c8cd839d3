namespace GameLogic;

/// <summary>
/// Sets pictures by name alone. They lie in holder assets, each loaded when first needed and kept; the latest
/// request for an image wins, in whatever order the holders arrive.
/// </summary>
public sealed class UISpriteHelper : Singleton<UISpriteHelper>
{
    readonly Dictionary<string, string> m_spritePathMap = [];
    readonly Dictionary<string, SpriteSaveInfo> m_spriteSaveInfoDic = [];
    readonly Dictionary<EngineObject, string> m_imageTarget = [];
    readonly Dictionary<string, List<Action<SpriteSaveInfo>>> m_loading = [];

    public UISpriteHelper()
    {
        if (
            DResources.LoadTextResource("Config/SpriteConfig/SpriteCfg") is not { Length: > 0 } text
            || DJson.Deserialize(text) is not { } json
        )
            return;
        foreach (string name in json.GetDictKeyList() ?? [])
            m_spritePathMap[name] = json.GetStringDataByKey(name) ?? "";
    }

    /// <summary>Pictures were made anew.</summary>
    internal void Forget() => m_spriteSaveInfoDic.Clear();

    public void SetSprite(Image? image, string spriteName, bool bSetNativeSize)
    {
        if (image == null)
            return;
        Set(image, spriteName, sprite =>
        {
            if (image.Sprite == null && sprite != null && image.Color == default)
                image.Color = new(1, 1, 1); // a place for a picture to come
            image.Sprite = sprite;
            if (image.Kind != ImageKind.Filled)
                image.Kind = UiSprites.KindOf(sprite);
            if (image.Node.Get<UIImageEffect>() is { } effect)
                effect.Dirty = true;
            if (bSetNativeSize)
                image.NativeSize();
        });
    }

    /// <summary>A picture that no atlas has, in place of any that is still to come.</summary>
    public void SetPhoto(Image image, Sprite photo)
    {
        m_imageTarget.Remove(image);
        (image.Sprite, image.Kind) = (photo, ImageKind.Cover);
    }

    public void SetSprite(SpriteView? renderer, string spriteName)
    {
        if (renderer != null)
            Set(renderer, spriteName, sprite => renderer.Sprite = sprite);
    }

    /// <summary>Reads what holds this picture before it is needed.</summary>
    public void Prepare(string spriteName)
    {
        if (m_spritePathMap.TryGetValue(spriteName, out string? savePath) && !m_spriteSaveInfoDic.ContainsKey(savePath))
            LoadSaveInfoAsync(savePath, static _ => { });
    }

    /// <summary>Names without a picture change nothing, and leave a waiting request in force.</summary>
    void Set(EngineObject target, string spriteName, Action<Sprite?> apply)
    {
        if (string.IsNullOrEmpty(spriteName))
            return;
        if (!m_spritePathMap.TryGetValue(spriteName, out string? savePath))
        {
            if (UiSprites.Find(spriteName) is not { } own)
                return;
            m_imageTarget.Remove(target);
            apply(own);
            return;
        }
        if (m_spriteSaveInfoDic.TryGetValue(savePath, out var loaded))
        {
            m_imageTarget.Remove(target);
            apply(loaded.GetSprite(spriteName));
            return;
        }
        m_imageTarget[target] = spriteName;
        LoadSaveInfoAsync(savePath, saveInfo =>
        {
            if (m_imageTarget.GetValueOrDefault(target) != spriteName)
                return;
            m_imageTarget.Remove(target);
            if (target != null)
                apply(saveInfo.GetSprite(spriteName));
        });
    }

    void LoadSaveInfoAsync(string savePath, Action<SpriteSaveInfo> onLoaded)
    {
        if (m_loading.TryGetValue(savePath, out var waiting))
        {
            waiting.Add(onLoaded);
            return;
        }
        m_loading.Add(savePath, [onLoaded]);
        DResources.LoadResourceAssetAsync<Node>("Config/SpriteConfig/" + savePath, node =>
        {
            m_loading.Remove(savePath, out var callbacks);
            if (node?.Get<SpriteSaveInfo>() is not { } saveInfo)
            {
                DLogger.EditorFatal("load spriteSaveInfo fatal: {0}.", savePath);
                return;
            }
            saveInfo.CacheSprites();
            m_spriteSaveInfoDic[savePath] = saveInfo;
            foreach (var callback in callbacks!)
                callback(saveInfo);
        });
    }

    /// <summary>Greys the image, and the outline of the words on it.</summary>
    public void SetGray(Image? image, bool isGray)
    {
        if (image == null)
            return;
        var effect = image.Node.Get<UIImageEffect>();
        if (!isGray && effect == null)
            return;
        (effect ?? image.Node.Add<UIImageEffect>()).IsGray = isGray;
        if (image.Node.Below<TextOutline>() is not { } outline)
            return;
        string color = isGray ? UICommonCfg.GrayOutline : UICommonCfg.GetBtnTxtOtlColorByBtnName(image.Sprite?.Name ?? "");
        if (color != "")
            outline.Color = UICommonCfg.ParseColor(color);
    }

    public void SetGray(Node root, bool isGray)
    {
        foreach (var image in root.AllBelow<Image>())
            SetGray(image, isGray);
    }

    public void SetCircle(Image? image, bool isCircle)
    {
        if (image == null)
            return;
        if (isCircle)
            image.Node.Need<UIImageEffect>().IsCircle = true;
        else if (image.Node.Get<UIImageEffect>() is { } effect)
            effect.IsCircle = false;
    }
}
