using Drovane.GameTests.Data;
using Drovane.GameTests.Model;
using Drovane.Run.Rooms;

namespace Drovane.GameTests.Run.Rooms;

public sealed class DropLookTests : IDisposable
{
    private readonly TestPlayer _player = new(ShippedDataTests.Shipped);
    private readonly Headless _world = new();

    public DropLookTests() => _player.AddTexts();

    public void Dispose()
    {
        _world.Dispose();
        _player.Dispose();
    }

    [Theory]
    [InlineData("Soft", "")]
    [InlineData("PetMedal", "Rosette")]
    [InlineData("ShardCoal", "Portrait piece: Scuttle × 3")]
    [InlineData("PetShardDog", "Paw print: Button × 3")]
    [InlineData("ChLvlUpCurFire", "Fire tea × 3")]
    [InlineData("ChLvlUpCurRainbow", "House blend × 3")]
    [InlineData("ComponentRainbow", "Any-fit part × 3")]
    [InlineData("ComponentWeaponUzi", "Spare part: Sprinkler × 3")]
    [InlineData("WeaponUzi", "Sprinkler (Rare)")]
    [InlineData("Skin/Player/Pyle", "Outfit: Wick, Recruit")]
    public void What_lies_about_has_a_picture_and_says_what_it_is(string itemId, string text)
    {
        var look = DropLook.Of(itemId, rarity: 2, amount: 3);
        Assert.NotNull(look.Icon);
        Assert.Equal(text, look.Text);
    }
}
