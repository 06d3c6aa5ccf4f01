/*
 * Represents one facility on the floor: its model, overlay, effects, animations and place. Set
 * takes over the server's data, while TempSet shows a facility from master data alone; the model
 * arrives later through OnLoadModel, and Update then drives its actions. A move starts with
 * OnEditStart, which remembers the old place, continues through UpdateMove and Turn, and ends with
 * OnEditDecision or OnEditCancel.
 */
#include "yondel/facilities/floor/facility_object_data.h"

#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/action_id.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "core/object_helpers.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "yondel/facilities/figures/floor_figure.h"
#include "yondel/facilities/floor/ui_yondel_facility_event_balloon.h"
#include "yondel/parts/ui_yondel_facility_object_parts_info.h"

namespace yondel {

namespace {

constexpr int cBuildUpEffectNormalTrigger = 0, cBuildUpEffectCompleteTrigger = 2, cBuildUpEffectFinishTrigger = 3;
constexpr float cActionUpdateTime = 1;

int BuildUpEffectFor(int side)
{
    // Sides other than 2 and 3 get the effect for a single block.
    return side == 3   ? EffectID::YondelFacilityBuildUp3
           : side == 2 ? EffectID::YondelFacilityBuildUp2
                       : EffectID::YondelFacilityBuildUp1;
}

bool IsDigging(FacilityEffect effect)
{
    return effect == FacilityEffect::gold_digging_expansion || effect == FacilityEffect::crystal_digging_expansion;
}

} // namespace

// The effects and the balloon hold callbacks that capture this, so the object must not be moved or
// copied after construction.
FacilityObjectData::FacilityObjectData(
    std::uint32_t serial, SceneObject& holder, UIYondelFacilityObjectPartsInfo& overlay, const FacilityGrid& grid)
    : SerialCode(serial), FacilityObject(&holder), PartsUI(&overlay), grid(grid),
      InstallPossibleEffect(EffectID::YondelFacilityEditInstallPossible, "InstallPossibleEffect", AsLargeAsItsBlocks()),
      InstallImpossibleEffect(
          EffectID::YondelFacilityEditInstallImpossible, "InstallImpossibleEffect", AsLargeAsItsBlocks()),
      EditArrowEffect(EffectID::YondelFacilityEditArrow, "EditArrowEffect", AsLargeAsItsBlocks()),
      BuildUpEffect(EffectID::YondelFacilityBuildUp1, "BuildUpEffect",
          std::bind_front(&FacilityObjectData::PlaceBuildUpEffect, this)),
      LotteryNewLineUpEffect(EffectID::YondelFacilityLotteryNewLineUp, "LotteryNewLineUpEffect", InItsOwnSize()),
      DailyRouletteEffect(EffectID::YondelFacilityDailyRoulette, "DailyRouletteEffect", InItsOwnSize())
{
    overlay.TargetObject = &holder.transform;
    // Collecting only records the action; UpdateAction starts it at its next turn.
    overlay.EventBalloon().OnCollect.Add(
        *this, [this] { RequestActionCode = ClAction::YondelFacilityExecutionAction; });
}

FacilityObjectData::~FacilityObjectData()
{
    // The effects are children of the holder and have to be released before it is destroyed.
    for (FacilityLinkEffect* effect : {&InstallPossibleEffect, &InstallImpossibleEffect, &EditArrowEffect,
             &BuildUpEffect, &LotteryNewLineUpEffect, &DailyRouletteEffect})
        effect->Delete();
    if (PartsUI) PartsUI->DeleteThisObject();
    UIUtility::DeleteObject(FacilityObject);
}

FacilityLinkEffect::Place FacilityObjectData::AsLargeAsItsBlocks()
{
    // The side is read when the effect is placed, not when this callback is made, because the
    // master data is not known during construction.
    return [this](EffectController& effect) {
        FacilityLinkEffect::Hang(effect, *FacilityObject, static_cast<float>(Square().side));
    };
}

FacilityLinkEffect::Place FacilityObjectData::InItsOwnSize()
{
    return [this](EffectController& effect) { FacilityLinkEffect::Hang(effect, *FacilityObject); };
}

void FacilityObjectData::PlaceBuildUpEffect(EffectController& effect)
{
    // While the model is hidden, the player taps the effect instead.
    const float half = static_cast<float>(Square().side) / 2;
    // A facility of side 3 gets scale 1.5 and a capsule of height 4.5 and radius 1.5, as wide as
    // its blocks.
    FacilityLinkEffect::Hang(effect, *FacilityObject, half);
    BuildupEffectCollider = &effect.object.Need<CapsuleCollider>();
    BuildupEffectCollider->height = 3 * half;
    BuildupEffectCollider->radius = half;
    BuildupEffectCollider->Changed();
    BuildupEffectCollider->SetEnabled(true);
}

bool FacilityObjectData::IsPrable() const { return GameTime::Now().time >= FacilityStruct.time; }

void FacilityObjectData::Set(const yondel_facility_struct& data, const std::optional<yondel_facility_struct>& oldData)
{
    // UpdateAction skips an action that is already active. Forgetting it here allows the same
    // action to start again after new data.
    ActiveActionCode.reset();
    FacilityObject->SetActive(true);
    FacilityStruct = data;
    IsTempSet = false;
    UpdateInventoryInfo(oldData);
    // a facility that is being moved stays where the player has put it
    Placement& told = editStart ? *editStart : place;
    // During a move the server's place goes to editStart, so OnEditCancel returns the facility to
    // the latest known place rather than to the one from the start of the move.
    told = {data.grid.floor, {static_cast<std::uint8_t>(data.grid.x), static_cast<std::uint8_t>(data.grid.z)},
        static_cast<float>(data.grid.direction % 360)};
    UpdateLocation();
    PartsUI->UpdateCharacter();
}

void FacilityObjectData::TempSet(const YondelFacilityData& data, std::uint32_t floor, GridPlace block)
{
    FacilityObject->SetActive(true);
    EvolutionCompleteTime = 0;
    IsTempSet = true;
    SetModel(data);
    // Floor and block are replaced together, and the rotation falls back to its default.
    place = {floor, block};
    UpdateLocation();
    PartsUI->object.SetActive(false);
}

void FacilityObjectData::UpdateInventoryInfo(const std::optional<yondel_facility_struct>& oldData)
{
    const auto info = YondelFacilityInstallModel::GetFacilityInfo(SerialCode);
    // Without inventory information the previous model, overlay and effects stay as they are.
    if (!info) return;
    EvolutionCompleteTime = info->EvolutionExpirdAt;
    const auto data = YondelFacilityInstallModel::GetFacilityData(info->ItemCode);
    if (!data) return;
    SetModel(*data);
    PartsUI->object.SetActive(true);
    PartsUI->UIHeight = data->uiHeight;
    PartsUI->Set(FacilityStruct, EvolutionCompleteTime, *data, oldData);

    if (EffectType() == FacilityEffect::pull_lottery) {
        UserFlagModel& flags = UserFlagModel::GetInstance();
        // This runs at every Set, so the old handler is removed first; otherwise each update would
        // add another one. The flags are requested after the handler is in place, so that it
        // receives the answer.
        flags.OnUpdateTutorialFlags.RemoveAll(*this);
        flags.OnUpdateTutorialFlags.Add<&FacilityObjectData::OnLotteryTutorialFlags>(*this);
        flags.Request(UserFlagKey::CategoryTutorial);
    }
    DailyRouletteEffect.Show(EffectType() == FacilityEffect::daily_roulette && IsPrable());
    UpdateBuildUpEffect();
    CheckCanEvolution();
}

void FacilityObjectData::OnLotteryTutorialFlags(UserFlagCategory& flags)
{
    LotteryNewLineUpEffect.Show(flags.GetBitValue(UserFlagKey::IndexTutorialNewGacha) > 0);
}

void FacilityObjectData::UpdateBuildUpEffect()
{
    if (EvolutionCompleteTime != 0) {
        // The id depends on the side, so a facility whose side has changed gets a different
        // effect, while an unchanged id keeps the running one.
        BuildUpEffect.SetEffectID(BuildUpEffectFor(Square().side));
        BuildUpEffect.Show(true);
        // Update compares this with the overlay and calls this method again when the construction
        // becomes complete, which kicks the other trigger.
        BuildUpEffectState = PartsUI->IsBuildUpComplete();
        return BuildUpEffect.KickTrigger(
            *BuildUpEffectState ? cBuildUpEffectCompleteTrigger : cBuildUpEffectNormalTrigger);
    }
    // Only a construction that was already shown as complete gets the finishing trigger. It has to
    // be set before Delete, which releases the handle and drops stored triggers.
    if (std::exchange(BuildUpEffectState, {}) == true) BuildUpEffect.SetFinishKickTrigger(cBuildUpEffectFinishTrigger);
    if (const auto collider = std::exchange(BuildupEffectCollider, nullptr)) collider->SetEnabled(false);
    BuildUpEffect.Delete();
}

void FacilityObjectData::SetModel(const YondelFacilityData& newMaster)
{
    // The same model is kept across updates. A different one is destroyed at once, and the empty
    // FacilityModel makes FacilityFloor::NeedModel request the new one.
    if (MasterData && MasterData->facilityModel != newMaster.facilityModel)
        UIUtility::DeleteObject(std::exchange(FacilityModel, nullptr));
    // Only the address is kept, so the master data has to outlive its use here.
    MasterData = &newMaster;
    UIUtility::SetActive(FacilityModel, CanUseFacility());
}

void FacilityObjectData::CheckCanEvolution()
{
    const bool can = MasterData && CanUseFacility() &&
                     ItemInventoryModel::Get().IsCanEvolutionYondelParts(MasterData->evolutionCostCode, 0);
    // A change in either direction resets the wait, so a facility that has just become ready
    // bounces at the next opportunity instead of finishing an old delay.
    if (std::exchange(IsCanEvolution, can) != can) CanEvolutionAnimationWaitTime = 0;
}

void FacilityObjectData::OnLoadModel(SceneObject& model)
{
    UIUtility::DeleteObject(std::exchange(FacilityModel, &model));
    model.transform.SetParent(&FacilityObject->transform, false);
    model.transform.SetLocalPosition(Vec3(0));
    SetCharacterLayerRecursively(model, FacilityObject->layer);
    // The rotation belongs to the model, not the holder, so a new model has to receive it again.
    UpdateLocation();
    // With the timer at zero and no active action, the next Update starts the idle action without
    // the usual delay.
    ActionUpdateTime = 0;
    ActiveActionCode.reset();
    RequestActionCode = ClAction::YondelFacilityIdleAction;
    model.SetActive(CanUseFacility());
    // The selection colour is attached to the model, so a facility selected before its model
    // arrived or changed gets it now.
    if (IsSelected) SetSelected(true);
}

void FacilityObjectData::UpdateLocation()
{
    FacilityObject->transform.SetLocalPosition(grid.CenterOf(Square()));
    // Only the model turns. The effects hang on the holder and stay aligned with the blocks.
    if (FacilityModel) FacilityModel->transform.SetLocalAngles(upAxis * place.rot);
}

void FacilityObjectData::Dormancy()
{
    ActiveActionCode.reset();
    // Ends a move without returning to the old place.
    OnEditDecision();
    LotteryNewLineUpEffect.Show(false);
    DailyRouletteEffect.Show(false);
    // Flags that arrive later must not show the lottery effect for a hidden facility. Set
    // registers the handler again.
    UserFlagModel::GetInstance().OnUpdateTutorialFlags.RemoveAll(*this);
    UIUtility::SetActive(FacilityObject, false);
    UIUtility::SetActive(PartsUI, false);
}

void FacilityObjectData::Update(float seconds)
{
    if (!FacilityModel) return;
    if (BuildUpEffectState && *BuildUpEffectState != PartsUI->IsBuildUpComplete()) UpdateBuildUpEffect();
    if ((ActionUpdateTime -= seconds) <= 0) UpdateAction();
    // The wait only counts down while the facility is neither moved nor selected, because the
    // subtraction comes last in the condition. Afterwards the bounces follow at random intervals
    // of one to two seconds.
    if (IsCanEvolution && !IsEdited() && !IsSelected && (CanEvolutionAnimationWaitTime -= seconds) <= 0) {
        Bounce(FacilityModel, 1.06f);
        CanEvolutionAnimationWaitTime = UIUtility::Random(1.0f, 2.0f);
    }
}

void FacilityObjectData::UpdateAction()
{
    ActionUpdateTime = cActionUpdateTime;
    // A request that is already waiting, such as the one from collecting, takes precedence over
    // the action derived from the balloon.
    if (IsDigging(EffectType()) && !RequestActionCode) {
        const UIYondelFacilityEventBalloon& balloon = PartsUI->EventBalloon();
        RequestActionCode = !balloon.IsEventActive()  ? ClAction::YondelFacilityIdleAction
                            : balloon.IsEffectLimit() ? ClAction::YondelFacilityMiningMaxcIdleAction
                                                      : ClAction::YondelFacilityMiningcIdleAction;
    }
    const auto request = std::exchange(RequestActionCode, {});
    // A digging facility asks for its idle action at each turn, but only the first request starts
    // it; the next one finds the same code active and is dropped.
    if (!request || std::exchange(ActiveActionCode, request) == request) return;
    if (auto* actions = FacilityModel->Get<ActionController>()) actions->StartAction(*request);
}

void FacilityObjectData::SetSelected(bool selected)
{
    // Stored even without a model, so that OnLoadModel can apply the colour later.
    IsSelected = selected;
    auto* colors = FacilityModel ? FacilityModel->Get<CharacterMaterialColorController>() : nullptr;
    if (!colors) return;
    if (selected)
        colors->Add(CharacterMaterialColorID::YondelFacilitySelected);
    else
        colors->Delete(CharacterMaterialColorID::YondelFacilitySelected);
}

void FacilityObjectData::PlaySelectTween() { Bounce(FacilityModel); }

void FacilityObjectData::BalloonEventExecution()
{
    if (!PartsUI->EventBalloon().IsEventActive()) return;
    PartsUI->EventBalloon().EventExecution();
    // Digging facilities get their action from the balloon's OnCollect instead.
    if (!IsDigging(EffectType())) RequestActionCode = ClAction::YondelFacilityExecutionAction;
}

void FacilityObjectData::OnEditStart()
{
    // A second call would otherwise overwrite the place to return to with one from the middle of
    // the move.
    if (IsEdited()) return;
    editStart = place;
    InstallPossibleEffect.Show(true);
    InstallImpossibleEffect.Show(false);
    EditArrowEffect.Show(true);
}

void FacilityObjectData::UpdateMove(std::uint32_t floor, GridPlace block, bool fits)
{
    if (!IsEdited()) return;
    place.floor = floor;
    // The sound plays once for each new block, not for each call while the finger rests on the
    // same one.
    if (std::exchange(place.block, block) != block) SoundManager::OneShotSE(Sound::SEID::FacilityInstallMove);
    UpdateLocation();
    // The result only selects the effect; the facility moves to the block even if it doesn't fit
    // there.
    InstallPossibleEffect.Show(fits);
    InstallImpossibleEffect.Show(!fits);
}

void FacilityObjectData::Turn(float moveAngle)
{
    // Turning by 20 from 350 gives 10. std::fmod keeps the sign, so turning by -90 from 0 gives
    // -90, not 270.
    place.rot = std::fmod(place.rot + moveAngle, 360.0f);
    UpdateLocation();
}

void FacilityObjectData::OnEditDecision()
{
    editStart.reset();
    for (FacilityLinkEffect* effect : {&InstallPossibleEffect, &InstallImpossibleEffect, &EditArrowEffect})
        effect->Show(false);
}

bool FacilityObjectData::RequestSet(bool attach) const
{
    // Sends the place currently shown, including an unfinished move. The block must not be
    // negative, because the casts would turn -1 into a huge number.
    return YondelFacilityInstallModel::RequestSetFacility(attach, SerialCode, place.floor,
        static_cast<std::uint32_t>(place.block.x), static_cast<std::uint32_t>(place.block.y), place.rot);
}

bool FacilityObjectData::RequestReplaceWith(std::uint32_t afterSerial) const
{
    // The replacement takes over this facility's floor, block and rotation.
    return YondelFacilityInstallModel::RequestReplaceFacility(SerialCode, afterSerial, place.floor,
        static_cast<std::uint32_t>(place.block.x), static_cast<std::uint32_t>(place.block.y), place.rot);
}

void FacilityObjectData::OnEditCancel()
{
    // Read before OnEditDecision clears editStart. If no move is in progress, the present place
    // stays.
    place = editStart.value_or(place);
    UpdateLocation();
    OnEditDecision();
}

} // namespace yondel
