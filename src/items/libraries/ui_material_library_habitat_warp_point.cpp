/*
 * Defines the two Initialize overloads of a habitat row: one takes a warp point and its location
 * codes, the other a shop.
 */
#include "items/libraries/ui_material_library_habitat_warp_point.h"

#include "engine/log.h"

namespace yondel {

void UIMaterialLibraryHabitatWarpPoint::Initialize(
    std::uint32_t, std::uint32_t, std::uint32_t, std::uint32_t, std::string_view)
{
    NOT_BUILT_YET();
}
void UIMaterialLibraryHabitatWarpPoint::Initialize(
    std::uint64_t, std::uint32_t, PointShop::ShopKind, bool, std::uint64_t)
{
    NOT_BUILT_YET();
}

} // namespace yondel
