/*
 * Shows the body of an actor and picks the animator that fits its weapon, mount and sex. The file
 * to load comes from the body's config row; without a row there is no body. CheckAnimator runs
 * again when the body or the weapon comes and when the weapon goes, because the weapon decides
 * which animations the body needs.
 */
namespace GameLogic;

/// <summary>The body. All other parts hang on it or move with it.</summary>
public sealed class ActorMainModel(Func<string>? transPathFunc) : ActorModelInterface
{
    /// <summary>
    /// The path now set on the body, so that CheckAnimator does not set the same one again.
    /// </summary>
    string? m_currAnimPath;

    ModelConfig? Row => m_displayInfo.BodyModelConfig;

    public override string? GetModelResPath() => Row?.ModelFile;

    public override uint GetModelID() => Row?.ModelID ?? 0;

    protected override void OnShow()
    {
        if (Row is not { } row)
            return;
        // A scale of 0 counts as not set and, like 1, leaves the body as it was loaded; 1.2
        // enlarges it, but in battle only.
        if (row.ModelScale is not (0 or 1) && IsBattle)
            m_go!.LocalScale = new(row.ModelScale);
        // Has to come before the loop below, as it fills Effects anew.
        RefreshEffect(row.SelfEffectID);
        if (!m_isFromUI)
            return;
        // who rides has no ring under the feet
        foreach (var effect in Effects)
            if (effect.Parent is { Name: nameof(DummyPoint.DM_ACTOR_ROOT) })
                effect.Active = m_displayInfo.HorseModelConfig == null;
    }

    public override void OnModelCreate(ModelType type)
    {
        if (type is ModelType.MainModelType or ModelType.WeaponModelType)
            CheckAnimator();
        InitMaterialConfig();
    }

    public override void OnModelDestroy(ModelType type)
    {
        // The next body comes without this animator; if the path were kept, the same path would be
        // taken for already set.
        if (type == ModelType.MainModelType)
            m_currAnimPath = null;
        else if (type == ModelType.WeaponModelType)
            CheckAnimator();
    }

    /// <summary>Each kind of weapon has its own way to stand, run and strike.</summary>
    public void CheckAnimator()
    {
        // A given transPathFunc goes before the weapon's own path. If the path is empty, the body
        // keeps the animator it has.
        if (
            m_go == null
            || (transPathFunc != null ? transPathFunc() : GetAnimatorPath()) is not { Length: > 0 } path
            || path == m_currAnimPath
        )
            return;
        m_currAnimPath = path;
        ModelConfigMgr.SetGoAnimator(m_ownActor, m_go, path, null, false, null);
    }

    string? GetAnimatorPath()
    {
        var source = m_displayInfo.Source;
        if (
            source.m_bodyType == RoleBodyType.ROLE_BODY_NONE
            || ItemConfigMgr.Instance.GetWeaponConfig((WeaponType)(ItemConfigMgr.Instance.GetEquipCfg(source.m_weaponID)?.WeaponType ?? 0))
                is not { } weapon
        )
            return null;
        bool male = source.m_bodyType == RoleBodyType.ROLE_BODY_MALE,
            rides = !string.IsNullOrEmpty(m_displayInfo.HorseAnimName);
        // Who rides or hunts moves as in battle even in a window. A male rider with the mount name
        // h1 gets MaleAnimPath followed by _h1.
        bool battle = !m_displayInfo.IsShowInUI || rides || m_displayInfo.IsHuntAnime;
        string path = (battle, male) switch
        {
            (true, true) => weapon.MaleAnimPath,
            (true, false) => weapon.FemaleAnimPath,
            (false, true) => weapon.MaleUIAnimPath,
            (false, false) => weapon.FemaleUIAnimPath,
        };
        return rides ? $"{path}_{m_displayInfo.HorseAnimName}" : path;
    }
}
