using Drovane.GameTests.Run.Weapons;
using Drovane.Run.Pawns;

namespace Drovane.GameTests.Run.Abilities;

public sealed class PawnTests
{
    private const string Body = """<BoxCollider/><Health/><Controller Gravity="0"/><DrovaneDamageOnTouch/>""";

    [Theory]
    [InlineData(1000, "0 0 0", "334 333 333")]
    [InlineData(1000, "0 50 0", "278 444 278")]
    [InlineData(1000, "-50", "1000")]
    [InlineData(3, "900 900 900 900", "1 1 1 1")]
    public void Parts_share_the_health_of_the_whole(int health, string multipliers, string expected) =>
        Assert.Equal(expected, string.Join(' ', PawnShares.Divide(health, [.. multipliers.Split(' ').Select(int.Parse)])));

    [Fact]
    public void With_its_last_part_the_whole_dies_and_leaves_others()
    {
        using var range = new ShootingRange();
        Assets.Add("Tests/Egg.xml", $"""<Object Layer="Enemies">{Body}<DrovaneCharacter CharacterType="AI" Id="Target"/></Object>""");
        Assets.Add("Tests/Part.xml", $"""<Object Layer="Enemies">{Body}<DrovanePawnCharacter CharacterType="AI" Id="Target"/></Object>""");
        Assets.Add("Tests/Whole.xml", $"""
            <Object Layer="Invulnerable">{Body}
              <Object Name="Left" At="-3 0"/><Object Name="Right" At="3 0"/>
              <DrovanePawnCharacterManager CharacterType="AI" Id="Target">
                <DrovanePawnCharacterSpawner SpawnPosition="#Left" PawnCharacterPrefab="Tests/Part"/>
                <DrovanePawnCharacterSpawner SpawnPosition="#Right" PawnCharacterPrefab="Tests/Part"/>
              </DrovanePawnCharacterManager>
              <CharacterSpawnOnLastPawnDeath CharacterPrefabs="Tests/Egg"/>
            </Object>
            """);
        range.AddRows("Part", "Egg");
        var whole = Assets.Template("Tests/Whole")!.Copy(at: new Vector2(-10f, 8f)).Require<DrovanePawnCharacterManager>();
        range.Step(20);
        Assert.Equal(2, range.Room.Enemies.Count);
        var health = whole.Health!;
        Assert.Equal(health.MaximumHealth, whole.PawnCharacters.Sum(part => part.Health!.MaximumHealth));

        whole.PawnCharacters[0].Health!.Kill();
        Assert.Equal(health.MaximumHealth / 2, health.CurrentHealth);
        whole.PawnCharacters[1].Health!.Kill();
        range.Step(2);
        Assert.Equal(0, health.CurrentHealth);
        var egg = Assert.Single(range.Room.Enemies);
        Assert.Equal("Egg", egg.Id);
        Assert.Equal(-7f, egg.Position.X, 0.51f);
    }
}
