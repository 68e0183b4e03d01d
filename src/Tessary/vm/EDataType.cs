namespace Tessary.VM;

/// <summary>What a <see cref="DataStruct"/> holds.</summary>
internal enum EDataType : byte
{
    Undefined = 0,
    Boolean = 1,
    Long = 2,
    Double = 3,
    String = 4,
    List = 5,
}
