/*
 * Hands the engine's component types to RegisterComponent in one function, grouped by subject. It
 * covers more than the interface: animation, cameras, lights, physics, sound and movies are
 * registered here as well.
 */
#include "engine/animation/animation_player.h"
#include "engine/camera.h"
#include "engine/movie/movie_player.h"
#include "engine/physics/mover.h"
#include "engine/sound/audio_source.h"
#include "engine/ui/clip_run.h"
#include "engine/ui/layout/layout_helpers.h"
#include "engine/ui/tween.h"
#include "engine/ui/ui_anchor.h"
#include "engine/ui/ui_button.h"
#include "engine/ui/ui_input.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_plate.h"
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

// The types are template arguments, so a new component needs both its header above and an entry in
// one of these lists. The function keeps no flag of its own: a second call runs all registrations
// again.
void RegisterUI()
{
    RegisterComponent<AnimationPlayer, Camera, Light, MeshRenderer, SkinnedMeshRenderer, LineRenderer, BlobShadow,
        NavAgent>();
    RegisterComponent<BoxCollider, SphereCollider, CapsuleCollider, MeshCollider, Mover>();
    RegisterComponent<AudioSource, AudioListener, MoviePlayer>();
    RegisterComponent<UIRoot, UIPanel, UIWidget, UILabel, UISprite, UITexture>();
    RegisterComponent<UIButton, UIToggle, UIProgressBar, UISlider, UIScrollBar, UIInput, UIPopupList, UITypewriter>();
    RegisterComponent<UITable, UIGrid, UIScrollView, UIDragForwarder, UICentering, SpringMover, TouchEvents, ClipRun,
        UIAnchor, UIViewport>();
    RegisterComponent<TweenAlpha, TweenPosition, TweenScale, TweenRotation, TweenColor, TweenWidth, TweenHeight,
        TweenFill>();
    // UICaption also matters to the cache of plain templates, which is emptied when the number
    // from its textsVersion changes.
    RegisterComponent<UIPlate, UIScreenPlace, UIFlow, UIRowSqueeze, UICaption, UIWhenEmpty>();
}

} // namespace engine
