namespace Tessary.Blockwork;

/// <summary>
/// The block types that <see cref="BlockViewFactory.GetShapeTypeById"/> knows. Nothing in the program asks it: new blocks need no entry.
/// </summary>
internal enum BlockType
{
    motion_movesteps, motion_turnright, motion_turnleft,
    control_repeat_until, control_repeat, control_wait, control_if_else, control_stop,
    math_whole_number, math_positive_number, math_integer, math_number,
    operator_add, operator_equals, text,
    looks_show, looks_hide, looks_switchcostumeto, looks_nextcostume, looks_nextbackdrop, looks_switchbackdropto,
    looks_switchbackdroptoandwait, looks_changeeffectby, looks_seteffectto, looks_cleargraphiceffects, looks_setsizeto,
    looks_gotofrontback, looks_goforwardbackwardlayers, looks_costumenumbername, looks_backdropnumbername, looks_size,
    looks_costume, looks_backdrops, looks_changesizeby,
}
