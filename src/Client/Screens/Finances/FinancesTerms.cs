namespace Client;

public static partial class Terms
{
    public const string NewLoan = "FINANCES/new_loan";
    public const string InterestOf = "FINANCES/interest_of";
    public const string AtOnce = "FINANCES/at_once";
    public const string AtMost = "FINANCES/at_most";
    public const string YouPayBack = "FINANCES/you_pay_back";
    public const string OfItInterest = "FINANCES/of_it_interest";
    public const string EachSecondFor = "FINANCES/each_second_for";
    public const string YourIncome = "FINANCES/your_income";
    public const string IncomeAfterBoost = "FINANCES/income_after_boost";
    public const string ChooseAmount = "FINANCES/choose_amount";
    public const string Banker = "FINANCES/banker";
    public const string BankerAbout = "FINANCES/banker_about";
    public const string LoanLimitReached = "FINANCES/loan_limit_reached";
    public const string Borrow = "FINANCES/borrow";
    public const string LeadsIntoDebt = "FINANCES/leads_into_debt";

    public const string YourLoans = "FINANCES/your_loans";
    public const string NoLoans = "FINANCES/no_loans";
    public const string Together = "FINANCES/together";
    public const string BorrowedOf = "FINANCES/borrowed_of";
    public const string OfLoanLimit = "FINANCES/of_loan_limit";
    public const string CountsUntilPaid = "FINANCES/counts_until_paid";
    public const string LoanNumber = "FINANCES/loan_number";
    public const string Borrowed = "FINANCES/borrowed";
    public const string Interest = "FINANCES/interest";
    public const string ToPayBack = "FINANCES/to_pay_back";
    public const string EachSecond = "FINANCES/each_second";
    public const string Paid = "FINANCES/paid";
    public const string Left = "FINANCES/left";
    public const string BetterTerms = "FINANCES/better_terms";

    public const string LastChance = "FINANCES/last_chance";
    public const string DebtGrows = "FINANCES/debt_grows";
    public const string DebtNeedsUnits = "FINANCES/debt_needs_units";
    public const string DebtShrinks = "FINANCES/debt_shrinks";
    public const string ToTheArmy = "FINANCES/to_the_army";
    public const string ToTheBank = "FINANCES/to_the_bank";
}
