/*
 * Checks what happens when listeners come, leave or fail while an event is being told, for three
 * mechanisms: Observable with its observers, EventEmitter with callbacks by event name, and
 * IDEEventDispatcher with callbacks by owner. Callbacks write into _calls, and the tests compare
 * that list with the expected order. xUnit makes a new object for each test, so the list starts
 * empty.
 */
using Tessary.Core;

namespace Tessary.Tests.Core;

public class EventHubTests
{
    private readonly List<string> _calls = [];

    [Fact]
    public void Observers_are_told_from_the_latest_on_and_may_leave_meanwhile()
    {
        var subject = new Subject();
        // Each Leaver removes itself when told, so the second update finds nobody and the list
        // stays at three names.
        foreach (string name in new[] { "A", "B", "C" }) subject.AddObserver(new Leaver(name, _calls));
        subject.FireUpdate(1);
        subject.FireUpdate(2);
        Assert.Equal(["C", "B", "A"], _calls);
    }

    /// <summary>
    /// C is told first and takes the leaver out at that moment. With leaver A, C and B are told and
    /// A is not; with leaver C, the first round still reaches all three. In the second round C
    /// removes someone already gone, which must do no harm.
    /// </summary>
    [Theory]
    [InlineData('A', "C B", "C B")]
    [InlineData('B', "C A", "C A")]
    [InlineData('C', "C B A", "B A")] // leaves by itself
    public void Who_leaves_is_told_no_more_and_the_others_once(char leaver, string first, string second)
    {
        // The callbacks look up the leaver only when they run, by which time the dictionary is
        // full.
        var observers = new Dictionary<char, Caller>();
        var subject = new Subject();
        // A subject tells its latest observer first, so C is added last here. The emitter tells in
        // the order of adding, so C comes first there.
        Listen(name =>
            subject.AddObserver(observers[name] = new Caller(() => Tell(name, () => subject.RemoveObserver(observers[leaver])))), "ABC");
        Check(() => subject.FireUpdate(1));

        var callbacks = new Dictionary<char, EventCallback>();
        var emitter = new EventEmitter();
        Listen(name => emitter.AddListener("MOVED",
            callbacks[name] = _ => Tell(name, () => emitter.RemoveLisener("MOVED", callbacks[leaver]))), "CBA");
        Check(() => emitter.EmitEvent("MOVED"));

        static void Listen(Action<char> add, string names)
        {
            foreach (char name in names) add(name);
        }

        void Tell(char name, Action remove)
        {
            _calls.Add(name.ToString());
            if (name == 'C') remove();
        }

        // Runs two rounds, since a wrong removal may show only in the next one.
        void Check(Action tell)
        {
            foreach (string expected in new[] { first, second })
            {
                _calls.Clear();
                tell();
                Assert.Equal(expected, string.Join(' ', _calls));
            }
        }
    }

    [Fact]
    public void An_event_reaches_each_listener_once_although_one_fails()
    {
        var emitter = new EventEmitter();
        EventCallback listener = param => _calls.Add("first " + param[0]);
        emitter.AddListener("MOVED", Fail);
        emitter.AddListener("MOVED", listener);
        // The same delegate added twice is still called once: "first 5" appears a single time.
        emitter.AddListener("MOVED", listener);
        // Late joins during the event and is told within that same event.
        emitter.AddListener("MOVED", _ => emitter.AddListener("MOVED", Late));
        // The exception of the first listener reaches the caller unwrapped, but only after the
        // others were told.
        Assert.Throws<InvalidOperationException>(() => emitter.EmitEvent("MOVED", 5));
        Assert.Equal(["first 5", "late"], _calls);
        // The method name makes a new delegate here. Delegates with the same target and method are
        // equal, and that is what lets Fail be found again.
        emitter.RemoveLisener("MOVED", Fail);

        emitter.RemoveLisener("MOVED", listener);
        emitter.RemoveLisener("MOVED", Late);
        emitter.EmitEvent("MOVED", 6);
        Assert.Equal("late", _calls[^1]);
        // The lambda that adds Late was not removed, so the event still has a listener.
        Assert.True(emitter.HasListener("MOVED"));
        Assert.False(emitter.HasListener("GONE"));
    }

    [Fact]
    public void An_owner_has_one_callback_for_an_event_and_may_leave_while_it_is_told()
    {
        var hub = new IDEEventDispatcher();
        object first = new(), second = new();
        hub.RegisterEvent(first, "PICK", _ => _calls.Add("replaced"));
        // The same owner and event replace the callback above, so "replaced" is not written.
        hub.RegisterEvent(first, "PICK", _ =>
        {
            _calls.Add("first");
            hub.UnRegisterObject(first);
            // The second owner is taken out before its turn and must not be told, neither now nor
            // at the next dispatch.
            hub.UnRegisterObject(second);
        });
        hub.RegisterEvent(second, "PICK", _ => _calls.Add("second"));
        hub.DispatchEvent("PICK");
        hub.DispatchEvent("PICK");
        Assert.Equal(["first"], _calls);
    }

    private static void Fail(params object?[] param) => throw new InvalidOperationException();

    private void Late(params object?[] param) => _calls.Add("late");

    private sealed class Subject : Observable<int>;

    /// <summary>
    /// The full name is needed because System has an IObserver&lt;T&gt; too.
    /// </summary>
    private sealed class Caller(Action call) : Tessary.Core.IObserver<int>
    {
        public void OnUpdated(object subject, int args) => call();
    }

    private sealed class Leaver(string name, List<string> calls) : Tessary.Core.IObserver<int>
    {
        public void OnUpdated(object subject, int args)
        {
            calls.Add(name);
            ((Subject)subject).RemoveObserver(this);
        }
    }
}
