using core.models.players;
using core.state;
using core.state.shop;

namespace tests.core.state;

public class DeliveryTests
{
    private readonly Connected server = new();
    private readonly Events events = new(typeof(Global));
    private readonly ContactForm form = Global.dataToForm("Wren", "HU", "Vác", "2600", "Main 1", "wren@example.com", "ring twice");

    [Fact]
    public void A_fetch_asks_all_who_give_prizes_and_ends_with_the_last_answer_whichever_it_is()
    {
        var answers = 0;
        Global.fetchDeliveryList(server.Api, _ => answers++);
        Assert.Equal(["@xp_gifts|LIST_MY_XP_GIFTS", "@rnd_gifts|LIST_MY_RANDOM_SPEC_GIFTS", "@casino_tour|LIST_MY_PRIZES",
            "@tpoker_holdem_tour|LIST_MY_SPEC_PRIZES"], server.Sent);
        foreach (var (id, pending, day) in (ReadOnlySpan<(int, bool, int)>)[(1, true, 1), (2, false, 3), (3, true, 2)])
            Global.addDeliveryItem(new DeliveryItem { id = id, is_pending = pending, date = new DateTime(2026, 5, day) });

        foreach (var early in (string[])["tpoker_holdem_tour|CA_MSG_LIST_MY_SPEC_PRIZES", "casino_tour|CA_MSG_LIST_MY_PRIZES", "rnd_gifts|CA_MSG_LIST_MY_RANDOM_SPEC_GIFTS"])
            server.Says($"@{early}_ACK");
        Assert.Empty(events.Names);
        server.Says("@xp_gifts|CA_MSG_LIST_MY_XP_GIFTS_ACK");

        Assert.Equal([3, 1, 2], Global.delivery_list.Select(item => item.id));
        Assert.Equal(["DELIVERY_ITEMS_LOADED", "DELIVERY_VIEW_OPEN"], events.Names);
        Assert.Equal((1, 2, false), (answers, Global.delivery_unfilled_count, Player.self.delivery_fetch_in_progress));
    }

    [Fact]
    public void A_refused_address_leaves_the_prize_open()
    {
        var first = new DeliveryItem { id = 5, is_pending = true };
        var second = new DeliveryItem { id = 6, is_pending = true, is_email_only = true, form_data = new ContactForm { street = "Old 2" } };
        Global.delivery_list = [first, second];
        Global.fillAllDeliveryForms(server.Api, form);

        Assert.Equal(
            ["@player|SET_TXN_CONTACT_DATA|5|Wren|HU|Vác|2600|Main 1|wren@example.com|ring twice",
             "@player|SET_TXN_CONTACT_DATA|6|Wren|HU|Vác|2600|Main 1|wren@example.com|ring twice",
             "@player|SET_CONTACT_DATA|Wren|HU|Vác|2600|Main 1|wren@example.com"], server.Sent);
        Assert.Equal(("Old 2", "wren@example.com"), (second.form_data.street, second.form_data.email));

        server.Says("@player|CA_MSG_SET_TXN_CONTACT_DATA_ACK");
        server.Says("@player|CA_MSG_SET_TXN_CONTACT_DATA_REJ");
        Assert.True(first.is_filled);
        Assert.True(second is { is_filled: false, form_data.email: "" });
        Assert.Equal(1, Global.delivery_unfilled_count);

        // Only the note is new, and that is no part of the account's own address.
        form.note = "knock";
        Global.fillDeliveryForm(server.Api, second, form);
        Assert.Equal(["@player|SET_TXN_CONTACT_DATA|6|Wren|HU|Vác|2600|Main 1|wren@example.com|knock"], server.Sent);
    }

    [Fact]
    public void An_address_that_breaks_the_rules_is_not_kept()
    {
        var item = new DeliveryItem { id = 5, is_pending = true };
        form.email = "nobody";
        Assert.ThrowsAny<Exception>(() => Global.fillDeliveryForm(server.Api, item, form));
        Assert.Empty(server.Sent);
        Assert.True(item is { is_filled: false, form_data.name: "" });
        Assert.Null(Player.self.contact);
    }
}
