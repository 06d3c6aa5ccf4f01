#pragma once
#include "boot/show_inventory.h"
#include "characters/menu_models/ui_model_view.h"
#include "engine/ui/ui_screen.h"
#include "field/objects/field_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "menus/game_menu/ui_game_menu.h"
#include "testworld/playing.h"
#include "ui/window/window_manager.h"
#include "yondel/exterior/ui_yondel_exterior_edit.h"
#include "yondel/facilities/floor/facility_camera.h"
#include "yondel/facilities/floor/facility_floor.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"
#include "yondel/parts/ui_yondel.h"
#include "yondel/parts/yondel_parts_field_data.h"

namespace yondel {

/// For tests in the yondel's two editors.
class PlayingYondel : public Playing {
protected:
    static ItemInventoryModel& Inventory() { return ItemInventoryModel::Get(); }
    static UIYondelFacilityEdit& Editor()
    {
        return *Ref<UIYondelFacilityEdit>(WindowManager::GetWindow<UIYondelFacilityEdit>());
    }
    static UIYondelExteriorEdit& Exterior()
    {
        return *Ref<UIYondelExteriorEdit>(WindowManager::GetWindow<UIYondelExteriorEdit>());
    }

    bool OpenEditor()
    {
        UIGameMenu::Show([](UIGameMenu& menu) { menu.OpenInterior(); });
        return IsFloorShown();
    }

    bool IsFloorShown()
    {
        const auto isThere = [] {
            const auto* editor = WindowManager::GetWindow<UIYondelFacilityEdit>();
            return editor && editor->IsOpen() && editor->floor->IsReady() &&
                   std::ranges::all_of(
                       editor->floor->ObjectInstallList, [](const auto* one) { return bool(one->FacilityModel); });
        };
        return Until(isThere, 20);
    }

    bool OpenExterior()
    {
        UIGameMenu::Show([](UIGameMenu& menu) { menu.OpenExterior(); });
        const auto isThere = [] {
            const auto* editor = WindowManager::GetWindow<UIYondelExteriorEdit>();
            return editor && editor->IsOpen() && editor->uiYondel->YondelModel &&
                   editor->uiYondel->YondelCoreObject.Model;
        };
        const bool isOpen = Until(isThere, 20);
        Wait(1);
        return isOpen;
    }

    /// Taps this point of the screen.
    void TapAt(Vec2 pixels)
    {
        TouchInput::Get().ForgetLastTap(); // a test means each of its taps, however quick
        stage->Down(pixels);
        stage->Up(pixels);
        Wait(0.5f);
    }

    /// Taps at once after what has just happened, before the player can have seen its result.
    void TapQuickly(SceneObject& widget)
    {
        const Vec2 place = stage->PointOn(widget);
        stage->Down(place);
        stage->Up(place);
        Wait(0.5f);
    }

    /// Taps where this widget is shown, whatever takes the touch there.
    void TapOver(const std::string& name)
    {
        const SceneObject& shown = stage->Find(name);
        TapAt(shown.GetScene().Service<UIScreen>().ToPixels(Vec2(shown.transform.Position())));
    }

    /// Taps a place on the model in the exterior editor.
    void TapYondel(Vec3 local)
    {
        const UIYondel& view = *Exterior().uiYondel;
        TapAt(view.YondelView->ViewCamera()->ToScreen(view.YondelModel->transform.WorldPoint(local)));
    }

    void TapPart(std::size_t index = 0)
    {
        const UIYondel& view = *Exterior().uiYondel;
        TapAt(view.YondelView->ViewCamera()->ToScreen(view.Parts().at(index)->transform.WorldPoint({0, 0.3f, 0})));
    }

    /// Expects this text in the next dialog, and agrees.
    void Agree(const std::string& text) { EXPECT_EQ(Read(), text); }
};

} // namespace yondel
