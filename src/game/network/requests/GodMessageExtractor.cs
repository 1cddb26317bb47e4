/*
 * Takes a decoded answer apart and puts each payload that it carries on the message broker, in a
 * fixed order. NetworkManager calls extract after the version check and before it reports success,
 * so a success callback runs when the payloads have been published. No state is kept between
 * answers.
 */
namespace ORV.Proto;

/// <summary>
/// Publishes the payloads of an answer, each under its own type, so that later ones find the earlier ones' models.
/// </summary>
public sealed class GodMessageExtractor(IMessageBroker broker)
{
    /// <summary>
    /// The sequence is part of the behaviour: a new payload belongs below those whose models its
    /// subscribers read. An answer that names an error comes through here too.
    /// </summary>
    public void extract(GodMessage envelope)
    {
        Publish(envelope.message_balancing);
        Publish(envelope.message_credentials);
        Publish(envelope.message_settings);
        Publish(envelope.message_pet_stable);
        Publish(envelope.message_tavrin);
        Publish(envelope.message_stage);
        Publish(envelope.message_island);
        Publish(envelope.message_inventory);
        Publish(envelope.message_camp);
        Publish(envelope.message_loot);
        Publish(envelope.message_item_change);
        Publish(envelope.message_inbox);
        Publish(envelope.message_friend_list);
        Publish(envelope.message_payment_product_list);
        Publish(envelope.message_quests);
        Publish(envelope.message_jobs);
        Publish(envelope.message_indicators);
        Publish(envelope.message_support_session);
        Publish(envelope.message_quest_completed);
        Publish(envelope.message_social_connect);
        Publish(envelope.message_farming_complete);
        Publish(envelope.message_loot_result);
        Publish(envelope.message_subscriptions);
        Publish(envelope.message_questline_update);
        Publish(envelope.message_feature_flags);
        Publish(envelope.message_trader);
        Publish(envelope.message_cheats);
        Publish(envelope.message_search_list);
        Publish(envelope.message_errand_trader);
        Publish(envelope.message_refunded_stage);
    }

    /// <summary>
    /// T is the declared type of the field, so two fields of one type would reach the same
    /// subscribers.
    /// </summary>
    private void Publish<T>(T? payload)
        where T : class
    {
        if (payload is not null)
            broker.Pub(payload);
    }
}
