/*
 * Lists where something can be found: first the warp points of a habitat, then the shops that sell
 * the item. HabitatList::Show collects one function per row, and each cell is filled by its
 * function through ShowPlace or ShowShop. Both store the row's action in go. UIMonsterAcquisition
 * uses the same list with an empty sale.
 */
#include "items/libraries/habitat_list.h"

#include "field/map/navigation/auto_move_model.h"
#include "items/spending/owned_count.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/effect_table_helper.h"
#include "masterdata/helpers/world_table_helper.h"
#include "menus/maps/warp/ui_yondel_warp_window.h"
#include "ui/dialog/notices.h"
#include "ui/widget/badge.h"
#include "ui/widgets.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

using UIUtility::SetActive;

namespace {

Row<WarpPointData> WarpPointOf(const HabitatData& habitat, std::size_t index)
{
    // The index must lie within warpPointCodeList. The result is null if the table has no such
    // warp point.
    return Find(Master().WarpPointTable, habitat.warpPointCodeList[index]);
}

} // namespace

void UIMaterialLibraryHabitatWarpPoint::ShowPlace(const HabitatData& habitat, std::size_t index)
{
    const std::string_view name = OrEmpty(habitat.habitat.At(index));
    // The habitat's own name for the place comes first, and the name of the warp point replaces an
    // empty one. The row can be dereferenced because HabitatList::Show lists only places that have
    // one.
    warpPointNameLabel->SetText(std::string(name.empty() ? WarpPointOf(habitat, index)->name : name));
    SetTextKey(buttonLabel, "DIC_CMN_MOVE");
    ShowSpecialBadge(badgeController, false);
    SetupAppearTimeStatus(&habitat, index);

    // Block and rect are read through At and OrEmpty, so a place without an entry in these lists
    // counts as 0.
    const std::uint32_t point = habitat.warpPointCodeList[index], block = OrEmpty(habitat.blockcode.At(index)),
                        rect = OrEmpty(habitat.rectid.At(index));
    const std::uint32_t person =
        OrEmpty(CharacterTableHelper::GetBaseCharacterDataByRarity(habitat.code, habitat.rarity)).personCode;
    go = [=] {
        // The tap itself only opens the warp window. The automatic move is reserved in the
        // callback passed to that window.
        UIYondelWarpWindow::OpenYondelWarpWindow(point, UIYondelWarpWindow::eTitleType::Normal, true,
            [=] { AutoMoveModel::Get().ReserveHabitatAutoMove(point, block, rect, person); });
    };
}

void UIMaterialLibraryHabitatWarpPoint::ShowShop(
    PointShop::ShopKind shopKind, bool isAcquirable, std::function<void()> onTapBuyItem)
{
    // Must be in the order of ShopKind, whose value is the index. A new kind needs its text here.
    constexpr std::string_view names[] = {"DIC_SHOP_GUILD_SHOP_LABEL", "DIC_SHOP_RAID_SHOP_LABEL",
        "DIC_SHOP_HERO_SHOP_LABEL", "DIC_SHOP_TOWER_SHOP_LABEL", "DIC_SHOP_COLOSSEUM_SHOP_LABEL",
        "DIC_SHOP_DUEL_SHOP_LABEL", "DIC_SHOP_DUNGEON_SHOP_LABEL", "DIC_SHOP_WAR_SHOP_LABEL",
        "DIC_SHOP_ENIGMA_SHOP_LABEL"};
    SetTextKey(warpPointNameLabel, names[static_cast<std::size_t>(shopKind)]);
    SetTextKey(buttonLabel, "DIC_COSTUME_PURCHASE_GO_TO_SHOP_BUTTON");
    ShowSpecialBadge(badgeController, isAcquirable);
    // Called without a habitat, too, because it sets the icons and both groups whatever the cell
    // showed before.
    SetupAppearTimeStatus({}, 0);
    go = [buy = std::move(onTapBuyItem)] {
        // Checked at the tap and not when the row is filled, so a facility installed in the
        // meantime counts. No value is treated as not installed.
        if (!YondelFacilityInstallModel::Get().YondelShop().value_or(false))
            return Tell("DIC_YONDEL_SHOP_NEED_FACILITY");
        buy();
    };
}

void UIMaterialLibraryHabitatWarpPoint::SetupAppearTimeStatus(Row<HabitatData> habitat, std::size_t index)
{
    using Time = HabitatTableHelper::AppearTimeType;
    const auto appears = [&](Time time) {
        return HabitatTableHelper::GetAppearTimeStatus(habitat, time, static_cast<std::int32_t>(index));
    };
    bool isTimeKnown = false;
    // The shorter list sets the limit, so the index is valid in both.
    for (std::size_t time = 0; time < std::min(appearIcons.size(), notAppearIcons.size()); ++time) {
        const bool isThere = appears(static_cast<Time>(time));
        SetActive(appearIcons[time], isThere);
        SetActive(notAppearIcons[time], !isThere);
        isTimeKnown = isTimeKnown || isThere;
    }
    SetActive(unknownGroup, appears(Time::Unknown));
    // An unknown time takes precedence over known ones. If no icon is on and the time isn't marked
    // as unknown either, both groups are hidden.
    SetActive(knownGroup, isTimeKnown && !appears(Time::Unknown));
}

bool HabitatList::Show(const Ref<UITable>& table, const Template<UIMaterialLibraryHabitatWarpPoint>& from,
    std::uint64_t code, std::uint32_t rarity, const Sale& sale)
{
    using Cell = UIMaterialLibraryHabitatWarpPoint;
    std::vector<std::function<void(Cell&)>> rows;
    const HabitatData& habitat = OrEmpty(HabitatTableHelper::GetHabitatData(code, rarity));
    // Places without a warp point row are skipped, but the others keep their index, which the
    // parallel lists need. Example: if the second of three codes has no row, the rows use the
    // indexes 0 and 2.
    for (std::size_t index = 0; index < habitat.warpPointCodeList.size(); ++index)
        if (WarpPointOf(habitat, index))
            rows.push_back([&habitat, index](Cell& cell) { cell.ShowPlace(habitat, index); });
    for (const PointShop& shop : PointShop::Selling(OrEmpty(sale.item)))
        rows.push_back([&sale, shop](Cell& cell) {
            cell.ShowShop(shop.kind, sale.isAcquirable, std::bind_front(sale.buy, shop));
        });
    // The functions refer to the habitat and the sale by reference, so they must run before this
    // method returns.
    cells.Fill(table, from, rows, [](Cell& cell, const auto& show) { show(cell); });
    return !rows.empty();
}

void UIMonsterAcquisition::Set(std::uint64_t code, std::uint32_t rarity)
{
    SetActive(emptyWarningMessageObject, !habitats.Show(table, warpPointCell, code, rarity, {}));
    SetTextKey(rarityLabel, "DIC_LIBRARY_RARITY_FORMAT", rarity);
}

} // namespace yondel
