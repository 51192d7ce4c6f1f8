using System.Buffers;
using System.Globalization;
using System.Text;
using Newtonsoft.Json;

namespace Drovane.Foundation;

/// <summary>A long JSON text that is written again and again. It keeps its memory, so writing it anew leaves hardly any garbage.</summary>
public sealed class JsonPage(JsonSerializerSettings settings)
{
    private readonly JsonSerializer _serializer = JsonSerializer.CreateDefault(settings);
    private Letters _text = new();
    private Letters _draft = new();

    /// <summary>When this fails half-way, the page still holds what it held before.</summary>
    public void Write(object? obj)
    {
        _draft.Clear();
        using (var writer = new JsonTextWriter(_draft))
            _serializer.Serialize(writer, obj);
        (_text, _draft) = (_draft, _text);
    }

    public void CopyTo(IBufferWriter<byte> utf8) => Encoding.UTF8.GetBytes(_text.Written, utf8);

    public override string ToString() => _text.Written.ToString();

    private sealed class Letters() : TextWriter(CultureInfo.InvariantCulture)
    {
        private readonly ArrayBufferWriter<char> _letters = new();

        public override Encoding Encoding => Encoding.UTF8;

        public ReadOnlySpan<char> Written => _letters.WrittenSpan;

        public void Clear() => _letters.ResetWrittenCount();

        public override void Write(char value) => _letters.Write([value]);

        public override void Write(char[] buffer, int index, int count) => _letters.Write(buffer.AsSpan(index, count));

        public override void Write(string? value) => _letters.Write(value);
    }
}
