using System.Runtime.CompilerServices;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Drovane.Foundation;

/// <summary>
/// Writes objects as the JSON library would, but by code made for each type: no number is boxed, and no list walked through its
/// interface. What it doesn't know is left to the library.
/// </summary>
internal sealed class JsonPageWriter(JsonTextWriter text, JsonSerializer library)
{
    private readonly Dictionary<Type, JsonShape> _shapes = [];

    public JsonTextWriter Text => text;

    /// <param name="namesClass">A reader couldn't know of which class it is, or are those that it holds.</param>
    public void Write<T>(T value, bool namesClass)
    {
        if (namesClass)
            WriteObject(value, namesClass);
        else
            JsonCell<T>.Write(this, value);
    }

    public void WriteObject(object? value, bool namesClass = false)
    {
        if (value is null)
        {
            text.WriteNull();
            return;
        }

        // An object that holds itself must fail like any other mistake, not end the program.
        RuntimeHelpers.EnsureSufficientExecutionStack();
        FindShape(value.GetType()).Write(this, value, namesClass);
    }

    public void WriteStruct<T>(T value) where T : struct
    {
        if (FindShape(typeof(T)) is ObjectShape<T> shape)
            shape.Write(this, value, namesClass: false);
        else
            WriteByLibrary(value, namesClass: false);
    }

    public void WriteByLibrary(object value, bool namesClass)
    {
        if (namesClass)
            INamesClass.Write(text, value, library);
        else
            library.Serialize(text, value);
    }

    /// <summary>Gets ready to write values of a type.</summary>
    public void Expect(Type type, Precompiler compiler)
    {
        compiler.Compile(JsonCells.Find(type));
        FindShape(type).Expect(compiler);
    }

    private JsonShape FindShape(Type type)
    {
        if (!_shapes.TryGetValue(type, out var shape))
            _shapes[type] = shape = MakeShape(type, library.ContractResolver!.ResolveContract(type));
        return shape;
    }

    private JsonShape MakeShape(Type type, JsonContract contract)
    {
        var definition = type.IsGenericType ? type.GetGenericTypeDefinition() : null;
        return contract switch
        {
            { Converter: not null } => new LibraryShape(),
            JsonObjectContract => Make(typeof(ObjectShape<>), [type], contract, library.DefaultValueHandling),
            JsonArrayContract when definition == typeof(List<>) => Make(typeof(ListShape<>), type.GetGenericArguments()),
            JsonArrayContract when type.IsSZArray => Make(typeof(ArrayShape<>), [type.GetElementType()!]),
            JsonDictionaryContract { DictionaryKeyType: { } key } when definition == typeof(Dictionary<,>)
                && (key == typeof(string) || key == typeof(int) || key == typeof(long) || key.IsEnum) =>
                Make(typeof(DictionaryShape<,>), type.GetGenericArguments(), contract),
            _ => new LibraryShape(),
        };

        static JsonShape Make(Type shape, Type[] held, params object[] arguments) =>
            (JsonShape)Activator.CreateInstance(shape.MakeGenericType(held), arguments)!;
    }
}
