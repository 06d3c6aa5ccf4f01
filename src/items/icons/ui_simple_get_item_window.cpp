/*
 * Shows received items in a window, one cell for each code and count. The Play overloads end in
 * the first one, which sets the texts, stores the items and opens the window; the cells are made
 * later, in Opened. Each cell looks up its item and decides whether a tap belongs to the icon or
 * to the cell.
 */
#include "items/icons/ui_simple_get_item_window.h"

#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/widgets.h"

#include "engine/field_types.h"
#include "engine/numbers.h"
#include "engine/text.h"

namespace yondel {
namespace {

// Wraps the number in color markup with two hex digits per channel. For the color 1, 0.8, 0.2 the
// channels become 255, 204 and 51, so the number 3 gives [c][FFCC33]3[-][/c].
std::string Highlighted(std::uint32_t number, const Color& color)
{
    std::string digits;
    for (const float channel : {color.r, color.g, color.b}) {
        const auto byte = TruncateTo<std::uint8_t>(std::round(channel * 255));
        for (const int half : {byte / 16, byte % 16}) digits += "0123456789ABCDEF"[half];
    }
    return Format("[c][{0}]{1}[-][/c]", digits, number);
}

} // namespace

void UISimpleGetItemCell::Setup(std::uint64_t itemCode, std::uint32_t itemCount)
{
    ItemData = ItemTableHelper::GetItemData(itemCode, true);
    ItemCount = itemCount;
    if (ItemData)
        itemIcon->Show(ItemData, {.receiveCount = itemCount});
    else
        itemIcon->Clear();
    // With a callback the icon's own collider is off, so that the tap isn't taken by the icon.
    // This is decided here, hence a callback set later leaves the collider on.
    itemIcon->ShowCollider(!onClickCell);
    UIUtility::SetActive(filter, !ItemData);
}

void UISimpleGetItemCell::OnClickCell()
{
    // A cell with an unknown item ignores taps even when clicks are enabled.
    if (IsEnableClick && ItemData) SafeInvoke(onClickCell, *this);
}

void UISimpleGetItemWindow::Play(
    Items items, const std::string& title, const std::string& description, const std::string& descriptionDetail)
{
    titleLabel->SetText(title);
    descriptionLabel->SetText(description);
    descriptionDetailLabel->SetText(descriptionDetail);
    // Has to be stored before Open, since Opened builds the cells from it.
    itemDic = std::move(items);
    Open();
}

void UISimpleGetItemWindow::Play(std::uint64_t itemCode, std::uint32_t itemCount, const std::string& title,
    const std::string& description, const std::string& descriptionDetail)
{
    Play(Items{{itemCode, itemCount}}, title, description, descriptionDetail);
}

void UISimpleGetItemWindow::Play(Items items, const std::string& title, std::uint32_t count, bool isFavorite)
{
    // The limit for the message depends on the kind of visitor, as does the detail text below.
    // Only the count is highlighted.
    const std::uint32_t limit = isFavorite ? GameSettingsHelper::YondelFacilityHeroFavoriteAnimaCount
                                           : GameSettingsHelper::YondelFacilityNpcAnimaCount;
    Play(std::move(items), title,
        TextOf("DIC_YONDEL_FACILITY_GET_ANIMA_MESSAGE_FORMAT", Highlighted(count, animaHighlightColor), limit),
        TextOf(isFavorite ? "DIC_YONDEL_FACILITY_GET_FAVORITE_ANIMA_MESSAGE_DETAIL"
                          : "DIC_YONDEL_FACILITY_GET_ANIMA_MESSAGE_DETAIL"));
}

void UISimpleGetItemWindow::Opened()
{
    FieldWindow::Opened();
    cells.Fill(itemTable, itemCell, itemDic,
        [](UISimpleGetItemCell& cell, const auto& item) { cell.Setup(item.first, item.second); });
}

} // namespace yondel
