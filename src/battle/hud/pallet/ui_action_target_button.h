/*
 * Declares the portrait button, which links the battle's input, through BattleTargetButton, to the
 * hero that it shows.
 */
#pragma once
#include "battle/battle_object_data.h"
#include "battle/input/battle_controls.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

/// A hero's face. The player uses it to select the hero and to send them somewhere.
class UIActionTargetButton final : public YondelBehaviour, public BattleTargetButton {
public:
    void Initialize(BattleObjectData& data);
    TargetState GetState() const override { return state; }
    BattleObjectData* GetOwner() const override { return owner.Get(); }
    Vec2 ScreenPosition() const override;
    void Select() override;
    void Targeted() override;
    void Cancel() override;

private:
    void OnUpdate() override;
    // Derives the state from the owner's flags; being unable to take a target outranks having one.
    void FollowOwner();
    // Takes the owner's target away without touching the button's state, which the caller sets
    // first.
    void NoneTarget();
    void SetState(TargetState newState);

    Field<Ref<UISprite>> baseSprite{"baseSprite"};
    Field<Ref<SceneObject>> deadFilter{"deadFilter"};
    Ref<BattleObjectData> owner;
    TargetState state = TargetState::None;
    // The owner's flags as last seen by FollowOwner. OnUpdate compares against them, so an
    // unchanged hero costs no redraw.
    bool isActiveOld = false, canSetOld = false;
};

} // namespace yondel
