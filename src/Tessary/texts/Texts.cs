namespace Tessary;

/// <summary>Our own texts for the user, English beside Chinese, in a file for each subject.</summary>
/// <remarks>Texts with an id stand in <see cref="Blockwork.LanguageConfig"/>, those on blocks in <see cref="Blockwork.Msg"/>.</remarks>
internal static partial class Texts;
