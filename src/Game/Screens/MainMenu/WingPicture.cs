using Drovane.Model;

namespace Drovane.Screens.MainMenu;

/// <summary>How a world looks from outside: its colours, something far behind, and who waits at its end.</summary>
public sealed record WingPicture(string Palette, string Far, string Who)
{
    public static WingPicture Of(int world) => world switch
    {
        0 => new("garden", "Scenery/Arch", "Tutorial/Suitcase"),
        1 => new("garden", "Garden/Dome", "Bosses/BoilerKing"),
        2 => new("dusk", "Scenery/Arch", "Bosses/LadyVarnish"),
        3 => new("frost", "Ice/Rose", "Bosses/Centrepiece"),
        PlayerModel.TowerModeWorldId => new("dusk", "Scenery/Pipes", "Glyphs/Stack"),
        _ => new("dusk", "Scenery/Arch", "Scenery/Door"),
    };
}
