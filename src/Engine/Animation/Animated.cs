namespace Drovane.Engine;

/// <summary>Has an alpha that tweens and clips may change.</summary>
public interface IFaded
{
    float Alpha { get; set; }
}

/// <summary>Has a colour that tweens and clips may change.</summary>
public interface ITinted
{
    Color Color { get; set; }
}

/// <summary>Shows a share of itself, such as a ring that fills.</summary>
public interface IFilled
{
    float Fill { get; set; }
}

/// <summary>Shows a sprite that clips may exchange.</summary>
public interface IPictured
{
    Sprite? Sprite { get; set; }
}
