using Drovane.Screens.Heroes;

namespace Drovane.Screens.Equipment;

/// <summary>Who or what a magic item would be used on, for those who don't know every face.</summary>
public sealed record MagicTargetFacts(Sprite? Picture, string Name, string Kind)
{
    public Sprite? Emblem { get; init; }
    public Sprite? TierSprite { get; init; }

    /// <summary>For somebody who isn't the player's yet: how many pieces there are of how many.</summary>
    public string? Pieces { get; init; }

    public float PiecesProgress { get; init; }

    /// <summary>What somebody can do.</summary>
    public PerkFacts? Trick { get; init; }

    /// <summary>What a thing is good for.</summary>
    public string? About { get; init; }

    public static MagicTargetFacts Of(StarredItemViewModel somebody) =>
        new(somebody.Art, somebody.Name, CharactersConverters.GetElementalName(somebody.Element))
        {
            Emblem = CharactersConverters.GetElementalIcon(somebody.Element) ?? Assets.Get<Sprite>("Glyphs/Paw"),
            TierSprite = somebody.TierSprite,
            Pieces = somebody.ShardsText,
            PiecesProgress = somebody.ShardsProgress,
            Trick = PerkFacts.Of(somebody),
        };

    public static MagicTargetFacts Of(EquipmentItemViewModel piece) =>
        new(piece.LargeIcon, piece.Name, EquipmentConverters.GetEquipmentRarity(piece.Equipment.Rarity))
        {
            TierSprite = piece.TierSprite,
            About = EquipmentConverters.GetEquipmentDescription(piece.Equipment.Id),
        };
}
