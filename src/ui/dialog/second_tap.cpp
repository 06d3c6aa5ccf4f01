#include "ui/dialog/second_tap.h"

#include "core/object_helpers.h"
#include "ui/window/window_base.h"

#include "engine/physics/physics.h"
#include "engine/scene.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_screen.h"

namespace yondel {

namespace {

Routine GoAfterDoubleTap(Ref<SceneObject> cover)
{
    constexpr float doubleTap = 0.35f; // in real time: the game may be paused
    co_await WaitAtMost(doubleTap, [] { return false; });
    cover->GetScene().Destroy(cover.Get());
}

} // namespace

void CatchSecondTap(const WindowBase& window)
{
    const Touch* tap = TouchInput::Get().Current();
    if (!tap) return;
    constexpr float size = 120; // a second tap is rarely further off
    Scene& scene = window.object.GetScene();
    SceneObject& cover = scene.Create("SecondTap", window.transform.Parent());
    cover.layer = window.object.layer;
    cover.transform.SetPosition(Vec3(scene.Service<UIScreen>().ToUnits(tap->position), 0));
    UIPanel& panel = cover.Add<UIPanel>();
    panel.SetDepth(window.NowPanelDepth() + 2); // its text has a panel in front of its own
    cover.Add<BoxCollider>().size = Vec3(size, size, 1);
    panel.StartRoutine(GoAfterDoubleTap(&cover));
}

} // namespace yondel
