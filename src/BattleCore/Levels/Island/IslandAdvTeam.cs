namespace BattleCore;

/// <summary>
/// Doubles of the player who run side by side and shoot by themselves. He steers them all at once, to the left and to the right.
/// </summary>
public sealed class IslandAdvTeam(BattleIslandAdventureLevelLogic owner)
{
    private const int MaxCol = 4;
    private static readonly FP s_spacing = 15 * FP.EN1;

    private readonly List<PuppetPlayerEntity> m_members = [];
    private readonly List<uint> m_learnSkillList = [];
    private readonly List<ActorEntity> m_leaving = [];
    private IslandAdvWeaponLibraryConfig? m_curWeaponLibraryCfg;
    private PlayerEntity? m_basePlayer;
    private ActorEntityCreateData m_baseCreateData = null!;
    private FP m_minPosX;
    private FP m_maxPosX;
    private TSVector m_curTeamPos;
    private FP m_moveSpeed;
    private FP m_radius;
    private int m_moveColliderMask;

    /// <summary>How many they were when they last closed up: whoever has fallen since leaves a gap.</summary>
    private int m_lastTeamNum;

    public int Count => m_members.Count;
    public TSVector Place => m_curTeamPos;
    private BattleContext Context => owner.Context;

    public void Init(PlayerEntity basePlayer, TSVector initPos)
    {
        m_basePlayer = basePlayer;
        m_baseCreateData = ActorEntityCreateData.CreatePuppetPlayerCreateData(
            basePlayer.CreateData.m_playerParam!,
            basePlayer.ActorEntitySide
        );
        m_curTeamPos = initPos;
        LevelLogicInfo grid = owner.GetLogicInfo()!;
        m_minPosX = grid.ConvGridPosToMapPos(new TSVector2(1, 0), true).x;
        m_maxPosX = grid.ConvGridPosToMapPos(new TSVector2(grid.GetMapSize().x, 0), true).x;
        m_moveSpeed = basePlayer.ActorData.AttrData.MoveSpeed;
        m_radius = basePlayer.ConfigData.RuntimeCapusRadius;
        m_moveColliderMask = basePlayer.MoveColliderMask;
        RefreshMember(1);
    }

    /// <summary>They close up, or become so many. The last ones leave first.</summary>
    public void RefreshMember(int count = -1)
    {
        if (count >= 0 && count != Count)
        {
            foreach (PuppetPlayerEntity member in m_members)
            {
                member.SkillCaster?.StopAllSkill();
                member.SkillCaster?.ClearAllSkillCD();
            }
            while (Count < count && CreateNewMember() is { } member)
                m_members.Add(member);
            m_leaving.Clear();
            for (int i = Count - 1; i >= count; i--)
                m_leaving.Add(m_members[i]);
            foreach (ActorEntity member in m_leaving)
                ActorEntityEventHelper.SendStateEvent(member, ActorStateEvent.Actor_Die, null);
            if (Count > count)
                m_members.RemoveRange(count, Count - count);
        }
        if (Count == 0)
            return;
        m_lastTeamNum = Count;
        for (int i = 0; i < Count; i++)
            m_members[i].TeamIdx = i;
        FP left = (m_curTeamPos + OffsetOf(0)).x;
        FP right = (m_curTeamPos + OffsetOf(Math.Min(Count, MaxCol) - 1)).x;
        if (left < m_minPosX)
            m_curTeamPos.x += m_minPosX - left;
        else if (right > m_maxPosX)
            m_curTeamPos.x += m_maxPosX - right;
        LineUp();
    }

    public void OnActorDie(ActorEntity actor) => m_members.RemoveAll(member => member.ActorID == actor.ActorID);

    public void LearnSkill(uint skillId)
    {
        foreach (PuppetPlayerEntity member in m_members)
            Teach(member, skillId);
        m_learnSkillList.Add(skillId);
        if (Count > 0)
            m_moveSpeed = m_members[0].ActorData.AttrData.MoveSpeed;
    }

    public void EquipWeapon(IslandAdvWeaponLibraryConfig cfg)
    {
        foreach (PuppetPlayerEntity member in m_members)
            member.EquipWeapon(cfg);
        m_curWeaponLibraryCfg = cfg;
    }

    /// <summary>One frame to that side. A wall before the outermost stops them all.</summary>
    public void Move(FP side)
    {
        FP way = side * m_moveSpeed * Context.deltaTime;
        FP length = TSMath.Abs(way);
        if (length <= FP.EN4 || Outermost(way < FP.Zero) is not { } lead)
            return;
        TSVector direction = new(way / length, FP.Zero, FP.Zero);
        TSVector from = new(lead.Position.x, MoveUtil.MoveCheckHeight, lead.Position.z);
        if (Context.world.CircleCastQuick(from, m_radius, direction, out _, length, m_moveColliderMask))
            return;
        m_curTeamPos.x += way;
        LineUp();
    }

    /// <summary>Four in a row; whoever is left over stands behind the middle.</summary>
    public static TSVector GetMemberOffsetPos(int index, int total)
    {
        int row = index / MaxCol;
        int inRow = row == (total - 1) / MaxCol && total % MaxCol != 0 ? total % MaxCol : MaxCol;
        return new TSVector((index % MaxCol - (FP)(inRow - 1) / 2) * s_spacing, MoveUtil.GroundHeight, row * s_spacing);
    }

    private TSVector OffsetOf(int index) => GetMemberOffsetPos(index, m_lastTeamNum);

    private void LineUp()
    {
        foreach (PuppetPlayerEntity member in m_members)
            member.transform.SetInitPos(m_curTeamPos + OffsetOf(member.TeamIdx), TSVector.forward);
    }

    private PuppetPlayerEntity? Outermost(bool left)
    {
        PuppetPlayerEntity? found = null;
        foreach (PuppetPlayerEntity member in m_members)
        {
            if (found == null || (left ? member.Position.x < found.Position.x : member.Position.x > found.Position.x))
                found = member;
        }
        return found;
    }

    private PuppetPlayerEntity? CreateNewMember()
    {
        if (Context.actorMgr.CreateActorEntity(m_baseCreateData, false) is not PuppetPlayerEntity member)
            return null;
        IslandAdventureCfgMgr configs = IslandAdventureCfgMgr.Instance;
        member.SetOwnerEntity(m_basePlayer!);
        member.ChangeMainSkill((uint)configs.GetIntParam(IslandAdventureParamIdDef.ISLAND_ADVENTURE_INIT_SKILLID), null, null);
        foreach (uint skill in m_learnSkillList)
            Teach(member, skill);
        if (m_curWeaponLibraryCfg != null)
            member.EquipWeapon(m_curWeaponLibraryCfg);
        else
            member.InitInitialWeaponModel((uint)configs.GetIntParam(IslandAdventureParamIdDef.ISLANDAD_VENTURE_INIT_EQUIP_MODEL));
        return member;
    }

    private static void Teach(PuppetPlayerEntity member, uint skillId)
    {
        member.LearnSkill(skillId);
        member.SkillCaster?.m_subSkillMgr?.ApplyAllSubSkill();
    }
}
