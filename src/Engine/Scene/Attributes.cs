namespace Engine;

/// <summary>Where this class stands in every pass: lower first. 0 without it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int order) : Attribute
{
    internal int Order => order;
}

/// <summary>A member that template files set, copies take over and animation tracks drive.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SettingAttribute : Attribute;
