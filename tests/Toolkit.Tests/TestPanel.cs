using Engine;
using SkiaSharp;

namespace Toolkit.Tests;

/// <summary>A panel without a window: a clock to turn, a pointer to move, a bitmap to look at.</summary>
internal sealed class TestPanel : IClock
{
    private int _buttons;

    public TestPanel(float width = 400, float height = 300) => Panel = new(this, width, height);

    public Panel Panel { get; }
    public double Now { get; private set; }
    public VisualElement Root => Panel.root;

    /// <summary>Fills the root from the elements of a document and brings everything up to date.</summary>
    public static TestPanel Show(string elements, string css = "")
    {
        MarkupFactory.RegisterAll(typeof(TestPanel).Assembly);
        TestPanel test = new();
        test.Root.styleSheets.Add(StyleSheet.Parse(css));
        UiDocument.Parse($"<UI>{elements}</UI>").CloneInto(test.Root);
        test.Panel.Update();
        return test;
    }

    public VisualElement this[string name] => Root.Q(name) ?? throw new KeyNotFoundException(name);

    /// <summary>Adds elements "n0", "n1" … at random places; about a third of them are of the given type.</summary>
    /// <returns>The root, then the new elements.</returns>
    public List<VisualElement> GrowTree<T>(Random random, int count) where T : VisualElement, new()
    {
        List<VisualElement> elements = [Root];
        for (int i = 0; i < count; i++)
        {
            VisualElement element = random.Next(3) == 0 ? new T() : new VisualElement();
            element.name = $"n{i}";
            elements[random.Next(elements.Count)].Add(element);
            elements.Add(element);
        }
        return elements;
    }

    public void Frame(double ms = 16)
    {
        Now += ms / 1000;
        Panel.Update();
    }

    public void Move(float x, float y) => Send(PointerAction.Move, x, y, -1);

    public void Press(float x, float y, int button = 0, int clickCount = 1)
    {
        _buttons |= 1 << button;
        Send(PointerAction.Down, x, y, button, clickCount);
    }

    public void Release(float x, float y, int button = 0)
    {
        _buttons &= ~(1 << button);
        Send(PointerAction.Up, x, y, button);
    }

    public SKBitmap Draw()
    {
        SKBitmap bitmap = new((int)(Panel.size.X * Panel.scale), (int)(Panel.size.Y * Panel.scale));
        using SKCanvas canvas = new(bitmap);
        canvas.Clear(SKColors.White);
        Panel.Draw(canvas);
        return bitmap;
    }

    private void Send(PointerAction action, float x, float y, int button, int clickCount = 1)
    {
        ((IInputReceiver)Panel).OnPointer(new(action, 0, PointerKind.Pen, x, y, button, _buttons, clickCount));
    }
}
