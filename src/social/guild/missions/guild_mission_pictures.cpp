/*
 * Puts the pictures of items and missions into widgets once they have loaded. Both kinds go
 * through Load, which numbers the requests so that a late picture can't replace a newer one. An
 * item icon stays hidden until its picture arrives, while a banner's widget is left visible.
 */
#include "social/guild/missions/guild_mission_pictures.h"

#include "masterdata/helpers/item_table_helper.h"
#include "resources/resources_manager.h"

#include <unordered_map>

namespace yondel {
namespace {

/// If a widget requests another picture before the first has loaded, it gets only the newer one.
void Load(Row<IconData> icon, UITexture& texture, bool hiddenMeanwhile)
{
    if (hiddenMeanwhile) texture.SetEnabled(false);
    static std::unordered_map<const UITexture*, int> newest;
    static int requests = 0;
    const int request = newest[&texture] = ++requests;
    ResourcesManager::GetInstance().LoadIconTex(
        OrEmpty(icon), [&texture, life = texture.Life(), request, hiddenMeanwhile](std::shared_ptr<Texture> picture) {
            // If request 1 is followed by request 2 for the same widget, the first callback finds
            // 2 and stops, or finds no entry if the second has already finished.
            const auto asked = newest.find(&texture);
            if (asked == newest.end() || asked->second != request) return;
            // Erased before the check of life, so that a destroyed widget leaves no entry behind.
            newest.erase(asked);
            if (life.expired()) return;
            if (hiddenMeanwhile) texture.SetEnabled(true);
            texture.SetTexture(std::move(picture));
        });
}

} // namespace

void GuildMissionSeasonTableExtensions::SetItemIcon(std::uint64_t stackItemCode, UITexture& texture)
{
    Load(StackedItemTableHelper::GetStackItem(stackItemCode, true)->icon, texture, true);
}
void GuildMissionSeasonTableExtensions::SetItemIcon(Row<GuildMissionData> mission, UITexture& texture)
{
    SetItemIcon(mission->itemCode, texture);
}
void GuildMissionSeasonTableExtensions::SetBanner(Row<GuildMissionData> mission, UITexture& texture)
{
    Load(mission->bannerIconData, texture, false);
}

} // namespace yondel
