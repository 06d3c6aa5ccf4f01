#pragma once
#include "core/common.h"
#include "masterdata/database_asset.h"

#include "engine/ui/ui_texture.h"

namespace yondel::GuildMissionSeasonTableExtensions {

/// The widget is hidden until the picture has loaded. A code that is no stacked item gets the empty icon.
void SetItemIcon(std::uint64_t stackItemCode, UITexture& texture);
void SetItemIcon(Row<GuildMissionData> mission, UITexture& texture);
void SetBanner(Row<GuildMissionData> mission, UITexture& texture);

} // namespace yondel::GuildMissionSeasonTableExtensions
