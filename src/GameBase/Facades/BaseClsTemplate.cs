namespace GameBase;

/// <summary>
/// Through such classes game code reaches what the platform offers. One implementation stands behind each; until it
/// is registered the answers are those of TNone, and nothing happens.
/// </summary>
public abstract class BaseClsTemplate<I, TNone>
    where I : class
    where TNone : class, I, new()
{
    static readonly I s_none = new TNone();
    static I? m_imp;

    protected static I Imp => m_imp ?? s_none;
    protected static bool IsRegistered => m_imp != null;

    public static void RegistImp(I? imp) => m_imp = imp;
}
