/*
 * Swaps the model of a field object by its distance to the player. At intervals, OnUpdate has the
 * range worked out again; if it has changed, UpdateRangeInfo hides the old switcher and shows the
 * one for the new range. Switchers are made on first use and kept per range, so going back to a
 * range reuses its switcher. The subclasses for monsters and NPCs supply the switchers and the
 * view limit. Initialize has to come first, since the switchers are built from the object it
 * stores.
 */
#include "characters/models/rig/range_switch_model_controller.h"

#include "characters/models/actions/motion_controller.h"
#include "characters/models/field/field_mob_character.h"
#include "characters/models/field/field_npc_character.h"
#include "core/platform/graphics_config.h"
#include "core/settings/game_config.h"
#include "field/effects/effect_handle.h"
#include "field/map/weather/weather_manager.h"
#include "field/objects/data/mob_part_object_controller.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/presentation/range_switcher.h"
#include "social/talk/real_time_talk_manager.h"

#include "engine/scene.h"

namespace yondel {

using enum OBJECT_APPEARANCE_TYPE;

namespace {

bool IsRaid(const FieldObjectData& data) { return data.BaseInfo().type == enum_baseobject_type::raid; }

/// The model of a monster or NPC for one range of distances, made by a `Builder`.
template <class Base, class Builder> class BuiltSwitcher : public Base {
public:
    using Base::Base;

    void CreateModel() override
    {
        // If the builder returns no model, Model and MotionCtrl both end up null, so code that
        // uses them has to check, as the raid case of MobVisibleRangeSwitcher does.
        Builder builder(*this->Parent, this->NpcData, this->AppearanceType);
        SceneObject* model = builder.MakeCharacter();
        this->Model = model;
        this->MotionCtrl = model ? model->Get<MotionController>() : nullptr;
        this->IsEmptyModel = builder.IsEmptyModel();
        // For the invisible base this branch isn't compiled, so that class needn't have members
        // for body and weapons.
        if constexpr (std::is_same_v<Base, VisibleRangeSwitcher>) {
            this->Body = builder.buildData.body;
            this->WeaponRight = builder.buildData.weaponRight;
            this->WeaponLeft = builder.buildData.weaponLeft;
        }
    }
};

using NpcInvisibleRangeSwitcher = BuiltSwitcher<InvisibleRangeSwitcher, FieldNpcModelCreator>;
using MobInvisibleRangeSwitcher = BuiltSwitcher<InvisibleRangeSwitcher, FieldMobModelCharacter>;

/// Shows the NPC's effects only while its model is visible.
class NpcVisibleRangeSwitcher final : public BuiltSwitcher<VisibleRangeSwitcher, FieldNpcModelCreator> {
public:
    using BuiltSwitcher::BuiltSwitcher;

    void OnModelSwitch() override
    {
        BuiltSwitcher::OnModelSwitch();
        // The effect may arrive after this call. The callback holds only `arrival`, not the
        // switcher, so it doesn't rely on the switcher still being there.
        surroundings.SetUpFieldNpcEffect(*Parent, OrEmpty(NpcData).fieldNpcEffectCode,
            [arrival = fieldNpcEffectCtrl.Expect()](EffectController* effect) { arrival.ResultController(effect); });
    }

    void Hide() override
    {
        BuiltSwitcher::Hide();
        fieldNpcEffectCtrl.Release();
    }

private:
    // Parent, NpcData and AppearanceType are already set here, because base classes are
    // initialized before members.
    FieldNpcModelCreator surroundings{*Parent, NpcData, AppearanceType}; // kept, so that the sound starts only once
    EffectHandle fieldNpcEffectCtrl;
};

class MobVisibleRangeSwitcher final : public BuiltSwitcher<VisibleRangeSwitcher, FieldMobModelCharacter> {
public:
    using BuiltSwitcher::BuiltSwitcher;

