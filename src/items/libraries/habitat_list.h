#pragma once
#include "core/yondel_behaviour.h"
#include "items/spending/point_shops.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// A row for a place where something is found, or for a shop that sells it, with a button that leads there.
class UIMaterialLibraryHabitatWarpPoint : public YondelBehaviour {
public:
    /// `index`: which of the habitat's warp points. The master data must have it.
    void ShowPlace(const HabitatData& habitat, std::size_t index);
    void ShowShop(PointShop::ShopKind shopKind, bool isAcquirable, std::function<void()> onTapBuyItem);
    void OnClickWarp() { SafeInvoke(go); }

private:
    void SetupAppearTimeStatus(Row<HabitatData> habitat, std::size_t index);

    Field<Ref<UILabel>> warpPointNameLabel{"warpPointNameLabel"}, buttonLabel{"buttonLabel"};
    Field<Ref<UINotificationBadgeController>> badgeController{"badgeController"};
    /// One icon for each time of day, from morning on.
    Field<std::vector<Ref<SceneObject>>> appearIcons{"AppearIconList"}, notAppearIcons{"NotAppearIconList"};
    Field<Ref<SceneObject>> knownGroup{"KnownAppearIconGroup"}, unknownGroup{"UnknownAppearIconGroup"};
    Handlers<&UIMaterialLibraryHabitatWarpPoint::OnClickWarp> handlers;
    std::function<void()> go;
};

/// Lists all places and shops where the player can get a monster or a material.
class HabitatList {
public:
    /// Which shops are listed below the places.
    struct Sale {
        Row<StackItem> item;
        bool isAcquirable = false; // the player wants to get the item
        std::function<void(const PointShop&)> buy;
    };
    /// Returns whether there are any rows. For materials `rarity` is 0.
    bool Show(const Ref<UITable>& table, const Template<UIMaterialLibraryHabitatWarpPoint>& from, std::uint64_t code,
        std::uint32_t rarity, const Sale& sale);

private:
    CellList<UIMaterialLibraryHabitatWarpPoint> cells;
};

/// The page of the library's detail window that tells where a monster lives.
class UIMonsterAcquisition : public YondelBehaviour {
public:
    void Set(std::uint64_t code, std::uint32_t rarity);

private:
    Field<Ref<UITable>> table{"table"};
    Field<Template<UIMaterialLibraryHabitatWarpPoint>> warpPointCell{"warpPointCell"};
    Field<Ref<SceneObject>> emptyWarningMessageObject{"emptyWarningMessageObject"};
    Field<Ref<UILabel>> rarityLabel{"rarityLabel"};
    HabitatList habitats;
};

} // namespace yondel
