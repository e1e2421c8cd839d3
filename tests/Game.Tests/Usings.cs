global using System.Numerics;
global using Engine;
global using GameLogic;
global using static GameLogic.Game; // Me in place of Game.Me: here Game is a namespace
global using Xunit;

// one game, as in life
[assembly: CollectionBehavior(DisableTestParallelization = true)]
