/*
 * Plays the server's part for consumable items: it puts samples into the purse, then answers
 * requests to use them. Using an item takes it from the purse and either changes the player's
 * looks or hands over a quest. The current looks are kept in the last area's own character record,
 * which both request handlers write through Disguise and which Update reads to end looks that have
 * run out.
 */
#include "masterdata/helpers/item_table_helper.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "testworld/clock.h"
#include "testworld/items/purse.h"
#include "testworld/story/quests_world.h"

namespace yondel {

namespace {

namespace Effect = enum_stackeditem_effect_type;
constexpr std::uint64_t consumables = 8'000'541'000, blueprint = 2'000'541'060, brambleImp = 61'134'000'901;

/// One of each kind of item that has no feature of its own. The last digits of their codes are those of the effect.
const Purse::Stock stock([](Purse& purse) {
    using namespace enum_stackeditem_effect_type;
    for (const auto kind : {reduction_time_product_item, reduction_time_yondel_facility, reduction_time_yondel_parts,
             reduction_time_educate_character, reduction_time_yondel_body, oneshot_boost_catchup,
             adjuvant_equipment_limitbreak_beast, beastavatar, fieldavatar_cost, fieldavatar_non_cost, recycle_item,
             quest_order, change_staff, super_change_staff, beast_exp, special_exp})
        purse.Give(consumables + kind, 2);
    purse.Give(blueprint, 1);
});

/// Lets the player use items that change their looks or bring a quest.
class ConsumablesWorld : public WorldPiece {
public:
    explicit ConsumablesWorld(TestWorld& in) : WorldPiece(in)
    {
        world.On<C2A_request_use_stackeditem>([this](const auto& request) {
            // Dividing drops the last three digits, so 8000541012 passes as 8000541, while
            // 8000540001 becomes 8000540 and is left alone here.
            if (request.itemcode / 1000 != consumables / 1000) return;
            const StackItem& item = *ItemTableHelper::GetStackItem(request.itemcode);
            Wallet().Answer(A2C_response_use_stackeditem{.itemcode = item.id, .count = request.count}, [&](auto&) {
                // Taking comes first, so a player who lacks the items gets neither the looks nor
                // the quest.
                if (!Wallet().Take({{item.id, request.count}})) return false;
                // effectParam counts seconds here, while for a quest order the same field names
                // the quest.
                if (item.effectType == Effect::change_staff)
                    Disguise({.is_active = true, .code = brambleImp, .expired_at = NowInSeconds() + item.effectParam});
                if (item.effectType == Effect::quest_order)
                    world.Piece<QuestsWorld>().Give(static_cast<std::uint32_t>(item.effectParam));
                return true;
            });
        });
        world.On<C2A_request_use_super_change_staff>([this](const auto& request) {
            Wallet().Answer(A2C_response_use_super_change_staff{}, [&](auto&) {
                Disguise({.is_active = true, .code = request.charactercode, .is_infinite = true});
                return Wallet().Take({{request.useitemcode, 1}});
            });
        });
    }
    void Update() override
    {
        const auto& staff = Shown().changestaff;
        // The end is inclusive: a staff used at second 1000 with an effectParam of 60 ends in the
        // first update at 1060 or later. Storing an empty record also clears is_active, so the
        // following updates send nothing more.
        if (staff.is_active && !staff.is_infinite && staff.expired_at <= NowInSeconds()) Disguise({});
    }

private:
    characterinformation_struct& Shown() { return world.lastArea.self.displayinfo.displayercharacter; }
    void Disguise(const change_staff_information_struct& as)
    {
        // The record is stored before sending, because the message carries the whole character
        // information read back from it.
        Shown().changestaff = as;
        world.area.Send(
            A2C_update_avatar{world.lastArea.self.displayinfo.blockobject.baseinformatin.objectid, Shown()});
    }
    Purse& Wallet() { return world.Piece<Purse>(); }
};

const WorldPiece::Joins<ConsumablesWorld> joins;

} // namespace

} // namespace yondel
