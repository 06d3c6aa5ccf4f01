/*
 * Holds a fixed table that tells, for each listed type of quest goal, where the player is sent,
 * which button the quest gets, how its progress is counted and what arriving there leads to. Code
 * that deals with quests can ask ClearTypeTraits::Of for these traits instead of branching on the
 * type itself. The lookup takes the raw number of the type, walks the table from the top and falls
 * back to default traits when nothing matches. Nothing here changes at run time, so there is no
 * state to set up and no order of calls to keep.
 */
#include "story/quests/clear_types.h"

#include "protocol/enums.h"

namespace yondel {
namespace {

using Type = protocol::quest_clear_type::type;
using Goal = QuestTransitionType;
using Page = ClearTypeTraits::Page;
using Closing = ClearTypeTraits::Closing;
using Button = ClearTypeTraits::Button;
using Count = ClearTypeTraits::Count;
using Arrival = ClearTypeTraits::Arrival;
using Filter = ClearTypeTraits::Filter;

// Designated initializers have to follow the order of the members in ClearTypeTraits, or the table
// doesn't compile. Members left out keep their defaults: `talk` names a transition, a button and a
// filter, so its page is Any, its closing Transition, its count None, its arrival Silent and both
// flags are false. Some members go together here: AutoMove comes with the Walk button, Active
// marks goals without a transition, and a page is named just for the character window and the
// inventory. An entry with empty braces gives the same traits as no entry at all, but records that
// the type is known.
constexpr std::pair<Type, ClearTypeTraits> traits[] = {
    {Type::destory_enemy, {.transition = Goal::AutoMove,
                              .button = Button::Walk,
                              .count = Count::Server,
                              .countsInDetail = true,
                              .hasLibrary = true,
                              .arrival = Arrival::Fight,
                              .filter = Filter::DestoryEnemy}},
    {Type::collection_item, {.transition = Goal::AutoMove,
                                .button = Button::Walk,
                                .count = Count::Owned,
                                .countsInDetail = true,
                                .hasLibrary = true,
                                .arrival = Arrival::Collect,
                                .filter = Filter::CollectionItem}},
    {Type::talk, {.transition = Goal::AutoMove, .button = Button::Walk, .filter = Filter::RectTouch}},
    {Type::recttouch, {.transition = Goal::AutoMove, .button = Button::Walk, .filter = Filter::RectTouch}},
    {Type::characterlevel, {.transition = Goal::CharacterWindow, .page = Page::LevelUp, .button = Button::Menu}},
    {Type::achievementindex, {.button = Button::Active}},
    {Type::set_facility_effecttype,
        {.transition = Goal::FacilityEditWindow, .closing = Closing::GameMenu, .button = Button::Menu}},
    {Type::characterequipchange,
        {.transition = Goal::CharacterWindow, .page = Page::Equipment, .button = Button::Menu}},
    {Type::use_stackitem_effecttype,
        {.transition = Goal::CharacterWindow, .page = Page::LevelUp, .button = Button::Menu}},
    {Type::catchup_monster_type,
        {.transition = Goal::AutoMove, .button = Button::Walk, .hasLibrary = true, .arrival = Arrival::Fight}},
    {Type::use_boostitem_effecttype,
        {.transition = Goal::InventoryWindow, .page = Page::Consumables, .button = Button::Menu}},
    {Type::battle_count_win, {.button = Button::Active, .count = Count::Server}},
    {Type::evolution_facility_effecttype,
        {.transition = Goal::FacilityEditWindow, .closing = Closing::GameMenu, .button = Button::Menu}},
    {Type::get_material, {.button = Button::Active, .count = Count::Server}},
    {Type::facility_collect, {.transition = Goal::FacilityEditWindow,
                                 .closing = Closing::GameMenu,
                                 .button = Button::Menu,
                                 .count = Count::Server}},
    {Type::shop_buy, {.transition = Goal::LotteryWindow, .button = Button::Menu, .count = Count::Server}},
    {Type::shop_sell,
        {.transition = Goal::InventoryWindow, .page = Page::Materials, .button = Button::Menu, .count = Count::Server}},
    {Type::equipment_reinforcement,
        {.transition = Goal::CharacterWindow, .page = Page::Equipment, .button = Button::Menu, .count = Count::Server}},
    {Type::play_colosseum, {.transition = Goal::Colosseum, .button = Button::Menu, .count = Count::Server}},
    {Type::battle_penetration, {.button = Button::Active, .count = Count::Server}},
    {Type::story_quest_clear, {.button = Button::Active, .count = Count::Server}},
    {Type::complete_daily_mission, {.button = Button::Active}},
    {Type::battle_use_skill_count, {.button = Button::Active, .count = Count::Server}},
    {Type::battle_visitor, {.button = Button::Active, .count = Count::Server}},
    {Type::chat_use, {.transition = Goal::ChatWindow, .button = Button::Chat, .count = Count::Server}},
    {Type::team_setcharacter, {.transition = Goal::CharacterWindow, .page = Page::Formation, .button = Button::Menu}},
    {Type::fortune_box, {}},
    {Type::back_attack, {}},
    {Type::quest_clear, {}},
    {Type::join_raid, {.transition = Goal::AutoMove, .button = Button::Walk, .count = Count::Server}},
    {Type::skill_deadend, {}},
    {Type::destroy_raid_parts, {}},
    {Type::play_dailyboss, {.transition = Goal::AutoMove, .button = Button::Walk, .count = Count::Server}},
    {Type::play_duel, {.transition = Goal::Duel, .button = Button::Menu, .count = Count::Server}},
    {Type::character_drama,
        {.transition = Goal::FacilityEditWindow, .closing = Closing::FacilitiesFirst, .button = Button::Menu}},
    {Type::request_friend, {.transition = Goal::FriendWindow, .button = Button::Menu}},
    {Type::win_colosseum, {.transition = Goal::Colosseum, .button = Button::Menu, .count = Count::Server}},
    {Type::win_duel, {.transition = Goal::Duel, .button = Button::Menu, .count = Count::Server}},
    {Type::equipment_product, {.transition = Goal::FacilityEditWindow,
                                  .closing = Closing::GameMenu,
                                  .button = Button::Menu,
                                  .count = Count::Server}},
    {Type::evolution_character, {.transition = Goal::CharacterWindow, .page = Page::Evolution, .button = Button::Menu}},
    {Type::raid_result_victory, {.button = Button::Active, .count = Count::Server}},
    {Type::raid_updatescore, {.button = Button::Active}},
    {Type::collection_item_no_use, {.transition = Goal::AutoMove,
                                       .button = Button::Walk,
                                       .count = Count::Owned,
                                       .countsInDetail = true,
                                       .hasLibrary = true,
                                       .arrival = Arrival::Collect}},
    {Type::instancedungeon_join, {.transition = Goal::AutoMove, .closing = Closing::Nothing, .button = Button::Walk}},
    {Type::dailyboss_score, {.transition = Goal::AutoMove, .closing = Closing::Nothing, .button = Button::Walk}},
    {Type::tower_floor, {.transition = Goal::AutoMove, .closing = Closing::Nothing, .button = Button::Walk}},
    {Type::npc_colosseum, {.transition = Goal::AutoMove, .button = Button::Walk}},
    {Type::win_colosseum_event, {.transition = Goal::ColosseumEvent, .button = Button::Menu, .count = Count::Server}},
    {Type::win_duel_event, {.transition = Goal::DuelEvent, .button = Button::Menu, .count = Count::Server}},
    {Type::war_entry, {.transition = Goal::War, .button = Button::Menu, .count = Count::Server}},
    {Type::war_battlecount, {.transition = Goal::War, .button = Button::Menu, .count = Count::Server}},
    {Type::play_duel_event, {.transition = Goal::DuelEvent, .button = Button::Menu, .count = Count::Server}},
    {Type::play_colosseum_event, {.transition = Goal::ColosseumEvent, .button = Button::Menu, .count = Count::Server}},
    {Type::win_area_battleid, {.transition = Goal::AutoMove, .button = Button::Walk, .count = Count::Server}},
    {Type::win_region_battleid,
        {.transition = Goal::AutoMove, .button = Button::Walk, .count = Count::Server, .countsInDetail = true}},
    {Type::area_party_battle, {.transition = Goal::AutoMove, .button = Button::Walk, .count = Count::Server}},
    {Type::fishing_count, {.transition = Goal::AutoMove, .button = Button::Walk, .count = Count::Server}},
    {Type::fishing_size, {.transition = Goal::AutoMove, .button = Button::Walk}},
    {Type::collection_item_character_rarity, {.transition = Goal::AutoMove,
                                                 .button = Button::Walk,
                                                 .count = Count::OwnedOfRarity,
                                                 .countsInDetail = true,
                                                 .hasLibrary = true,
                                                 .arrival = Arrival::Fight}},
    {Type::play_weeklyboss, {.transition = Goal::AutoMove, .button = Button::Walk, .count = Count::Server}},
    {Type::play_battlememories, {.transition = Goal::BattleMemories,
                                    .closing = Closing::Stays,
                                    .button = Button::Menu,
                                    .count = Count::Server}},
    {Type::play_irregular_drama, {.transition = Goal::FacilityEditWindow,
                                     .closing = Closing::FacilitiesFirst,
                                     .button = Button::Menu,
                                     .count = Count::Server}},
    {Type::cumulative_collection_item, {.transition = Goal::AutoMove,
                                           .button = Button::Walk,
                                           .count = Count::EverGot,
                                           .countsInDetail = true,
                                           .hasLibrary = true,
                                           .filter = Filter::CollectionItem}},
    {Type::yondelbattle_gamecode_clear,
        {.transition = Goal::YondelBattle, .button = Button::Menu, .count = Count::Server, .countsInDetail = true}},
    {Type::fishing_level, {.transition = Goal::AutoMove, .button = Button::Walk, .count = Count::Server}},
};

} // namespace

// The search is linear and the first match wins, so a second entry for the same type would have no
// effect. The returned reference points either into the table or to the static default object.
// Both live as long as the program, so callers may keep the reference and needn't copy the traits.
// Since the parameter is a plain number, a value without an enumerator is fine too: it simply
// matches no entry. There is no null or error result to check for.
const ClearTypeTraits& ClearTypeTraits::Of(std::uint32_t clearType)
{
    // This has to be static because the function returns a reference to it; an ordinary local
    // would be gone by the time the caller reads it. Being constexpr, it is built from the default
    // member initializers at compile time and needs no initialization on the first call.
    static constexpr ClearTypeTraits unknown;
    // The reference in the binding matters: `its` then names the traits inside the table itself.
    // With a plain `auto` the loop would copy each pair, and the returned reference would point to
    // a copy that dies with the loop. The enumerator is cast to the type of the parameter, rather
    // than the other way round, so the incoming number is compared unchanged.
    for (const auto& [type, its] : traits)
        if (static_cast<std::uint32_t>(type) == clearType) return its;
    // The caller gets the transition Exception, the Blank button, the count None and the filter
    // Other, exactly what `fortune_box` gets from its empty braces. The result therefore doesn't
    // reveal whether the type was in the table.
    return unknown;
}

} // namespace yondel
