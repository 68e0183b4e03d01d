/*
 * Shows that a Variant remembers which alternative was filled, so two variants with the same
 * string in different places are unequal.
 */
using Tessary.Blockwork;

namespace Tessary.Tests.Blocks;

public class VariantTests
{
    [Fact]
    public void Alternatives_of_the_same_type_are_told_apart_by_their_place()
    {
        var (first, second) = (Variant<string, string>.Make1("a"), Variant<string, string>.Make2("a"));

        Assert.Equal([0, 1], [first.Index, second.Index]);
        Assert.NotEqual(first, second);
        Assert.Equal(second, Variant<string, string>.Make2("a"));
    }

    [Fact]
    public void Only_the_held_alternative_can_be_taken_out()
    {
        Variant<bool, string> group = "drag";

        Assert.Equal("drag", (string)group);
        // The string went into the second alternative, so asking for the first throws instead of
        // returning a default false.
        Assert.Throws<InvalidCastException>(() => (bool)group);
    }
}
