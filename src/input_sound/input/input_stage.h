#pragma once
#include "engine/physics/physics.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_stage.h"
#include "engine/ui/ui_widget.h"
#include "input_sound/input/input_control.h"

#include <gtest/gtest.h>

namespace yondel {

/// Base of input tests, with a panel for widgets. The screen has 1440 x 1080 pixels and as many units; a widget at 0, 0
/// is touched at 720, 540.
struct InputTest : testing::Test {
    UIStage stage{1440, 1080};
    SceneObject& panel = stage.scene.Create("panel");

    InputTest() { panel.Add<UIPanel>(); }
    ~InputTest() override { InputControl::deleteInstance(); }

    /// Makes a widget of 100 x 100 units that takes touches.
    SceneObject& Widget(const char* name, Vec2 place = Vec2(0))
    {
        SceneObject& made = stage.scene.Create(name, &panel.transform);
        made.transform.SetLocalPosition(Vec3(place, 0));
        made.Add<UIWidget>();
        made.Add<BoxCollider>().size = Vec3(100, 100, 0);
        return made;
    }
    /// Moves a finger in steps of one frame.
    void Slide(Vec2 from, Vec2 to, int frames, int finger = 0)
    {
        for (int i = 1; i <= frames; ++i) {
            stage.Move(from + (to - from) * (static_cast<float>(i) / static_cast<float>(frames)), finger);
            stage.Frames();
        }
    }
};

} // namespace yondel
