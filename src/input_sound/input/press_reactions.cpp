/*
 * Starts clips by name on the animation players gathered from a control, and makes objects where
 * the control is. React goes through the complete lists of tags, so one press can start several
 * clips and make several objects.
 */
#include "input_sound/input/press_reactions.h"

#include <algorithm>

namespace yondel {

void PressReactions::FindAnimations(const SceneObject& control)
{
    // Appends to the list, so a second call for the same control would enter its players twice.
    for (AnimationPlayer* player : control.Below<AnimationPlayer>()) animationList.emplace_back(player);
}

void PressReactions::PlayAnimation(std::string_view clipName, bool crossFade)
{
    for (const auto& player : animationList) {
        if (!player || !player->Has(clipName)) continue;
        if (crossFade)
            player->CrossFade(clipName);
        else
            player->Play(clipName);
    }
}

bool PressReactions::IsPlayingAnimation() const
{
    return std::ranges::any_of(animationList, [](const auto& player) { return player && player->Playing(); });
}

void PressReactions::React(
    Transform& control, const std::vector<AnimationTag>& clips, const std::vector<CreateObjectTag>& objects)
{
    for (const AnimationTag& clip : clips) PlayAnimation(clip.animationClipName, clip.crossFade);
    for (const CreateObjectTag& tag : objects) {
        if (!tag.createObject || !tag.createChild) continue;
        Transform& made = tag.createObject.Make(&control).transform;
        // The made object takes over the control's position and rotation in place of the
        // template's own.
        made.SetPosition(control.Position());
        made.SetRotation(control.Rotation());
    }
}

} // namespace yondel
