namespace Drovane.Engine;

/// <summary>Everything that can be pressed: keyboard, mouse and gamepad.</summary>
public enum Key
{
    None,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Left, Right, Up, Down,
    Space, Enter, Escape, Tab, Back, Delete, Insert, Home, End, PageUp, PageDown,
    LeftShift, RightShift, LeftControl, RightControl, LeftAlt, RightAlt,
    Minus, Plus, Comma, Period, Slash, Semicolon, Quote, OpenBracket, CloseBracket, Backslash, Tilde,
    Pad0, Pad1, Pad2, Pad3, Pad4, Pad5, Pad6, Pad7, Pad8, Pad9, PadAdd, PadSubtract, PadMultiply, PadDivide, PadPeriod,

    MouseLeft, MouseRight, MouseMiddle, MouseBack, MouseForward,

    /// <summary>The lowest button of the gamepad's diamond; B is right, X left, Y the highest.</summary>
    ButtonA,
    ButtonB, ButtonX, ButtonY,
    ButtonLeft, ButtonRight, ButtonUp, ButtonDown,
    LeftShoulder, RightShoulder, LeftTrigger, RightTrigger, LeftStick, RightStick, Start, Select,
    StickLeft, StickRight, StickUp, StickDown,
}
