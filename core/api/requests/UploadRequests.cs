using static core.api.OwnReplies;
using static core.api.ParamType;

namespace core.api.requests;

/// <summary>Avatars and screenshots.</summary>
internal static class UploadRequests
{
    public static readonly RequestDefinition[] All =
    [
        new(MethodName.UploadAvatar, "UPLOAD_AVATAR", "player", "UPLOAD_AVATAR_ACK", "UPLOAD_AVATAR_REJ", TString("data", min: 1, max: 19334)) { own = OfSelf },
        new(MethodName.UploadScreenshotStart, "UPLOAD_SCREENSHOT_START", "player", "UPLOAD_SCREENSHOT_START_ACK", "UPLOAD_SCREENSHOT_START_REJ",
            TString("comment", optional: true, min: 1, max: 100)),
        new(MethodName.UploadScreenshotChunk, "UPLOAD_SCREENSHOT_CHUNK", "player", "UPLOAD_SCREENSHOT_CHUNK_ACK", "UPLOAD_SCREENSHOT_CHUNK_REJ",
            TString("data", min: 1, max: 20000)),
        new(MethodName.UploadScreenshotEnd, "UPLOAD_SCREENSHOT_END", "player", "UPLOAD_SCREENSHOT_END_ACK", "UPLOAD_SCREENSHOT_END_REJ"),
        new(MethodName.UploadScreenshotAbort, "UPLOAD_SCREENSHOT_ABORT", "player", "UPLOAD_SCREENSHOT_ABORT_ACK", "UPLOAD_SCREENSHOT_ABORT_REJ"),
    ];
}
