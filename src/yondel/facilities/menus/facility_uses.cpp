/*
 * Decides which use buttons a facility offers and carries out their action. ButtonOf describes a
 * button for the menu from the label table, the facility's level and its lock state; Use performs
 * it, with the same button index. Most actions just open a window. The smithy and the anima
 * converter first ask the server about their job and continue in UseWorkplace once the answer
 * arrives, provided the same facility is still selected. At most one such answer is awaited at a
 * time.
 */
#include "yondel/facilities/menus/facility_uses.h"

#include "characters/auto_training_model.h"
#include "characters/character_inventory_info.h"
#include "characters/growth/training_windows.h"
#include "characters/menu/character_window.h"
#include "characters/pickers/ui_character_list_window.h"
#include "core/settings/game_settings_helper.h"
#include "field/map/auto_search/auto_search_manager.h"
#include "field/objects/field_manager.h"
#include "items/anima_accessories/anima/ui_anima_synthesis_window.h"
#include "items/anima_accessories/converter/anima_converter_model.h"
#include "items/anima_accessories/converter/ui_anima_converter_rate_select_window.h"
#include "items/anima_accessories/enhancement/anima_enhance_model.h"
#include "items/equipment/limit_break/ui_equipment_limit_break_window.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/ui_inventory_window.h"
#include "items/smithing/forge/equip_smithing_model.h"
#include "items/smithing/forge/ui_equip_smithing_top_menu.h"
#include "items/smithing/recycling/ui_recycle_monster_window.h"
#include "items/smithing/synthesis/ui_equipment_synthesis_window.h"
#include "items/smithing/synthesis/ui_item_synthesis_window.h"
#include "menus/maps/expand/ui_expand_map.h"
#include "menus/sound/sound_player_window.h"
#include "protocol/items.h"
#include "shop/lottery/ui_lottery_window.h"
#include "shop/ui_shop_window.h"
#include "story/bookshelf/ui_book_shelf_main_window.h"
#include "ui/dialog/message_windows.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/facility_work.h"
#include "yondel/facilities/menus/facility_selection.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"
#include "yondel/parts/synthesis/ui_yondel_parts_synthesis_window.h"
#include "yondel/parts/ui_yondel_facility_object_parts_info.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

