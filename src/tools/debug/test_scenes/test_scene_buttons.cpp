/*
 * Creates a bar of captioned buttons under the scene's first interface root and fills it from a
 * list of items. Create ties the bar to its owner, and the update deletes the bar once that owner
 * is gone. Callers must check for null, which they get without a root or when the layout yields no
 * TestSceneButtons.
 */
#include "tools/debug/test_scenes/test_scene_buttons.h"

#include "field/scene/screen_capture.h"

#include "engine/scene.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_table.h"

namespace yondel {

TestSceneButtons* TestSceneButtons::Create(const Component& owner)
{
    const auto interfaces = owner.object.GetScene().All<UIRoot>();
    if (interfaces.empty()) return nullptr;
    SceneObject* made = UIUtility::Instantiate(&interfaces.front()->object, "Layouts/TestSceneButtons");
    auto* bar = made ? made->Get<TestSceneButtons>() : nullptr;
    if (bar) bar->owner = &owner;
    return bar;
}

void TestSceneButtons::Show(const std::string& title, const std::vector<Item>& items)
{
    titleLabel->SetText(title);
    buttons.Refill(buttonTable, buttonPrefab, items, [this](UIButton& button, const Item& item) {
        if (UILabel* label = button.object.FirstBelow<UILabel>(true)) label->SetText(item.caption);
        button.onClick.SetOnly(*this, item.press);
    });
}

void TestSceneButtons::OnUpdate()
{
    if (!owner) return DeleteThisObject();
    const auto recorders = object.GetScene().All<ScreenCaptureObject>();
    // With no recorder in the scene, all_of is true and the content is shown.
    UIUtility::SetActive(content, std::ranges::all_of(recorders, [](const ScreenCaptureObject* recorder) {
        return recorder->Type == ScreenCaptureObject::eType::None;
    }));
}

} // namespace yondel
