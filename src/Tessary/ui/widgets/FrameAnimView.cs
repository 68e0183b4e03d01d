/*
 * Plays a list of pictures on one inner element by changing its background. Frames come from a
 * folder or directly as a list, are put in order, and the first is shown at once. Start runs a
 * tween from 0 to the number of frames, and ShowFrame picks the picture for each value.
 * ShowFirstFrame also sets size and position, so it runs again when the list or the scale is set.
 */
using Tessary.Core;
using Tessary.TweenAnim;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>Plays pictures one after another, centred on its own place.</summary>
internal sealed class FrameAnimView : VisualElement
{
    private const int DEFAULT_FRAME_RATE = 60;

    private readonly TweenManager _tm;
    private readonly VisualElement _animCore = new() { name = "anim-core", pickingMode = PickingMode.Ignore };
    private string? _animResUrl;
    private IReadOnlyList<Picture> _animFrameList = [];
    private int _frameRate = DEFAULT_FRAME_RATE;
    private float _scale = 1;
    private IComparer<Picture>? _frameSortComparer;

    public FrameAnimView()
    {
        AddToClassList("ovgui-frame-anim-view");
        style.position = Position.Absolute;
        _animCore.style.position = Position.Absolute;
        Add(_animCore);
        _tm = TweenManager.Init(this);
    }

    /// <summary>The folder of the frames, played in the order of their numbers.</summary>
    public string? AnimResUrl
    {
        get => _animResUrl;
        set
        {
            _animResUrl = value;
            // Goes through the property, so that the frames are sorted and the first one is shown;
            // null empties the list.
            AnimFrameList = value == null ? [] : AssetLoad.LoadSprites(value);
        }
    }

    public IReadOnlyList<Picture> AnimFrameList
    {
        get => _animFrameList;
        set
        {
            _animFrameList = InOrder(value);
            ShowFirstFrame();
        }
    }

    /// <summary>Another order of the frames; null keeps that of their names.</summary>
    public IComparer<Picture>? FrameSortComparer
    {
        get => _frameSortComparer;
        set
        {
            _frameSortComparer = value;
            // Sorts the frames already held; those set later are sorted by AnimFrameList.
            _animFrameList = InOrder(_animFrameList);
        }
    }

    /// <summary>Frames a second.</summary>
    public int FrameRate { get => _frameRate; set => _frameRate = value < 1 ? DEFAULT_FRAME_RATE : value; }

    /// <summary>Seconds.</summary>
    public float Duration => (float)_animFrameList.Count / _frameRate;

    /// <summary>The size of the pictures.</summary>
    public float Scale
    {
        get => _scale;
        set
        {
            _scale = value;
            _animCore.scale = new(value);
            ShowFirstFrame();
        }
    }

    /// <summary>Plays from the beginning, ends with no picture, and then calls back.</summary>
    public void Start(Action<FrameAnimView>? callback = null)
    {
        // An earlier run would go on writing pictures beside the new one.
        _tm.StopAll();
        ShowFirstFrame();
        // The value starts from 0 whatever the target shows. With 4 frames, 1.2 gives frame 1, and
        // the end value 4 lies past the last index and clears the picture. Count and Duration are
        // read here, so a new frame rate takes effect with the next Start.
        PropFloat<VisualElement> frame = new(_ => 0, (_, place) => ShowFrame((int)place), _animFrameList.Count);
        _tm.TweenUI(_animCore).To(Duration, frame).Call(_ => callback?.Invoke(this)).Start();
    }

    /// <summary>
    /// Sorting makes a new list and leaves the caller's alone; without a comparer the caller's own
    /// list is held.
    /// </summary>
    private IReadOnlyList<Picture> InOrder(IReadOnlyList<Picture> frames) =>
        _frameSortComparer == null ? frames : [.. frames.Order(_frameSortComparer)];

    private void ShowFirstFrame()
    {
        ShowFrame(0);
        if (_animFrameList.Count == 0) return;
        Picture first = _animFrameList[0];
        _animCore.SetLocBoundSize(first.width, first.height);
        // Half the scaled size: a width of 100 at scale 2 moves the picture 100 to the left.
        _animCore.translate = new(-first.width / 2 * _scale, -first.height / 2 * _scale);
    }

    /// <summary>
    /// An index past the end gives no picture, which covers an empty list, the end of a run and a
    /// shorter list set during one.
    /// </summary>
    private void ShowFrame(int index) =>
        _animCore.style.backgroundImage = index < _animFrameList.Count ? _animFrameList[index] : null;

    public class MarkupTraits : Toolkit.MarkupTraits
    {
        private readonly MarkupAttribute<string> _animResUrl = new("anim-res-url", "");

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            string folder = _animResUrl.Read(attributes);
            // An empty attribute must not reach AnimResUrl, where only null means no frames and
            // other values are loaded as a folder.
            if (folder.Length > 0) ((FrameAnimView)element).AnimResUrl = folder;
        }
    }
}
