namespace Drovane.Data.Validation;

public sealed class ValidationException(string message) : Exception(message);
