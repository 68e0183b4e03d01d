/*
 * Checks when a Context applies changes to its entities and how it calls its systems. Adding,
 * removing and releasing are queued until LateUpdate unless a call asks for immediate effect, so
 * the tests compare the listed components before and after it. Teller writes down each call it
 * gets as a system.
 */
using Tessary.Framework.ECS;

namespace Tessary.Framework.Tests;

public class EntityTests
{
    private readonly Context _context = new();

    [Fact]
    public void Changes_wait_for_the_end_of_the_late_update()
    {
        IEntity first = _context.CreateEntity().AddComponent(new Health(), immediately: true);
        IEntity second = _context.CreateEntity().AddComponent(new Health());
        first.RemoveComponent<Health>();
        // The second entity's Health is still queued, so there is nothing to remove yet.
        Assert.Throws<InvalidOperationException>(second.RemoveComponent<Health>);
        Assert.Equal([1u], Healthy());
        _context.LateUpdate();
        Assert.Equal([2u], Healthy());

        second.Release();
        _context.LateUpdate();
        Assert.Empty(Healthy());
        // Losing its last component does not end an entity: the first is still found, while the
        // released one is gone.
        Assert.Equal((first, null), (_context.GetEntity(1), _context.GetEntity(2)));
    }

    [Fact]
    public void Change_that_fails_holds_up_no_other()
    {
        _context.CreateEntity().AddComponent(new Health()).AddComponent(new Health());
        _context.CreateEntity().AddComponent(new Health());
        // The second Health for the same entity throws out of LateUpdate, after the first was
        // added. The next LateUpdate must not meet the failed change again and must still apply
        // the one queued behind it.
        Assert.Throws<ArgumentException>(_context.LateUpdate);
        _context.LateUpdate();
        Assert.Equal([1u, 2u], Healthy());
    }

    [Fact]
    public void Disabled_system_is_only_initialised()
    {
        var system = new Teller();
        _context.AddSystem(system);
        // Enabling a system that is already on, or disabling it twice, tells it nothing, so the
        // three calls add a single "off".
        foreach (bool enable in (bool[])[true, false, false]) _context.SetSystemEnable<Teller>(_context, enable);
        _context.Initialize();
        _context.Execute();
        _context.SetSystemEnable<Teller>(_context, true);
        // Only this second Execute reaches the system, and Cleanup follows within the same call.
        _context.Execute();
        Assert.Equal("off initialize on execute cleanup ", system.Story);
    }

    private List<uint> Healthy()
    {
        var ids = new List<uint>();
        for (var all = _context.GetComponentEnumerator<Health>(); all.MoveNext();) ids.Add(((Health)all.Current).entity!.ID);
        return ids;
    }

    private sealed class Health : AbstractComponent;

    private sealed class Teller : IInitializeSystem, IExecuteSystem, ICleanupSystem, ISystemActivateHandler
    {
        public string Story { get; private set; } = "";

        public void Initialize(Context ctx) => Story += "initialize ";

        public void Execute(Context ctx) => Story += "execute ";

        public void Cleanup(Context ctx) => Story += "cleanup ";

        public void OnSystemActivate(Context ctx) => Story += "on ";

        public void OnSystemDeactivate(Context ctx) => Story += "off ";
    }
}
