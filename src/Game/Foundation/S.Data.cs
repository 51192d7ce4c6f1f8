using Drovane.Data;

namespace Drovane.Foundation;

public static partial class S
{
    public static IGameDataLoader<GameData> GameDataLoader => Get<IGameDataLoader<GameData>>();

    public static GameData GameData => Maybe.GameData!;
}
