namespace GameBase;

/// <summary>Greys the image on its node, cuts it to a circle, or both.</summary>
public sealed class UIImageEffect : Component, IMeshEffect
{
    const string GRAY_KEYWORD_NAME = "GRAY_ON",
        CIRCLE_PARAM_NAME = "_IsCircle";

    static readonly Dictionary<uint, Material> m_dicMats = [];
    static Material? s_base;
    static bool m_inited;

    bool m_gray,
        m_circle,
        m_dirty = true;
    Image? m_cacheImg;

    [Setting]
    public bool IsGray
    {
        get => m_gray;
        set
        {
            if (m_gray != value)
                (m_gray, m_dirty) = (value, true);
        }
    }

    [Setting]
    public bool IsCircle
    {
        get => m_circle;
        set
        {
            if (m_circle != value)
                (m_circle, m_dirty) = (value, true);
        }
    }
    public bool Dirty
    {
        get => m_dirty;
        set => m_dirty = value;
    }

    Image? Image => m_cacheImg ??= Node.Get<Image>();

    protected override void OnLate()
    {
        if (!m_dirty)
            return;
        m_dirty = false;
        ApplyChange();
    }

    public void ApplyChange()
    {
        if (Image is not { Sprite: not null } image)
            return;
        image.Material = GetMat(m_gray, m_circle);
        image.Rebuild();
    }

    public static uint GetMatKey(bool isGray, bool isCircle) => (isGray ? 10u : 0) + (isCircle ? 1u : 0);

    /// <summary>null: as every other image.</summary>
    public static Material? GetMat(bool isGray, bool isCircle)
    {
        InitMat();
        return m_dicMats.GetValueOrDefault(GetMatKey(isGray, isCircle));
    }

    static void InitMat()
    {
        if (m_inited)
            return;
        m_inited = true;
        if ((s_base = DResources.LoadResourceAsset<Material>("Mat/UIMat")) == null)
            return;
        AddNewMatParam(s_base, true, true);
        AddNewMatParam(s_base, false, true);
        AddNewMatParam(s_base, true, false);
    }

    static void AddNewMatParam(Material baseMat, bool isGray, bool isCircle)
    {
        var mat = baseMat.Clone();
        mat.Keyword(GRAY_KEYWORD_NAME, isGray);
        mat.Set(NameId.Of(CIRCLE_PARAM_NAME), isCircle ? 1 : 0);
        m_dicMats[GetMatKey(isGray, isCircle)] = mat;
    }

    /// <summary>The circle is cut in the space of the sprite, not of the picture it lies in.</summary>
    void IMeshEffect.Modify(Quads quads)
    {
        if (!m_circle || Image is not { Sprite: { } sprite } image)
            return;
        var (low, high) = (new Vector2(sprite.Uv.X, sprite.Uv.Y), new Vector2(sprite.Uv.Z, sprite.Uv.W));
        if (image.Kind == ImageKind.Cover && quads.Corners.Count == 4)
            (low, high) = (quads.Corners[0].Uv, quads.Corners[2].Uv); // only a part of it is seen
        var size = high - low;
        if (size.X == 0 || size.Y == 0)
            return;
        for (int i = 0; i < quads.Corners.Count; i++)
        {
            var corner = quads.Corners[i];
            corner.Uv1 = (corner.Uv - low) / size;
            quads.Corners[i] = corner;
        }
    }
}
