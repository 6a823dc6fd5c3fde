using System.Globalization;
using Game.ComputerPlayers;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Shops;
using Game.Military.Armies;
using Game.World.Records;

namespace Worlds;

/// <summary>What lies between a player on paper and his rivals: what they write, and for how long each of them is a match for him.</summary>
internal sealed class PaperRivalry
{
    private const int Pause = 15;

    private readonly PaperGame _game;
    private readonly PlayedWorld _world;
    private readonly ArchRival _rival;
    private readonly Action<string> _note;
    private string _homeKey = "";
    private bool _wasBeatable;

    /// <summary>When the last one introduced himself.</summary>
    private double _since;

    public PaperRivalry(PaperGame game, PlayedWorld world, Action<string> note)
    {
        (_game, _world, _rival, _note) = (game, world, world.Get<ArchRival>(), note);
        _rival.OnLetter += Note;
        world.Get<RulerLetters>().OnLetter += letter => NoteOther(letter.HomeKey, letter.Topic.ToString(), letter.CountryKey);
        world.Get<RulerMemory>().OnWord += word => NoteOther(word.Ruler.BaseCountryKey, word.Line, word.CountryKey);
    }

    private PlayerData Me => _game.World.Player!;

    private double Now => _game.World.TotalTime;

    private double Income => _world.Get<IGameplayEconomyManager>().GetPlayerIncome(Me);

    /// <summary>Call it each second, or every few.</summary>
    public void Follow()
    {
        if (_wasBeatable || (int)Now % Pause >= 3 || _rival.Player is not { } rival || PriceOf(rival.BaseCountryKey) is var price && price > Me.Balance)
            return;

        _wasBeatable = true;
        _note(string.Create(CultureInfo.InvariantCulture, $"  {Now / 60,4:0} min {rival.BaseCountryKey.Replace("_country", "")} could be beaten after {(Now - _since) / 60:0.0} min, for {price:0} of {Me.Balance:0} $"));
    }

    private void Note(RivalLetterData letter)
    {
        if (letter.HomeKey != _homeKey)
            (_homeKey, _since, _wasBeatable) = (letter.HomeKey, Now, false);

        _note(string.Create(
            CultureInfo.InvariantCulture,
            $"  {Now / 60,4:0} min {letter.HomeKey.Replace("_country", "")} writes ({letter.Temper}): {letter.Topic} {letter.CountryKey.Replace("_country", "")}{Describe("which costs", letter.CountryKey)}{Describe("his home", letter.HomeKey)}, {Me.Balance / Income:0} s in the purse, {letter.Money:0} $, bet {letter.Prize:0} or {letter.Otherwise:0} $"));
    }

    private void NoteOther(string homeKey, string subject, string countryKey) =>
        _note(string.Create(CultureInfo.InvariantCulture, $"  {Now / 60,4:0} min {homeKey.Replace("_country", "")}: {subject} {countryKey.Replace("_country", "")}"));

    private string Describe(string what, string countryKey) => countryKey.Length == 0 || Me.IsPlayerCountry(countryKey) ? ""
        : string.Create(CultureInfo.InvariantCulture, $", {what} {PriceOf(countryKey) / Income:0} s of income");

    /// <summary>Of a victory there, endless where no money helps.</summary>
    private double PriceOf(string countryKey) => _world.Services.Get<Bargains>().GetPrice(countryKey);
}
