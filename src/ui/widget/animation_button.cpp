/*
 * Plays clips, makes objects and can destroy itself when a button is pressed or let go. Both
 * handlers run the base class's handler first and then pass their own set of clips, objects and
 * flag to React. The animation players it uses are gathered once, in OnStart.
 */
#include "ui/widget/animation_button.h"

#include "engine/scene.h"

#include <algorithm>

namespace yondel {

void AnimationButton::OnStart()
{
    VirtualButton::OnStart();
    // Players added below the button later aren't found. Those that go away leave an empty
    // reference, hence the checks in the methods below.
    for (AnimationPlayer* player : object.Below<AnimationPlayer>()) players.emplace_back(player);
}

void AnimationButton::PlayAnimation(const std::string& clipName, bool crossFade)
{
    for (const auto& player : players) {
        // Players without this clip are passed over, so one name can drive just some of them.
        if (!player || !player->Has(clipName)) continue;
        if (crossFade)
            player->CrossFade(clipName);
        else
            player->Play(clipName);
    }
}
bool AnimationButton::IsPlayingAnimation() const
{
    return std::ranges::any_of(players, [](const auto& player) { return player && player->Playing(); });
}

void AnimationButton::React(
    const std::vector<AnimationTag>& clips, const std::vector<CreateObjectTag>& objects, bool die)
{
    for (const AnimationTag& clip : clips) PlayAnimation(clip.animationClipName, clip.crossFade);
    for (const CreateObjectTag& tag : objects) {
        if (!tag.createObject || !tag.createChild) continue;
        SceneObject& made = tag.createObject.Make(&transform);
        made.transform.SetPosition(transform.Position());
        made.transform.SetRotation(transform.Rotation());
    }
    // Comes last because the steps above still use the button's object and transform.
    if (die) object.GetScene().Destroy(&object);
}
void AnimationButton::OnButtonDown()
{
    VirtualButton::OnButtonDown();
    // With the flag off, the objects and the destruction are skipped too, not just the clips.
    if (UseDownAnim) React(AnimButtonDown, CreateObjsButtonDown, ButtonDownDie);
}
void AnimationButton::OnButtonUp()
{
    VirtualButton::OnButtonUp();
    if (UseUpAnim) React(AnimButtonUp, CreateObjsButtonUp, ButtonUpDie);
}

} // namespace yondel
