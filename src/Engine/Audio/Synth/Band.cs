namespace HammerHatch.Engine.Audio.Synth;

/// <summary>Plays a score: gives each note to its instrument and mixes them in one room.</summary>
internal static class Band
{
    public static StereoMix Play(MusicRecipe recipe, Score score, RecipeRenderer instruments, Scratch scratch)
    {
        double beat = 60.0 / recipe.Tempo * LayerRenderer.Rate;
        var mix = new StereoMix(scratch, recipe.Loop ? (int)(score.Beats * beat) : 0);
        foreach (var (name, seat) in recipe.Band)
        {
            var notes = score.Notes.Where(note => note.Player == name).ToList();
            if (notes.Count > 0) Play(recipe, name, seat, notes, beat, instruments, mix, scratch);
        }
        Reverb.Apply(mix, recipe.Room);
        return mix;
    }

    private static void Play(MusicRecipe recipe, string name, Seat seat, List<Note> notes, double beat, RecipeRenderer instruments, StereoMix mix, Scratch scratch)
    {
        // Each note is made once, those of ringing instruments twice, and then only mixed.
        var made = new Dictionary<(int Midi, int GateMs, int Take), InstrumentNote>();
        var dice = new Dice((uint)name.Length * 31 + name[0]);
        bool rings = instruments.Rings(seat.Sound);
        float gain = Decibel.ToGain(seat.Gain), room = Decibel.ToGain(seat.Room);
        double before = -1;
        int row = 0, count = 0;
        foreach (var note in notes)
        {
            row = note.Start == before ? row + 1 : 0;
            before = note.Start;
            int gate = rings ? 0 : (int)Math.Round(note.Beats * seat.Length * 60000 / recipe.Tempo / 20) * 20;
            var key = (note.Midi, gate, rings ? count++ % 2 : 0);
            if (!made.TryGetValue(key, out var sound))
                made[key] = sound = instruments.Note(seat.Sound, note.Midi, gate, (uint)count, scratch);

            // Hands are not machines: a few ms and a dB either way, the first beat a little stronger.
            double swing = Math.Abs(note.Start % 1 - .5) < .01 ? recipe.Swing / 2 : 0;
            int at = Math.Max(0, (int)((note.Start + swing) * beat + (dice.Both() * 4 + row * seat.Strum) * LayerRenderer.PerMs));
            float hit = gain * sound.Level * Decibel.ToGain(note.Db + dice.Both() + (note.Start % recipe.Beats == 0 ? 1 : 0));
            mix.Add(sound.Mix, at, hit * MathF.Min(1, 1 - seat.Pan), hit * MathF.Min(1, 1 + seat.Pan), hit * room);
        }
        foreach (var sound in made.Values) sound.Mix.Dispose();
    }
}
