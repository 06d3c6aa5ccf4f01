/*
 * Turns a feed message from the server into a record with typed fields. The base constructor
 * decodes the type and the category from the feed id, and the derived constructors then look up
 * the quest or the name that the feed is about. The label methods build their texts from these
 * fields at each call.
 */
#include "social/feed/feed_info.h"

#include "core/game_time.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "protocol/structs.h"
#include "story/quests/quest_model.h"

namespace yondel {

using Type = enum_feed_type::type;

// FeedType and FeedCategory are computed from FeedId, so FeedId has to stay declared before them
// in the struct.
FeedBaseInfo::FeedBaseInfo(const feed_struct& feed)
    : FeedId(feed.feed_base.id), FeedStatus(static_cast<enum_feed_status::type>(feed.feed_base.status)),
      FeedType(static_cast<Type>(DataUtility::FeedIdToType(FeedId))),
      FeedCategory(static_cast<enum_feed_category::type>(DataUtility::FeedIdToCategory(FeedId))), Serial(feed.serial),
      Code(feed.code)
{
}

FeedQuestInfo::FeedQuestInfo(const feed_struct& feed)
    : FeedBaseInfo(feed), questInfo(QuestModel::Get().GetQuestInfo(static_cast<std::uint32_t>(Code)))
{
    // The id can say active_quest for a main quest. The quest decides, so FeedType may differ from
    // the type in the id.
    if (questInfo && questInfo->IsMain() && FeedType == Type::active_quest) FeedType = Type::active_main;
}

// The division drops the last three digits of the start time: 1234567 becomes 1234000.
FeedSupportInfo::FeedSupportInfo(const feed_struct& feed)
    : FeedBaseInfo(feed), AccountId(feed.option1), startedTime(GameTime(feed.started_at / 1000 * 1000).Date())
{
    if (FeedType == Type::support_strength_yondel_facility || FeedType == Type::support_strength_yondel_parts)
        TargetName = ItemTableHelper::GetItemData(Code, true).Name;
    if (FeedType == Type::support_educate_character) TargetName = feed.option2;
}

std::string FeedSupportInfo::GetHelpMessage() const
{
    switch (FeedType) {
    case Type::support_strength_yondel_facility:
    case Type::support_strength_yondel_parts:
        return TextOf("DIC_SUPPORT_FACILITY_DESCRIPTION", TargetName);
    case Type::support_educate_character:
        return TextOf("DIC_SUPPORT_TRAINING_DESCRIPTION", TargetName);
    case Type::support_equip_product:
        return TextOf("DIC_SUPPORT_EQUIPMENT_DESCRIPTION");
    default:
        return "";
    }
}

FeedBaseInfo::Lines FeedSupportInfo::GetFeedLabel() const { return {TextOf("DIC_SUPPORT_REQUEST")}; }

FeedInformationInfo::FeedInformationInfo(const feed_struct& feed) : FeedBaseInfo(feed), AccountId(feed.option1) {}
FeedBaseInfo::Lines FeedInformationInfo::GetFeedLabel() const { return {TextOf("DIC_FEED_RAID_FINISH")}; }

} // namespace yondel
