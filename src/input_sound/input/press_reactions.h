/*
 * A base for controls that react to being pressed and released. A derived class calls
 * FindAnimations first, then ReactToPress or ReactToRelease, which hand the matching lists to
 * React. Without FindAnimations objects are still made, but no clip plays.
 */
#pragma once
#include "core/common.h"
#include "engine/animation/animation_player.h"
#include "engine/object_template.h"

namespace yondel {

/// Plays clips and makes objects when a control is pressed or released.
class PressReactions {
public:
    // Players that don't have the clip are skipped, so a name may be meant for just some of them.
    void PlayAnimation(std::string_view clipName, bool crossFade);
    // True if at least one of the found players is playing, whatever started it.
    bool IsPlayingAnimation() const;

protected:
    struct AnimationTag : Record {
        Field<std::string> animationClipName{"animationClipName"};
        Field<bool> crossFade{"crossFade"};
    };
    struct CreateObjectTag : Record {
        Field<Template<SceneObject>> createObject{"createObject"};
        Field<bool> createChild{"createChild"}; // if false, nothing is made
    };
    Field<std::vector<AnimationTag>> AnimButtonDown{"AnimButtonDown"}, AnimButtonUp{"AnimButtonUp"};
    Field<std::vector<CreateObjectTag>> CreateObjsButtonDown{"CreateObjsButtonDown"},
        CreateObjsButtonUp{"CreateObjsButtonUp"};

    void FindAnimations(const SceneObject& control);
    void ReactToPress(Transform& control) { React(control, AnimButtonDown, CreateObjsButtonDown); }
    void ReactToRelease(Transform& control) { React(control, AnimButtonUp, CreateObjsButtonUp); }

private:
    void React(Transform& control, const std::vector<AnimationTag>& clips, const std::vector<CreateObjectTag>& objects);
    // An entry can be empty, so test it before use.
    std::vector<Ref<AnimationPlayer>> animationList;
};

} // namespace yondel
