namespace Drovane.Foundation;

/// <summary>Registers the service on its object, under the service's own class, for as long as both are switched on.</summary>
[Order(-1000)]
public sealed class ServiceAutoRegister : Component
{
    [Authored("Takes the place of a service that is already there.")] public bool ReplaceIfExists { get; init; } = true;
    [Authored("Destroys the object when such a service is already there.")] public bool DeleteObjectIfExists { get; init; }

    private IService? _service;

    protected override void OnEnabled()
    {
        _service = Get<IService>();
        if (_service is null)
            Log.Error($"ServiceAutoRegister: there is no service on '{Object.Name}'");
        else if (DeleteObjectIfExists && ServiceLocator.HasService(_service.GetType()))
            Object.Destroy();
        else
            ServiceLocator.Register(() => _service, _service.GetType(), ReplaceIfExists);
    }

    protected override void OnDisabled()
    {
        // By now another scene may have registered a service of the same class.
        if (_service is not null && ServiceLocator.Get(_service.GetType()) == _service)
            ServiceLocator.Remove(_service.GetType());
    }
}
