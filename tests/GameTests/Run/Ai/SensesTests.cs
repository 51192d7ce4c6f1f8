using Drovane.Run.Ai;

namespace Drovane.GameTests.Run.Ai;

/// <summary>Whom staff notice.</summary>
public sealed class SensesTests : IDisposable
{
    private readonly AiRoom _room = new();

    public void Dispose() => _room.Dispose();

    [Theory]
    [InlineData("""AIDecisionDetectTargetRadius Radius="6" """, 5f, true)]
    [InlineData("""AIDecisionDetectTargetRadius Radius="3" """, 5f, false)]
    [InlineData("""AIDecisionDetectLineOfSight DetectionDistance="9" ObstaclesLayer="Platforms" """, 5f, true)]
    [InlineData("""AIDecisionDetectLineOfSight DetectionDistance="9" ObstaclesLayer="Platforms" """, -5f, false)]
    [InlineData("""AIDecisionDetectTargetLine DetectionDistance="9" ObstaclesLayer="Platforms" """, 5f, true)]
    [InlineData("""AIDecisionDetectTargetLine DetectionDistance="9" ObstaclesLayer="Platforms" DetectionDirection="Back" """, 5f, false)]
    [InlineData("""AIDecisionDetectTargetLine DetectionDistance="9" DetectionDirection="Both" """, -5f, true)]
    [InlineData("""AIDecisionDetectTargetLine DetectionDistance="9" ObstaclesLayer="Platforms" DetectionDirection="Both" """, -5f, false)]
    [InlineData("""AIDecisionDetectTargetLine DetectionDistance="9" DetectMethod="WideRay" RayWidth="3" """, 5f, true)]
    public void Sees_whom_its_senses_reach(string sense, float x, bool isSeen)
    {
        AiRoom.Block(-3f, 0f, 0.5f, 5f);
        var target = AiRoom.Dummy(x);
        var brain = Watcher(sense);
        _room.World.Step(3);
        Assert.Equal(isSeen, brain.CurrentState?.Name == "Seen");
        Assert.Equal(isSeen ? target : null, brain.Target);
    }

    [Fact]
    public void Takes_everybody_in_turn_nearest_first()
    {
        var others = new[] { AiRoom.Dummy(2f), AiRoom.Dummy(-4f), AiRoom.Dummy(6f) };
        var brain = AiRoom.Fighter("", """
            <AIState Name="A"><AITransition><AIDecisionDetectRadiusUniqueTarget Radius="9" TargetLayer="Player"/></AITransition></AIState>
            """);
        var taken = "";
        for (var i = 0; i < 8; i++)
        {
            _room.World.Step();
            taken += Array.IndexOf(others, brain.Target);
        }
        Assert.Contains("0120012", taken);
    }

    [Theory]
    [InlineData("Above", 4f, true)]
    [InlineData("Above", 0.5f, false)]
    [InlineData("Below", 0.5f, false)]
    [InlineData("Front", 4f, false)]
    public void Knows_where_its_target_is(string where, float y, bool expected)
    {
        var brain = AiRoom.Fighter("", $"""
            <AIState Name="A">
              <AITransition To="Yes"><AIDecisionTargetPlacement PlacementType="{where}" IsPlayerTarget="false"/></AITransition></AIState>
            <AIState Name="Yes"/>
            """);
        brain.Target = AiRoom.Dummy(1f, y);
        _room.World.Step(3);
        Assert.Equal(expected, brain.CurrentState?.Name == "Yes");
    }

    [Theory]
    [InlineData("Platforms", false)]
    [InlineData("OneWayPlatforms", true)]
    public void Falls_only_through_planks(string ground, bool expected)
    {
        AiRoom.Block(-2f, 4f, 4f, 0.5f, ground);
        var brain = AiRoom.Fighter("", """
            <AIState Name="A"><AITransition To="Yes"><AIDecisionCanJump JumpDirectionType="Below"/></AITransition></AIState>
            <AIState Name="Yes"/>
            """, 0f, 5f);
        _room.World.Step(3);
        Assert.Equal(expected, brain.CurrentState?.Name == "Yes");
    }

    private static AIBrain Watcher(string sense) => AiRoom.Fighter("", $"""
        <AIState Name="A"><AITransition To="Seen"><{sense} TargetLayer="Player"/></AITransition></AIState>
        <AIState Name="Seen"/>
        """);
}
