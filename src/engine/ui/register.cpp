#include "engine/animation/animation_player.h"
#include "engine/camera.h"
#include "engine/movie/movie_player.h"
#include "engine/physics/mover.h"
#include "engine/sound/audio_source.h"
#include "engine/text.h"
#include "engine/ui/clip_run.h"
#include "engine/ui/plain_template.h"
#include "engine/ui/tween.h"
#include "engine/ui/ui_anchor.h"
#include "engine/ui/ui_button.h"
#include "engine/ui/ui_input.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_popup_list.h"
#include "engine/ui/ui_progress_bar.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_scroll_view.h"
#include "engine/ui/ui_stage.h"
#include "engine/ui/ui_table.h"
#include "engine/ui/ui_texture.h"
#include "engine/ui/ui_toggle.h"
#include "engine/ui/ui_typewriter.h"
#include "engine/world/blob_shadow.h"
#include "engine/world/light.h"
#include "engine/world/navigation.h"
#include "engine/world/renderer.h"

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
        { "type": "BoxCollider" }, { "type": "UIDragForwarder" }, { "type": "UIButton" } ],
        "children": [ { "id": "label", "components": [ { "type": "UILabel", "text": "$name", "width": 290, "height": 40, "depth": 2 } ] } ] })");
    PlainLook<UIToggle>(R"({ "size": [300, 40], "components": [
        { "type": "UITexture", "plain": true, "color": "#44505e", "width": 300, "height": 40, "depth": 1, "fitsCollider": true },
        { "type": "BoxCollider" }, { "type": "UIDragForwarder" }, { "type": "UIToggle", "activeSprite": "#mark" } ],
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
    constexpr const char* bar = R"({ "size": [300, 28], "components": [
        { "type": "UITexture", "plain": true, "color": "#303c4a", "width": 300, "height": 24, "depth": 1, "fitsCollider": true },
        { "type": "BoxCollider" }, { "type": "$type", "background": "#root", "foreground": "#front" } ], "children": [
            { "id": "front", "components": [ { "type": "UITexture", "plain": true, "color": "#7fb2e5", "width": 300, "height": 24, "depth": 2 } ] },
            { "id": "label", "components": [ { "type": "UILabel", "text": "$name", "width": 290, "height": 22, "depth": 3 } ] } ] })";
    PlainLook<UIProgressBar>(Replace(bar, "$type", "UIProgressBar"));
    PlainLook<UISlider>(Replace(bar, "$type", "UISlider"));
    PlainLook<UIScrollBar>(Replace(bar, "$type", "UIScrollBar"));
    constexpr const char* field = R"({ "size": [300, 44], "components": [
        { "type": "UITexture", "plain": true, "color": "#0d141c", "width": 300, "height": 44, "depth": 1, "fitsCollider": true },
        { "type": "BoxCollider" }, { "type": "$type", "label": "#text" } ], "children": [
            { "id": "text", "components": [ { "type": "UILabel", "text": "$name", "align": "Left", "width": 280, "height": 36, "depth": 2 } ] } ] })";
    PlainLook<UIInput>(Replace(field, "$type", "UIInput"));
    PlainLook<UIPopupList>(Replace(field, "$type", "UIPopupList"));
    PlainLook<UIScrollView>(R"({ "size": [340, 400], "contentAt": [-160, 190, 0], "components": [
        { "type": "UIPanel", "clipping": "Soft", "region": [0, 0, 340, 400] }, { "type": "UIScrollView" } ] })");
    PlainLook<UITable>(
        R"({ "size": [300, 160], "start": [0, 0], "components": [ { "type": "UITable", "columns": 1, "padding": [4, 4] } ] })");
    PlainLook<UIGrid>(
        R"({ "size": [300, 160], "start": [150, -30], "components": [ { "type": "UIGrid", "maxPerLine": 1, "cellWidth": 300, "cellHeight": 60 } ] })");
    PlainCellsHave(R"({ "type": "BoxCollider" })");
    PlainCellsHave(R"({ "type": "UIDragForwarder" })");
    PlainLook<UIPanel>(R"({ "size": [300, 28], "components": [ { "type": "UIPanel" } ],
        "children": [ { "id": "label", "components": [ { "type": "UILabel", "text": "$name", "width": 290, "height": 28, "color": "#ffffff90" } ] } ] })");
}
} // namespace

void RegisterUI()
{
    Register<AnimationPlayer, Camera, Light, MeshRenderer, SkinnedMeshRenderer, LineRenderer, BlobShadow, NavAgent>();
    Register<BoxCollider, SphereCollider, CapsuleCollider, MeshCollider, Mover>();
    Register<AudioSource, AudioListener, MoviePlayer>();
    Register<UIRoot, UIPanel, UIWidget, UILabel, UISprite, UITexture>();
    Register<UIButton, UIToggle, UIProgressBar, UISlider, UIScrollBar, UIInput, UIPopupList, UITypewriter>();
    Register<UITable, UIGrid, UIScrollView, UIDragForwarder, UICentering, SpringMover, TouchEvents, ClipRun, UIAnchor,
        UIViewport>();
    Register<TweenAlpha, TweenPosition, TweenScale, TweenRotation, TweenColor, TweenWidth, TweenHeight, TweenFill>();
    RegisterLooks();
}

} // namespace engine
