namespace core.messages.shop;

/// <summary>The account's money: balances and free refills, what is on sale, payments and deposit bonuses.</summary>
public static class MsgCashier
{
    private static readonly CommandTable Commands = new(Balance.Commands, Catalogue.Commands, Charges.Commands, Receipts.Commands,
        DepositBonuses.Commands);

    public static void process(API api, InboundMessage msg) => Commands.Run(api, msg);
}
