using System.Buffers;
using System.Globalization;
using System.Text;
using Newtonsoft.Json;

namespace Drovane.Foundation;

/// <summary>A long JSON text that is written again and again. It keeps its memory, so writing it anew leaves no garbage.</summary>
public sealed class JsonPage(JsonSerializerSettings settings)
{
    private readonly JsonSerializer _library = JsonSerializer.CreateDefault(settings);
    private readonly Letters _letters = new();
    private ArrayBufferWriter<char> _text = new();
    private ArrayBufferWriter<char> _draft = new();
    private JsonPageWriter? _writer;

    /// <summary>Has the code compiled that writes such values.</summary>
    public static void Expect(IEnumerable<Type> types, JsonSerializerSettings settings, Precompiler compiler)
    {
        var writer = new JsonPageWriter(new JsonTextWriter(TextWriter.Null), JsonSerializer.CreateDefault(settings));
        foreach (var type in types)
            writer.Expect(type, compiler);
    }

    /// <summary>When this fails half-way, the page still holds what it held before.</summary>
    public void Write(object? obj)
    {
        _draft.ResetWrittenCount();
        _letters.Target = _draft;
        var writer = _writer ?? new JsonPageWriter(new JsonTextWriter(_letters), _library);
        // One that fails is left in the middle of an object, and is of no more use.
        _writer = null;
        writer.WriteObject(obj);
        _writer = writer;
        (_text, _draft) = (_draft, _text);
    }

    public void CopyTo(IBufferWriter<byte> utf8) => Encoding.UTF8.GetBytes(_text.WrittenSpan, utf8);

    public override string ToString() => _text.WrittenSpan.ToString();

    private sealed class Letters() : TextWriter(CultureInfo.InvariantCulture)
    {
        public ArrayBufferWriter<char> Target { get; set; } = null!;

        public override Encoding Encoding => Encoding.UTF8;

        public override void Write(char value) => Target.Write([value]);

        public override void Write(char[] buffer, int index, int count) => Target.Write(buffer.AsSpan(index, count));

        public override void Write(string? value) => Target.Write(value);
    }
}
