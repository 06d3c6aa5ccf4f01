#pragma once
#include "core/yondel_behaviour.h"
#include "items/spending/point_shops.h"

namespace yondel {

/// A place where something is found, or a shop that sells it.
class UIMaterialLibraryHabitatWarpPoint : public YondelBehaviour {
public:
    /// For an unknown warp point it hides itself.
    void Initialize(std::uint32_t warpPoint, std::uint32_t blockCode, std::uint32_t rectId, std::uint32_t personCode,
        std::string_view habitatName);
    void Initialize(std::uint64_t code, std::uint32_t shopCode, PointShop::ShopKind shopKind, bool isAcquirable,
        std::uint64_t priceCode);
    std::function<void(std::uint64_t itemCode, std::uint32_t shopCode, std::uint64_t priceCode)> OnTapBuyItem;
};

} // namespace yondel
