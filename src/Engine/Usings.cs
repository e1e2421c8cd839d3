global using System.Numerics;
global using System.Reflection;
