using Drovane.Data;
using Drovane.GameTests.Model;
using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Screens.Catalogue;
using Drovane.Screens.Run;
using Drovane.Screens.TopBar;

namespace Drovane.GameTests.Views;

/// <summary>Whole screens with the shipped tables and a real player, steered by keys.</summary>
public sealed class RealScreenTests : IDisposable
{
    private readonly TestScreens _screens = new();
    private readonly TestPlayer _player = new(SheetDocument.Read<GameData>(name => Assets.Text($"GameData/{name}")));

    public RealScreenTests()
    {
        _screens.Add<IPlayerPrefs>(new ConcurrentPlayerPrefs());
        S.PlayerPrefs.SetString("Language", "en-US");
        var texts = new Localization(new LocalizationProviderResources(), new LocalizationReaderPo());
        texts.InitializeWithLocalData();
        _screens.Add<ILocalization>(texts);
        var commands = new ModelCommandManagerOffline();
        commands.BindersOutdated += UiBinder.UpdateAllBinders;
        _screens.Add<IModelCommandManager>(commands);
        Time.Clock = _screens.World.Clock;
        _player.Model.InitializeNewPlayerModel();
        AndroidBackButtonManager.Create();
    }

    public void Dispose()
    {
        _screens.Dispose();
        _player.Dispose();
    }

    [Fact]
    public void The_catalogue_is_read_by_keys_alone()
    {
        Press(Key.Down);
        var view = _screens.Manager.Open<CataloguePerksView>(new CataloguePerksViewModel())!;
        _screens.World.Run(0.5);
        Assert.Equal("Perks", S.ViewManager.Get<MenuTopBarView>()!.Context!.Title);
        var first = view.Context!.Selected!;

        Press(Key.Down, Key.Down, Key.Enter);
        Assert.NotEqual(first, view.Context.Selected);
        var shown = view.Object.Child("Sheet/Details/Column/Title")!.Require<Label>();
        Assert.Equal(view.Context.Selected!.Name, shown.Text);

        Press(Key.Escape);
        _screens.World.Run(0.5);
        Assert.False(view.IsOpen);
    }

    [Theory]
    [InlineData(500, true)]     // Enter presses the main button at once
    [InlineData(0, false)]
    public void A_fallen_hero_gets_up_again_for_gems(int gems, bool isContinued)
    {
        Press(Key.Down);
        _player.Model.CurrencyInventory.AddItem(nameof(CurrencyType.Hard), gems, canOverflowSoftLimit: true);
        var answer = ContinueGameView.OfferAsync();
        _screens.World.Run(0.5);
        Press(Key.Enter);
        _screens.World.Run(1);
        Assert.Equal(isContinued, answer.IsCompleted);
        Assert.Equal(isContinued, _screens.World.Await(answer, seconds: 8));
        Assert.Equal(isContinued, _player.Model.CurrencyInventory.HardAmount < gems);
    }

    [Fact]
    public void A_message_is_told_once_and_its_answer_counts_once()
    {
        var answers = 0;
        var popup = NotificationViewHelpers.OpenGenericError("Error.Network", () => answers++)!;
        _screens.World.Run(0.5);
        Assert.Equal("OK", popup.Object.Child("Window/Buttons/MainButton/Text")!.Require<Label>().Shown);
        popup.OnButtonClick();
        popup.OnButtonClick();
        _screens.World.Run(0.5);
        Assert.Equal((1, false), (answers, popup.IsOpen));
    }

    private void Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            _screens.World.Input.Press(key);
            _screens.World.Step(5);
        }
    }
}
