using System.Globalization;

namespace Drovane.Foundation;

/// <summary>A message board between screens: one leaves a value, a later one picks it up.</summary>
public sealed class MessagesService : IService
{
    private readonly Dictionary<string, object?> _messages = [];

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    public void SetMessage(string id, object? value) => _messages[id] = value;

    public bool HasMessage(string id) => _messages.ContainsKey(id);

    public void RemoveMessage(string id) => _messages.Remove(id);

    /// <summary>The value as a <typeparamref name="T"/>. Fails when it can't be converted.</summary>
    public T GetMessage<T>(string id, T defaultValue) => !_messages.TryGetValue(id, out var value) ? defaultValue
        : value is T same ? same
        : (T)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture)!;
}
