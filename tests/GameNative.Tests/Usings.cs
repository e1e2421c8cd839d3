global using GameBase;
global using GameNative;
global using ProtoBase;
global using Xunit;
global using ZylGameLib;

[assembly: CollectionBehavior(DisableTestParallelization = true)]
