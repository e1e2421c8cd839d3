global using System.Numerics;
global using Engine;
global using GameBase;
global using ProtoBase;
global using ZylGameLib;
