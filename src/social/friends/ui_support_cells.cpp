/*
 * Fills the cells that show requests for help and help received. Both kinds of cell turn their own
 * data into a leader, a name, a description, a task and a time, and hand these to the shared Show,
 * which sets the icons and labels. SupportResultInfo takes what it needs out of a protocol record
 * and looks up the leader's row only when asked.
 */
#include "social/friends/ui_support_cells.h"

#include "core/game_time.h"
#include "core/settings/game_settings_helper.h"
#include "core/widget_utility.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "modes/shared/ranking_list.h"
#include "protocol/structs.h"
#include "social/feed/feed_model.h"
#include "social/friends/friend_info.h"
#include "social/guild/guild_model.h"
#include "ui/widgets.h"

namespace yondel {

SupportResultInfo::SupportResultInfo(const support_history_struct& record)
    : AccountId(record.from_account_id), Level(record.leader_character.level), Name(record.name),
      HelpTime(record.helptime), SupportType(record.category), GroupType(record.type),
      helpDate(UnixTime::Convert(record.help_date)), leaderCode(record.leader_character.code),
      leaderGender(record.leader_character.gender)
{
}
Row<CharacterData> SupportResultInfo::LeaderCharacterData() const
{
    return CharacterTableHelper::GetCharacterData(leaderCode, leaderGender);
}

void UISupportCellBase::Show(Row<CharacterData> leader, std::uint32_t level, const std::string& name,
    const std::string& description, Task task, DateTime time)
{
    // Without a row the icon is cleared, so a reused cell doesn't keep the previous picture.
    if (leader)
        icon->Show(leader, {.level = level});
    else
        icon->Clear();
    ShowPlayersName(nameLabel, name);
    descriptionLabel->SetText(description);
    // In the order of Task; None has no sprite and gives an empty name.
    const std::string* const sprites[] = {
        nullptr, &strengthYondelImageName, &equipProductImageName, &educateCharacterImageName};
    const std::string* sprite = sprites[static_cast<int>(task)];
    typeIcon->SetSpriteName(sprite ? *sprite : "");
    const Calendar shown(time, Zone::Local);
    SetTextKey(timeLabel, "DIC_SUPPORT_START_TIME_FORMAT", shown.hour, shown.minute);
}

template <class Person> void UISupportCell::Setup(const Person& person, const FeedSupportInfo& feed)
{
    // Anything but equipment and training counts as Yondel.
    const Task task = feed.FeedType == enum_feed_type::support_equip_product       ? Task::Equipment
                      : feed.FeedType == enum_feed_type::support_educate_character ? Task::Training
                                                                                   : Task::Yondel;
    // The two types name the level and the name differently; if constexpr compiles only the branch
    // that fits Person.
    if constexpr (std::is_same_v<Person, FriendInfo>)
        Show(person.LeaderCharacterData(), person.LeaderCharacterLevel, person.AccountName, feed.GetHelpMessage(), task,
            feed.startedTime);
    else
        Show(person.LeaderCharacterData(), person.Level, person.Name, feed.GetHelpMessage(), task, feed.startedTime);
    guildPointGetNum->SetText(TextOf("DIC_GUILD_POINT_GET", GameSettingsHelper::GuildHelpContribute.Value()));
}
// The template's body is in this source file, so each Person used elsewhere needs a line here, or
// linking fails.
template void UISupportCell::Setup(const FriendInfo&, const FeedSupportInfo&);
template void UISupportCell::Setup(const GuildMemberInfo&, const FeedSupportInfo&);

void UISupportResultCell::Setup(const SupportResultInfo& info)
{
    constexpr struct {
        std::string_view key;
        Task task;
    } kinds[] = {{"", Task::None}, {"DIC_SUPPORT_RESULT_FACILITY_HELP", Task::Yondel},
        {"DIC_SUPPORT_RESULT_EXTERIOR_HELP", Task::Yondel}, {"DIC_SUPPORT_RESULT_EQUIPMENT_HELP", Task::Equipment},
        {"DIC_SUPPORT_RESULT_TRAINING_HELP", Task::Training}};
    // SupportType indexes the table, and a number past its end falls back to entry 0. With five
    // entries, 2 gives the exterior text and Task::Yondel, while 7 gives no text and no sprite.
    const auto& kind = kinds[info.SupportType < std::size(kinds) ? info.SupportType : 0];
    Show(info.LeaderCharacterData(), info.Level, info.Name, kind.key.empty() ? "" : StringTableHelper::Get(kind.key),
        kind.task, info.helpDate);
}

} // namespace yondel
