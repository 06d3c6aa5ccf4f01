/*
 * Runs the slots of the next smithing job, from the choice of a hero to the request. A tap on a
 * slot leads through the character list and the craft window back to SetUpCell, which stores the
 * product and triggers a new total time. The cells are the only store of the chosen products:
 * FilledSlots collects them anew whenever they are needed. The model's stack item cache is updated
 * from them before a hero is picked and before the job is sent, and cleared when the menu is set
 * up or disappears.
 */
#include "items/smithing/forge/ui_equip_smithing_top_menu.h"

#include "characters/pickers/ui_character_list_window.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/smithing/forge/equip_smithing_model.h"
#include "items/smithing/forge/ui_equip_smithing_craft_window.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "menus/campaigns/ui_campaign_band.h"
#include "social/friends/friend_model.h"
#include "social/guild/guild_model.h"
#include "ui/dialog/message_windows.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/temporarily_hide.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"

#include <ranges>

namespace yondel {

using Menu = UIEquipSmithingTopMenu;
using UIUtility::SetActive;

namespace {

/// Whether there are friends or guild members who can speed up the job.
bool HasHelpers()
{
    // A guild counts from two members on, as the player is one of them.
    const GuildModel& guild = GuildModel::Get();
    return FriendModel::Get().FriendInfoDict().size() != 0 ||
           (guild.IsBelongingGuild() && guild.GuildMemberInfoDict.size() > 1);
}

} // namespace

std::uint32_t ShowSmithingCampaign(UICampaignBand& band)
{
    const auto campaign = EquipSmithingModel::LevelCampaign();
    band.object.SetActive(bool(campaign));
    band.SetUp(campaign);
    return OrEmpty(campaign).Code;
}

void Menu::Cell::SetUpCell(
    Row<CharacterData> hero, const std::vector<stack_item_struct>& materials, std::uint32_t materialpoint)
{
    // Cleared first, so a call without a hero leaves the slot empty.
    productData.reset();
    if (hero) {
        productData = {.characterbasecode = hero->baseCharacterCode, .stackitems = materials};
        charaIcon->Show(hero);
        materialPointLabel->SetText(std::to_string(materialpoint) + TextOf("DIC_RAID_HISTORY_REWARD_SCORE_PT"));
    }
    // A locked slot shows no empty marker. This reads isLocked, so the lock must be set before the
    // cell is filled or emptied.
    SetActive(emptyCellObj, !hero && !isLocked);
    SetActive(charaIcon, bool(hero));
    SetActive(materialPointLabel, bool(hero));
    // Runs last, because the listener adds up the times from productData.
    SafeInvoke(onCellUpdate);
}

void Menu::Cell::SetupAsLockedCell(bool locked)
{
    isLocked = locked;
    SetActive(lockedCellRoot, locked);
}

std::uint32_t Menu::Cell::GetCostTime() const
{
    if (!productData) return 0;
    // Takes the time of the first product listed for the hero; the materials don't change it. A
    // hero without product data counts as 0.
    return OrEmpty(First(EquipProductTableHelper::GetEquipProductData(productData->characterbasecode))).craftTime;
}

void Menu::OnAppear()
{
    HideWhileOpen({WindowIndex::CharacterLibraryWindow,
        {WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::ForceCloseFieldMenuBar}});
    Hear<&Menu::OnStarted>(EquipSmithingModel::Get().OnNotifyEquipSmithingStarted);
    UpdateCostTime();
}

void Menu::OnDisappear()
{
    // The products go with the cells, and the cleared cache stops setting their materials aside.
    cellList.Clear();
    EquipSmithingModel::Get().ClearStackItemCache();
}

void Menu::SetUp()
{
    // Without level data for the facility the window closes before it builds a slot.
    if (!EquipSmithingModel::FacilityLevelData()) return Close();
    // Kept for the request, so the job is sent with the campaign that was shown when the slots
    // were set up.
    campaignCode = ShowSmithingCampaign(*campaignBand);
    EquipSmithingModel::Get().ClearStackItemCache();
    // Builds cells up to the maximum and locks those beyond the current amount. With 3 of 5
    // available, places 0 to 2 are open and 3 and 4 are locked.
    cellList.Fill(uiTable, cellPrefab, std::views::iota(0u, EquipSmithingModel::MaxProductAmount()),
        [this](Cell& cell, std::uint32_t place) {
            cell.SetupAsLockedCell(place >= EquipSmithingModel::CurrentProductAmount());
            cell.Empty();
            cell.onClickCallBack = [this](Cell& tapped) { OnClickCell(tapped); };
            cell.onCellUpdate = [this] { UpdateCostTime(); };
        });
    UpdateCostTime();
}

// Each product takes the first free slot, and filling it makes the next search move on. With four
// products and two free slots, the last two are dropped. The points arrive without the smithy's
// bonus, so it is added here, unlike in onClickSelectFinished. A hero that the player doesn't own
// is shown from the base data.
void Menu::SetupDuplicateEquip(const std::vector<SmithingProductQueueInfo>& productInfo)
{
    for (const auto& [product, points] : productInfo) {
        const auto hero = ItemInventoryModel::Get().GetCharacterFromBase(product.characterbasecode);
        if (Cell* cell = GetEmptyCharacterCell())
            cell->SetUpCell(hero ? hero->Data() : CharacterTableHelper::GetBaseCharacterData(product.characterbasecode),
                product.stackitems, EquipSmithingModel::CalculateBonusMaterialPoint(points));
    }
}

Menu::Products Menu::GetCurrentSmithingCellProducts()
{
    const Menu* menu = WindowManager::GetWindow<Menu>();
    return menu ? menu->FilledSlots() : Products();
}

Menu::Products Menu::FilledSlots() const
{
    Products products;
    for (const Ref<Cell>& cell : cellList)
        if (cell->Product()) products.push_back(*cell->Product());
    return products;
}

// Returns the first free slot in cell order, or null if there is none. Locked slots have no
// product either, so they need their own check.
Menu::Cell* Menu::GetEmptyCharacterCell() const
{
    for (const Ref<Cell>& cell : cellList)
        if (!cell->Product() && !cell->IsLocked()) return cell.Get();
    return nullptr;
}

void Menu::UpdateCostTime()
{
    std::uint32_t seconds = 0;
    for (const Ref<Cell>& cell : cellList) seconds += cell->GetCostTime();
    // The times of the slots are added up, not run in parallel. 3599 seconds show as 59 and 59;
    // 3725 show as 1, 2 and 5.
    if (seconds < 3600) return SetTextKey(timeLabel, "DIC_CMN_TIME_FORMAT", seconds / 60, seconds % 60);
    SetTextKey(timeLabel, "DIC_CMN_TIME_HMS_FORMAT", seconds / 3600, seconds % 3600 / 60, seconds % 60);
}

void Menu::OnClickCell(Cell& cell)
{
    if (cell.IsLocked()) return Tell("DIC_EQUIP_SMITHING_MENU_NOT_ENOUGH_LV");
    // Refilling a slot adds no equipment, so this case comes before the limit check.
    if (cell.Product())
        return Ask("DIC_EQUIP_SMITHING_MENU_CLEAR_SLOT", WhileAlive(cell, [this, &cell] { OpenSelectWindow(cell); }));
    // Filled slots count as equipment already. With a limit of 100, 98 pieces and 2 filled slots,
    // a third slot is refused.
    if (ItemInventoryModel::Get().EquipmentCount() + FilledSlots().size() >= ItemInventoryModel::EquipmentLimit())
        return UIOverflowPopup::CreateOverflowPopup(object, UIOverflowPopup::Type::EQUIP_CREATE);
    OpenSelectWindow(cell);
}

void Menu::OpenSelectWindow(Cell& cell)
{
    // Emptied before the cache update, so that the slot's old materials can be picked again. If
    // the player then picks nobody, the slot stays empty.
    cell.Empty();
    if (!UpdateStackItemCache()) return;
    const auto onSelect = WhileAlive(cell, [this, &cell](const Shared<CharacterInventoryInfo>& hero) {
        OpenCraftWindow(cell, EquipSmithingCharacterPositionInfo(*hero), WindowIndex::CharacterListWindow);
    });
    WindowManager::PerformedToCreateAndWindow<UICharacterListWindow>([onSelect](UICharacterListWindow& list) {
        list.Setup(onSelect, TextOf("DIC_EQUIP_PLEASE_SELECT_CHARACTER"),
            {.facilityType = enum_yondelfacility_effect_type::product_equipment});
        WindowBase::OpenWnd(&list);
    });
}

void Menu::OpenCraftWindow(Cell& cell, const EquipSmithingCharacterPositionInfo& hero, std::optional<WindowIndex> from,
    std::function<void()> onSetup)
{
    WindowManager::CreateAndOpen<UIEquipSmithingCraftWindow>(
        WhileAlive(cell, [=, this, &cell](UIEquipSmithingCraftWindow& window) {
            // The normal result goes to this one cell, and a result without a hero empties it. The
            // duplicate result goes to the menu, because it can fill several slots. onSetup runs
            // last, when the window has its hero and callbacks.
            window.previousWindow = from;
            window.Setup(hero);
            window.onClickSelectFinished = WhileAlive(cell, std::bind_front(&Cell::SetUpCell, &cell));
            window.onClickFinishedAsDuplictae = WhileAlive(*this, std::bind_front(&Menu::SetupDuplicateEquip, this));
            SafeInvoke(onSetup);
        }));
}

bool Menu::UpdateStackItemCache()
{
    if (EquipSmithingModel::Get().UpdateStackItemCache(FilledSlots())) return true;
    // Empties the slots, so callers must stop when they get false.
    SetUp();
    Tell("DIC_EQUIP_SMITHING_MENU_CLIENT_ERROR");
    return false;
}

void Menu::OnClickStartSmithing()
{
    if (FilledSlots().empty()) return Tell("DIC_EQUIP_SMITHING_MENU_TOP_TITLE");
    // Checked before the question and again after the answer, because the campaign can end while
    // the question is open. The materials are checked after the answer too, right before the
    // request. If the campaign has ended, the slots can be set up again with a new code.
    const auto hasCampaignEnded = [this] {
        return campaignBand->RefusesRequest(WhileAlive(WhileOpen(), [this] { SetUp(); }));
    };
    if (hasCampaignEnded()) return;
    Ask("DIC_EQUIP_CREATE_CONFIRM_MSG", WhileAlive(WhileOpen(), [=, this] {
        if (!hasCampaignEnded() && UpdateStackItemCache())
            EquipSmithingModel::Get().SendRequestEquipmentProduct(FilledSlots(), campaignCode);
    }));
}

void Menu::OnStarted()
{
    // Calls Close directly, since OnClickClose would ask about the slots that are still filled.
    Close();
    UIYondelFacilityEdit::ClearSelection();
    if (HasHelpers()) Tell("DIC_SUPPORT_EQUIPMENT_SEND");
}

void Menu::OnClickClose()
{
    if (FilledSlots().empty()) return Close();
    Ask("DIC_EQUIP_SMITHING_MENU_CLEAR_ALL_SLOT", WhileAlive(WhileOpen(), [this] { Close(); }));
}

} // namespace yondel
