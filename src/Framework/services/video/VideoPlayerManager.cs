using Engine;

namespace Tessary.Framework;

/// <summary>Hands out video players and gives them their turn in each frame. They end with it.</summary>
public sealed class VideoPlayerManager : Component
{
    private readonly List<VideoPlayer> _players = [];

    public static VideoPlayerManager Instance =>
        AppEnvironment.Current.Scenes.Find<VideoPlayerManager>() ?? AppEnvironment.Current.Scenes.Add(new VideoPlayerManager());

    /// <summary>A player that draws into a picture of that size.</summary>
    public VideoPlayer GetVideoPlayer(int width, int height)
    {
        var player = new VideoPlayer(width, height, AppEnvironment.Current.Mixer, MainContext.Current.Clock);
        _players.Add(player);
        return player;
    }

    public VideoPlayer GetMediaPlayer() => GetVideoPlayer(1920, 1080);

    public void ReleaseVideoPlayer(VideoPlayer? player)
    {
        if (player is not null && _players.Remove(player)) player.Dispose();
    }

    public void ReleaseMediaPlayer(VideoPlayer? player) => ReleaseVideoPlayer(player);

    public override void Update()
    {
        // A player's listener may release it.
        for (int i = _players.Count - 1; i >= 0; i = Math.Min(i, _players.Count) - 1) _players[i].Update();
    }

    public override void OnDestroy()
    {
        foreach (VideoPlayer player in _players) player.Dispose();
        _players.Clear();
    }
}
