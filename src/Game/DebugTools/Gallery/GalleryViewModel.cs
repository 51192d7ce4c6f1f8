using Drovane.Screens.Catalogue;
using Drovane.Screens.Effects;
using Drovane.Screens.Run;

namespace Drovane.DebugTools;

/// <summary>Sample values for the gallery, and buttons that change them.</summary>
public sealed class GalleryViewModel : ViewModelBase
{
    private const int ManyLines = 1000;

    public int Coins { get; private set; } = 12_450;

    public int Level { get; private set; } = 7;

    public float Progress { get; private set; } = 0.62f;

    public int News { get; private set; } = 3;

    public long TimeLeft { get; } = 90_000;

    public IReadOnlyList<string> Sizes { get; } = ["Small", "Medium", "Large"];

    public IReadOnlyList<GalleryLine> Lines { get; } = [.. Enumerable.Range(1, ManyLines).Select(number => new GalleryLine(number))];

    public IReadOnlyList<GalleryCard> Cards { get; } =
    [
        new("Common", "common", "CardBullet"), new("Fine", "fine", "CardBoot"), new("Rare", "rare", "CardShield"),
        new("Epic", "epic", "CardStar"), new("Legendary", "legendary", "CardCrown"),
    ];

    public void Earn()
    {
        Coins += 1_250;
        if (Ui.Selected is { } button && S.FlyToUiManager is FlyToUiManager flights)
        {
            flights.FlyCurrencyToHud(button, "Soft", 1_250, currenciesAlreadyAddedToWallet: false);
            flights.AddFloatingTextToUi("+1 250", button);
        }
        News++;
        Progress += 0.3f;
        if (Progress >= 1f)
            (Progress, Level) = (Progress - 1f, Level + 1);
        UiBinder.UpdateAllBinders();
    }

    public void Pay()
    {
        Coins = Math.Max(0, Coins - 5_000);
        (News, Progress) = (0, 0.1f);
        UiBinder.UpdateAllBinders();
    }

    public void Tell() => NotificationViewHelpers.OpenGenericError();

    public void Ask() => ConfirmationViewHelpers.Open("Popup.Error.Title", "Error.Network", "Button.Yes", "Button.No", Tell);

    public void OpenCatalogue() => S.ViewManager.Open<CatalogueView>(new CatalogueViewModel());

    public void OpenOffer() => S.ViewManager.Open<ContinueGameView>(new ContinueGameViewModel());
}

/// <summary>One of many lines.</summary>
public sealed class GalleryLine(int number)
{
    public string Name { get; } = $"Guest {number}";

    public int Points { get; } = 1_000_000 / number;

    public bool IsNew { get; } = number % 7 == 0;
}

public sealed record GalleryCard(string Name, string Rarity, string Icon);
