/*
 * Works out the numbers, texts and pictures that the raid windows share. RaidJoins::Of combines a
 * limit from the game settings with the player's own count, and UIRaidJoinCounts::Show writes one
 * such result into each label. Show reads the feed's flags from the RaidManager, which must exist
 * by then. The RaidLook functions keep no state and convert ranks, schedules, NPC codes and
 * attributes for display.
 */
#include "modes/raids/raid_widgets.h"

#include "core/settings/game_settings_helper.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/dates.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "modes/raids/raid_manager.h"
#include "player/user_flag_keys.h"
#include "ui/widgets.h"

namespace yondel {

RaidJoins RaidJoins::Of(std::uint32_t counterType)
{
    // Indexed by the counter type, so the order of the entries matters.
    constexpr std::pair<std::string_view, std::string_view> settingsAndTitles[] = {
        {UserFlagKey::IndexRaidJoinDailyLinit, "DIC_RAID_HISTORY_LAST_TITLE"},
        {UserFlagKey::IndexRaidDoomJoinDailyLinit, "DIC_RAID_HISTORY_LAST_DOOM_TITLE"},
        {UserFlagKey::IndexRaidEventJoinDailyLinit, "DIC_RAID_HISTORY_LAST_EVENT_TITLE"}};
    // Raids that cost tickets have no setting and no count of joins, so Left() is 999 for them. An
    // unknown type gets a limit of 0 and so no joins.
    if (counterType == enum_raid_join_counter_type::ticket) return {.limit = 999};
    if (counterType >= std::size(settingsAndTitles)) return {};

    const auto [setting, title] = settingsAndTitles[counterType];
    RaidJoins joins{.limit = GameSettingsHelper::Read_Num<std::uint32_t>(setting, 0, "0"), .titleKey = title};
    // Without a player or a count for this type, `joined` stays 0 and the whole limit counts as
    // left.
    if (auto* self = OwnPlayer())
        if (const auto& counts = self->CurrentPlayerInfo().raid_join_num; counterType < counts.size())
            joins.joined = counts[counterType];
    return joins;
}

void UIRaidJoinCounts::Show(std::uint64_t ticketCode)
{
    // A label's position in the list is its counter type, so the order set up in the window
    // decides which number it shows.
    for (std::uint32_t type = 0; const auto& label : countLabels) {
        const RaidJoins joins = RaidJoins::Of(type++);
        SetTextKey(label, "DIC_RAID_BATTLE_CONFIRM_NOW_MAX", joins.Left(), joins.limit);
    }
    const RaidManager& raids = *RaidManager::GetInstance();
    UIUtility::SetActive(lastLabelDoomObj, raids.IsViewFeedDoom);
    // A ticket takes the place of the event joins, even while the feed announces an event raid.
    UIUtility::SetActive(lastLabelEventObj, raids.IsViewFeedEvent && ticketCode == 0);
    UIUtility::SetActive(lastLabelTicketObj, ticketCode != 0);
    if (ticketCode == 0) return;
    ticketIcon->Show(ticketCode);
    labelNowTicketCount->SetText(std::to_string(ItemInventoryModel::Get().GetPossessionCount(ticketCode)));
}

CountdownLabel::Style RaidLook::TimeLeft() { return CountdownLabel::Clock("DIC_RAID_HISTORY_TIME_LAST"); }

std::string RaidLook::RankText(std::string_view key, std::uint32_t rank)
{
    return TextOf(rank != 0 ? key : "DIC_RAID_HISTORY_DETAIL_RANK_OUT", rank);
}

std::string RaidLook::PeriodText(const RaidEventScheduleData& schedule)
{
    // Both times are converted to Japan's zone, so the period doesn't depend on the zone of the
    // player's device.
    const Calendar start(InstantOf(schedule.startTime), Zone::Japan), end(InstantOf(schedule.endTime), Zone::Japan);
    return TextOf("DIC_RAID_WEEKLY_AGGREGATE_TIME", start.month, start.day, end.month, end.day, end.hour, end.minute);
}

void RaidLook::ShowPortrait(const Ref<UIIcon>& icon, std::uint32_t fieldNpcCode)
{
    // An unknown NPC or one without a person clears the icon, so that the portrait shown before
    // doesn't remain.
    if (const auto person = OrEmpty(FieldNpcTableHelper::GetFieldNpcData(fieldNpcCode)).personData)
        icon->Set(OrEmpty(person->icon));
    else
        icon->Clear();
}

int RaidLook::ConvertViewAttributeToAttribute(std::uint32_t mobCode, std::uint32_t raidAttribute)
{
    constexpr int none = 0, earth = 1, water = 2, fire = 3, wind = 4, light = 5, dark = 6, origin = 7;
    // The index is the raid's number and the value the usual one: 1 gives fire, which is 3, and 5
    // gives dark, which is 6. Numbers from 8 on give none.
    constexpr int elements[] = {none, fire, water, wind, earth, dark, light, origin};
    if (raidAttribute != 0) return raidAttribute < std::size(elements) ? elements[raidAttribute] : none;
    const auto mob = MobTableHelper::GetMobData(mobCode);
    // Reached only for 0, the monster's own attribute. A monster that the master data lacks counts
    // as dark.
    return mob ? static_cast<int>(mob->attribute) : dark;
}

} // namespace yondel
