#pragma once
#include "input_sound/input/virtual_button.h"

#include "engine/animation/animation_player.h"
#include "engine/object_template.h"

namespace yondel {

/// A button on the screen that plays clips, makes objects and can go away when it is pressed or let go.
class AnimationButton : public VirtualButton {
public:
    void PlayAnimation(const std::string& clipName, bool crossFade);
    bool IsPlayingAnimation() const;
    void ButtonDown() { OnButtonDown(); }

    void OnStart() override;

protected:
    void OnButtonDown() override;
    void OnButtonUp() override;

private:
    struct AnimationTag : Record {
        Field<std::string> animationClipName{"animationClipName"};
        Field<bool> crossFade{"crossFade"};
    };
    struct CreateObjectTag : Record {
        Field<Template<SceneObject>> createObject{"createObject"};
        Field<bool> createChild{"createChild"}; // none is made without it
    };
    void React(const std::vector<AnimationTag>& clips, const std::vector<CreateObjectTag>& objects, bool die);

    Field<std::vector<AnimationTag>> AnimButtonDown{"AnimButtonDown"}, AnimButtonUp{"AnimButtonUp"};
    Field<std::vector<CreateObjectTag>> CreateObjsButtonDown{"CreateObjsButtonDown"},
        CreateObjsButtonUp{"CreateObjsButtonUp"};
    Field<bool> ButtonDownDie{"ButtonDownDie"}, ButtonUpDie{"ButtonUpDie"};
    Field<bool> UseDownAnim{"UseDownAnim", true}, UseUpAnim{"UseUpAnim", true}; // else nothing happens
    std::vector<Ref<AnimationPlayer>> players;
};

} // namespace yondel
