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

/// What windows do with their widgets. One that is none or gone is no error.
namespace yondel::UIUtility {

void SetLabelText(const engine::Ref<engine::UILabel>& label, std::string text);
void SetLabelColor(const engine::Ref<engine::UILabel>& label, const engine::Color& color);
void SetProgressBarValue(const engine::Ref<engine::UIProgressBar>& progressBar, float value);
/// Without a name the sprite's object is hidden.
void SetSprite(
    const engine::Ref<engine::UISprite>& sprite, const std::string& sprite_name, bool onlyNameChange = false);
/// UIButton::SetEnabled. A disabled button still takes the taps on it, so that they reach nothing behind it.
void EnableButton(const engine::Ref<engine::UIButton>& targetButton, bool isEnabled);

/// The widgets of the active objects.
void SwitchToEnableOfChildrenWidgets(const engine::Ref<engine::SceneObject>& object, bool enable);
/// Above all widgets that are seen there; 0 without any.
int CalculateNextDepth(const engine::Ref<engine::SceneObject>& object);

/// Scrolls a panel's contents so that this point of them is in its middle; the panel stays where it is seen.
void SetPanelPosition(const engine::Ref<engine::UIPanel>& panel, float x = 0, float y = 0);
/// Moves it back in a spring; what it clips stays as it is.
void ResetPanelPosition(const engine::Ref<engine::UIPanel>& panel, float x = 0, float y = 0, float strength = 15);

} // namespace yondel::UIUtility
