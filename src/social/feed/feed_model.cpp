#include "social/feed/feed_model.h"

#include "masterdata/helpers/string_table_helper.h"
#include "net/messages.h"
#include "protocol/social.h"

#include "engine/log.h"

namespace yondel {

std::string FeedSupportInfo::GetHelpMessage() const
{
    switch (FeedType) {
    case enum_feed_type::support_strength_yondel_facility:
    case enum_feed_type::support_strength_yondel_parts:
        return StringTableHelper::Format("DIC_SUPPORT_FACILITY_DESCRIPTION", TargetName);
    case enum_feed_type::support_educate_character:
        return StringTableHelper::Format("DIC_SUPPORT_TRAINING_DESCRIPTION", TargetName);
    case enum_feed_type::support_equip_product:
        return StringTableHelper::Get("DIC_SUPPORT_EQUIPMENT_DESCRIPTION");
    default:
        return "";
    }
}

void FeedModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void FeedModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void FeedModel::RequestSupportFeed() { Sender().Send(C2A_support{.dummy = 1}); }
Shared<FeedBaseInfo> FeedModel::GetFeedInfo(enum_feed_type::type) const { NOT_BUILT_YET(nullptr); }
void FeedModel::SendSelectFeed(std::uint32_t, enum_feed_status::type) { NOT_BUILT_YET(); }

} // namespace yondel
