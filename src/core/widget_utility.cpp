/*
 * Passes calls on to engine widgets after testing the reference, so game code can hand over a
 * widget that is none or already destroyed. The functions that take a whole object walk its
 * widgets through Below<UIWidget>. The panel functions scroll by moving the panel's transform
 * against the wanted point of its contents.
 */
#include "core/widget_utility.h"

#include "core/ui_utility.h"
#include "engine/ui/ui_button.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_progress_bar.h"
#include "engine/ui/ui_scroll_view.h"

namespace yondel {

void UIUtility::SetLabelText(const Ref<UILabel>& label, std::string text)
{
    if (label) label->SetText(std::move(text));
}

void UIUtility::SetLabelColor(const Ref<UILabel>& label, const Color& color)
{
    if (label) label->SetColor(color);
}

void UIUtility::SetProgressBarValue(const Ref<UIProgressBar>& progressBar, float value)
{
    if (progressBar) progressBar->SetValue(value);
}

void UIUtility::SetSprite(const Ref<UISprite>& sprite, const std::string& sprite_name, bool onlyNameChange)
{
    // Runs for a filled name too, which shows an object again that an earlier empty name has
    // hidden.
    SetActive(Ref<Component>(sprite), !sprite_name.empty());
    if (!sprite || sprite_name.empty()) return;
    sprite->SetSpriteName(sprite_name);
    if (!onlyNameChange) sprite->MakePixelPerfect();
}

void UIUtility::EnableButton(const Ref<UIButton>& targetButton, bool isEnabled)
{
    if (targetButton) targetButton->SetEnabled(isEnabled);
}

void UIUtility::SwitchToEnableOfChildrenWidgets(const Ref<SceneObject>& object, bool enable)
{
    if (!object) return;
    for (UIWidget* widget : object->Below<UIWidget>()) widget->SetEnabled(enable);
}

int UIUtility::CalculateNextDepth(const Ref<SceneObject>& object)
{
    if (!object) return 0;
    std::optional<int> highest;
    // Starts from the first widget's own depth rather than 0, so that negative depths count: -5
    // and -3 give -2.
    for (const UIWidget* widget : object->Below<UIWidget>())
        highest = std::max(highest.value_or(widget->Depth()), widget->Depth());
    return highest ? *highest + 1 : 0;
}

void UIUtility::SetPanelPosition(const Ref<UIPanel>& panel, float x, float y)
{
    if (!panel) return;
    const Vec4 region = panel->BaseRegion();
    panel->SetBaseRegion({x, y, region.z, region.w});
    // Moves against the region: for x = 100 the region is at 100 and the transform at -100, which
    // add up to 0, so the clipped area stays in place.
    panel->transform.SetLocalPosition({-x, -y, panel->transform.LocalPosition().z});
}

void UIUtility::ResetPanelPosition(const Ref<UIPanel>& panel, float x, float y, float strength)
{
    if (panel) SpringMover::Begin(panel->object, {-x, -y, panel->transform.LocalPosition().z}, strength);
}

} // namespace yondel
