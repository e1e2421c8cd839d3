/*
 * Marks a type without asking any members of it.
 */
namespace BattleCore;

public interface IBattleContextHost;
