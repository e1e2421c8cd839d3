using System.Reflection;
using GameLogic;
using Xunit;

[Collection("log")]
public class ModuleTests
{
    /// <summary>Without its line in the list it would compile, and hear nothing.</summary>
    [Fact]
    public void Every_module_that_waits_for_something_is_started()
    {
        Senders.Ready();
        var started = DataCenterSys.AllModules().Select(module => module.GetType()).ToHashSet();
        string[] hooks = [nameof(IDataCenterModule.Init), nameof(IDataCenterModule.OnUpdate), nameof(IDataCenterModule.OnRoleLogout)];
        var forgotten = typeof(IDataCenterModule)
            .Assembly.GetTypes()
            .Where(type => type.IsAssignableTo(typeof(IDataCenterModule)) && !type.IsAbstract && !type.ContainsGenericParameters)
            .Where(type =>
                hooks.Any(hook => type.GetMethod(hook, BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly) != null)
            )
            .Where(type => !started.Contains(type));
        Assert.Equal([], forgotten.Select(type => type.Name));
    }
}
