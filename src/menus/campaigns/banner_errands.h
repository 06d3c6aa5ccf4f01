#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// Opens the windows and places to which banners and rewards lead.
namespace BannerErrands {

void Follow(const EventBannerTableData& banner);
void OpenColosseumMenu();
/// False if the player has not yet had the tutorial of duels: then a dialog says that the menu is locked.
bool OpenDuelMenu();
/// Makes the player's character stand still, before something covers the screen.
void StopPlayer();

} // namespace BannerErrands

} // namespace yondel
