/*
 * Runs one window in two modes, told apart by whether `sendDismantlePartsInfo` is set. For a
 * conversion, the picked anima are stored, ShowAnima recomputes both slots and the button, and a
 * click sends the start request. For a dismantling, the slots show the part and its product, the
 * check box enables the button, and the part is checked once more before the request. Events from
 * the model and the inventory refresh or close the window. Both setups call SetMode first, since
 * the other methods depend on the mode.
 */
#include "items/anima_accessories/converter/ui_anima_converter_set_window.h"

#include "core/settings/game_settings_helper.h"
#include "items/anima_accessories/converter/anima_converter_model.h"
#include "items/anima_accessories/converter/ui_anima_converter_anima_select_window.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/synthesis_materials.h"
#include "items/smithing/synthesis/synthesis_dialogs.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

using Window = UIAnimaConverterSetWindow;

namespace {

ItemInventoryModel& Inventory() { return ItemInventoryModel::Get(); }
std::uint32_t OwnedParts(std::uint64_t code)
{
    return static_cast<std::uint32_t>(Inventory().FindYondelParts(code).size());
}

} // namespace

void UIAnimaConverterSlot::Show(const IYondelItemData& item, std::uint32_t owned, std::int64_t change)
{
    ShowSynthesisItem(*AnimaCharaIcon, item);
    UIUtility::SetActive(AnimaBlankIconObj, !item);
    BeforeNum->SetText(item ? std::to_string(owned) : TextOf("DIC_CMN_EMPTY_NUM"));
    // The sum is signed and 64 bits wide, so a shortage is cut off at 0 instead of wrapping: 3
    // owned with a change of -5 gives 0.
    AfterNum->SetText(item ? std::to_string(std::max<std::int64_t>(owned + change, 0)) : TextOf("DIC_CMN_EMPTY_NUM"));
}

void UIAnimaConverterSlot::ShowRate(const std::string& grade, const std::string& count)
{
    RateRarityLabel->SetText(grade);
    RateCountLabel->SetText(count);
}

void Window::OnCreate()
{
    checkBox->onChange.Add(*this, [this] {
        // In a conversion the check box has no say, as ShowAnima governs the button there.
        if (sendDismantlePartsInfo) convertButton->SetEnabled(checkBox->Value());
    });
}

void Window::OnAppear()
{
    AnimaConverterModel& model = AnimaConverterModel::Get();
    Hear(model.OnRecvAnimaConverterStartDict, [this] {
        Close();
        UIYondelFacilityEdit::ClearSelection();
    });
    // The chosen rate is gone, so the window closes and the current list is requested, with
    // `renew` false so that no stones are spent.
    Hear(model.OnRecvAnimaRateListReloadDict, [this] {
        OnClickClose();
        AnimaConverterModel::Get().OnSendAnimaConverterRateList(animafacilitySerial, false);
        Tell("DIC_ANIMA_CONVERTER_RATE_SELECT_RELOAD_DIALOG");
    });
    Hear(Inventory().OnYondelPartsDismantleComplete, [this] { Close(); });
    // Anima may be gained or spent while the window is open, so the counts and the button are
    // computed anew on each update.
    Hear<&This::ShowAnima>(Inventory().OnInventoryUpdated);
}

void Window::SetMode(const Shared<YondelPartsInventoryInfo>& part)
{
    // This must come first in either setup: ShowAnima, the icon clicks and OnClickConvert all read
    // it to tell the modes apart.
    sendDismantlePartsInfo = part;
    SetTextKey(titleLabel, part ? "DIC_YONDEL_PARTS_DISMANTLE_TITLE" : "DIC_ANIMA_CONVERTER_RATE_SELECT_WINDOW_TITLE");
    SetTextKey(convertButtonLabel,
        part ? "DIC_YONDEL_PARTS_DISMANTLE_EXECUTE" : "DIC_ANIMA_CONVERTER_RATE_SELECT_CELL_CONVERT_BUTTON");
    UIUtility::SetActive(checkBox, bool(part));
    UIUtility::SetActive(timeRow, !part);
    checkBox->SetValue(false, false);
    // The button starts disabled until the box is ticked or, in a conversion, until ShowAnima
    // finds everything in place.
    convertButton->SetEnabled(false);
}

