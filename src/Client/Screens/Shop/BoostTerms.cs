namespace Client;

public static partial class Terms
{
    public const string BoostOffer = "BOOST/offer_title";
    public const string BoostOfferAbout = "BOOST/offer_about";
    public const string BoostOfferText = "BOOST/offer_text";
    public const string BoostEnded = "BOOST/more_title";
    public const string BoostEndedText = "BOOST/more_text";
    public const string DoubleIncome = "BOOST/accept";
    public const string BoostRunning = "BOOST/running";
    public const string BoostEndsInPart = "BOOST/ends_in_part";
}
