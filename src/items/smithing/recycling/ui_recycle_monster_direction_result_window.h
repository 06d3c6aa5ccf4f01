/*
 * Declares a window that gets its monsters through SetUpCharacter and plays the scene with two
 * coroutines, one that loads the group and one that moves a single model.
 */
#pragma once
#include "core/shared.h"
#include "field/effects/effect_handle.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterInventoryInfo;
class UIAvatarComponent;

/// Shows how the recycled monsters walk away side by side. A tap makes them vanish at once.
class UIRecycleMonsterDirectionResultWindow : public FieldWindow {
public:
    using Monsters = std::vector<Shared<CharacterInventoryInfo>>;
    void SetUpCharacter(const Monsters& monsters);
    // Just sets a flag, which the running walks read once a frame.
    void OnClickScreen() { isTap = true; }

private:
    void OnAppear() override;
    void OnDisappear() override;
    Routine Load(Monsters monsters);
    Routine Walk(Ref<Transform> modelRoot);

    Field<std::string> ActionPath{"ActionPath", "Action/ACT_CHARA_RECYCLE"};
    Field<Ref<SceneObject>> characterDisplayAreaRoot{"characterDisplayAreaRoot"}, messageObject{"messageObject"};
    Field<Template<UIAvatarComponent>> avatarComponentPrefab{"avatarComponentPrefab"};
    Field<float> walkDirectionSpeed{"walkDirectionSpeed", 0.05f}; // per frame, at 60 frames a second
    // An offset from each model's own place, not a common target, so the monsters walk in
    // parallel.
    Field<Vec3> walkDirectionGoalPosition{"walkDirectionGoalPosition", Vec3(0, 0, 8)};
    // Multiplies the physique radius; the default of 2 makes it a diameter, so neighbours stand
    // edge to edge.
    Field<float> modelWidthMagnification{"modelWidthMagnification", 2};
    Handlers<&UIRecycleMonsterDirectionResultWindow::OnClickScreen> handlers;
    std::vector<Ref<SceneObject>> directionAvatars;
    EffectHandle screenEffect;
    bool isTap = false;
};

} // namespace yondel
