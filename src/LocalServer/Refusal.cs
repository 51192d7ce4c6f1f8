namespace Drovane.Embedded;

/// <summary>The gRPC codes that the server answers with.</summary>
internal enum Code
{
    Invalid = 3,
    NotFound = 5,
    Exists = 6,
    Forbidden = 7,
    Precondition = 9,
    Busy = 10,
    NotServed = 12,
    Internal = 13,
    Unauthenticated = 16,
}

/// <summary>The server says no. What was written before stays.</summary>
internal sealed class Refusal(Code code, string message) : Exception(message)
{
    public Code Code => code;

    public int HttpStatus => code switch
    {
        Code.Invalid or Code.Precondition => 400,
        Code.Unauthenticated => 401,
        Code.Forbidden => 403,
        Code.NotFound => 404,
        Code.Exists or Code.Busy => 409,
        Code.NotServed => 501,
        _ => 500,
    };
}
