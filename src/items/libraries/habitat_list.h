#pragma once
#include "core/yondel_behaviour.h"
#include "items/spending/point_shops.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// A place where something is found, or a shop that sells it, with a button that leads there.
class UIMaterialLibraryHabitatWarpPoint : public YondelBehaviour {
public:
    /// One of the habitat's warp points, which the master data must have.
    void ShowPlace(const HabitatData& habitat, std::size_t index);
    void ShowShop(PointShop::ShopKind shopKind, bool isAcquirable, std::function<void()> onTapBuyItem);
    void OnClickWarp() { SafeInvoke(go); }

private:
    void SetupAppearTimeStatus(Row<HabitatData> habitat, std::size_t index);

    Field<Ref<UILabel>> warpPointNameLabel{"warpPointNameLabel"}, buttonLabel{"buttonLabel"};
    Field<Ref<UINotificationBadgeController>> badgeController{"badgeController"};
    /// From the morning on.
    Field<std::vector<Ref<SceneObject>>> appearIcons{"AppearIconList"}, notAppearIcons{"NotAppearIconList"};
    Field<Ref<SceneObject>> knownGroup{"KnownAppearIconGroup"}, unknownGroup{"UnknownAppearIconGroup"};
    Handlers<&UIMaterialLibraryHabitatWarpPoint::OnClickWarp> handlers;
    std::function<void()> go;
};

/// All ways to a monster or a material, for the windows that show one.
class HabitatList {
public:
    /// The shops come after the places.
    struct Sale {
        Row<StackItem> item;
        bool isAcquirable = false; // the player is looking for it
        std::function<void(const PointShop&)> buy;
    };
    /// Answers whether there is any. Materials have the rarity 0.
    bool Show(const Ref<UITable>& table, const Template<UIMaterialLibraryHabitatWarpPoint>& from, std::uint64_t code,
        std::uint32_t rarity, const Sale& sale);

private:
    CellList<UIMaterialLibraryHabitatWarpPoint> cells;
};

/// The library's page that tells where a monster lives.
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
