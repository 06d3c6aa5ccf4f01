/*
 * Keeps the state of an item icon apart from the template that draws it. The Show and Setup
 * methods store an item and its details and end in Bind, which draws at once if the template is
 * there and otherwise starts loading it. Changes made in the meantime are just stored, and Draw
 * brings them to the screen when the template arrives. The template is created once and then
 * reused for later items.
 */
#include "items/icons/ui_item_data_icon.h"

#include "core/ui_utility.h"
#include "items/equipment/ui_equipment_skill_detail_window.h"
#include "items/icons/item_detail.h"
#include "items/icons/ui_item_data_icon_settings.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/item_table_helper.h"
#include "protocol/enums.h"
#include "resources/resources_manager.h"
#include "resources/window_index.h"
#include "ui/window/window_manager.h"

#include "engine/object_template.h"
#include "engine/ui/ui_widget.h"

#include <algorithm>

namespace yondel {

void UIItemDataIcon::Show(const IYondelItemData& item, const ItemIconDetails& newDetails)
{
    // These flags are written directly instead of through Set, which would apply them one by one;
    // the draw that follows applies them together.
    showAnimaBackground = DataUtility::ToCodeToken(item.Code) == enum_item_code_token::anima;
    showBackground = !showAnimaBackground;
    showLevel = newDetails.level.has_value();
    showPossessionCount = newDetails.possessionCount.has_value();
    showReceiveCount = newDetails.receiveCount.has_value();
    Setup(item, newDetails);
}

void UIItemDataIcon::Show(std::uint64_t itemCode, const ItemIconDetails& newDetails)
{
    Show(ItemTableHelper::GetItemData(itemCode, true), newDetails);
}

void UIItemDataIcon::Setup(const IYondelItemData& item, bool isAcquirable)
{
    // Carries the stored level and counts over to the new item, but not the mark for the highest
    // level.
    Setup(item, {details.level, details.possessionCount, details.receiveCount, false, isAcquirable});
}

void UIItemDataIcon::Setup(const IYondelItemData& item, const ItemIconDetails& newDetails)
{
    const auto equipment = item.As<masterdata::ItemData>();
    // Items other than equipment have no such row, which turns the mark off.
    showEquipmentNotSynthesizableIcon = equipment && !equipment->Synthesizable();
    // Must come before Bind, which may draw with these details at once.
    details = newDetails;
    Bind(item, item.Code);
}

void UIItemDataIcon::Setup(const ShopTabLineUpItemData& entry)
{
    details.isAcquirable = details.isMaxLevel = false;
    // Picture and rarity come from the shop entry, while the owner's icon is looked up by the item
    // code it carries.
    Bind(entry, entry.itemCode);
}

void UIItemDataIcon::SetupWithLevel(const IYondelItemData& item, std::uint32_t level, bool isAcquirable)
{
    // Stored first, because Setup builds the new details from the stored ones.
    details.level = level;
    Setup(item, isAcquirable);
}

void UIItemDataIcon::SetupWithPossessionCount(const IYondelItemData& item, std::uint32_t count)
{
    details.possessionCount = count;
    showPossessionCount = true;
    Setup(item);
}

void UIItemDataIcon::SetupWithReceiveCount(const IYondelItemData& item, std::uint32_t count)
{
    details.receiveCount = count;
    showReceiveCount = true;
    Setup(item);
}

void UIItemDataIcon::SetupOnlyIcon(const IconData& iconData)
{
    // An otherwise default item carries the picture, so it takes the same path as a real one.
    IYondelItemData picture;
    picture.Icon = iconData;
    Setup(picture);
}

void UIItemDataIcon::Clear()
{
    // If the template is still loading, the callback in Load finds no item and leaves the icon
    // hidden.
    itemData.reset();
    details.isAcquirable = false;
    UIUtility::SetActive(setting, false);
}

void UIItemDataIcon::Bind(const IYondelItemData& item, std::uint64_t newOwnedCode)
{
    itemData = item;
    ownedCode = newOwnedCode;
    // Drops the answer given for the previous item, so that ShowWarningObjectFunc decides again.
    warning.reset();
    if (setting)
        Draw();
    else
        Load();
}

void UIItemDataIcon::Load()
{
    // One load is enough: items set while it runs replace itemData, and the callback draws the
    // latest.
    if (std::exchange(isLoading, true)) return;
    ResourcesManager::GetInstance().DataLoad(
        ResourceID::ItemDataIcon, WhileAlive(*this, [this](const std::shared_ptr<const ObjectTemplate>& from) {
            // Reset before the check below, so that the next item can start another load if no
            // template object was made.
            isLoading = false;
            setting = UIUtility::InstantiateGetComponent(&object, Template<UIItemDataIconSettings>(from));
            if (!setting) return;
            setting->onClick = WhileAlive(*this, [this] { OnClick(); });
            Fit();
            if (itemData)
                Draw();
            else
                Clear();
        }));
}

// Scales the square template to the shorter side of the widget and centres it: a widget of 120 by
// 80 gives a side of 80. OnStart and Load both call this, since either the widget or the template
// may be ready first.
void UIItemDataIcon::Fit()
{
    const auto* holder = object.Get<UIWidget>();
    if (!setting || !holder) return;
    const auto side = static_cast<float>(std::min(holder->Width(), holder->Height()));
    setting->transform.SetLocalScale(Vec3(side / UIItemDataIconSettings::sideLength));
    setting->transform.SetLocalPosition(Vec3(holder->LocalRect().Center(), 0));
}

// Needs both the template and an item; Bind and Load check this before they call it.
void UIItemDataIcon::Draw()
{
    setting->Setup(*itemData, ownedCode, {iconSize, startDepth, IsShowQuestionMark, IsBackgroundRarityInfluenced});
    if (details.level) setting->SetupLevel(*details.level, details.isMaxLevel);
    if (details.possessionCount) setting->SetupPossessionCount(*details.possessionCount);
    if (details.receiveCount) setting->SetupReceiveCount(*details.receiveCount);
    if (selectNumber) setting->SetupSelectNumber(*selectNumber);
    // Comes after the details because SetupSelectNumber switches its label on, even where the flag
    // says that it is hidden.
    setting->Apply(*this);
    // Bind has just cleared `warning`, so a value is found here only if it was set while the
    // template was loading. Such a value wins, even if it is false and the function would return
    // true.
    setting->ShowWarningObject(warning ? *warning : ShowWarningObjectFunc && ShowWarningObjectFunc());
    // Undoes an earlier Clear.
    setting->object.SetActive(true);
}

void UIItemDataIcon::ApplyFlags()
{
    if (setting) setting->Apply(*this);
}

void UIItemDataIcon::SetupLevel(bool enable, std::uint32_t level, bool isMaxLevel)
{
    details.level = level;
    details.isMaxLevel = isMaxLevel;
    if (setting) setting->SetupLevel(level, isMaxLevel);
    // The text is set before the flag, so a label that now appears has its new level already.
    ShowLevel(enable);
}

void UIItemDataIcon::SetSelectNumber(std::optional<int> number)
{
    selectNumber = number;
    if (setting && number) setting->SetupSelectNumber(*number);
    ShowSelectNumber(number.has_value());
}

void UIItemDataIcon::ShowWarningObject(bool show)
{
    warning = show;
    if (setting) setting->ShowWarningObject(show);
}

void UIItemDataIcon::OnClick()
{
    // Listeners replace the detail window; they don't run in addition to it.
    if (onClick.Empty())
        OpenDetailWindow();
    else
        onClick(object);
}

void UIItemDataIcon::OpenDetailWindow()
{
    // The event is also raised for a kind of item without a window, but not for an empty icon or
    // an unknown character.
    if (itemData && OpenItemDetail({*itemData, details.isAcquirable, serial})) OnOpenDetailWindowAction();
}

void UIItemDataIcon::OpenDetailWindowForLottery()
{
    const auto equipment = itemData ? itemData->As<masterdata::ItemData>() : nullptr;
    // One of the two skills is enough for the skill window; equipment with neither gets the
    // ordinary details.
    if (!equipment || (equipment->equipNormalSkillId == 0 && equipment->equipActiveSkillId == 0))
        return OpenDetailWindow();
    WindowManager::CreateAndOpen<UIEquipmentSkillDetailWindow>(
        [code = equipment->code](auto& window) { window.SetUp(code); });
}

} // namespace yondel
