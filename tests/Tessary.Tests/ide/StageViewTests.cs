using Tessary.VM;

namespace Tessary.Tests.Ide;

public sealed class StageViewTests
{
    [Fact]
    public void Green_flag_starts_and_stops()
    {
        using var screen = new TestScreen();
        screen.AddSprite("Cat", "flag forever { change(n, 1) }");
        screen.Click(screen.Stage.StartBtn);
        Assert.True(screen.Runner.IsRunning);
        Assert.Equal("Stop", screen.Stage.StartBtn.Label.text);
        screen.Click(screen.Stage.StartBtn);
        Assert.False(screen.Runner.IsRunning);
        Assert.Equal("Start", screen.Stage.StartBtn.Label.text);
    }
}
