using SDL;
using static SDL.SDL3;

namespace engine.desktop;

/// <summary>A camera of the machine while it films. Disposing it switches it off.</summary>
public sealed unsafe class Webcam : IDisposable
{
    private SDL_Camera* camera;

    private Webcam(SDL_Camera* camera) => this.camera = camera;

    /// <summary>The system, or the player who was asked by it, does not let the game use the camera.</summary>
    public bool IsRefused => camera != null && SDL_GetCameraPermissionState(camera) == SDL_CameraPermissionState.SDL_CAMERA_PERMISSION_STATE_DENIED;

    /// <summary>The cameras that are there now; none for a game without a window.</summary>
    public static IReadOnlyList<WebcamInfo> All()
    {
        if (App.Current.Display is not DisplaySdl || !Start()) return [];
        using var ids = SDL_GetCameras();
        var all = new List<WebcamInfo>();
        for (var i = 0; i < ids?.Count; i++)
        {
            var facesAway = SDL_GetCameraPosition(ids[i]) == SDL_CameraPosition.SDL_CAMERA_POSITION_BACK_FACING;
            all.Add(new WebcamInfo((uint)ids[i], SDL_GetCameraName(ids[i]) ?? "", !facesAway));
        }
        return all;
    }

    /// <summary>
    /// Switches a camera on, for pictures of this size; null, with a line in the log, when that fails.
    /// </summary>
    public static Webcam? Open(WebcamInfo which, int width = 640, int height = 480)
    {
        var wish = new SDL_CameraSpec
        {
            format = SDL_PIXELFORMAT_RGBA32,
            colorspace = SDL_Colorspace.SDL_COLORSPACE_SRGB,
            width = width,
            height = height,
        };
        var camera = Start() ? SDL_OpenCamera((SDL_CameraID)which.Id, &wish) : null;
        if (camera != null) return new Webcam(camera);
        Log.Warning($"The camera '{which.Name}' can't be opened: {SDL_GetError()}");
        return null;
    }

    /// <summary>
    /// Writes the latest picture into a texture, which takes its size. False when no new one has come.
    /// </summary>
    public bool Read(Texture into)
    {
        if (camera == null) return false;
        SDL_Surface* latest = null;
        for (SDL_Surface* next; (next = SDL_AcquireCameraFrame(camera, null)) != null; latest = next)
            if (latest != null) SDL_ReleaseCameraFrame(camera, latest);
        if (latest == null) return false;
        var copied = Copy(latest, into);
        SDL_ReleaseCameraFrame(camera, latest);
        return copied;
    }

    public void Dispose()
    {
        if (camera != null) SDL_CloseCamera(camera);
        camera = null;
    }

    // Only when it is asked for: looking for cameras takes its time.
    private static bool Start() =>
        SDL_WasInit(SDL_InitFlags.SDL_INIT_CAMERA) != 0 || SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_CAMERA);

    private static bool Copy(SDL_Surface* picture, Texture into)
    {
        if (into.Width != picture->w || into.Height != picture->h) into.Resize(picture->w, picture->h);
        if (into.Freed) return false;
        into.Changed();
        fixed (byte* data = into.Data)
            return SDL_ConvertPixels(picture->w, picture->h, picture->format, picture->pixels, picture->pitch,
                SDL_PIXELFORMAT_RGBA32, (nint)data, into.Width * 4);
    }
}
