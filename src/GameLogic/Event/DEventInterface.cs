namespace GameLogic;

/// <summary>
/// Marks an interface whose methods are events. The build writes its ids, <c>IName_Event</c>, and its sender.
/// Further names are ids that can be listened to, though nothing raises them.
/// </summary>
[AttributeUsage(AttributeTargets.Interface)]
public sealed class DEventInterface(DEventGroup group, params string[] unraised) : Attribute
{
    public DEventGroup m_group => group;
    public string[] Unraised => unraised;
}
