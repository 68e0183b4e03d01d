/*
 * Pins easing curves to values worked out beforehand, through the lookup by enum value, through
 * one curve's general form and through the table of opposites. Curves are named by text and turned
 * into enum values with Enum.Parse.
 */
using Tessary.Core;

namespace Tessary.Tests.Core;

public class EasingManagerTests
{
    /// <summary>
    /// Enum.Parse also accepts a number as text, so "43" arrives as that bare value and gives the
    /// progress back unchanged. BackEaseInOut shows that results may leave the range 0 to 1.
    /// </summary>
    [Theory]
    [InlineData("QuadEaseOut", 0.25, 0.4375)]
    [InlineData("QuadEaseInOut", 0.75, 0.875)]
    [InlineData("ExpoEaseOutIn", 0.5, 0.5)]
    [InlineData("CircEaseInOut", 0.3, 0.1)]
    [InlineData("SineEaseInOut", 0.25, 0.3535534)]
    [InlineData("ElasticEaseInOut", 0.5, 0.5)]
    [InlineData("BounceEaseOut", 0.7, 0.930625)]
    [InlineData("BackEaseInOut", 0.25, -0.0996818)]
    [InlineData("BackEaseOut", 1, 1)]
    [InlineData("InEnd", 0.1, 1)]
    [InlineData("43", 0.1, 0.1)]
    public void Curves_run_as_they_are_known(string curve, float progress, float expected) =>
        Assert.Equal(expected, EasingManager.GetEaseProgress(Enum.Parse<EasingEquation>(curve), progress), 0.0001f);

    /// <summary>
    /// Time 0.5 of 2 is a quarter of the way, so half of the first, slowing half: 0.75 of 40 is 30,
    /// plus the start 10 gives 40.
    /// </summary>
    [Fact]
    public void The_general_form_takes_start_change_and_duration() => Assert.Equal(40, EasingManager.QuadEaseOutIn(0.5f, 10, 80, 2));

    /// <summary>
    /// Swapping in and out gives the opposite; InStart is answered with Linear.
    /// </summary>
    [Theory]
    [InlineData("BackEaseOut", "BackEaseIn")]
    [InlineData("QuadEaseOutIn", "QuadEaseInOut")]
    [InlineData("InStart", "Linear")]
    public void Each_curve_has_its_opposite(string curve, string expected) =>
        Assert.Equal(Enum.Parse<EasingEquation>(expected), EasingManager.GetEaseTypeOpposite(Enum.Parse<EasingEquation>(curve)));
}
