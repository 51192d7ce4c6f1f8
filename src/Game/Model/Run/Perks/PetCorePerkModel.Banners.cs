using Newtonsoft.Json;

namespace Drovane.Model.Run;

// A pet with banners plants one in every room. Which one comes first changes from room to room.
public sealed partial class PetCorePerkModel
{
    private const int NoRoom = -1;

    /// <summary>In the order of this room.</summary>
    public List<BannerType>? UnlockedBanners { get; set; }

    /// <summary>Two banners count at once.</summary>
    public bool IsMasterBanneret { get; set; }

    /// <summary>The room in which banners were last shuffled; -1 for none.</summary>
    [AlwaysWrite] public int BannerInitRoomNumber { get; set; } = NoRoom;

    [JsonIgnore] public bool HasUnlockedKnightBotBanners => UnlockedBanners is { Count: > 0 };

    public void AddKnightBotPerkBanner(string? perkId)
    {
        BannerType? banner = perkId switch
        {
            "RedBanner" => BannerType.Red,
            "GreenBanner" => BannerType.Green,
            "BlueBanner" => BannerType.Blue,
            "WhiteBanner" => BannerType.White,
            _ => null,
        };
        if (banner is { } unlocked)
            (UnlockedBanners ??= []).Add(unlocked);
    }

    public void ShuffleKnightBotBanners(int roomNumber)
    {
        if (UnlockedBanners is null or { Count: 1 } || roomNumber == BannerInitRoomNumber)
            return;

        Rng.Shuffle(UnlockedBanners);
        BannerInitRoomNumber = roomNumber;
    }

    /// <summary>Whether the banner counts in this room.</summary>
    public bool IsBannerActive(BannerType banner) => UnlockedBanners is [var first, ..] unlocked
        && (first == banner || (IsMasterBanneret && unlocked is [_, var second, ..] && second == banner));
}
