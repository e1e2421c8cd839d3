global using System.Numerics;
global using Engine;
global using GameBase;
global using static GameLogic.TextDefine;
global using net;
global using ProtoBase;
global using ResDef;
global using ZylGameLib;
