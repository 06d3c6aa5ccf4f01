#include "engine/animation/animation_player.h"
#include "engine/camera.h"
#include "engine/physics/physics.h"
#include "engine/ui/tween.h"
#include "engine/ui/ui_button.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_stage.h"
#include "engine/ui/ui_texture.h"
#include "engine/ui/ui_toggle.h"

namespace engine {
namespace {
template <class... T> void Register() { (RegisterComponent<T>(), ...); }
} // namespace

void RegisterUI()
{
    Register<AnimationPlayer, BoxCollider, Camera>();
    Register<UIRoot, UIPanel, UIWidget, UILabel, UISprite, UITexture>();
    Register<UIButton, UIToggle>();
    Register<TweenAlpha, TweenPosition, TweenScale, TweenRotation, TweenColor, TweenWidth, TweenHeight, TweenFill>();
}

} // namespace engine
