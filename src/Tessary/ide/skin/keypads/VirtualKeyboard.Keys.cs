/*
 * Turns touches on a pad's keys into the input manager's key-down and key-up calls. It listens on
 * the element it is attached to, not on the pad, and finds the key by distance. Each pointer holds
 * at most one key, kept in handleInfo from the press until the finger lifts, slides off, or
 * everything is released; all these ways end in Release.
 */
using System.Numerics;
using Tessary.Scenes;
using Toolkit;

namespace Tessary.IDEGUI;

internal sealed partial class VirtualKeyboard
{
    /// <summary>Passes on to the scripts the keys that fingers hold, as if they were those of a keyboard.</summary>
    public sealed class VirtualKeyboardHandleManipulator(VirtualKeyboard pad, Context context) : Manipulator
    {
        /// <summary>
        /// By pointer id. The area is the one measured at the press, so later moves are tested
        /// against where the key was then.
        /// </summary>
        private readonly Dictionary<int, KeyAreaInfo> handleInfo = [];

        /// <summary>Lets go of all keys.</summary>
        public void RelesePointer()
        {
            // Copied first, because Release takes entries out of the dictionary.
            foreach (int pointer in handleInfo.Keys.ToArray()) Release(pointer);
        }

        protected override void OnAttached()
        {
            Listen<PointerDownEvent>(OnPointerDown, TrickleDown.TrickleDown);
            Listen<PointerMoveEvent>(OnPointerMove, TrickleDown.TrickleDown);
            Listen<PointerUpEvent>(OnPointerUp, TrickleDown.TrickleDown);
            Listen<PointerCancelEvent>(OnPointerUp, TrickleDown.TrickleDown);
            context.inputManager.ForceMouseUpCallBack += OnForcedUp;
        }

        protected override void OnDetaching()
        {
            // Without this a key held while the pad is switched off would stay down for the
            // scripts.
            RelesePointer();
            context.inputManager.ForceMouseUpCallBack -= OnForcedUp;
        }

        // A finger that lifts forces a release too, but the others still hold their keys.
        private void OnForcedUp()
        {
            if (!context.input.ButtonWentUp(0)) RelesePointer();
        }

        private void OnPointerDown(PointerDownEvent e)
        {
            if (e.pointerType == PointerType.Mouse || !pad.IsUnder(e)) return;
            foreach (KeyAreaInfo area in pad.GetKeyAreaInfos())
            {
                // With a radius of 40, a touch at distance 40 presses nothing, but a finger that
                // slides out to 40 still holds its key.
                if (Vector2.Distance(area.keyCenter, e.position) >= area.radius) continue;
                // Should this pointer still hold a key, that key gets its key-up before its entry
                // is overwritten.
                Release(e.pointerId);
                handleInfo[e.pointerId] = area;
                pad.ShowHeld(area.key, true);
                context.inputManager.KeyDownCallBack?.Invoke(area.key);
                Consume(e);
                return;
            }
        }

        private void OnPointerMove(PointerMoveEvent e)
        {
            // Sliding on to a neighbouring key presses nothing; that takes a new touch.
            if (handleInfo.TryGetValue(e.pointerId, out KeyAreaInfo area) && Vector2.Distance(area.keyCenter, e.position) > area.radius)
                Release(e.pointerId);
        }

        private void OnPointerUp(PointerEvent e)
        {
            // A pointer that held no key is left to the other listeners, such as the one for
            // dragging.
            if (Release(e.pointerId)) Consume(e);
        }

        private bool Release(int pointer)
        {
            if (!handleInfo.Remove(pointer, out KeyAreaInfo area)) return false;
            pad.ShowHeld(area.key, false);
            context.inputManager.KeyUpCallBack?.Invoke(area.key);
            return true;
        }
    }
}
