namespace ContentBuilder.Figures;

/// <summary>What a surface is made of. The light reads the number from the corner.</summary>
enum Stuff : byte
{
    Cloth = 255,
    Hair = 200,
    Metal = 150,
    Skin = 100,
    Glow = 50,
    Jelly = 20,
}
