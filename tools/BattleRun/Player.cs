using BattleCore;

namespace BattleRun;

/// <summary>Steers the hero of a battle as a player would.</summary>
/// <param name="reaction">He looks anew after so many frames.</param>
/// <param name="learns">Otherwise he is asked in vain, and the stage waits for him.</param>
public sealed class Player(BattleRunner battle, int reaction = 6, bool learns = true)
{
    readonly Watcher m_watcher = new();
    int m_direction = -1;

    /// <summary>He strikes: nothing urges him to move.</summary>
    public bool Stands => m_direction < 0;

    /// <summary>Where he cannot walk he takes aim, shoots, and looks what comes of it.</summary>
    const int Shot = 45;

    /// <summary>Of the skills that the battle offers he takes the first: they come in no order.</summary>
    public static void Choose(BattleRunner battle)
    {
        if (
            battle.Battle.Context is { IsBattleFinish: false } context
            && context.actorMgr.GetPlayerEntityList() is [PlayerEntity hero, ..]
            && context.logic!.OfferTo(hero.m_roleId) is { SkillList: [var skill, ..] } offer
        )
            battle.Input!.SendSelectRandomSkillCmd(hero, offer.GID, skill);
    }

    public void Play()
    {
        if (learns)
            Choose(battle);
        var context = battle.Battle.Context;
        if (context.actorMgr.GetPlayerEntityList() is not [{ IsDied: false } hero, ..])
            return;
        if (context.logic!.OnlyTurnNoMove())
        {
            if (battle.Frame % Shot == Shot / 2)
                battle.Input!.SetInputMoveCmd(hero, true, (uint)(Watcher.Aim(context, hero) * 36000 / Math.Tau));
            else if (battle.Frame % Shot == Shot - 1)
                battle.Input!.SendSkillCmd(hero, hero.GetSkillByIdx(0));
            return;
        }
        if (battle.Frame % reaction == 0)
            m_direction = m_watcher.Choose(context, hero);
        battle.Input!.SetInputMoveCmd(hero, m_direction >= 0, (uint)(Math.Max(m_direction, 0) * 36000 / Watcher.Directions));
    }
}
