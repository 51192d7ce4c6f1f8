// Static classes hold the one running world and the one set of services.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
