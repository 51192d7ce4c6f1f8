namespace Drovane.Screens.Run;

/// <summary>A member of the team after a floor of a castle.</summary>
public sealed record FloorClimber(string Id)
{
    public string Name => CharactersConverters.GetCharacterName(Id);
}
