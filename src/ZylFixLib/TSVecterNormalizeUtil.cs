namespace ZylFixLib;

/// <summary>The normalisation of actors, skills and AI; it gives up on short vectors earlier than the vectors' own.</summary>
public static class TSVecterNormalizeUtil
{
    public static void TSVectorNormalize(ref TSVector value)
    {
        FP square = value.sqrMagnitude;
        if (square < FP.EN8)
            return;
        value *= FP.One / FP.Sqrt(square);
    }

    public static TSVector TSVectorNormalized(TSVector value)
    {
        TSVectorNormalize(ref value);
        return value;
    }

    public static void TSVector2Normalize(ref TSVector2 value)
    {
        FP square = value.LengthSquared;
        if (square <= FP.EN8)
            return;
        value *= FP.One / FP.Sqrt(square);
    }
}
