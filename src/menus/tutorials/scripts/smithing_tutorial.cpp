/*
 * Leads the player through one smithing order as a single coroutine: it points at a control, then
 * calls that control's click handler itself. Script picks the smithy and opens its menu, then runs
 * ChooseHero, Recommend and Order in that order, because each works on the windows the step before
 * has brought up. The result of Recommend decides whether an order is placed and which closing
 * talk is given. CloseWindows is shared by the normal course and the cleanup, so it has to bear
 * being called more than once.
 */
#include "menus/tutorials/ui_tutorial_script.h"

#include "characters/pickers/ui_character_list_cell.h"
#include "characters/pickers/ui_character_list_window.h"
#include "items/inventory/item_inventory_model.h"
#include "items/smithing/forge/equip_smithing_model.h"
#include "items/smithing/forge/ui_equip_smithing_craft_window.h"
#include "items/smithing/forge/ui_equip_smithing_top_menu.h"
#include "resources/resources_manager.h"
#include "social/friends/helpers.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "yondel/facilities/floor/facility_floor.h"
#include "yondel/facilities/floor/facility_object_data.h"
#include "yondel/facilities/menus/facility_selection.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"

namespace yondel {

/// The player makes a first piece of equipment for their hero.
class UITutorialSmithing final : public UITutorialScript {
    using TopMenu = UIEquipSmithingTopMenu;
    using Craft = UIEquipSmithingCraftWindow;

    // A smithing already in progress keeps the tutorial from beginning, as the script needs to
    // place an order of its own.
    bool CanBegin() override { return !EquipSmithingModel::Get().SmithingInProgressInfo; }

    Routine Script() override
    {
        constexpr auto smithy = enum_yondelfacility_effect_type::product_equipment;
        // At the limit there is no room for the new piece, so the script ends before it waits for
        // or shows anything.
        if (ItemInventoryModel::Get().EquipmentCount() >= ItemInventoryModel::EquipmentLimit()) co_return;
        co_await Pause();
        co_await LetPlayerClose(WindowIndex::YondelFacilityFirstInstalledWindow);
        if (!Editor().HasFacility(smithy)) co_return;
        // Selects the smithy only if something else, or nothing, is selected; the null test has to
        // come before EffectType.
        if (const auto* selected = Editor().SelectedFacilityObject(); !selected || selected->EffectType() != smithy)
            Editor().SelectFacility(smithy);
        co_await Talk(0);
        co_await Pause();
        co_await SpotlightFound(
            [] { return Editor().selection->GetSelectedMenuUseButton(0); }, "DIC_TUTORIAL_YONDEL_SMITHING_10");
        Editor().selection->OnSelectedMenuClickUse();
        Finally([] { CloseWindows(); });
        co_await ChooseHero();
        // Without enough materials Order is skipped and talk 2 replaces talk 1, but the windows
        // are closed either way.
        const bool hasMaterials = co_await Recommend();
        if (hasMaterials) co_await Order();
        CloseWindows();
        co_await Pause();
        co_await Talk(hasMaterials ? 1 : 2);
        Editor().SetSelectedFacilityObject(nullptr);
    }

    static void CloseWindows()
    {
        CloseIfOpen({WindowIndex::EquipSmithingCraftWindow, WindowIndex::CharacterListWindow,
            WindowIndex::EquipSmithingTopMenu});
    }

    Routine ChooseHero()
    {
        const Ref<TopMenu::Cell> slot = (co_await WaitFor<TopMenu>())->GetEmptyCharacterCell();
        co_await Spotlight(slot, "DIC_TUTORIAL_YONDEL_SMITHING_20");
        slot->OnClickCell();
        const auto list = co_await WaitFor<UICharacterListWindow>();
        list->ReloadSortAsSpecies({});
        const auto hero = ItemInventoryModel::Get().GetAvatar(SinarioSpecies());
        if (!hero) throw Error(ErrorKind::None, "the player lacks the hero of their story");
        const Ref<UICharacterListCell> cell = list->GetCharacterCell(OrEmpty(hero->Data()).baseCharacterCode);
        co_await Spotlight(cell, "DIC_TUTORIAL_YONDEL_SMITHING_30");
        cell->OnClickCharacterCell();
        CloseIfOpen({WindowIndex::CharacterListWindow});
    }

    /// Lets the player tap the button that selects the recommended materials. Returns whether the player has enough of
    /// them.
    RoutineOf<bool> Recommend()
    {
        const auto craft = co_await WaitFor<Craft>();
        co_await Spotlight(craft->GetRecommandButton(), "DIC_TUTORIAL_YONDEL_SMITHING_40");
        // Starts as false, so if the callback never fires the player counts as lacking materials.
        // It is shared because the callback holds it as well as this coroutine.
        const auto isEnough = std::make_shared<bool>();
        // Has to be set before OnClickRecommended, whose check reports through it.
        craft->OnCheckMateialEnough = [isEnough](bool enough) { *isEnough = enough; };
        craft->OnClickRecommended();
        co_await Pause();
        craft->OnCheckMateialEnough = {};
        co_return *isEnough;
    }

    Routine Order()
    {
        co_await Spotlight(GetWindow<Craft>().GetCreateButton());
        GetWindow<Craft>().OnClickCreateTutorial();
        co_await Pause();
        co_await Spotlight(GetWindow<TopMenu>().GetCreateButton());
        Tell("DIC_EQUIP_CREATE_CONFIRM_MSG");
        co_await PressDialogOk();
        // The queue is read while the top menu is still open; the request is sent once the windows
        // are closed.
        const auto queue = TopMenu::GetCurrentSmithingCellProducts();
        CloseWindows();
        EquipSmithingModel::Get().SendRequestEquipmentProduct(queue, OrEmpty(EquipSmithingModel::LevelCampaign()).Code);
        if (!HasHelpers()) co_return;
        Tell("DIC_SUPPORT_EQUIPMENT_SEND");
        co_await PressDialogOk();
    }
};

void RegisterSmithingTutorial() { RegisterFor<UITutorialSmithing>(WindowIndex::TutorialSmithing); }

} // namespace yondel
