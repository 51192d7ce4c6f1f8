namespace Drovane.Screens.Run;

/// <summary>A member of the team after a floor of a castle.</summary>
public sealed record FloorClimber(string Id, bool HasFallen)
{
    public string Name => CharactersConverters.GetCharacterName(Id);

    public Sprite? Art => Assets.Get<Sprite>(S.GameData.GetCharacter(Id)?.AssetAddress ?? "Heroes/Player");
}
