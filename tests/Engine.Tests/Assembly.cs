// The engine's doors are process-wide, so scene tests run one after the other.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
