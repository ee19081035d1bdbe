/*
 * Plays a film through VideoPlayer with a small shell script in place of the decoder program, and
 * checks the pictures, the sound and the end. The constructor puts player and screen on one object
 * and counts the endings for each test.
 */
namespace Tavrin.Engine.Tests.Video;

public sealed class VideoPlayerTests
{
    /// <summary>Answers as ffmpeg does: four samples of sound, or two pictures of two pixels.</summary>
    const string Decoder = """
        case "$*" in
            *s16le*) printf '\1\0\2\0\3\0\4\0' ;;
            *) for shade in 1 7; do printf "P7\nWIDTH 2\nHEIGHT 1\nDEPTH 4\nMAXVAL 255\nTUPLTYPE RGB_ALPHA\nENDHDR\n$shade$shade$shade$shade$shade$shade$shade$shade"; done ;;
        esac
        """;

    readonly VideoPlayer player;
    readonly RawImage screen;
    int ends;

    public VideoPlayerTests()
    {
        var o = new SceneObject("film", Widgets.NewCanvas());
        screen = o.Add<RawImage>();
        player = o.Add<VideoPlayer>();
        player.Ended.Add(() => ends++);
        player.Url = "film.mp4";
    }

    [Fact]
    public void A_film_shows_its_pictures_and_ends()
    {
        SystemPrograms.Add("ffmpeg", Decoder);
        var sound = player.Add<AudioSource>();

        player.Play();
        var shades = new HashSet<byte>();
        // Another process decodes, in its own time.
        GameWorld.RunUntil(() =>
        {
            if (screen.Picture is { } picture) shades.Add(picture.Pixels[0]);
            return !player.IsPlaying;
        });

        Assert.Equal("17"u8.ToArray(), shades.Order());
        // Four samples make two frames, as each frame holds one sample for each of two channels.
        Assert.Equal(2, sound.Clip!.Frames);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void Without_a_decoder_a_film_is_over_at_once()
    {
        SystemPrograms.HideAll();
        // Even a looping film must end just once here, rather than start over in every frame.
        player.Loops = true;
        player.Play();
        GameWorld.RunFrames(5);
        Assert.Equal(1, ends);
    }
}
