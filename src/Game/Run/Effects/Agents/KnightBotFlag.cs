using Drovane.Model.Run;

namespace Drovane.Run.Effects;

/// <summary>The four places for banners that a pet carries.</summary>
public sealed class KnightBotFlag : Component
{
    [Authored("One drawing for each place.")] public List<Drawable> FlagElements { get; init; } = [];

    [Authored("The colour of each kind of banner.")] public List<FlagElement> Banners { get; init; } = [];

    public void ClearFlags()
    {
        foreach (var flag in FlagElements)
            flag.Color = Color.Clear;
    }

    /// <summary>A kind without a colour leaves the place as it is.</summary>
    public void SetBannerColor(int slot, BannerType type)
    {
        foreach (var banner in Banners)
        {
            if (banner.Type != type)
                continue;

            FlagElements[slot].Color = banner.Color;
            return;
        }
    }
}

public sealed class FlagElement : Definition
{
    [Authored("Which banner.")] public BannerType Type { get; init; }

    [Authored("Its colour.")] public Color Color { get; init; }
}
