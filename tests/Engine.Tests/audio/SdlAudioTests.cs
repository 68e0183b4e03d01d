/*
 * Runs the SDL output and a microphone against the real clock, once with SDL's dummy driver and
 * once with a driver name that does not exist. In both cases a voice must play to its end in about
 * real time, driven by repeated updates of the output and then the mixer.
 */
using System.Diagnostics;
using SDL;

namespace Engine.Tests;

[Collection("SDL")] // its start and end are not made for several threads
public class SdlAudioTests
{
    [Theory]
    [InlineData("dummy", true)]
    [InlineData("no such driver", false)]
    public void Voices_end_in_time_with_and_without_a_device(string driver, bool hasDevice)
    {
        // SDL reads the driver hint when its audio part starts, so a part already running has to
        // be shut down first.
        SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, driver);
        var clock = new SystemClock();
        var mixer = new Mixer();
        using var output = new SdlAudioOutput(mixer, clock);
        using var microphone = new SdlMicrophones().Start(22050, 1);
        Assert.Equal((hasDevice, hasDevice), (output.HasDevice, microphone is not null));

        var watch = Stopwatch.StartNew();
        // 14400 samples at 48000 a second last 0.3 seconds.
        var voice = mixer.Play(new AudioClip("silence", new float[14400], 1, 48000));
        // A busy machine may be late by seconds.
        while ((voice.IsPlaying || microphone is { Written: 0 }) && watch.Elapsed.TotalSeconds < 60)
        {
            Thread.Sleep(10);
            output.Update();
            mixer.Update();
        }

        // The loop also ends after 60 seconds, so a voice that hangs fails here instead of
        // blocking the test run.
        Assert.False(voice.IsPlaying);
        Assert.True(watch.Elapsed.TotalSeconds > 0.2); // devices ask a little ahead
        if (microphone is not null) Assert.True(microphone.Written > 0);
    }
}
