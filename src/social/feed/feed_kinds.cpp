/*
 * Maps each feed type to its cell, icon, text and tap actions through one constant table. A tap
 * handler gets the tapped cell, reads the feed from its BaseInfo, and opens a window, sends a
 * request or does both. The handlers keep no state of their own. Of() searches the table and falls
 * back to a plain entry, so a type without a row still gets a usable result.
 */
#include "social/feed/feed_kinds.h"

#include "characters/auto_training_model.h"
#include "field/effects/effect_id.h"
#include "field/effects/ui_effects.h"
#include "items/smithing/forge/equip_smithing_model.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/game_menu/ui_game_menu.h"
#include "menus/options/ui_fast_forward_menu.h"
#include "modes/raids/field/ui_raid_battle_feed_window.h"
#include "modes/war_models.h"
#include "social/feed/cells/ui_active_feed.h"
#include "social/feed/feed_model.h"
#include "social/feed/feed_timers.h"
#include "social/friends/ui_support_window.h"
#include "social/guild/ui_guild_window.h"
#include "story/quests/list/ui_quest_window.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"

namespace yondel {
namespace {

using Type = enum_feed_type::type;
using enum FeedKind::Cell;

// The categories are a template argument because Action is a plain function pointer, which can't
// carry captured values. Each list of categories so gets a function of its own.
template <const QuestCategories& categories> void OpenQuests(const UIActiveFeed&)
{
    WindowManager::CreateAndOpen<&UIQuestWindow::Setup>(categories, false, false);
}

// Only sends the request. The record stays in FeedModel until a message from the server removes
// it.
void Dismiss(const UIActiveFeed& cell)
{
    FeedModel::GetInstance().SendSelectFeed(cell.BaseInfo->FeedId, enum_feed_status::deleted);
}

void OpenRaidRewards(const UIActiveFeed& cell)
{
    Dismiss(cell);
    WindowManager::CreateAndOpen(WindowIndex::RaidBossListMenu);
}

void OpenRaids(const UIActiveFeed&) { WindowManager::CreateAndOpen<&UIRaidBattleFeedWindow::Setup>(); }
void OpenSupport(const UIActiveFeed&) { WindowManager::CreateAndOpen<&UISupportWindow::SetUp>(); }

void FastForward(const UIActiveFeed& cell)
{
    // The cast throws if the record isn't a timer, so this handler belongs only in rows whose
    // types MakeRecord turns into FeedTime records.
    const auto& work = dynamic_cast<const FeedTimeFacilityBaseInfo&>(*cell.BaseInfo);
    WindowManager::CreateAndOpen<&UIFastForwardMenu::Setup>(work.FeedTimerInfo, work.Code, work.Serial, work.FeedType);
}

void OpenExterior(const UIActiveFeed&)
{
    UIGameMenu::Show([](UIGameMenu& menu) { menu.OpenExterior(); });
}

/// Opens the facilities, where finished work is collected or shown.
void OpenFacilities(const UIActiveFeed& cell)
{
    // Without a field menu this step is skipped, and the game menu is opened all the same.
    if (UIFieldMenu* menu = UIFieldMenu::Current()) menu->InitializeGameMenu();
    // The callback runs when the menu hands it a window. It therefore copies the flag and the
    // record pointer instead of referring to the cell, which may show another feed by then.
    const auto fetch = [isDone = cell.IsComplite, work = cell.BaseInfo](WindowBase& window) {
        auto* editor = dynamic_cast<UIYondelFacilityEdit*>(&window);
        // Unfinished work just opens the window; nothing is collected.
        if (!isDone || !editor) return;
        if (work->FeedType == Type::educate_character) AutoTrainingModel::SendRequestTakeTrainingFacility(work->Serial);
        if (work->FeedType == Type::equip_product) EquipSmithingModel::Get().SendRequestGetEquipmentProduct(true);
        if (work->FeedType == Type::strength_yondel_facility) editor->ChangeFloorToFacilityExist(work->Serial);
    };
    UIGameMenu::Show([fetch](UIGameMenu& menu) { menu.OpenMainWindow(fetch); });
}

// The member function to call is a template argument, for the same reason as the categories of
// OpenQuests.
template <auto Errand> void GoToWar(const UIActiveFeed& cell)
{
    Dismiss(cell);
    (WarModel::Get().*Errand)();
}

template <int effect> void Celebrate(const UIActiveFeed& cell)
{
    UIOneShotFullScreenEffectWindow::Play(effect, true);
    Dismiss(cell);
}

void OpenGuild(const UIActiveFeed& cell)
{
    Dismiss(cell);
    WindowManager::PerformedToCreateAndWindow<UIGuildWindow>([](UIGuildWindow& window) {
        window.Open();
        window.ToggleToInfo();
    });
}

// The two actions in a row are the button and the background, in this order. Trailing fields that
// a row leaves out keep their defaults: info_raid_get_bounty has no background action and no text
// key, so its text comes from the record's GetFeedLabel. A new type needs a row here and also a
// case in MakeRecord, which otherwise drops its feeds before they can be shown.
constexpr FeedKind kinds[] = {
    {Type::active_main, Quest, "feed_quest_icon06", nullptr, OpenQuests<UIQuestWindow::CategoriesMainQuest>},
    {Type::active_quest, Quest, "feed_quest_icon01", nullptr, OpenQuests<UIQuestWindow::CategoriesSubQuest>},
    {Type::active_mission, Quest, "feed_quest_icon02", nullptr, OpenQuests<UIQuestWindow::CategoriesMission>},
    {Type::active_daily, Quest, "feed_quest_icon03", nullptr, OpenQuests<UIQuestWindow::CategoriesDaily>},

    {Type::strength_yondel_facility, Timer, "feed_facility", FastForward, OpenFacilities},
    {Type::strength_yondel_parts, Timer, "feed_parts", FastForward, OpenExterior},
    {Type::equip_product, Timer, "feed_smithing", FastForward, OpenFacilities},
    {Type::educate_character, Timer, "feed_training", FastForward, OpenFacilities},

    {Type::support_strength_yondel_facility, Plain, "feed_support", OpenSupport, OpenSupport},
    {Type::support_strength_yondel_parts, Plain, "feed_support", OpenSupport, OpenSupport},
    {Type::support_equip_product, Plain, "feed_support", OpenSupport, OpenSupport},
    {Type::support_educate_character, Plain, "feed_support", OpenSupport, OpenSupport},

    {Type::info_raid_get_bounty, Plain, "feed_raid", OpenRaidRewards},
    {Type::info_raid_appearance, RaidBanner, "feed_raid", nullptr, OpenRaids, "DIC_FEED_INFO_RAID_APPEARANCE"},
    {Type::info_doom_raid_appearance, RaidBanner, "feed_doom", nullptr, OpenRaids,
        "DIC_FEED_INFO_DOOM_RAID_APPEARANCE"},
    {Type::info_event_raid_appearance, RaidBanner, "feed_raid", nullptr, OpenRaids,
        "DIC_FEED_INFO_EVENT_RAID_APPEARANCE"},

    {Type::info_war_start_entry, Plain, "feed_war", GoToWar<&WarModel::OnClickWarStartEntryFeed>, nullptr,
        "DIC_FEED_INFO_WAR_START_ENTRY"},
    {Type::info_war_end_matching, Plain, "feed_war", GoToWar<&WarModel::OnClickWarEndMatching>, nullptr,
        "DIC_FEED_INFO_WAR_END_MATCHING"},
    {Type::info_war_round_interval_result, Plain, "feed_war", Dismiss, nullptr,
        "DIC_FEED_INFO_WAR_ROUND_INTERVAL_RESULT"},
    {Type::info_war_round_result, Plain, "feed_war", Dismiss, nullptr, "DIC_FEED_INFO_WAR_ROUND_RESULT"},
    {Type::info_war_season_result, Plain, "feed_war", Dismiss, nullptr, "DIC_FEED_INFO_WAR_SEASON_RESULT"},
    {Type::info_war_start, Plain, "feed_war", Celebrate<EffectID::WarSeasonStart>, nullptr, "DIC_FEED_INFO_WAR_START"},
    {Type::info_war_round_start, Plain, "feed_war", Celebrate<EffectID::WarRoundStart>, nullptr,
        "DIC_FEED_INFO_WAR_ROUND_START"},
    {Type::info_enigma_result, Plain, "feed_enigma", OpenGuild, nullptr, "DIC_FEED_INFO_ENIGMA_RESULT"},
};

} // namespace

const FeedKind& FeedKind::Of(Type type)
{
    // Static, because the function returns a reference. Its type is invalid, so the result's type
    // can differ from the one asked for.
    static constexpr FeedKind unknown{Type::invalid};
    const auto found = std::ranges::find(kinds, type, &FeedKind::type);
    return found == std::end(kinds) ? unknown : *found;
}

} // namespace yondel
