using Drovane.Kit;

namespace Drovane.Run;

/// <summary>Platforms of a room that set out together.</summary>
public sealed class MovingPlatformActivatorGroup : Definition
{
    [Authored("What it is called by those who let it go.", Required = true)] public string GroupName { get; init; } = "";

    [Authored("The platforms. They wait until then.", Required = true)] public List<MovingPlatform> MovingPlatforms { get; init; } = [];
}

/// <summary>Lets groups of platforms go when somebody names them.</summary>
[Order(-400)]
public sealed class DrovanePlatformManager : Component
{
    public static DrovanePlatformManager? Instance { get; private set; }

    [Authored("The groups of this room.")] public List<MovingPlatformActivatorGroup> PlatformGroups { get; init; } = [];

    public void AuthorizeMovement(string groupName)
    {
        foreach (var group in PlatformGroups)
            if (group.GroupName == groupName)
                foreach (var platform in group.MovingPlatforms)
                    platform.AuthorizeMovement();
    }

    protected override void OnCreated() => Instance = this;

    protected override void OnDestroyed()
    {
        if (Instance == this)
            Instance = null;
    }
}
