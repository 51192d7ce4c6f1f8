using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.GameTests.Run.Ai;

/// <summary>A crowd that wants to attack all at once has to take turns.</summary>
public sealed class TurnTests : IDisposable
{
    private readonly AiRoom _room = new();

    public void Dispose() => _room.Dispose();

    [Theory]
    [InlineData("EnemyBeetle", 0.5f, 2, "Paw", "Charge")]
    [InlineData("EnemyCactus", 0.65f, 1, "Hop", "Hop")]
    [InlineData("EnemyTray", 0.6f, 1, "Push", "Slide")]
    [InlineData("EnemySpitter", 0.7f, 2, "Announce", "Spit")]
    [InlineData("EnemyDarkGrunt", 0.7f, 2, "Kneel", "Fire")]
    [InlineData("EnemyPortrait", 4f, 2, "Aim", "Fire")]
    [InlineData("EnemyScoop", 0.8f, 2, "Scoop", "Roll")]
    public void Attack_one_after_the_other_and_the_fallen_give_up_their_turn(string id, float y, int most, string warning, string blow)
    {
        var hero = _room.AddHero(0f, 0.65f);
        var crowd = Enumerable.Range(0, 5).Select(i => _room.Add(id, -9f + i * 4.2f, y)).ToList();
        bool IsAttacking(DrovaneCharacter one) =>
            one.Object.Active && (one.Brain!.CurrentState?.Name == warning || one.Brain.CurrentState?.Name == blow);
        for (var fallen = 0; fallen < 4; fallen++)
        {
            _room.World.Until(() => crowd.Exists(IsAttacking), 10d);
            crowd.Find(IsAttacking)!.Health!.Kill();
            for (var i = 0; i < 240; i++)
            {
                _room.World.Step();
                hero.Health!.CurrentHealth = hero.Health.MaximumHealth;
                Assert.InRange(crowd.Count(IsAttacking), 0, most);
            }
        }
        _room.World.Until(() => crowd.Exists(IsAttacking), 10d);
    }

    [Theory]
    [InlineData("EnemyBeetle", "Charge")]
    [InlineData("EnemyTray", "Charge")]
    [InlineData("EnemySoap", "Charge")]
    [InlineData("EnemyIron", "Charge")]
    [InlineData("CoalGrub", "Charge")]
    [InlineData("EnemyDish", "Shoot")]
    [InlineData("EnemyDarkGrunt", "Shoot")]
    [InlineData("HouseDoor", "Charge")]
    public void Who_waits_for_a_turn_walks_on(string id, string turn)
    {
        _room.AddHero(2f, 0.65f);
        _room.Manager.Blackboard.IncreaseCounter(turn, 9);
        var one = _room.Add(id, -4f, 1f);
        _room.Run(3f);
        var way = 0f;
        for (var (i, x) = (0, one.Position.X); i < 120; i++, x = one.Position.X)
        {
            _room.World.Step();
            way += MathF.Abs(one.Position.X - x);
        }
        Assert.True(way > 1.7f * one.Require<HorizontalMovement>().MovementSpeed, $"{way} in two seconds");
    }
}
