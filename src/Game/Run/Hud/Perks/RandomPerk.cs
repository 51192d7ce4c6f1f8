using Drovane.Data;
using Drovane.Model.Run;
using Drovane.Run.Combat;
using Drovane.Run.Perks;

namespace Drovane.Run.Hud;

/// <summary>Draws a perk for whoever gets one without being asked.</summary>
internal static class RandomPerk
{
    /// <summary>Null when nothing is left to draw.</summary>
    public static string? Draw(DrovaneCharacter owner, List<string> owned)
    {
        var player = S.PlayerModel;
        var pool = S.GameData.GetLevelUpPerks(player.PlayedWorld, owned, inBuckets: null);
        if (player.CoreGameModel!.IsArenaPvpMatch && FindSuperPerk(owner) is { } super && !owned.Contains(super.Id))
            pool.Add(super);
        pool.RemoveAll(static perk => perk.Weight <= 0);
        return pool.Count == 0 ? null : player.CoreGameModel.GetRandomWeightedPerk(pool).Id;
    }

    private static PerkIdProbabilities? FindSuperPerk(DrovaneCharacter owner)
    {
        var run = S.PlayerModel.CoreGameModel!;
        var (hero, stars, increase) = owner.IsEnemyPlayer
            ? (run.EnemyPlayerCharacter?.CharacterId, run.EnemyPlayerCharacter?.Character?.Stars ?? 0,
                run.EnemyPlayerCharacter?.GetSuperPerkWeightIncrease() ?? 0)
            : (run.CharacterId, S.PlayerModel.CharactersModel.Get(run.CharacterId)?.Stars ?? 0,
                S.PlayerModel.KeepsakesModel?.GetSuperPerkWeightIncrease() ?? 0);
        return HeroSuperPerks.GetId(S.GameData.GetCharacter(hero)?.Perk, stars) is { } id
            ? new PerkIdProbabilities(id, HeroSuperPerks.GetWeight(stars, increase))
            : null;
    }
}
