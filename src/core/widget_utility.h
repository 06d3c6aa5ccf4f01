#pragma once
#include "engine/tracked.h"

#include <string>

namespace engine {
class SceneObject;
class UIButton;
class UILabel;
class UIPanel;
class UIProgressBar;
class UISprite;
struct Color;
} // namespace engine

/// Helpers for widgets. All of them accept widgets that are none or destroyed, and then do nothing.
namespace yondel::UIUtility {

void SetLabelText(const engine::Ref<engine::UILabel>& label, std::string text);
void SetLabelColor(const engine::Ref<engine::UILabel>& label, const engine::Color& color);
void SetProgressBarValue(const engine::Ref<engine::UIProgressBar>& progressBar, float value);
/// Hides the sprite's object when the name is empty.
void SetSprite(
    const engine::Ref<engine::UISprite>& sprite, const std::string& sprite_name, bool onlyNameChange = false);
/// Calls UIButton::SetEnabled. A disabled button still blocks taps for what lies behind it.
void EnableButton(const engine::Ref<engine::UIButton>& targetButton, bool isEnabled);

/// Enables or disables the widgets of this object and of all active objects below it.
void SwitchToEnableOfChildrenWidgets(const engine::Ref<engine::SceneObject>& object, bool enable);
/// One more than the greatest depth of the widgets on this object and on active objects below it; 0 without any.
int CalculateNextDepth(const engine::Ref<engine::SceneObject>& object);

/// Scrolls a panel so that this point of its contents is in the middle. The clipped area stays where it is on the
/// screen.
void SetPanelPosition(const engine::Ref<engine::UIPanel>& panel, float x = 0, float y = 0);
/// Scrolls a panel to this point with a spring movement. The clipped area stays where it is on the screen.
void ResetPanelPosition(const engine::Ref<engine::UIPanel>& panel, float x = 0, float y = 0, float strength = 15);

} // namespace yondel::UIUtility
