namespace client.shop.practice;

/// <summary>A product that was bought, and the account that is to have it; without one, whoever comes first has it.</summary>
internal readonly record struct PracticeOrder(string Product, string Account)
{
    private const char Separator = '@';

    public static PracticeOrder Parse(string text) =>
        text.Split(Separator) is [var product, var account] ? new(product, account) : new(text, "");

    public override string ToString() => Account == "" ? Product : Product + Separator + Account;
}