    void CreateModel() override
    {
        BuiltSwitcher::CreateModel();
        // Parts and labels are attached to its bones, so it has to be animated even off-screen.
        if (MotionCtrl && IsRaid(*Parent)) MotionCtrl->ChangeAnimationCullingType(AnimationCullingType::AlwaysAnimate);
    }

    void OnModelSwitch() override
    {
        BuiltSwitcher::OnModelSwitch();
        constexpr std::uint32_t MobAppearDay = 1005;
        RealTimeTalkManager::Request(MobAppearDay);
    }
};

template <class Switcher> std::shared_ptr<RangeSwitcher> MakeSwitcher(
    FieldObjectData& parent, Row<FieldNpcData> npcData, OBJECT_APPEARANCE_TYPE type)
{
    auto switcher = std::make_shared<Switcher>(parent, npcData, type);
    // Runs on the finished object, where virtual calls reach the overrides of `Switcher`. From a
    // base constructor they would not.
    switcher->Initialize();
    return switcher;
}

float ScaleOf(int viewLimit)
{
    return GraphicsConfig::GetViewLimitScale(static_cast<GraphicsConfig::ViewLimitDistance>(viewLimit));
}

} // namespace

void RangeSwitchModelControlBase::Initialize(
    FieldObjectData& objectData, Row<FieldNpcData> npcData, Vec3 rangeTargetPosition)
{
    NpcData = npcData;
    ObjectData = &objectData;
    // The object must be stored by now, as the factories dereference it. A raid starts with its
    // near model at any distance. For others the first choice uses a scale of 1; the view limit
    // from the settings counts from the next UpdateRange.
    UpdateRangeInfo(IsRaid(objectData) ? NEAR
                                       : WeatherManager::GetAppearanceType(
                                             rangeTargetPosition, transform.Position(), objectData.IsEnemy(), 1));
}

void RangeSwitchModelControlBase::OnStart()
{
    // Without Initialize there is nothing to load, and IsInitialized stays false.
    if (!ObjectData) return;
    if (ActiveRangeInfo) ActiveRangeInfo->LoadMotion();
    IsInitialized = true;
}

void RangeSwitchModelControlBase::OnUpdate()
{
    updateElapsedTime += object.GetScene().time.delta;
    // At 0.2 seconds a frame, the check comes in the third frame, at 0.6, and the excess of 0.1 is
    // dropped. While there is no FieldManager the time keeps adding up, so the check isn't delayed
    // further once there is one.
    if (updateElapsedTime < UpdateCoolTime || !FieldManager::GetInstance()) return;
    updateElapsedTime = 0;
    UpdateRange(FieldManager::GetInstance()->Self.Get());
}

void RangeSwitchModelControlBase::UpdateRange(const YondelObjectData* rangeTarget)
{
    // A missing or disabled player leaves the current model as it is.
    if (!ObjectData || !rangeTarget || !rangeTarget->IsEnable) return;
    const OBJECT_APPEARANCE_TYPE type = OrEmpty(NpcData).visibleInAllDistance
                                            ? NEAR
                                            : WeatherManager::GetAppearanceType(rangeTarget->Position(),
                                                  transform.Position(), rangeTarget->IsEnemy(), GetViewLimitScale());
    // After OnRecycleState nothing is active, so even an unchanged range passes this test and its
    // model is shown again.
    if (!ActiveRangeInfo || ActiveRangeInfo->AppearanceType != type) UpdateRangeInfo(type);
}

void RangeSwitchModelControlBase::UpdateRangeInfo(OBJECT_APPEARANCE_TYPE type)
{
    // This is a reference into the map, so a switcher made in the next line is stored at once. The
    // first visit to a range finds null here.
    auto& switcher = RangeInfoList[type];
    if (!switcher) switcher = type == NEAR ? GetVisibleRangeSwither(type) : GetInvisibleRangeSwither(type);
    // Hides before it shows, so that two models don't overlap. If `type` is already active, the
    // same switcher is hidden and shown again.
    if (ActiveRangeInfo) ActiveRangeInfo->Hide();
    ActiveRangeInfo = switcher;
    switcher->Show();
    // The exchange sets the flag and returns its former value, so MobPartObjectCtrl is told at the
    // first showing of a switcher, and not again while the flag stays set.
    if (!std::exchange(switcher->IsCompleteCreateModelNotified, true) && ObjectData->MobPartObjectCtrl)
        ObjectData->MobPartObjectCtrl->OnCreateRangeSwitchMobModel();
}

SceneObject* RangeSwitchModelControlBase::ActiveRootObject() const
{
    return ActiveRangeInfo ? ActiveRangeInfo->Model.Get() : nullptr;
}

bool RangeSwitchModelControlBase::IsActiveModelMade() const
{
    return ActiveRangeInfo && ActiveRangeInfo->IsCompleteCreateModelNotified;
}

bool RangeSwitchModelControlBase::IsActiveEmptyModel() const
{
    return !ActiveRangeInfo || ActiveRangeInfo->IsEmptyModel;
}

void RangeSwitchModelControlBase::OnRecycleState()
{
    // The switchers stay in the list for the next use of the object. Only the choice between them
    // is forgotten.
    for (const auto& [type, switcher] : RangeInfoList) switcher->OnRecycleState();
    ActiveRangeInfo = nullptr;
}

void RangeSwitchModelControlBase::OnHideStateCharacter(bool isHide)
{
    // Reaches the switchers of inactive ranges too, so they know the state before they are shown.
    for (const auto& [type, switcher] : RangeInfoList) switcher->OnHideStateCharacter(isHide);
}

void RangeSwitchModelControlBase::OnDestory()
{
    // The list is emptied before the first Dispose, so code that comes back here meanwhile finds
    // no half-destroyed switchers in it.
    for (const auto& [type, switcher] : std::exchange(RangeInfoList, {})) switcher->Dispose();
    ActiveRangeInfo = nullptr;
    NpcData = nullptr;
    ObjectData = nullptr;
}

OBJECT_APPEARANCE_TYPE RangeSwitchMobModelController::ActiveAppearanceType() const
{
    // NEAR stands in while nothing is active, so the map doesn't hide a monster whose range is
    // still to be chosen.
    return ActiveRangeInfo ? ActiveRangeInfo->AppearanceType : NEAR;
}

float RangeSwitchMobModelController::GetViewLimitScale() const { return ScaleOf(Config::GetGameConfig().ViewLimitMob); }

std::shared_ptr<RangeSwitcher> RangeSwitchMobModelController::GetVisibleRangeSwither(OBJECT_APPEARANCE_TYPE type) const
{
    return MakeSwitcher<MobVisibleRangeSwitcher>(*ObjectData, NpcData, type);
}

std::shared_ptr<RangeSwitcher> RangeSwitchMobModelController::GetInvisibleRangeSwither(
    OBJECT_APPEARANCE_TYPE type) const
{
    return MakeSwitcher<MobInvisibleRangeSwitcher>(*ObjectData, NpcData, type);
}

float RangeSwitchNpcModelController::GetViewLimitScale() const { return ScaleOf(Config::GetGameConfig().ViewLimitNpc); }

std::shared_ptr<RangeSwitcher> RangeSwitchNpcModelController::GetVisibleRangeSwither(OBJECT_APPEARANCE_TYPE type) const
{
    return MakeSwitcher<NpcVisibleRangeSwitcher>(*ObjectData, NpcData, type);
}

std::shared_ptr<RangeSwitcher> RangeSwitchNpcModelController::GetInvisibleRangeSwither(
    OBJECT_APPEARANCE_TYPE type) const
{
    return MakeSwitcher<NpcInvisibleRangeSwitcher>(*ObjectData, NpcData, type);
}

} // namespace yondel
