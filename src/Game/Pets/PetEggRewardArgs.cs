namespace HammerHatch.Pets;

/// <summary>Eggs, as a reward. The pet system grants them.</summary>
public sealed class PetEggRewardArgs
{
    public PetEggRewardArgs()
    {
    }

    public PetEggRewardArgs(string eggId, int count)
    {
        this.eggId = eggId;
        this.count = Math.Max(0, count);
    }

    public string eggId { get; set; } = "";

    public int count { get; set; }
}