namespace {

using Effect = FacilityEffect;
using Inventory = UIInventoryWindowBase;

/// The facilities that have a use button.
constexpr std::pair<Effect, std::string_view> labelKeys[] = {
    {Effect::world_map, "DIC_YONDEL_FACILITY_BUTTON_NAME_WARP"},
    {Effect::yondelparts_warehouse, ""},
    {Effect::product_equipment, "DIC_CMN_CREATE"},
    {Effect::pull_lottery, "DIC_YONDEL_FACILITY_BUTTON_NAME_SUMMON"},
    {Effect::daily_roulette, "DIC_YONDEL_FACILITY_BUTTON_NAME_DAILY_ROULETTE"},
    {Effect::unlock_equipment_level, "DIC_YONDEL_FACILITY_BUTTON_NAME_EQUIPMENT"},
    {Effect::unlock_skill_level, "DIC_YONDEL_FACILITY_BUTTON_NAME_SKILL"},
    {Effect::auto_training, "DIC_YONDEL_FACILITY_BUTTON_NAME_LVUP"},
    {Effect::yondel_shop, "DIC_YONDEL_FACILITY_SORT_MENU_9"},
    {Effect::recycle_monster, "DIC_YONDEL_FACILITY_BUTTON_NAME_RECYCLE"},
    {Effect::item_synthesis, "DIC_YONDEL_FACILITY_BUTTON_NAME_MERGE"},
    {Effect::core, "DIC_YONDEL_FACILITY_BUTTON_NAME_CORE"},
    {Effect::bookshelf, "DIC_YONDEL_FACILITY_BUTTON_NAME_BOOKSHELF"},
    {Effect::weapon_training, "DIC_EQUIP_LIMITBREAK_FACILITY_USE_BUTTON"},
    {Effect::anima_converter, "DIC_YONDEL_FACILITY_BUTTON_NAME_CONVERT"},
    {Effect::accessory_factory, "DIC_YONDEL_FACILITY_BUTTON_NAME_ACCESSORY_ENHANCE"},
    {Effect::recycle_equipment, "DIC_YONDEL_FACILITY_BUTTON_NAME_EQUIPMENT_SYNTHESIS"},
    {Effect::recycle_yondelparts, "DIC_YONDEL_FACILITY_BUTTON_NAME_PARTS_SYNTHESIS"},
    {Effect::sound_player, "DIC_YONDEL_FACILITY_BUTTON_NAME_SOUND_PLAYER"},
    {Effect::anima_enhance_character, "DIC_ANIMAENHANCE_OPEN"},
    {Effect::recycle_anima, "DIC_YONDEL_FACILITY_BUTTON_NAME_ANIMA_SYNTHESIS"},
};

// Only the daily roulette and monster recycling can be locked. Recycling is locked when every
// monster is in training: with three monsters, two in training leave it open and three lock it.
// all_of is true for an empty list, so owning no monsters locks it as well.
bool IsLocked(const FacilityObjectData& facility)
{
    if (facility.EffectType() == Effect::daily_roulette) return !facility.IsPrable();
    if (facility.EffectType() != Effect::recycle_monster) return false;
    return std::ranges::all_of(ItemInventoryModel::Get().GetMonsters(),
        [](const auto& monster) { return AutoTrainingModel::Get().IsCharacterInTrainingProgress(monster->Serial); });
}

// The tab is chosen by a plain function pointer, so the lambdas passed in can't capture anything.
// The reference cast throws if the window that is shown isn't a CharacterWindow.
void OpenCharacterWindow(void (*toTab)(CharacterWindow&))
{
    WindowManager::ShowCharacterWindow([toTab](WindowBase& window) {
        auto& characters = dynamic_cast<CharacterWindow&>(window);
        characters.EnableLibrarySwitchButton(true);
        toTab(characters);
    });
}

// Works in two steps: the player picks a character from a list, and that choice opens the limit
// break window. WhileAlive ties the choice handler to the list.
void OpenLimitBreak()
{
    WindowManager::PerformedToCreateAndWindow<UICharacterListWindow>([](UICharacterListWindow& list) {
        const auto onSelect = [](const Shared<CharacterInventoryInfo>& character) {
            WindowManager::CreateAndOpen<&UIEquipmentLimitBreakWindow::Setup>(
                character, UIEquipmentLimitBreakWindow::EquipmentTabType::Main);
        };
        list.Setup(WhileAlive(list, onSelect), TextOf("DIC_EQUIP_LIMITBREAK_SELECT_CHARACTER_WINDOW_TITLE"),
            {.facilityType = Effect::weapon_training, .isShowPluralDuplicate = true, .isVisibleLevel = true});
        WindowBase::OpenWnd(&list);
    });
}

} // namespace

// A kind that isn't in labelKeys has no button at all. Buttons 1 to 3 exist only for the world
// map, and each is checked against its own minimum level, independently of the others. If the
// minimum for button 2 were 3, a level 2 map would lack it and a level 3 map would show it.
std::optional<FacilityUses::Button> FacilityUses::ButtonOf(const FacilityObjectData& facility, std::size_t index)
{
    using Settings = GameSettingsHelper;
    const auto kind = std::ranges::find(labelKeys, facility.EffectType(), &std::pair<Effect, std::string_view>::first);
    if (kind == std::end(labelKeys)) return std::nullopt;
    // Only this first button can be locked; the further world map buttons keep the default of
    // false and are left out entirely when the level is too low.
    if (index == 0)
        return Button{kind->second, std::string(facility.MasterData->useIconSpriteName), IsLocked(facility)};
    if (kind->first != Effect::world_map) return std::nullopt;
    const std::uint32_t level = facility.MasterData->level;
    if (index == 1 && level >= Settings::EnableEliteDungeonWarpLv)
        return Button{"DIC_YONDEL_FACILITY_BUTTON_NAME_DUNGEON", Settings::YondelFacilityWorldMapUseButton2Sprite};
    if (index == 2 && level >= Settings::EnableAutopilotWarpLv)
        return Button{"DIC_YONDEL_FACILITY_BUTTON_NAME_AUTO_PATROL", Settings::YondelFacilityWorldMapUseButton3Sprite};
    if (index == 3 && level >= Settings::EnableAutoSearchWarpLv)
        return Button{"DIC_YONDEL_FACILITY_BUTTON_NAME_AUTO_SEARCH", Settings::YondelFacilityWorldMapUseButton4Sprite};
    return std::nullopt;
}

