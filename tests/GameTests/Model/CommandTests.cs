using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Commands;

namespace Drovane.GameTests.Model;

public sealed class CommandTests : IDisposable
{
    private readonly TestPlayer _player = new();
    private readonly ModelCommandManagerOffline _manager = new();
    private int _refreshed;

    public CommandTests() => _manager.BindersOutdated += () => _refreshed++;

    public void Dispose() => _player.Dispose();

    [Theory]
    [InlineData(ModelCommandErrorType.Ok, true, false, 1, 1, 1)]
    [InlineData(ModelCommandErrorType.NotEnoughCurrency, true, false, 0, 1, 1)]
    [InlineData(ModelCommandErrorType.Ok, false, true, 1, 0, 0)]
    public void Every_command_is_counted_saved_and_shown(
        ModelCommandErrorType result, bool updateUi, bool fast, int count, int saves, int refreshed)
    {
        Assert.Equal(result, _manager.Execute(new TestCommand(() => result), updateUiBinders: updateUi, fastExecute: fast));
        Assert.Equal((count, saves, refreshed), (_player.Model.CommandCount, _player.Saves, _refreshed));
    }

    [Fact]
    public void No_command_does_nothing()
    {
        Assert.Equal(ModelCommandErrorType.Error, _manager.Execute(null, isCritical: true));
        Assert.Equal((0, 0, 0), (_player.Model.CommandCount, _player.Saves, _refreshed));
    }

    [Fact]
    public void A_command_may_put_another_player_in_place()
    {
        var before = _player.Model;
        _manager.Execute(new TestCommand(() =>
        {
            _player.Model = new PlayerModel();
            return ModelCommandErrorType.Ok;
        }));
        Assert.Equal((0, 1), (before.CommandCount, _player.Model.CommandCount));
    }

    [Fact]
    public void Promo_codes_work_once_and_in_time()
    {
        _player.GameData.LiveEvents.Add(new LiveEventData { Id = "Secret", PromoCode = "OpenSesame" });
        _player.GameData.PromoCodes.AddRange(
        [
            new PromoCodeData { Id = "Soup", StartTime = "2026-01-01T00:00:00Z", Duration = "1d", Reward = "Soft:50" },
            new PromoCodeData { Id = "Cold", StartTime = "2025-01-01T00:00:00Z", Duration = "1d", Reward = "Soft:50" },
        ]);
        foreach (var (code, result) in new[]
        {
            ("soup", ModelCommandErrorType.Ok), ("soup", ModelCommandErrorType.Error), ("cold", ModelCommandErrorType.Error),
            ("nonsense", ModelCommandErrorType.Error), ("opensesame", ModelCommandErrorType.Ok),
        })
            Assert.Equal(result, new ClaimPromoCodeCommand(code).Execute());
        Assert.Equal(50, _player.Model.CurrencyInventory.SoftAmount);
        Assert.Equal(["soup", "opensesame"], _player.Model.PromoCodesModel.Received);
    }

    [Fact]
    public void Names_change_only_while_that_is_allowed()
    {
        _player.GameData.Features.Add(new FeaturesData { Id = "RenamePlayer", Enabled = false });
        Assert.Equal(ModelCommandErrorType.Ok, new SetPlayerNameCommand("Pyle").Execute());
        Assert.Equal(ModelCommandErrorType.Error, new SetPlayerNameCommand("Other").Execute());
        Assert.Equal("Pyle", _player.Model.PlayerName);
    }

    [Fact]
    public void A_level_pays_once()
    {
        _player.GameData.PlayerLevels.Add(new PlayerLevelsData { Level = 2, Rewards = "Hard:5" });
        _player.Model.PlayerLevelModel.CanCollectRewardForLevels = [2];
        var command = new CollectLevelUpCommand { Level = 2 };
        Assert.Equal((ModelCommandErrorType.Ok, ModelCommandErrorType.Error), (command.Execute(), command.Execute()));
        Assert.Equal(5, _player.Model.CurrencyInventory.HardAmount);
    }

    [Fact]
    public void A_welcome_gift_counts_and_stamps_the_time()
    {
        Assert.Equal(ModelCommandErrorType.Error, new ClaimWelcomeBackGift("").Execute());
        Assert.NotEqual(0, _player.Model.LastTimePlayed);
        Assert.Equal(ModelCommandErrorType.Ok, new ClaimWelcomeBackGift(" Soft:5;Hard:1 ").Execute());
        Assert.Equal((5, 1, 1), (_player.Model.CurrencyInventory.SoftAmount, _player.Model.CurrencyInventory.HardAmount,
            _player.Model.BlackboardModel.GetCounter("WelcomeBack")));
    }

    [Theory]
    [InlineData(6, false)]
    [InlineData(8, true)]
    public void A_gift_for_a_return_still_waits_when_the_player_leaves_before_he_has_it(int daysAway, bool isDue)
    {
        _player.Config("WelcomeBackGift.Time", "7d");
        new GoToPauseCommand().Execute();
        _player.Clock.UtcNow += TimeSpan.FromDays(daysAway);
        new GoToPauseCommand().Execute();
        Assert.Equal(isDue, ClaimWelcomeBackGift.IsDue);

        new ClaimWelcomeBackGift("Soft:5").Execute();
        Assert.False(ClaimWelcomeBackGift.IsDue);
    }

    [Theory]
    [InlineData(true, 2, 3, true)]
    [InlineData(true, 3, 3, false)]
    [InlineData(false, 3, 3, true)]
    public void New_terms_must_be_accepted(bool accepted, int version, int current, bool expected)
    {
        _player.Config("Legal.TermsVersion", current);
        (_player.Model.TermsAccepted, _player.Model.TermsAcceptedVersion) = (accepted, version);
        Assert.Equal(expected, LegalHelpers.NeedsToAcceptTerms(_player.Model));
        new AcceptTermsCommand().Execute();
        Assert.False(LegalHelpers.NeedsToAcceptTerms(_player.Model));
    }

    private sealed class TestCommand(Func<ModelCommandErrorType> execute) : IModelCommand
    {
        public ModelCommandErrorType Execute() => execute();
    }
}
