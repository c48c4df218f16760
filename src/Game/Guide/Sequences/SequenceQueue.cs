namespace HammerHatch.Guide;

/// <summary>
/// What waits to be presented, first in, first out. A head that cannot be shown yet holds the rest, since stories build on each
/// other.
/// </summary>
/// <param name="isKnown">Whether there is anything to show for a task.</param>
public sealed class SequenceQueue(UserSequenceTask record, Func<SequenceTaskArgs, bool> isKnown)
{
    /// <summary>A task that fails this often is given up.</summary>
    public const int MostAttempts = 3;

    private List<SequenceTaskArgs> Tasks => record.listTask ??= [];

    private List<string> Claimed => record.listClaimedOneShotId ??= [];

    public int Count => Tasks.Count;

    public SequenceTaskArgs? Head => Tasks.Count > 0 ? Tasks[0] : null;

    /// <summary>Drops what an older or damaged save left: empty, unknown and repeated tasks.</summary>
    public void Repair()
    {
        List<SequenceTaskArgs> sound = [];
        foreach (SequenceTaskArgs? task in Tasks)
            if (!string.IsNullOrEmpty(task?.id) && Enum.IsDefined(task.type) && Enum.IsDefined(task.phase) && isKnown(task) && !sound.Exists(task.IsSameAs))
            {
                task.contextId ??= "";
                task.oneShotId ??= "";
                task.batchId ??= "";
                sound.Add(task);
            }
        record.listTask = sound;
        Claimed.RemoveAll(string.IsNullOrEmpty);
    }

    public bool Has(SequenceTaskType type, string? id) => Tasks.Exists(task => task.type == type && task.id == id);

    /// <summary>Puts a task at the end; false when it waits already.</summary>
    public bool Add(SequenceTaskArgs task)
    {
        if (Tasks.Exists(task.IsSameAs)) return false;
        Tasks.Add(task);
        return true;
    }

    public bool HasShown(string oneShotId) => Claimed.Contains(oneShotId);

    /// <summary>Puts a task at the end that is shown once in a save's life.</summary>
    public bool AddOneShot(string oneShotId, SequenceTaskArgs task)
    {
        if (string.IsNullOrEmpty(oneShotId) || Claimed.Contains(oneShotId) || Tasks.Exists(waiting => waiting.oneShotId == oneShotId)) return false;
        task.oneShotId = oneShotId;
        return Add(task);
    }

    /// <summary>Puts all tasks of a batch at the end, in its order. False, and nothing changes, for an empty batch or one that waits already.</summary>
    public bool AddBatch(SequenceTaskBatch? batch)
    {
        if (string.IsNullOrEmpty(batch?.BatchId) || batch.Tasks.Count == 0 || Tasks.Exists(task => task.batchId == batch.BatchId)) return false;
        foreach (SequenceTaskArgs task in batch.Tasks)
        {
            task.batchId = batch.BatchId;
            Add(task);
        }
        return true;
    }

    /// <summary>Takes note of how the head was presented; true when the next one may follow at once.</summary>
    public bool Settle(SequenceTaskArgs task, PresentationStatus status)
    {
        switch (status)
        {
            case PresentationStatus.Cancelled:
                return false;
            case PresentationStatus.RetryableFailure when ++task.attempts < MostAttempts:
                return false;
            default:
                Tasks.Remove(task);
                if (task.oneShotId.Length > 0 && !Claimed.Contains(task.oneShotId)) Claimed.Add(task.oneShotId);
                return true;
        }
    }
}
