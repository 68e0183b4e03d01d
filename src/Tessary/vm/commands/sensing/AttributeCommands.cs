/*
 * Reports a property of another target, found by name. Execute first tries the built-in
 * properties, in separate tables for stage and sprites, and turns to the target's variables only
 * when these give Undefined. IsBuiltIn asks the same tables, so it agrees with Execute on which
 * names hide a variable. The user commands at the end stand apart from this.
 */
namespace Tessary.VM;

[CodeInterpreter("sensing_of_object_menu")]
internal sealed class Sensing_Of_Object_Menu() : FieldCmdtor("OBJECT");

/// <summary>Reads what another sprite or the stage is like, or one of its own variables.</summary>
[CodeInterpreter("sensing_of")]
internal sealed class Sensing_Get_Attribute_Of : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util)
    {
        string name = TextReturn(block, "OBJECT", util);
        TargetManager manager = util.Target.context.targetManager;
        // The stage answers only to "_stage_", as the search by name skips it. A target that isn't
        // found reports 0.
        if ((name == "_stage_" ? manager.Stage : manager.GetTargetByName(name, skipStage: true)) is not { } other) return 0;

        // The property is a field of the block, so its two spellings are worked out once and kept.
        // A missing field becomes an empty name.
        var property = (Property)(block.CommandData ??= new Property(block.GetFieldValue("PROPERTY") ?? ""));
        DataStruct value = BuiltIn(other, property.Lower);
        // Built-in names win: a sprite's variable called "Volume" is never reached, because its
        // lower-case form is "volume".
        if (!value.IsUndefined) return value;
        // Variables are looked up by the spelling in the block, not the lower-case one, and
        // reported as text. Without such a variable the result is zero.
        return other.lookupVariableByNameAndType(property.Name, Variable.SCALAR_TYPE, skipStage: true)?.value.StringValue
            ?? DataStruct.Zero;
    }

    /// <summary>A variable of that name can't be read so.</summary>
    public static bool IsBuiltIn(RenderedTarget owner, string property) => !BuiltIn(owner, property.ToLowerInvariant()).IsUndefined;

    private static DataStruct BuiltIn(RenderedTarget other, string property) =>
        other.isStage ? OfStage(other, property) : OfSprite(other, property);

    /// <summary>
    /// Backdrops are numbered from 0 inside and from 1 for scripts, so CurrentCostume 0 is reported
    /// as 1.
    /// </summary>
    private static DataStruct OfStage(RenderedTarget stage, string property) => property switch
    {
        "background #" or "backdrop #" => stage.CurrentCostume + 1,
        "backdrop name" => stage.getCurrentCostume().name,
        "volume" => stage.currentVolume,
        _ => DataStruct.Undefined,
    };

    /// <summary>
    /// A sprite on a grid reports its cell, counted from 1, in place of its coordinates: XIndex 2
    /// gives 3. The cast makes both arms a DataStruct, so the whole index isn't converted to the
    /// type of the coordinate. Costume numbers also start at 1.
    /// </summary>
    private static DataStruct OfSprite(RenderedTarget sprite, string property) => property switch
    {
        "x position" => sprite.Grid != null ? (DataStruct)(sprite.XIndex + 1) : sprite.X,
        "y position" => sprite.Grid != null ? (DataStruct)(sprite.YIndex + 1) : sprite.Y,
        "direction" => sprite.Direction,
        "costume #" => sprite.CurrentCostume + 1,
        "costume name" => sprite.getCurrentCostume().name,
        "size" => sprite.Size,
        "volume" => sprite.currentVolume,
        _ => DataStruct.Undefined,
    };

    private sealed class Property(string name)
    {
        public string Name { get; } = name;

        public string Lower { get; } = name.ToLowerInvariant();
    }
}

[CodeInterpreter("sensing_username")]
internal sealed class Sensing_Get_Username : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util) => util.Runtime.GetUsername() ?? "";
}

/// <summary>Users are never told apart by number.</summary>
[CodeInterpreter("sensing_userid")]
internal sealed class Sensing_Get_Userid : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util) => 0;
}
