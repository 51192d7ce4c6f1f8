using Drovane.Model;

namespace Drovane.Screens.MainMenu;

/// <summary>How a world looks from outside: its colours, something far behind, and who waits at its end.</summary>
public sealed record WingPicture(string Palette, string Far, string Who)
{
    /// <summary>It is a boss, who can be shown moving.</summary>
    public bool IsFigure => Who.StartsWith("Bosses/", StringComparison.Ordinal);

    public static WingPicture Of(int world) => world switch
    {
        0 => new("garden", "Scenery/Arch", "Tutorial/Suitcase"),
        1 => new("garden", "Garden/Dome", "Bosses/BoilerKing"),
        2 => new("dusk", "Scenery/Arch", "Bosses/LadyVarnish"),
        3 => new("frost", "Ice/Rose", "Bosses/Centrepiece"),
        4 => new("suds", "Laundry/GreatDrum", "Bosses/BigSpin"),
        5 => new("copper", "Kitchen/Wall", "Bosses/Souffle"),
        6 => new("library", "Library/OwlArch", "Bosses/FullIndex"),
        7 => new("deep", "Deep/Drain", "Bosses/Plug"),
        8 => new("nursery", "Nursery/ClockFace", "Bosses/Grandfather"),
        9 => new("opera", "Opera/RoyalBox", "Bosses/Understudy"),
        10 => new("attic", "Attic/RoundWindow", "Bosses/MadamGale"),
        11 => new("cellar", "Cellar/NightDesk", "Bosses/NightBoss"),
        12 => new("boiler", "Furnace/Flywheel", "Bosses/House"),
        PlayerModel.TowerModeWorldId => new("chimney", "Towers/FlueWall", "Modes/ChimneyPicture"),
        PlayerModel.ArenaPvPWorldId => new("gardenNoon", "Garden/Dome", "Modes/LawnPicture"),
        7000 => Folly("cinderFolly"),
        7100 => Folly("frostFolly"),
        7200 => Folly("mossFolly"),
        7300 => Folly("tinFolly"),
        7400 => Folly("moonFolly"),
        7500 => Folly("stormFolly"),
        7600 => Folly("hollowFolly"),
        7900 => Folly("unlitFolly"),
        _ => new("dusk", "Scenery/Arch", "Scenery/Door"),
    };

    private static WingPicture Folly(string palette) => new(palette, "Towers/Battlement", "Modes/FollyPicture");
}
