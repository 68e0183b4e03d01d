/*
 * Fails when a type in the namespace of Target or of Sb3 uses a type of the user interface.
 * MembersUsedBy walks the IL of each method and constructor and resolves the tokens it meets,
 * TypesUsedBy turns these into types and adds the types of the fields, and IsOfScreen judges them.
 * The offenders are listed in the failure as "type uses type".
 */
using System.Reflection;
using System.Reflection.Emit;
using Tessary.Projects;
using Tessary.VM;

namespace Tessary.Tests;

public sealed class LayerTests
{
    private const BindingFlags Declared =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    private static readonly Dictionary<short, OpCode> Codes =
        typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    [Fact]
    public void Scripts_stage_storage_and_files_use_no_type_of_the_screens()
    {
        string?[] lower = [typeof(Target).Namespace, typeof(Sb3).Namespace];
        var uses =
            from type in typeof(Target).Assembly.GetTypes()
            where lower.Contains(type.Namespace)
            from used in TypesUsedBy(type)
            where IsOfScreen(used)
            select $"{type.FullName} uses {used.Name}";

        Assert.Empty(uses.Distinct());
    }

    private static bool IsOfScreen(Type type) =>
        type.Namespace == typeof(IDEGUI.UIManager).Namespace || type.IsAssignableTo(typeof(Toolkit.VisualElement));

    private static IEnumerable<Type> TypesUsedBy(Type type) => type.GetMethods(Declared).Concat<MethodBase>(type.GetConstructors(Declared))
        .SelectMany(MembersUsedBy).Select(member => member as Type ?? member.DeclaringType).OfType<Type>()
        .Concat(type.GetFields(Declared).Select(field => field.FieldType));

    private static IEnumerable<MemberInfo> MembersUsedBy(MethodBase method)
    {
        byte[] body = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        // A constructor throws when asked for generic arguments, so it is asked only if the method
        // is generic.
        Type[]? ownArguments = method.IsGenericMethod ? method.GetGenericArguments() : null;
        for (int at = 0; at < body.Length;)
        {
            // Codes of two bytes begin with 0xFE. The bytes FE 01 give 0xFE01, which as a short is
            // negative, just as OpCode.Value has it.
            OpCode code = Codes[body[at] == 0xFE ? (short)(0xFE00 | body[at + 1]) : body[at]];
            at += code.Size;
            if (code.OperandType is OperandType.InlineField or OperandType.InlineMethod or OperandType.InlineType or OperandType.InlineTok)
            {
                int token = BitConverter.ToInt32(body, at);
                yield return method.Module.ResolveMember(token, method.DeclaringType!.GetGenericArguments(), ownArguments)!;
            }

            // The operand must be skipped by its exact size, or the next byte read would not be an
            // opcode. A switch holds a count and that many targets of four bytes: three targets
            // take 4 + 4 * 3 = 16.
            at += code.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(body, at),
                _ => 4,
            };
        }
    }
}
