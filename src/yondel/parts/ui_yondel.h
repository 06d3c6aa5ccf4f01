#pragma once
#include "characters/menu_models/ui_model_loader.h"
#include "masterdata/records.h"
#include "ui/ui_view.h"
#include "yondel/facilities/figures/floor_figure.h"
#include "yondel/facilities/interactive_lerp.h"
#include "yondel/facilities/model_loads.h"

namespace yondel {

class YondelFieldData;
class YondelPartsFieldData;

/// The player's yondel with its core beside it, for him to move and to turn. It follows what the server tells.
class UIYondel final : public UIView {
public:
    UIYondel();

    Ref<UIModelView> YondelView;
    Ref<SceneObject> YondelModel;
    CoreObjectData YondelCoreObject;
    YondelFieldData* cashedYondelFieldData() const;
    /// Those on the model.
    std::vector<YondelPartsFieldData*> Parts() const;
    /// After each model.
    Event<> NotifyCreateEvolutionUI;
    Event<UIYondel&> NotifyCreateYondelModel;

    /// The new one is turned as the old one was.
    void ResetUIModel(std::uint64_t bodyCode, std::uint64_t coverCode, const UIModelLoader::YondelParts& parts);
    /// As it is in the field.
    void ShowEquipped();

    /// Whether the player can move it; nothing changes that while it is locked.
    void SetOperation(bool on) { isOperation = LockIsOperation ? isOperation : on; }
    bool IsOperation() const { return isOperation; }
    bool LockIsOperation = false;
    InteractiveLerp GroundTargetPositionLerp, GroundTargetRotationLerp;

    /// It holds still, and rays hit its body.
    void YondelEditOperation(bool on);
    void SwitchYondelPartsCollider(bool on);
    static void SetBlinkParts(YondelPartsFieldData* part, bool on);

    void OnUpdate() override;

private:
    void OnAppear() override;
    void OnDisappear() override;
    void OnDestroy() override;
    void HearTouches();
    void Turn(float degrees);
    void OnMakeYondelModel(SceneObject& model);
    void CreateYondelCore();

    ModelLoads YondelLoader, FacilityModelLoader;
    std::vector<Ref<MeshCollider>> YondelMeshCollider;
    Quat currentYondelQuaternion = noTurn;
    std::uint32_t coreModel = 0;
    float LastPinchedAngle = 0;
    bool isOperation = false;
};

} // namespace yondel