void Window::Setup(std::uint32_t facilitySerial, const ConvertAnimaData& rate)
{
    SetMode(nullptr);
    animafacilitySerial = facilitySerial;
    selectRateData = rate;
    // Earlier picks may not have the rarities of the new rate, so they are dropped.
    beforeAnima = afterAnima = {};
    const auto showRate = [](UIAnimaConverterSlot& slot, std::uint32_t rarity, std::uint32_t count) {
        slot.ShowRate(TextOf("DIC_ANIMA_CONVERTER_RATE_SELECT_CELL_RARITY", rarity),
            TextOf("DIC_ANIMA_CONVERTER_RATE_SELECT_CELL_CONUT", count));
    };
    showRate(*beforeAnimaInfo, rate.beforeRarity, rate.beforeCount);
    showRate(*afterAnimaInfo, rate.afterRarity, rate.afterCount);
    const std::uint32_t seconds =
        OrEmpty(YondelFacilityInstallModel::GetInstalledFacilityData(FacilityEffect::anima_converter)).effectTime;
    // For example, 5025 seconds are split into 1 hour, 23 minutes and 45 seconds.
    SetTextKey(convertTimeLavel, "DIC_CMN_TIME_HMS_FORMAT", seconds / 3600, seconds % 3600 / 60, seconds % 60);
    ShowAnima();
}

void Window::ShowAnima()
{
    if (sendDismantlePartsInfo) return;
    const std::uint32_t owned = Inventory().GetAnimaCount(beforeAnima.Code);
    // The count is widened to a signed type before the minus sign; negating the unsigned value
    // would wrap.
    beforeAnimaInfo->Show(beforeAnima, owned, -std::int64_t{selectRateData.beforeCount});
    afterAnimaInfo->Show(afterAnima, Inventory().GetAnimaCount(afterAnima.Code), selectRateData.afterCount);
    // Both sides must be chosen and the cost covered: at a cost of 10, owning 9 keeps the button
    // disabled.
    convertButton->SetEnabled(beforeAnima && afterAnima && owned >= selectRateData.beforeCount);
}

void Window::OpenAnimaSelectWindow(bool isBefore)
{
    if (sendDismantlePartsInfo) return;
    // The wrapper ties the callback to this window being open, since the pick comes later from
    // another window. `isBefore` is captured to remember which slot was clicked.
    const auto onSelected = WhileAlive(WhileOpen(), [this, isBefore](const IYondelItemData& anima) {
        (isBefore ? beforeAnima : afterAnima) = anima;
        ShowAnima();
    });
    WindowManager::CreateAndOpen<&UIAnimaConverterAnimaSelectWindow::Setup>(onSelected, selectRateData, isBefore);
}

void Window::SetUpDismantle(const Shared<YondelPartsInventoryInfo>& part)
{
    SetMode(part);
    previousWindow.reset();
    const auto show = [](UIAnimaConverterSlot& slot, Row<YondelPartsData> row, std::int64_t change) {
        slot.Show(row, OwnedParts(OrEmpty(row).code), change);
        // The change is negative for the part given up, so its absolute value serves as the count
        // on both sides.
        slot.ShowRate(TextOf("DIC_YONDEL_PARTS_DISMANTLE_CELL_LEVEL", std::uint32_t{OrEmpty(row).level}),
            TextOf("DIC_YONDEL_PARTS_DISMANTLE_CELL_CONUT", std::abs(change)));
    };
    // `part` must not be null here, although SetMode accepts null. One part is lost, and the
    // product's gain comes from the part's own row.
    show(*beforeAnimaInfo, part->Data(), -1);
    show(*afterAnimaInfo, YondelPartsTableHelper::GetItem(part->Data()->dismantlingCode),
        part->Data()->dismantlingQuantity);
}

void Window::OnClickConvert()
{
    if (sendDismantlePartsInfo) return Dismantle();
    AnimaConverterModel::Get().OnSendAnimaConverterStart(
        animafacilitySerial, selectRateData.id, beforeAnima.Code, afterAnima.Code);
}

void Window::Dismantle()
{
    // The part is looked up again by serial, since it may have left the inventory or come into use
    // after the window opened.
    const auto part = Inventory().YondelPartsInventoryDic().Find(sendDismantlePartsInfo->Serial);
    if (!part || !SynthesisMaterials::IsSpare(*part)) return Tell("DIC_ITEM_MERGE_SUCCESSIVE_ERROR_MESSAGE_01");
    // One part goes and the products come: with 100 parts and 3 products the total would be 102,
    // which a limit of 100 refuses. The part was just found, so the size is at least 1 and the
    // subtraction can't wrap.
    if (Inventory().YondelPartsInventoryDic().size() - 1 + part->Data()->dismantlingQuantity >
        GameSettingsHelper::DefaultLimitYondelParts.Value())
        return Tell("DIC_ERROR_LIMIT_YONDEL_PARTS_DISMANTLE", {.then = [] { Inventory().Refresh(); }});
    // Recorded before the request, because the result window adds the gain to this number.
    Inventory().DismantlingPartsHaveCount = OwnedParts(part->Data()->dismantlingCode);
    ItemInventoryModel::SendRequestYondelPartsDismantle(*part);
}

} // namespace yondel
