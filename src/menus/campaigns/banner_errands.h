#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// Where banners and rewards lead the player.
namespace BannerErrands {

void Follow(const EventBannerTableData& banner);
void OpenColosseumMenu();
/// Before its tutorial he is told that it is shut, and the answer is false.
bool OpenDuelMenu();
/// Before something takes the screen.
void StopPlayer();

} // namespace BannerErrands

} // namespace yondel
