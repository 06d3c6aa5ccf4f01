#pragma once
#include "items/inventory/item_inventory_model.h"
#include "items/testing/item_counts.h"
#include "menus/game_menu/ui_game_menu.h"
#include "testworld/items/purse.h"
#include "testworld/playing.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/floor/facility_floor.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"

namespace yondel {

/// For tests in which the player uses a facility and pays for something.
class PlayingWorkshop : public Playing {
protected:
    Purse& Wallet() { return world.Piece<Purse>(); }
    static std::uint32_t Owned(std::uint64_t code) { return ItemInventoryModel::Get().GetPossessionCount(code); }
    static bool IsOpen(WindowIndex index) { return WindowManager::IsActiveWindow(index); }
    bool Opens(WindowIndex index)
    {
        return Until([index] { return WindowManager::GetWindow(index) && IsOpen(index); }, 20);
    }

    /// Opens the yondel's editor and selects the facility, which hands over what it has finished.
    void Touch(std::uint32_t facilitySerial)
    {
        if (!IsOpen(WindowIndex::YondelFacilityEdit)) UIGameMenu::Show([](UIGameMenu& menu) { menu.OpenInterior(); });
        ASSERT_TRUE(Opens(WindowIndex::YondelFacilityEdit));
        UIYondelFacilityEdit& editor = *WindowManager::GetWindow<UIYondelFacilityEdit>();
        ASSERT_TRUE(Until([&] { return editor.floor->IsReady(); }, 20));
        if (!editor.floor->FindInstalled(facilitySerial)) Tap("upFloorButton");
        ASSERT_TRUE(Until([&] { return editor.floor->IsReady() && editor.floor->FindInstalled(facilitySerial); }, 10));
        editor.SetSelectedFacilityObject(editor.floor->FindInstalled(facilitySerial));
    }
    void Use(std::uint32_t facilitySerial)
    {
        Touch(facilitySerial);
        Tap("OnSelectedMenuClickUse");
    }
    /// The cell at this position in the window.
    template <class Cell> Cell& CellOf(WindowIndex window, std::size_t place)
    {
        Opens(window);
        Wait(0.5f);
        return *Ref<WindowBase>(WindowManager::GetWindow(window))->object.Below<Cell>().at(place);
    }
    void Look(const std::string& name)
    {
        Wait(0.5f);
        Picture(name);
    }
    /// The connection breaks while the game waits for an answer: the waiting indicator must close.
    void ExpectNoWaitAfterLosingTheServer()
    {
        ASSERT_TRUE(CommunicationWaiting::IsWaiting());
        world.area.HangUp();
        EXPECT_TRUE(Until([] { return !CommunicationWaiting::IsWaiting(); }, 5));
    }
};

} // namespace yondel
