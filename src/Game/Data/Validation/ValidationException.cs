namespace Drovane.Data;

public sealed class ValidationException(string message) : Exception(message);
