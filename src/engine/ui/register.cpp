#include "engine/animation/animation_player.h"
#include "engine/camera.h"
#include "engine/movie/movie_player.h"
#include "engine/physics/physics.h"
#include "engine/sound/audio_source.h"
#include "engine/text.h"
#include "engine/ui/plain_template.h"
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

// How the toolkit's own components look in plain templates.
void RegisterLooks()
{
    PlainLook<UILabel>(
        R"({ "size": [300, 28], "components": [ { "type": "UILabel", "text": "$name", "width": 300, "height": 28,
        "fontSize": 22, "depth": 2 } ] })");
    PlainLook<UIButton>(R"({ "size": [300, 44], "components": [
        { "type": "UITexture", "plain": true, "color": "#3e6fa8", "width": 300, "height": 44, "depth": 1, "fitsCollider": true },
        { "type": "BoxCollider" }, { "type": "UIButton" } ],
        "children": [ { "id": "label", "components": [ { "type": "UILabel", "text": "$name", "width": 290, "height": 40, "depth": 2 } ] } ] })");
    PlainLook<UIToggle>(R"({ "size": [300, 40], "components": [
        { "type": "UITexture", "plain": true, "color": "#44505e", "width": 300, "height": 40, "depth": 1, "fitsCollider": true },
        { "type": "BoxCollider" }, { "type": "UIToggle", "activeSprite": "#mark" } ],
        "children": [ { "id": "label", "position": [20, 0, 0], "components": [ { "type": "UILabel", "text": "$name", "width": 240, "height": 36, "depth": 2 } ] },
                      { "id": "mark", "position": [-130, 0, 0], "components": [ { "type": "UITexture", "plain": true, "color": "#8fd36a", "width": 24, "height": 24, "depth": 2 } ] } ] })");
    constexpr const char* box =
        R"({ "size": [300, 36], "components": [ { "type": "$type", "width": 300, "height": 36, "depth": 1 } ],
        "children": [ { "id": "label", "components": [ { "type": "UILabel", "text": "$name", "width": 290, "height": 30, "depth": 2, "color": "#ffffff90" } ] } ] })";
    PlainLook<UIWidget>(Replace(box, "$type", "UIWidget"));
    PlainLook<UISprite>(Replace(box, "$type", "UISprite"));
    PlainLook<UITexture>(Replace(box, "$type", "UITexture"));
    PlainLook<BoxCollider>(
        R"({ "size": [300, 36], "components": [ { "type": "UIWidget", "width": 300, "height": 36, "fitsCollider": true }, { "type": "BoxCollider" } ],
        "children": [ { "id": "label", "components": [ { "type": "UILabel", "text": "$name", "width": 290, "height": 30, "color": "#ffffff90" } ] } ] })");
    PlainLook<UIPanel>(R"({ "size": [300, 28], "components": [ { "type": "UIPanel", "depth": 1 } ],
        "children": [ { "id": "label", "components": [ { "type": "UILabel", "text": "$name", "width": 290, "height": 28, "color": "#ffffff90" } ] } ] })");
}
} // namespace

void RegisterUI()
{
    Register<AnimationPlayer, BoxCollider, Camera>();
    Register<AudioSource, AudioListener, MoviePlayer>();
    Register<UIRoot, UIPanel, UIWidget, UILabel, UISprite, UITexture>();
    Register<UIButton, UIToggle>();
    Register<TweenAlpha, TweenPosition, TweenScale, TweenRotation, TweenColor, TweenWidth, TweenHeight, TweenFill>();
    RegisterLooks();
}

} // namespace engine
