using Drovane.Data;
using Drovane.Model.LiveOps;

namespace Drovane.GameTests.Model.Progression;

/// <summary>What players are given lands where it belongs, and what nobody needs becomes something else.</summary>
public sealed class ShardTests : IDisposable
{
    private readonly SmallCollection _player = new();

    public void Dispose() => _player.Dispose();

    [Fact]
    public void Everything_given_is_kept()
    {
        _player.AddHero("Coal", ElementalTypes.Fire);
        _player.Data.PetCharacters.Add(new() { Id = "Cat" });
        _player.Data.Keepsakes.Add(new() { Id = "Joker" });
        _player.Give(("Coal", 1), ("Cat", 1), ("Joker", 1), ("Gown", 3), ("ComponentGown", 4), ("ChLvlUpCurIce", 5), ("Skin/Coal/Chef", 6),
            ("Unknown", 7));

        var model = _player.Model;
        Assert.NotNull(model.CharactersModel.Get("Coal")?.SkillTreeModel);
        Assert.True(model.PetCharactersModel.HasUnlocked("Cat") && model.KeepsakesModel.HasUnlocked("Joker"));
        Assert.Equal([1, 2, 3], model.EquipmentModel.EquipmentItems.Select(item => item.Uid));
        Assert.Equal((4, 5, 6), (_player.Have("ComponentGown"), _player.Have("ChLvlUpCurIce"),
            model.SkinsModel.GetShardsOwned("Coal", "Chef")));
    }

    [Theory]
    [InlineData(0, 10, 0, 10, 0)]
    [InlineData(150, 10, 0, 150, 30)]       // all stars are paid for already
    [InlineData(150, 4, 0, 150, 12)]
    public void Surplus_shards_become_rings(int held, int found, int superShards, int left, int rings)
    {
        _player.Services.Config("ChanceToGetGetSuperShard", 0);
        _player.Give(("ShardPlayer", held));
        _player.Hero.NumberConvertedShards = 5;
        var reward = Open($"ShardPlayer:{found}");

        Assert.Equal((left, rings), (_player.Have("ShardPlayer"), _player.Have("Ring")));
        Assert.Equal(held == 0 ? 5 : (5 + found) % 10, _player.Hero.NumberConvertedShards);
        Assert.Equal(superShards + (rings > 0 ? (5 + found) / 10 : 0), _player.Have("SuperShardPlayer"));
        Assert.Equal(rings > 0, reward.ConvertRewardReason?.Contains("Wick") == true);
    }

    [Theory]
    [InlineData(0, 10, 1)]
    [InlineData(9, 3, 1)]
    public void Shards_drawn_one_by_one_and_given_later_add_up(int counted, int found, int superShards)
    {
        _player.Services.Config("ChanceToGetGetSuperShard", 0);
        _player.Hero.Stars = 5;
        _player.Hero.NumberConvertedShards = counted;
        var drawn = Enumerable.Range(0, found).Select(_ => _player.Model.GachaModel.GetGachaRewards("ShardPlayer:1")).ToList();
        drawn.ForEach(rewards => _player.Model.AddRewards(rewards));
        Assert.Equal((superShards, (counted + found) % 10), (_player.Have("SuperShardPlayer"), _player.Hero.NumberConvertedShards));
    }

    [Fact]
    public void Luck_makes_a_super_shard_of_any()
    {
        _player.Services.Config("ChanceToGetGetSuperShard", 100);
        _player.Hero.Stars = 5;
        Assert.Equal("LuckVfx3", Open("ShardPlayer:6").ConvertToRewards!.Rewards[1].Vfx);
        Assert.Equal(6, _player.Have("SuperShardPlayer"));
    }

    [Theory]
    [InlineData("CharacterShard", "ShardCoal ShardIgnus ShardPlayer ShardShiver")]
    [InlineData("CharacterShardUnlocked", "ShardPlayer")]
    [InlineData("CharacterShardAll", "ShardCoal ShardIgnus ShardPlayer ShardHell ShardPolly ShardShiver")]
    [InlineData("CharacterShardFire", "ShardCoal ShardIgnus ShardPlayer")]
    [InlineData("CharacterShardAllFire", "ShardCoal ShardHell ShardIgnus ShardPlayer")]
    [InlineData("CharacterShardSoup", "CharacterShardSoup")]
    [InlineData("PetShardUnlocked", "PetShardDog")]
    [InlineData("PetShardDog", "PetShardDog")]
    public void Random_shards_are_of_somebody_who_may_come(string id, string expected)
    {
        _player.AddHero("Coal", ElementalTypes.Fire);
        _player.AddHero("Ignus", ElementalTypes.Fire);
        _player.AddHero("Hell", ElementalTypes.Fire, onlyInBanners: true);
        _player.AddHero("Polly", ElementalTypes.Magic, onlyIfOwned: true);
        _player.AddHero("Shiver", ElementalTypes.Ice);
        _player.Services.Box("Box", id, 1);
        var drawn = Enumerable.Range(0, 200).SelectMany(_ => _player.Model.GachaModel.GetGachaRewards("Box")!.Rewards)
            .Select(reward => reward.Id);
        Assert.Equal(expected.Split(' ').Order(), drawn.Distinct().Order());
        Assert.Equal(id, Assert.Single(_player.Model.GachaModel.GetGachaRewards("Box", GenerationType.DropOdds)!.Rewards).Id);
    }

    [Fact]
    public void A_player_without_pets_may_get_prints_of_any()
    {
        _player.Model.PetCharactersModel.Items.Clear();
        Open("PetShardUnlocked:3");
        Assert.Equal(3, _player.Have("PetShardDog"));
    }

    private Drovane.Model.Rewards.RewardItemModel Open(string rewards)
    {
        var list = _player.Model.GachaModel.GetGachaRewards(rewards)!;
        _player.Model.AddRewards(list);
        return list.Rewards[0];
    }
}
