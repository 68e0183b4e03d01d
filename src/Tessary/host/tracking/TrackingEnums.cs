namespace Tessary.Host;

/// <summary>What an event reports of the edited sprite, besides its own properties.</summary>
internal enum CommonPropertyType { Default, Material, Sprites, Sounds, Costumes, Backdrop }

internal enum ChapterType { VIDEO = 100, PROJECT = 101, EXAM = 102 }

internal enum AutoSaveMode { Success, Fail, NoChange }

internal enum BlockAttachMode { Embed, Top, Bottom }

internal enum BlockDragAreaType { Toolbox, Workspace }

internal enum CommentType { Block, Workspace }

/// <summary>How the start of a lesson went, in the numbers that the host counts.</summary>
internal enum CourseStateCode
{
    UserActionOK = 10000,
    UserActionDefaultError = 10001,
    UserActionQuit = 10002,
    UserActionQuitInLoading = 10003,
    FunctionDefaultError = 20001,
    FunctionSb3Damaged = 20010,
    FunctionSb3LoadError = 20011,
    FunctionServerFeebackError = 20030,
    NetworkUnknownError = 30001,
    NetworkInvalidUrl = 30010,
    NetworkInvalidIP = 30011,
    NetworkContentTypeException = 30012,
    NetworkLengthIsZero = 30013,
    NetworkTimeoutException = 30020,
    NetworkReadTimeOutException = 30021,
    NetworkHttpError = 31000,
}
