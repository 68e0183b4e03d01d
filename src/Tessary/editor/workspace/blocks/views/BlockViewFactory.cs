/*
 * Builds block views for a shape and recycles field views, so that a new field can take over one
 * that a disposed field gave back. A request names a type, and the pool for exactly that type pops
 * a spare view or creates one; a release resets the view and returns it to the same pool. The
 * pools live in a State object obtained through SceneState, which the static methods share. Init
 * and Dispose both swap in a fresh set of pools.
 */
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Makes block views, and keeps the views of disposed fields for the next ones.</summary>
internal static partial class BlockViewFactory
{
    /// <summary>
    /// Limits one stack, not one pool: a pool that keeps shadows apart can hold 100 of each kind,
    /// 200 in all.
    /// </summary>
    private const int PoolCapacity = 100;

    public static StyleSheet? ShapeStyleSheet { get => AssetRegistry.Sheet("BlockShapes"); set => AssetRegistry.Keep(value); }

    private static State Current => SceneState.Of<State>();

    /// <summary>Prepares an editor for blocks.</summary>
    public static void Init(VisualElement root)
    {
        LoadBlockViewStyle(root);
        RegisterFieldViewPools();
    }

    public static void LoadBlockViewStyle(VisualElement root) => root.AddStyleSheet(ShapeStyleSheet);

    /// <summary>
    /// Replaces the whole dictionary, so the spare views in the old pools are dropped with it. A
    /// view in use at that moment goes into the new pools when it is released.
    /// </summary>
    public static void RegisterFieldViewPools() => Current.Pools = NewPools();

    /// <summary>Empties the pools.</summary>
    public static void Dispose() => RegisterFieldViewPools();

    /// <summary>
    /// Field shapes give the same class here and in CreateShadow. The two differ for the rest:
    /// BarMode becomes a BlockView here and a BlockShadowView there.
    /// </summary>
    public static BlockView Create(ShapeModeType shapeModeType) =>
        Build(shapeModeType.IsFieldMode() ? new BlockViewAsFieldType() : new BlockView(), shapeModeType);

    /// <summary>The view of an insertion marker.</summary>
    public static BlockView CreateShadow(ShapeModeType shapeModeType) =>
        Build(shapeModeType.IsFieldMode() ? new BlockViewAsFieldType() : new BlockShadowView(), shapeModeType);

    /// <summary>Null for a type that has no pool.</summary>
    /// <param name="shadow">The field's block is a shadow.</param>
    public static T? GetPooledFieldView<T>(bool shadow) where T : FieldView =>
        Current.Pools.GetValueOrDefault(typeof(T))?.GetPooled(shadow) as T;

    /// <summary>
    /// Looks up the runtime type, so a subclass of a pooled view finds no pool. A view without a
    /// pool is left untouched, not even reset.
    /// </summary>
    public static void ReleaseFieldView(FieldView fieldView) => Current.Pools.GetValueOrDefault(fieldView.GetType())?.Release(fieldView);

    private static BlockView Build(BlockView view, ShapeModeType shape)
    {
        view.ShapeModeType = shape;
        view.style.position = Position.Absolute;
        view.AsRoot();
        return view;
    }

    private static Dictionary<Type, FieldViewPool> NewPools() => new()
    {
        [typeof(FieldTextInputView)] = new(PoolCapacity, false, _ => new FieldTextInputView()),
        [typeof(FieldAngleView)] = new(PoolCapacity, true, shadow => new FieldAngleView(shadow)),
        [typeof(FieldColorSliderView)] = new(PoolCapacity, false, shadow => new FieldColorSliderView(shadow)),
        [typeof(FieldDropdownView)] = new(PoolCapacity, false, shadow => new FieldDropdownView(shadow)),
        [typeof(FieldImageView)] = new(PoolCapacity, false, _ => new FieldImageView()),
        [typeof(FieldLabelView)] = new(PoolCapacity, false, _ => new FieldLabelView()),
        [typeof(FieldNoteView)] = new(PoolCapacity, true, shadow => new FieldNoteView(shadow)),
        [typeof(FieldNumberView)] = new(PoolCapacity, false, _ => new FieldNumberView()),
        [typeof(FieldVariableView)] = new(PoolCapacity, false, shadow => new FieldVariableView(shadow)),
        [typeof(FieldVerticalSeparatorView)] = new(PoolCapacity, false, _ => new FieldVerticalSeparatorView()),
        [typeof(FieldGridView)] = new(PoolCapacity, false, shadow => new FieldGridView(shadow)),
    };

    /// <param name="checkShadow">Views that were built for shadows differ and are kept apart.</param>
    internal sealed class FieldViewPool(int capacity, bool checkShadow, Func<bool, FieldView> createFunc)
    {
        private readonly Stack<FieldView> _pool = [];
        private readonly Stack<FieldView> _shadowPool = [];

        public FieldView GetPooled(bool shadow) => StackFor(shadow).TryPop(out FieldView? view) ? view : createFunc(shadow);

        /// <summary>
        /// Release a view once per use: a second entry in the stack would hand the same view to two
        /// fields.
        /// </summary>
        public void Release(FieldView fieldView)
        {
            fieldView.Reset();
            // Read after the reset, which therefore has to leave IsShadow alone, or the view would
            // land among the wrong kind.
            Stack<FieldView> stack = StackFor(fieldView.IsShadow);
            // When the stack is full the view is simply not kept.
            if (stack.Count < capacity) stack.Push(fieldView);
        }

        private Stack<FieldView> StackFor(bool shadow) => checkShadow && shadow ? _shadowPool : _pool;
    }

    private sealed class State
    {
        /// <summary>
        /// Filled from the start, so views can be fetched before Init has run.
        /// </summary>
        public Dictionary<Type, FieldViewPool> Pools = NewPools();
    }
}
