namespace Client;

public static partial class Terms
{
    public const string NorthPacific = "SEA/north_pacific";
    public const string SouthPacific = "SEA/south_pacific";
    public const string NorthAtlantic = "SEA/north_atlantic";
    public const string SouthAtlantic = "SEA/south_atlantic";
    public const string IndianOcean = "SEA/indian_ocean";
    public const string ArcticOcean = "SEA/arctic_ocean";
    public const string SouthernOcean = "SEA/southern_ocean";

    public const string NorthSea = "SEA/north_sea";
    public const string NorwegianSea = "SEA/norwegian_sea";
    public const string BarentsSea = "SEA/barents_sea";
    public const string BayOfBiscay = "SEA/bay_of_biscay";
    public const string Mediterranean = "SEA/mediterranean";
    public const string BlackSea = "SEA/black_sea";
    public const string GulfOfGuinea = "SEA/gulf_of_guinea";
    public const string ArabianSea = "SEA/arabian_sea";
    public const string BayOfBengal = "SEA/bay_of_bengal";
    public const string SouthChinaSea = "SEA/south_china_sea";
    public const string PhilippineSea = "SEA/philippine_sea";
    public const string SeaOfOkhotsk = "SEA/sea_of_okhotsk";
    public const string CoralSea = "SEA/coral_sea";
    public const string TasmanSea = "SEA/tasman_sea";
    public const string CaribbeanSea = "SEA/caribbean_sea";
    public const string GulfOfMexico = "SEA/gulf_of_mexico";
    public const string HudsonBay = "SEA/hudson_bay";
    public const string LabradorSea = "SEA/labrador_sea";
    public const string BalticSea = "SEA/baltic_sea";
    public const string CaspianSea = "SEA/caspian_sea";
    public const string RedSea = "SEA/red_sea";
    public const string SeaOfJapan = "SEA/sea_of_japan";
    public const string AdriaticSea = "SEA/adriatic_sea";
    public const string TyrrhenianSea = "SEA/tyrrhenian_sea";
    public const string AegeanSea = "SEA/aegean_sea";
    public const string CelticSea = "SEA/celtic_sea";
    public const string PersianGulf = "SEA/persian_gulf";
    public const string YellowSea = "SEA/yellow_sea";
    public const string JavaSea = "SEA/java_sea";
}
