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

/// Shows the player's yondel with its core. The player can move and turn it. It follows the server's updates.
class UIYondel final : public UIView {
public:
    UIYondel();

    Ref<UIModelView> YondelView;
    Ref<SceneObject> YondelModel;
    CoreObjectData YondelCoreObject;
    YondelFieldData* cashedYondelFieldData() const;
    /// The parts on the model.
    std::vector<YondelPartsFieldData*> Parts() const;
    /// Raised after each new model.
    Event<> NotifyCreateEvolutionUI;
    Event<UIYondel&> NotifyCreateYondelModel;

    /// The new model keeps the old one's rotation.
    void ResetUIModel(std::uint64_t bodyCode, std::uint64_t coverCode, const UIModelLoader::YondelParts& parts);
    /// Shows the yondel as it is in the field.
    void ShowEquipped();

    /// Sets whether the player can move the yondel. Does nothing while LockIsOperation is set.
    void SetOperation(bool on) { isOperation = LockIsOperation ? isOperation : on; }
    bool IsOperation() const { return isOperation; }
    bool LockIsOperation = false;
    InteractiveLerp GroundTargetPositionLerp, GroundTargetRotationLerp;

    /// While editing, the yondel stands still and its body can be hit by rays.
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
