#include "menus/campaigns/ui_campaign_band.h"

#include "engine/log.h"

namespace yondel {

void UICampaignBand::SetUp(Row<CampaignData>) { NOT_BUILT_YET(); }

} // namespace yondel
