#pragma once
#include "engine/physics/physics.h"
#include "yondel/facilities/floor/facility_grid.h"
#include "yondel/facilities/floor/facility_link_effect.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

class UIYondelFacilityObjectPartsInfo;
class UserFlagCategory;

/// One facility in the editor, either installed or being placed. It is dormant while another floor is being shown.
class FacilityObjectData : public Tracked {
public:
    /// Takes ownership of the holder and the overlay.
    FacilityObjectData(
        std::uint32_t serial, SceneObject& holder, UIYondelFacilityObjectPartsInfo& overlay, const FacilityGrid& grid);
    ~FacilityObjectData();

    struct Placement {
        std::uint32_t floor = 0;
        GridPlace block;
        float rot = 0; // degrees, between -360 and 360
    };

    const std::uint32_t SerialCode;
    Row<YondelFacilityData> MasterData; // none if the inventory doesn't know the serial
    yondel_facility_struct FacilityStruct;
    Ref<SceneObject> FacilityObject, FacilityModel;
    Ref<UIYondelFacilityObjectPartsInfo> PartsUI;
    std::uint64_t EvolutionCompleteTime = 0; // 0 unless the facility is being upgraded
    bool IsTempSet = false;                  // taken from the inventory, and not installed yet

    FacilityEffect EffectType() const { return static_cast<FacilityEffect>(OrEmpty(MasterData).effectType); }
    const Placement& Place() const { return place; }
    GridSquare Square() const { return {place.block, OrEmpty(MasterData).requiredBlock}; }
    bool IsSameObject(const Collider& collider) const { return collider.transform.IsBelow(FacilityObject->transform); }
    bool CanUseFacility() const { return EvolutionCompleteTime == 0; }
    /// Whether the daily roulette can be played.
    bool IsPrable() const;

    void Set(const yondel_facility_struct& data, const std::optional<yondel_facility_struct>& oldData = {});
    void TempSet(const YondelFacilityData& data, std::uint32_t floor, GridPlace block);
    void UpdateInventoryInfo(const std::optional<yondel_facility_struct>& oldData = {});
    void CheckCanEvolution();
    void OnLoadModel(SceneObject& model);
    void Dormancy();
    void Update(float seconds);

    void SetSelected(bool selected);
    void PlaySelectTween();
    void BalloonEventExecution();

    // Moving the facility on the floor.
    bool IsEdited() const { return editStart.has_value(); }
    void OnEditStart();
    void UpdateMove(std::uint32_t floor, GridPlace block, bool fits);
    void Turn(float moveAngle);
    void OnEditDecision();
    void OnEditCancel();
    // Both requests send the present place to the server. They return false if they couldn't be sent.
    bool RequestSet(bool attach) const;
    bool RequestReplaceWith(std::uint32_t afterSerial) const;

private:
    void SetModel(const YondelFacilityData& newMaster);
    void UpdateLocation();
    void UpdateBuildUpEffect();
    void UpdateAction();
    void OnLotteryTutorialFlags(UserFlagCategory& flags);
    FacilityLinkEffect::Place AsLargeAsItsBlocks();
    FacilityLinkEffect::Place InItsOwnSize();
    void PlaceBuildUpEffect(EffectController& effect);

    const FacilityGrid& grid;
    Placement place;
    std::optional<Placement> editStart;
    FacilityLinkEffect InstallPossibleEffect, InstallImpossibleEffect, EditArrowEffect, BuildUpEffect,
        LotteryNewLineUpEffect, DailyRouletteEffect;
    Ref<CapsuleCollider> BuildupEffectCollider;
    std::optional<bool> BuildUpEffectState; // whether the effect shows that the upgrade is complete
    std::optional<std::uint32_t> ActiveActionCode, RequestActionCode;
    float ActionUpdateTime = 0, CanEvolutionAnimationWaitTime = 0;
    bool IsSelected = false, IsCanEvolution = false;
};

} // namespace yondel
