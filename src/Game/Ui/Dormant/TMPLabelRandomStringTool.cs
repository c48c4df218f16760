/*
 * Overwrites the letters of a label with random ones in passes, and leaves the last random text
 * standing rather than the first one. OnCreate takes the text apart once; each show calls
 * ResetPlayState, which starts a routine that begins a tween for each pass. The tween's updates
 * set the pace of the changes, and its end writes the final text.
 */
using System.Text.RegularExpressions;
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

/// <summary>Keeps the letters and digits of a label tumbling. Everything between them stays.</summary>
public class TMPLabelRandomStringTool : Component
{
    private const string RoutineName = "DelayStartHotTween";

    /// <summary>
    /// One flag for each character of _charLabOrigi, at the same index: with the default pattern,
    /// A-7 gives true, false, true.
    /// </summary>
    private readonly List<bool> CurSuiJiList = [];
    private char[] _charLabOrigi = [];
    private string _curRandomValue = "";
    /// <summary>
    /// Tween updates since the last change: with ChangeStrJianGeZhen at 3 each third update changes
    /// the text, with 0 each one does.
    /// </summary>
    private float curLeiJiZhen;
    private bool _isStart;
    private Tween? _tweenLabValueSque;

    /// <summary>The one on the same object unless it is set.</summary>
    public Label? _needFixTMPLabel { get; set; }

    /// <summary>Seconds from one pass to the next.</summary>
    public float JianGe { get; init; } = 3;

    /// <summary>Seconds of a pass.</summary>
    public float TweenTimes { get; init; } = 1;

    /// <summary>Frames of a pass between two changes.</summary>
    public float ChangeStrJianGeZhen { get; init; }

    /// <summary>Goes on in a pause.</summary>
    public bool No_TimeScale { get; init; } = true;

    public bool playOnce { get; init; }

    /// <summary>What tumbles; asked for each letter alone.</summary>
    public string pattern { get; init; } = "^[A-Za-z0-9]+$";

    /// <summary>What it tumbles to.</summary>
    public string YinWenZiNuberMustr { get; init; } = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";

    /// <summary>Starts anew.</summary>
    public void ResetPlayState()
    {
        if (!IsActiveAndEnabled) return;
        _needFixTMPLabel!.Text = GetRandonMystring();
        _isStart = true;
        // Ends the earlier routine by name, or two would start passes side by side.
        StopRoutines(RoutineName);
        StartRoutine(DelayStartHotTween(), RoutineName);
    }

    /// <summary>The text with other letters.</summary>
    public virtual string GetRandonMystring() => string.Create(_charLabOrigi.Length, this, static (text, tool) =>
    {
        for (int i = 0; i < text.Length; i++)
            text[i] = tool.CurSuiJiList[i] ? tool.YinWenZiNuberMustr[GameRandom.Source.Next(tool.YinWenZiNuberMustr.Length)] : tool._charLabOrigi[i];
    });

    protected override void OnCreate()
    {
        _needFixTMPLabel ??= Object.Get<Label>();
        // Taken once, so a text set on the label later is not picked up by the passes.
        _charLabOrigi = _needFixTMPLabel!.Text.ToCharArray();
        foreach (char letter in _charLabOrigi) CurSuiJiList.Add(Regex.IsMatch([letter], pattern));
    }

    protected override void OnEnable() => ResetPlayState();

    protected override void OnDisable() => StopTween();

    private IEnumerator<RoutineWait> DelayStartHotTween()
    {
        while (_isStart)
        {
            TweenSuiJiString();
            if (playOnce)
            {
                yield return RoutineWait.ForSeconds(TweenTimes);
                StopTween();
                yield break;
            }
            // Counted from the start of a pass, as the tween is not waited for: by default 1
            // second of tumbling, then 2 of standing still.
            yield return No_TimeScale ? RoutineWait.ForUnscaledSeconds(JianGe) : RoutineWait.ForSeconds(JianGe);
        }
    }

    private void TweenSuiJiString()
    {
        _tweenLabValueSque?.Kill();
        // Only the last value of this tween reaches the label; the updates on the way write fresh
        // random texts instead.
        _tweenLabValueSque = Tween.Text(_curRandomValue, GetRandonMystring(), TweenTimes, value => _curRandomValue = value)
            .WithEase(Ease.Linear).Unscaled().WithTarget(this)
            .OnUpdate(() =>
            {
                if (++curLeiJiZhen < ChangeStrJianGeZhen) return;
                _needFixTMPLabel!.Text = GetRandonMystring();
                curLeiJiZhen = 0;
            })
            .OnComplete(() =>
            {
                _needFixTMPLabel!.Text = _curRandomValue;
                curLeiJiZhen = 0;
            });
    }

    private void StopTween()
    {
        _isStart = false;
        StopRoutines();
        _tweenLabValueSque?.Kill();
    }
}
