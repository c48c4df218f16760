using System.Globalization;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>Turns a request into a text at its place: words, look, and the way that it flies.</summary>
internal sealed class DamageTextPresenter(HUDManager manager, HUDDamageStyleRepository? styles)
{
    private const float DeflectedScale = 0.8f, LeastWay = 0.0001f;

    /// <summary>Healing rises above the blows that mostly come with it, so that both can be read.</summary>
    private const float HealLift = 74;

    /// <summary>Texts that begin at one place so soon after each other would hide each other: each later one begins a line higher.</summary>
    private const float NearX = 96, NearY = 30, Line = 58, CrowdedSeconds = 0.45f;

    private const int MostLines = 3;

    /// <summary>Numbers repeat; those up to here are written once.</summary>
    private const int KeptNumbers = 10000;

    private readonly string?[] numbers = new string?[KeptNumbers], heals = new string?[KeptNumbers];
    private readonly Action<HUDTextDamage> recycle = manager.RecycleDamageText;

    /// <summary>Where the last texts began, and until when that place is taken.</summary>
    private readonly (Vector2 Place, double Until)[] begun = new (Vector2, double)[8];

    private int next;

    public void Present(in DamageTextRequest request)
    {
        if (!manager.Exists() || !request.IsValid || manager.DamageTextCanvas is not { } canvas) return;
        Vector3 world = request.hasWorldPosition ? request.worldPosition : request.target!.Position;
        if (!manager.TryWorldToCanvas(world, canvas, out Vector2 place) || !manager.TryAcquireDamageTextView(out HUDTextDamage? view)) return;

        HUDDamageNumberKind shown = ResolveDisplayKind(request);
        HUDDamageTextStyle style = styles?.GetStyle(shown) ?? HUDDamageStyleRepository.CreateDefault(shown);
        if (shown == HUDDamageNumberKind.Heal) place.Y += HealLift;
        place = MakeRoom(place);
        if (request is { isDeflect: true, isCrit: false }) style = style with { displayScale = style.displayScale * DeflectedScale };
        view.Play(new DamageTextViewRequest(BuildDisplayText(request, style), request.isCrit || shown == HUDDamageNumberKind.CriticalDamage,
            place, request.hitDirection, ResolveImpactDirection(request, canvas, world, place), style), recycle);
    }

    private Vector2 MakeRoom(Vector2 place)
    {
        double now = Time.Now;
        for (int line = 0; line < MostLines && IsTaken(place, now); line++) place.Y += Line;
        begun[next] = (place, now + CrowdedSeconds);
        next = (next + 1) % begun.Length;
        return place;
    }

    private bool IsTaken(Vector2 place, double now)
    {
        foreach ((Vector2 other, double until) in begun)
            if (until > now && MathF.Abs(other.X - place.X) < NearX && MathF.Abs(other.Y - place.Y) < NearY) return true;
        return false;
    }

    /// <summary>As which kind it is shown: the elements tell more than anything else.</summary>
    public static HUDDamageNumberKind ResolveDisplayKind(in DamageTextRequest request) => request switch
    {
        { elementRelation: UnitElementRelation.Advantage } => HUDDamageNumberKind.AdvantageDamage,
        { elementRelation: UnitElementRelation.Disadvantage } => HUDDamageNumberKind.DisadvantageDamage,
        { isCrit: true } => HUDDamageNumberKind.CriticalDamage,
        { kind: HUDDamageNumberKind.LethalDamage } => HUDDamageNumberKind.Damage,
        _ => request.kind,
    };

    public string BuildDisplayText(in DamageTextRequest request, in HUDDamageTextStyle style)
    {
        if (style.UsesLocalizedText)
        {
            string text = string.IsNullOrWhiteSpace(style.localizationKey) ? "" : LocalizationResolver.GetLocalization(style.localizationKey);
            return string.IsNullOrWhiteSpace(text) ? request.kind.ToString().ToUpperInvariant() : text;
        }
        bool isHeal = style.contentMode == HUDCombatTextContentMode.PositiveNumber;
        float whole = MathF.Round(request.amount, MidpointRounding.AwayFromZero);
        string?[] kept = isHeal ? heals : numbers;
        string number = whole < KeptNumbers ? kept[(int)whole] ??= Write(whole, isHeal) : Write(whole, isHeal);
        return request.kind == HUDDamageNumberKind.Shield && !isHeal ? "S:" + number : number;
    }

    /// <summary>All digits, however many: never as a power of ten.</summary>
    private static string Write(float whole, bool isHeal) =>
        isHeal ? "+" + UtilityNumberFormatter.FormatAbility(whole) : whole.ToString("F0", CultureInfo.InvariantCulture);

    /// <summary>The blow's way on the screen: a text flies on with it.</summary>
    private Vector2 ResolveImpactDirection(in DamageTextRequest request, Canvas canvas, Vector3 world, Vector2 place)
    {
        if (request.hasHitVisualDirection)
        {
            Vector2 blow = request.hitVisualDirection;
            blow = blow.Length() > 0.00001f ? Vector2.Normalize(blow) : Vector2.Zero;
            return manager.TryWorldToCanvas(world - new Vector3(blow, 0), canvas, out Vector2 start) && Vector2.DistanceSquared(start, place) > LeastWay
                ? Vector2.Normalize(place - start) : blow;
        }
        bool hasSource = request.source?.Object.Exists() == true;
        if (!hasSource && !request.hasSourceWorldPosition) return new Vector2(place.X < 0 ? -1 : 1, 0);
        Vector3 from = hasSource ? request.source!.Position : request.sourceWorldPosition;
        return manager.TryWorldToCanvas(from, canvas, out Vector2 source) && Vector2.DistanceSquared(source, place) >= LeastWay
            ? Vector2.Normalize(place - source) : new Vector2((int)request.hitDirection, 0);
    }
}
