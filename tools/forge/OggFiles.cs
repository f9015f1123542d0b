/*
 * Encodes a StereoSound as an Ogg Vorbis file and decodes such a file back into one. Save sends
 * three header packets, 1024 samples of primer and then the sound through ProcessingState, whose
 * packets go to OggStream, and Flush writes the finished pages to disk. Load collects interleaved
 * floats until the reader has none left, then splits them into left and right.
 */
using OggVorbisEncoder;
namespace Forge;

static class OggFiles
{
    /// <summary>Writes an Ogg Vorbis file. The encoder drops its first 1024 samples, so it first gets silence or the end of the loop.</summary>
    public static void Save(string path, StereoSound sound, float quality, bool loops)
    {
        using var file = File.Create(path);
        // Mono if both sides are equal.
        float[][] sides = sound.Left.AsSpan().SequenceEqual(sound.Right) ? [sound.Left] : [sound.Left, sound.Right];
        var info = VorbisInfo.InitVariableBitRate(sides.Length, StereoSound.SampleRate, quality);
        var stream = new OggStream(1);
        var comments = new Comments();
        comments.AddTag("TITLE", Path.GetFileNameWithoutExtension(path));
        comments.AddTag("ALBUM", "Vellow Mere");
        stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(comments));
        stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        void Flush(bool force)
        {
            while (stream.PageOut(out var page, force)) { file.Write(page.Header); file.Write(page.Body); }
        }
        // Forces the headers out now, because Vorbis wants the audio to begin on a new page.
        Flush(true);

        var state = ProcessingState.Create(info);
        // A looping sound is primed with its own last 1024 samples, so it must have at least that
        // many.
        if (loops) state.WriteData(sides, 1024, sound.Length - 1024); else state.WriteData([.. sides.Select(_ => new float[1024])], 1024);
        for (var at = 0; ; at += 1024)
        {
            // For 2500 samples, n is 1024, 1024, 452 and then -572, which ends the stream; the
            // last packets are still drained before the loop breaks.
            var n = Math.Min(1024, sound.Length - at);
            if (n > 0) state.WriteData(sides, n, at); else state.WriteEndOfStream();
            while (!stream.Finished && state.PacketOut(out var packet)) { stream.PacketIn(packet); Flush(false); }
            if (n <= 0) break;
        }
        Flush(true);
    }

    public static StereoSound Load(string path)
    {
        using var reader = new NVorbis.VorbisReader(path);
        var all = new List<float>();
        var part = new float[8192];
        int n;
        while ((n = reader.ReadSamples(part, 0, part.Length)) > 0) all.AddRange(part.AsSpan(0, n));
        var s = new StereoSound(all.Count / 2);
        for (var i = 0; i < s.Length; i++) { s.Left[i] = all[2 * i]; s.Right[i] = all[2 * i + 1]; }
        return s;
    }
}
