namespace GameLogic;

// The hero himself on the stage, dressed as he is or in what he tries on.
public sealed partial class FigureStage
{
    const uint Hero = uint.MaxValue;
    const float HeroSize = 1.12f;

    public void SetHero(string name, string rank, ColorQuality quality, long fight, uint weapon = 0, uint cloth = 0, uint wing = 0, float size = HeroSize)
    {
        Describe(name, rank, quality, fight);
        m_figure.UpdateMainPlayerModel(weapon, cloth, wingID: wing);
        Stand(Hero, size);
    }
}
