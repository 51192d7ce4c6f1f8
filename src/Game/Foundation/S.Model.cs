using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.Persistence;

namespace Drovane.Foundation;

public static partial class S
{
    public static IModelCommandManager ModelCommandManager => Get<IModelCommandManager>();

    public static IPlayerModelManager PlayerModelManager => Get<IPlayerModelManager>();

    /// <summary>Null when the player is kept on this device only.</summary>
    public static PlayerModelManagerNakama? PlayerModelManagerNakama =>
        ServiceLocator.Get<IPlayerModelManager>() as PlayerModelManagerNakama;

    public static PlayerWalletService PlayerWalletService => Get<PlayerWalletService>();

    public static PlayerModel PlayerModel => Maybe.PlayerModel!;
}
