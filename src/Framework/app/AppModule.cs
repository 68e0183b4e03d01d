/*
 * Does the app's shared work in each frame between Initialize and Shutdown. Update passes on
 * notifications first, then handles posted requests, then calls the onUpdate subscribers, and
 * looks at the Escape key last. The subscribers are kept in the program's state and not in the
 * module, so the static events work without an instance at hand.
 */
using Engine;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>The app's turn in every frame: notifications, posted requests, and whatever else has subscribed.</summary>
[MornakModule("Application", 100)]
public sealed partial class AppModule : MornakModule
{
    public const string ESCAPEKEYDOWN = "ESCAPEKEYDOWN";

    private const int NotificationsPerFrame = 64;

    private readonly MornakFacade _facade = MornakFacade.Instance;
    private readonly HttpRequest _httpRequest = HttpRequest.Instance;
    private bool _isStarted;

    public static event Action onUpdate { add => Actions.Update += value; remove => Actions.Update -= value; }

    public static event Action onLateUpdate { add => Actions.LateUpdate += value; remove => Actions.LateUpdate -= value; }

    /// <summary>Not raised by the engine: this module is not declared for fixed steps.</summary>
    public static event Action onFixedUpdate { add => Actions.FixedUpdate += value; remove => Actions.FixedUpdate -= value; }

    private static FrameActions Actions => ProgramState.Of<FrameActions>();

    public override void Initialize() => _isStarted = true;

    public override void Shutdown()
    {
        // A call without Initialize before it, or a second one, does nothing, so HotfixManager is
        // shut down once for each start.
        if (!_isStarted) return;
        _isStarted = false;
        HotfixManager.Instance.Shutdown();
    }

    public override void Update()
    {
        if (!_isStarted) return;
        _facade.PostNotifications(NotificationsPerFrame);
        _httpRequest.UpdatePostedRequests();
        Actions.Update?.Invoke();
        // Leaves the method in frames without a press of Escape, so work that is due in every
        // frame has to go above this line.
        if (!AppEnvironment.Current.Loop.Input.WentDown(Key.Escape)) return;
        InternalLog.Debug(ESCAPEKEYDOWN);
        _facade.SendNotificationImmediately(ESCAPEKEYDOWN);
    }

    public override void LateUpdate()
    {
        if (_isStarted) Actions.LateUpdate?.Invoke();
    }

    public override void FixedUpdate()
    {
        if (_isStarted) Actions.FixedUpdate?.Invoke();
    }

    /// <summary>
    /// Doesn't ask for _isStarted as the frame calls do, so it is also sent before Initialize and
    /// after Shutdown.
    /// </summary>
    public override void OnResume() => _facade.SendNotificationImmediately(AppEvents.APP_RESUME);

    public override void OnPause() => _facade.SendNotificationImmediately(AppEvents.APP_PAUSE);

    private sealed class FrameActions
    {
        public Action? Update { get; set; }

        public Action? LateUpdate { get; set; }

        public Action? FixedUpdate { get; set; }
    }
}
