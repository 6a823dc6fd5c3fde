using Client.Map;
using Engine.Objects;
using Engine.Screens;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Engine.Widgets.Views;
using Foundation.Services;
using Foundation.Texts;
using Foundation.Time;
using Foundation.Values;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Views.Facts;

/// <summary>Something that can be prepared before it is first shown.</summary>
internal interface IReadAhead
{
    /// <summary>
    /// Reads everything once, and builds the rows of its lists. It is read again when it is shown, but the first time takes longest, since
    /// its code has to be compiled.
    /// </summary>
    void ReadAhead();
}

/// <summary>
/// Shows facts about one country, player or other thing on the widgets of a card, a row or a panel:
/// <code>
/// var country = new CountryView();
/// return new Panel
/// {
///     Components = [country],
///     Children = [country.Show(CountryFacts.Flag, new Flag()), country.Show(CountryFacts.Name, new Label { Style = Text.Heading })],
/// };
/// </code>
/// <see cref="Init"/> says whom it is about. From then on it follows the world: after news a fact is read again, once in a frame at most,
/// and only while it can be seen. A widget is hidden while its fact is unknown.
/// </summary>
public partial class FactsView<T> : DataView<T>, ITranslated, IReadAhead
    where T : class
{
    private const double SecondsToCount = 0.5;

    /// <summary>The reading time of a list, in other facts.</summary>
    private const int FactsInList = 10;

    /// <summary>Hidden rows of a list that are updated in each frame.</summary>
    private const int HiddenRowsInFrame = 3;

    private readonly List<Line> _lines = [];
    private readonly List<Counter> _running = [];

    [Service] private WorldNews? _news;
    [Service] private Foreground? _foreground;
    [Service] private Clock _clock;

    /// <summary>Lists that get their remaining rows in the next frames.</summary>
    private Dictionary<Widget, Action>? _growing;

    /// <summary>Whether numbers jump to their values instead of running there, as after a change of the subject.</summary>
    private bool _isShownAnew;

    /// <summary>Whether it has been updated since it became visible. Before that, new data waits for the first update.</summary>
    private bool _isShown;

    private bool _isBuilding;

    /// <summary>Whether it is a row that was in its list before.</summary>
    private bool _hasPlace;

    /// <summary>Frames until it shows itself.</summary>
    private int _framesToWait;

    /// <summary>Whether it belongs to a sheet that isn't visible yet, and has more to read than one frame has time for.</summary>
    private bool _waitsForSheet;

    /// <summary>Null outside a game. Then all facts are unknown.</summary>
    [Service] protected WorldSources? World { get; private set; }

    /// <summary>The country, player or other thing that it shows now.</summary>
    protected virtual T? Subject => Data;

    public override void Init(T data)
    {
        base.Init(data);
        if (_isShown)
            UpdateView();
    }

    public override void UpdateView()
    {
        foreach (var line in _lines)
            Update(line);
    }

    public void Translate(ITermTables terms) => ShowAnew();

    /// <inheritdoc/>
    public void ReadAhead()
    {
        _isBuilding = true;
        if (Subject is not null)
            UpdateView();

        _isBuilding = false;
    }

    public Label Show(Fact<T, string?> fact, Label label)
    {
        Add(fact, label, text => label.Text = text ?? "");
        return label;
    }

    public Label Show(Figure<T> fact, Label label)
    {
        KeepStill(label);
        Add(fact, label, number => label.Text = Written(fact, number));
        return label;
    }

    /// <summary>A number that runs up or down to each new value.</summary>
    public Label Count(Figure<T> fact, Label label)
    {
        KeepStill(label);
        var counter = new Counter(fact, label);
        Add(fact, label, number => CountTo(counter, number));
        return label;
    }

    /// <summary>A number below its caption, with another fact below both.</summary>
    public Fact Show(Figure<T> fact, Fact widget, Fact<T, string?>? about = null)
    {
        KeepStill(widget.ValueText);
        Add(fact, widget, number => widget.Value = Written(fact, number));
        if (about != null)
            Follow(about, text => widget.About = text ?? "");

        return widget;
    }

    /// <summary>A share from 0 to 1 as a bar with its number.</summary>
    public StatBar Show(Figure<T> share, StatBar bar)
    {
        Add(share, bar, value =>
        {
            bar.Share = (float)(value ?? 0);
            bar.Value = Written(share, value);
        });
        return bar;
    }

    /// <summary>A number as a bar between the least and the most that the bar allows.</summary>
    public Slider Show(Figure<T> fact, Slider bar)
    {
        Add(fact, bar, value => bar.Value = (float)(value ?? 0));
        return bar;
    }

    public Image Show(Fact<T, Picture?> fact, Image image)
    {
        Add(fact, image, picture => image.Picture = picture);
        return image;
    }

    /// <summary>A text in a colour that depends on its meaning. Null keeps that of its style.</summary>
    public Label Tint(Fact<T, Colour?> fact, Label label)
    {
        Follow(fact, colour => label.Colour = colour);
        return label;
    }

    /// <inheritdoc cref="Tint(Fact{T, Colour?}, Label)"/>
    public Image Tint(Fact<T, Colour?> fact, Image image)
    {
        Follow(fact, colour => image.Tint = colour ?? Colour.White);
        return image;
    }

    /// <summary>Shows a part only while a fact is true, or known, if it isn't a question.</summary>
    public TWidget ShowIf<TWidget, TValue>(Fact<T, TValue> fact, TWidget part)
        where TWidget : Widget
    {
        _lines.Add(new Line<TValue>(fact, part, null));
        return part;
    }

    /// <summary>Shows a part only while the fact is false.</summary>
    public TWidget ShowUnless<TWidget>(Fact<T, bool> fact, TWidget part)
        where TWidget : Widget => ShowIf(new Fact<T, bool>((world, subject) => !fact.Read(world, subject), fact.OldAfter, fact.Name), part);

    /// <summary>Gives a part a tooltip.</summary>
    /// <param name="isInList">The text then stands beside the part, where it covers no neighbours.</param>
    public TWidget Explain<TWidget>(Fact<T, string?> fact, TWidget part, bool isInList = false)
        where TWidget : Widget
    {
        // Read when the tooltip opens: a table has hundreds of them, few are ever read, and some take long to put together.
        part.Add(new TextTooltip
        {
            IsInList = isInList,
            Ask = () => (World is { } world && Subject is { } subject ? fact.Read(world, subject) : null) ?? "",
        });
        return part;
    }

    /// <summary>One row for each thing of a list. Rows are used again when the list changes.</summary>
    /// <param name="compose">Builds a row from the facts about its thing.</param>
    public TPlace ShowEach<TPlace, TItem>(Fact<T, IReadOnlyList<TItem>?> fact, TPlace place, Func<FactsView<TItem>, Widget> compose)
        where TPlace : Widget
        where TItem : class
    {
        AddList(fact, place, items => Fill(place, items, compose));
        return place;
    }

    /// <summary>The same for a long list, which scrolls and has only the visible rows.</summary>
    public VirtualList ShowEach<TItem>(Fact<T, IReadOnlyList<TItem>?> fact, Func<FactsView<TItem>, Widget> compose)
        where TItem : class
    {
        IReadOnlyList<TItem> shown = [];
        var list = new VirtualList(() => ComposeRow(compose), (row, index) => row.Get<FactsView<TItem>>()!.Init(shown[index]));
        AddList(fact, list, items =>
        {
            shown = items;
            list.Count = items.Count;
            list.Refresh();
        });
        return list;
    }

    /// <summary>For values without a widget: calls the code with each new value, also null.</summary>
    public void Follow<TValue>(Fact<T, TValue> fact, Action<TValue?> write) => _lines.Add(new Line<TValue>(fact, null, write));

    protected override void WhenEnabled()
    {
        // Rows out of view are filled later, a few in each frame, so that long lists open quickly.
        if (_hasPlace && Owner is Widget { IsScrolledAway: true })
        {
            _framesToWait = 1 + Owner.ChildIndex / HiddenRowsInFrame;
            return;
        }

        // A long list builds its rows only when it is filled.
        _waitsForSheet = _foreground is { IsHiding: true } && Owner.GetInParents<VirtualList>() is null
            && _foreground.TryHideLonger(_lines.Sum(static line => line.IsAlwaysNew ? FactsInList : 1));
        _isShown = !_waitsForSheet;
        if (_isShown)
            ShowAnew();
    }

    protected override void WhenDisabled() => (_isShown, _waitsForSheet, _growing) = (false, false, null);

    // Late: all movements of this frame are done.
    protected override void EachFrameLate()
    {
        if (!_isShown)
        {
            _isShown = _waitsForSheet ? !_foreground!.IsHiding : --_framesToWait <= 0;
            if (_isShown)
                ShowAnew();

            return;
        }

        foreach (var line in _lines)
            if (_news?.CountOf(line.OldAfter) > line.Seen && line.CanBeSeen)
                Update(line);

        if (_growing is { Count: > 0 })
            foreach (var grow in _growing.Values.ToList())
                grow();

        for (var i = _running.Count - 1; i >= 0; i--)
            if (_running[i].Move(_clock.UnscaledDeltaTime))
                _running.RemoveAt(i);
    }

    /// <summary>Digits of equal width, so that a running number neither shakes nor moves its neighbours.</summary>
    private static void KeepStill(Label label) => label.Style = label.Style with { EvenFigures = true };

    private static string Written(Figure<T> figure, double? number) => number is { } known ? figure.Write(known) : "";

    /// <param name="from">The first row that hasn't been filled yet.</param>
    private void Fill<TItem>(Widget place, IReadOnlyList<TItem> items, Func<FactsView<TItem>, Widget> compose, int from = 0)
        where TItem : class
    {
        _growing?.Remove(place);
        for (var i = from; i < items.Count; i++)
        {
            // Rows are built over several frames, except in a virtual list: its rows keep their size, and later texts would be cut.
            if (i == place.Children.Count
                && !_isBuilding
                && _foreground?.TryBuildRow() == false
                && place.GetInParents<VirtualList>() is null)
            {
                var next = i;
                (_growing ??= [])[place] = () => Fill(place, items, compose, next);
                return;
            }

            var row = i < place.Children.Count ? (Widget)place.Children[i] : ComposeRow(compose);
            var view = row.Get<FactsView<TItem>>()!;
            view._hasPlace = row.Active && i < place.Children.Count;
            view.Init(items[i]);
            row.Active = true;
            if (i == place.Children.Count)
                place.Add(row);

            // The rows may have rows of their own. Only the first of them is slow to read.
            if (_isBuilding && i == 0)
                view.ReadAhead();
            else if (_isBuilding)
                view.BuildRows();
        }

        for (var i = items.Count; i < place.Children.Count; i++)
            place.Children[i].Active = false;
    }

    private void BuildRows()
    {
        _isBuilding = true;
        foreach (var line in _lines)
            if (line.IsAlwaysNew)
                Update(line);

        _isBuilding = false;
    }

    private static Widget ComposeRow<TItem>(Func<FactsView<TItem>, Widget> compose)
        where TItem : class
    {
        var view = new FactsView<TItem>();
        var row = compose(view);
        row.Add(view);
        return row;
    }

    private void AddList<TItem>(Fact<T, IReadOnlyList<TItem>?> fact, Widget place, Action<IReadOnlyList<TItem>> write)
    {
        place.Name = fact.Name;
        _lines.Add(new Line<IReadOnlyList<TItem>?>(fact, place, items => write(items ?? [])) { IsAlwaysNew = true });
    }

    private void Add<TValue>(Fact<T, TValue> fact, Widget widget, Action<TValue?> write)
    {
        widget.Name = fact.Name;
        _lines.Add(new Line<TValue>(fact, widget, write));
    }

    private void ShowAnew()
    {
        _isShownAnew = true;
        foreach (var line in _lines)
            line.IsWritten = false;

        if (IsActive)
            UpdateView();

        _isShownAnew = false;
    }

    private void Update(Line line)
    {
        // Marked before reading: a fact that fails is logged once, and not in every frame.
        line.Seen = _news?.CountOf(line.OldAfter) ?? 0;
        line.Update(World, Subject, Owner);
    }

    private void CountTo(Counter counter, double? number)
    {
        if (_isShownAnew || number is null || counter.Shown is null)
            counter.Jump(number);
        else if (counter.Run(number.Value, SecondsToCount))
            _running.Add(counter);
    }

    /// <summary>A fact and what shows it.</summary>
    private abstract class Line(News oldAfter, Widget? widget)
    {
        public News OldAfter => oldAfter;

        /// <summary>The count of news at the last reading. A higher count means that it is out of date.</summary>
        public long Seen { get; set; }

        public bool IsWritten { get; set; }

        /// <summary>For lists: the same items may have changed inside.</summary>
        public bool IsAlwaysNew { get; init; }

        /// <summary>Asks the parent: the widget itself is hidden while its fact is unknown, and must still be updated.</summary>
        public bool CanBeSeen => widget?.Parent is not { ActiveInHierarchy: false };

        protected Widget? Widget => widget;

        /// <param name="owner">The object of the view. It is never hidden, since it would no longer be updated.</param>
        public abstract void Update(WorldSources? world, T? subject, SceneObject owner);
    }

    private sealed class Line<TValue>(Fact<T, TValue> fact, Widget? widget, Action<TValue?>? write) : Line(fact.OldAfter, widget)
    {
        private TValue? _written;

        public override void Update(WorldSources? world, T? subject, SceneObject owner)
        {
            var value = world is null || subject is null ? default : fact.Read(world, subject);
            if (Widget != owner)
                Widget?.Active = value is not (null or false);

            if (IsWritten && !IsAlwaysNew && fact.IsSame(_written, value))
                return;

            (IsWritten, _written) = (true, value);
            write?.Invoke(value);
        }
    }

    /// <summary>
    /// A number that runs to a new value. If that changes on the way, as money does in each frame, it continues smoothly.
    /// </summary>
    private sealed class Counter(Figure<T> figure, Label label)
    {
        private double _end;
        private double _secondsLeft;

        public double? Shown { get; private set; }

        public void Jump(double? number)
        {
            _secondsLeft = 0;
            Write(number);
        }

        /// <returns>Whether it stood still before.</returns>
        public bool Run(double end, double seconds)
        {
            var hasStood = _secondsLeft <= 0;

            // The income of each frame mustn't hold up a purchase, or the number would run after it for seconds.
            if (hasStood || Math.Abs(end - _end) > Math.Abs(_end - Shown ?? 0))
                _secondsLeft = seconds;

            _end = end;
            return hasStood;
        }

        /// <returns>Whether it has arrived.</returns>
        public bool Move(double seconds)
        {
            if (_secondsLeft > 0)
                Write(seconds >= _secondsLeft ? _end : Shown + (_end - Shown) * (seconds / _secondsLeft));

            _secondsLeft -= seconds;
            return _secondsLeft <= 0;
        }

        private void Write(double? number)
        {
            Shown = number;
            label.Text = Written(figure, number);
        }
    }
}

/// <summary>Shows <see cref="CountryFacts"/>, and leads to the country on the map.</summary>
public sealed partial class CountryView : FactsView<IGameCountryData>
{
    [Service] private IWorldMapViewsManager? _map;

    /// <summary>A click flies to the country, or to a related one, such as <see cref="CountryFacts.OwnersHome"/>.</summary>
    public Button FlyOnClick(Button button, Fact<IGameCountryData, IGameCountryData?>? to = null)
    {
        button.OnClick += () =>
        {
            if (World is { } world && Subject is { } country && (to == null ? country : to.Read(world, country)) is { } target)
                _map?.FlyToCountry(target.Name);
        };
        return button;
    }
}

/// <summary>Shows <see cref="PlayerFacts"/>: those of the player at this computer, unless it gets another one.</summary>
public sealed class PlayerView : FactsView<PlayerData>
{
    protected override PlayerData? Subject => Data ?? (World is { HasWorld: true } ? World.Me : null);
}