// The world map interprets the index itself. For other kinds an index above 0 does nothing, in
// line with ButtonOf, which offers them only button 0.
void FacilityUses::Use(const FacilityObjectData& facility, std::size_t index)
{
    if (facility.EffectType() == Effect::world_map)
        UseWorldMap(index);
    else if (index == 0)
        UseFirst(facility);
}

void FacilityUses::UseWorldMap(std::size_t index)
{
    // Checked before the index, so it holds back all the map's buttons alike.
    if (UIYondelAlertRazuz::AsksToWait()) return;
    if (index == 1) return UIExpandMap::OpenEliteDungeonMap();
    if (index == 2) return UIExpandMap::OpenForAutoPatrol();
    if (index == 3) return AutoSearchManager::RequestOpenDetailUI();
    // Reached by index 0 and by an index without a branch above. Only this way also stops the
    // player's own movement.
    UIExpandMap::OpenWorldMap();
    FieldManager::ForceSelfMoveStop(true);
}

// Handles button 0 of each kind but the world map. Locks are tested again here because Use doesn't
// consult ButtonOf, so a press on a locked button still arrives and is answered with a message.
void FacilityUses::UseFirst(const FacilityObjectData& facility)
{
    constexpr std::uint32_t facilityShopCategory = 40;
    switch (facility.EffectType()) {
    case Effect::yondelparts_warehouse:
        return editor.OnClickInventoryOpen();
    case Effect::product_equipment:
        // The limit itself already counts as full: with a limit of 100, 100 pieces bring the popup
        // and 99 go on. Since this comes before the job is looked at, a full inventory also holds
        // back collecting a finished piece.
        if (ItemInventoryModel::Get().EquipmentCount() >= ItemInventoryModel::EquipmentLimit())
            return UIOverflowPopup::CreateOverflowPopup(editor.object, UIOverflowPopup::Type::EQUIP_CREATE);
        return UseWhenAnswered<A2C_response_active_equipment_product>(facility);
    case Effect::anima_converter:
        return UseWhenAnswered<A2C_response_anima_converter_detail>(facility);
    case Effect::auto_training:
        // Training skips the request and relies on the job that FacilityWork already holds.
        return UseWorkplace(facility);
    case Effect::pull_lottery:
        return UILotteryWindow::OpenYondelLotteryWindow(false, 0);
    case Effect::daily_roulette:
        if (IsLocked(facility)) return Tell("DIC_DAILY_ROULETTE_DIALOG_LOCKED");
        return UIYondelFacilityObjectPartsInfo::StartDailyRoulette();
    case Effect::unlock_equipment_level:
        return OpenCharacterWindow([](CharacterWindow& window) { window.ToggleToEquipmentInfoTab(false); });
    case Effect::unlock_skill_level:
        return OpenCharacterWindow([](CharacterWindow& window) { window.ToggleToSkillInfoTab(); });
    case Effect::yondel_shop:
        return UIShopWindow::OpenShopWindow(
            GameSettingsHelper::YondelShopFacilityShopCode, facilityShopCategory, {}, {}, false, {});
    case Effect::recycle_monster:
        if (IsLocked(facility)) return Tell("DIC_RECYCLE_DIALOG_LOCKED_HAVE_NOT_MESSAGE");
        return WindowManager::CreateAndOpen<&UIRecycleMonsterWindow::SetUp>(facility.MasterData);
    case Effect::item_synthesis:
        WindowManager::CreateAndOpen<&UIItemSynthesisWindow::SetupUpward>(0u, WindowIndex::YondelFacilityEdit);
        // Unlike the other cases that open a window, this one also gives up the selection.
        return editor.SetSelectedFacilityObject(nullptr);
    case Effect::core:
        return UIYondelFacilityEdit::OpenCoreShop({});
    case Effect::bookshelf:
        return WindowManager::CreateAndOpen<&UIBookShelfMainWindow::OpenMain>();
    case Effect::weapon_training:
        return OpenLimitBreak();
    case Effect::accessory_factory:
        return WindowManager::CreateAndOpen<UIInventoryWindow>([](UIInventoryWindow& window) {
            window.Setup(Inventory::InventoryWindowCategory::Others, false, true);
            window.ToggleTab(Inventory::InventoryTabType::Accessory);
        });
    case Effect::recycle_equipment:
        return WindowManager::CreateAndOpen<&UIEquipmentSynthesisWindow::Setup>();
    case Effect::recycle_yondelparts:
        return WindowManager::CreateAndOpen<&UIYondelPartsSynthesisWindow::Setup>();
    case Effect::sound_player:
        return UISoundPlayerWindow::OpenSoundPlayerWindow(UISoundPlayerWindow::OPEN_VIEW_MODE::ALBUM);
    case Effect::anima_enhance_character:
        return AnimaEnhanceModel::OpenAnimaEnhanceCharacterSelectWindow();
    case Effect::recycle_anima:
        return WindowManager::CreateAndOpen<&UIAnimaSynthesisWindow::Setup>(0u, WindowIndex::YondelFacilityEdit);
    // Every kind in labelKeys except the world map has a case above. A new row there needs a case
    // here too, or its button would do nothing.
    default:
        return;
    }
}

