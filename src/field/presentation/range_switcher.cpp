/*
 * Gives a field character its model, motions and actions for one kind of appearance. Initialize
 * binds the action list to the parent's controller, Show activates the model and hands its motion
 * controller to the parent, and Hide takes the model out of view. The invisible variant creates
 * its model during Initialize, the visible one only when it is shown without one.
 */
#include "field/presentation/range_switcher.h"

#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/character_base.h"
#include "core/object_helpers.h"
#include "core/ui_utility.h"
#include "field/objects/field_manager.h"
#include "field/objects/field_object_data.h"

#include "engine/animation/animation_player.h"

namespace yondel {

// Only the near appearance uses the person's code; for others it is 0.
RangeSwitcher::RangeSwitcher(FieldObjectData& parent, Row<FieldNpcData> npcData, OBJECT_APPEARANCE_TYPE type)
    : AppearanceType(type), Parent(&parent), NpcData(npcData),
      PersonCode(type == OBJECT_APPEARANCE_TYPE::NEAR ? OrEmpty(parent.PersonData()).code : 0)
{
}

void RangeSwitcher::Dispose()
{
    // Parent is null afterwards, so the methods that dereference it, such as Show, can't be used
    // any more.
    if (Model) Model->GetScene().Destroy(Model.Get());
    Model = nullptr;
    MotionCtrl = nullptr;
    Parent = nullptr;
    NpcData = nullptr;
    ActionDataList = SharedActions::Make();
}

void RangeSwitcher::OnRecycleState()
{
    Hide();
    IsCompleteCreateModelNotified = false;
}

void RangeSwitcher::OnHideStateCharacter(bool isHide) const { SetActiveForChildren(Model, !isHide); }

void RangeSwitcher::BindActions() const
{
    if (!Parent->ActionCtrl) return;
    Parent->ActionCtrl->AttachActionList(ActionDataList);
    Parent->ActionCtrl->SetVariationCode(PersonCode);
}

void RangeSwitcher::SwitchModelIn() const
{
    UIUtility::SetActive(Model, true);
    // Paused before the motion controller is exchanged, so that no action runs across the switch.
    // RestartAction is called afterwards.
    if (Parent->ActionCtrl) Parent->ActionCtrl->PauseAction();
    Parent->MotionCtrl = MotionCtrl;
    if (Parent->ActionCtrl) Parent->ActionCtrl->AttachAnimationController(MotionCtrl);
}

void RangeSwitcher::RestartAction() const
{
    if (Parent->ActionCtrl) Parent->ActionCtrl->RestartAction();
}

void InvisibleRangeSwitcher::Initialize()
{
    BindActions();
    CreateModel();
}

void InvisibleRangeSwitcher::Show()
{
    SwitchModelIn();
    RestartAction();
    LoadMotion();
    CharacterBase::OnModelSwitch(*Parent, MotionCtrl.Get(), {PersonCode});
}

void InvisibleRangeSwitcher::Hide() { UIUtility::SetActive(Model, false); }

void VisibleRangeSwitcher::Initialize()
{
    if (Parent->ActionCtrl) Parent->ActionCtrl->OnRecycleState();
    BindActions();
}

void VisibleRangeSwitcher::Show()
{
    // The action controller belongs to the parent, so its list and variation are set again for
    // each showing.
    BindActions();
    if (!Model) CreateModel();
    SwitchModelIn();
    LoadMotion();
    RestartAction();
    OnModelSwitch();
}

void VisibleRangeSwitcher::OnModelSwitch()
{
    CharacterBase::OnModelSwitch(*Parent, MotionCtrl.Get(), {PersonCode, Body, WeaponRight, WeaponLeft});
}

void VisibleRangeSwitcher::Hide()
{
    if (!Model) return;
    if (Parent->ActionCtrl) Parent->ActionCtrl->OnRecycleState();
    const auto& field = FieldManager::GetInstance();
    // A model that the pool accepts is no longer this object's, and the next Show creates another.
    // Otherwise it stays here, inactive, and is shown again.
    if (field && field->StackPoolObject(OrEmpty(OrEmpty(NpcData).personData).defaultAllModel, *Model))
        Model = nullptr;
    else
        Model->SetActive(false);
}

void VisibleRangeSwitcher::LoadMotion()
{
    if (!Parent->ActionCtrl) return;
    const AnimationPlayer* animation = MotionCtrl ? MotionCtrl->Animation() : nullptr;
    // A model that already has animation states skips the loading, but the idle action starts
    // either way.
    if (animation && animation->States().empty())
        Parent->ActionCtrl->LoadMotionFromActionList(ActionCategory::LOAD_TYPE::FIELD);
    Parent->StartIdleAction();
}

} // namespace yondel
