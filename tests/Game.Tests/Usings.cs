global using System.Numerics;
global using Engine;
global using GameLogic;
global using Xunit;

// one game, as in life
[assembly: CollectionBehavior(DisableTestParallelization = true)]