/// The models may still hold the job from before the login, so the server is asked first. The models handle its answer
/// before this callback does.
template <class Answer> void FacilityUses::UseWhenAnswered(const FacilityObjectData& facility)
{
    // Ending the previous hearing first means that a second press replaces the expected answer
    // instead of adding another handler. The handler is in place before the request goes out, so
    // the answer can't be missed.
    EndHearing();
    BeginHearing();
    Hear<Answer>([this, serial = facility.SerialCode](const Answer&) {
        const FacilityObjectData* selected = editor.SelectedFacilityObject();
        // The facility is fetched again by its serial, because the selection may have changed
        // since the request. The hearing ends either way, so the handler serves one answer.
        if (selected && selected->SerialCode == serial) UseWorkplace(*selected);
        EndHearing();
    });
    FacilityWork::Request(facility.EffectType(), facility.SerialCode);
}

// Serves the smithy, the anima converter and auto training, which share three states. A running
// job only brings a message, a finished one is collected, and without a job the window for
// starting one opens. The later checks of work therefore mean a finished job, as a running one has
// already returned.
void FacilityUses::UseWorkplace(const FacilityObjectData& facility)
{
    const std::uint32_t serial = facility.SerialCode;
    const Effect effect = facility.EffectType();
    const auto work = FacilityWork::At(effect, serial);
    if (work && !work->IsComplete())
        return Tell(effect == Effect::product_equipment ? "DIC_YONDEL_FACILITY_USE_ERROR_1"
                                                        : "DIC_YONDEL_FACILITY_USE_ERROR_2");
    if (effect == Effect::product_equipment) {
        if (work) return EquipSmithingModel::Get().SendRequestGetEquipmentProduct(false);
        return WindowManager::CreateAndOpen<&UIEquipSmithingTopMenu::SetUp>();
    }
    if (effect == Effect::anima_converter) {
        if (work) return AnimaConverterModel::Get().OnSendAnimaConverterTake(serial);
        return WindowManager::CreateAndOpen<&UIAnimaConverterRateSelectWindow::Setup>(serial, facility.MasterData);
    }
    // Only auto training gets this far, since the smithy and the converter have returned above.
    if (work) return AutoTrainingModel::SendRequestTakeTrainingFacility(serial);
    WindowManager::CreateAndOpen<UITrainingSelectCharacterWindow>(
        WhileAlive(editor, [this, serial, data = facility.MasterData](UITrainingSelectCharacterWindow& window) {
            window.SetUp(serial, data);
            // Opening the menu again when the window closes evaluates IsBuilding anew, so a
            // training that is known by then leads to the reinforced menu instead of the idle one.
            window.ActionOnClose.SetOnly(editor, [this](WindowBase&) { editor.selection->OpenSelectedMenu(); });
        }));
}

} // namespace yondel
