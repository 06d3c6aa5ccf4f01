#pragma once
#include "field/effects/attached/effect_transform_controller.h"
#include "field/effects/effect_handle.h"

#include <set>

namespace yondel {

class MotionController;

struct EquipmentAttachedEffect {
    Ref<EffectTransformController> Controller;
    std::uint32_t ModelID = 0; // the model id of the equipment
};

/// The effects of a character's equipment, such as a glowing blade or the aura of a costume.
class EquipmentEffectController final : public Component {
    using uint = std::uint32_t;

public:
    Event<> OnEndSetup;

    /// Does nothing if the last call was for the same model. With `waitLoad`, OnEndSetup is fired after the last effect
    /// has been loaded.
    void OnResetModel(YondelObjectData* objectData, MotionController* motionCtrl, uint personCode, uint body,
        uint weaponRight, uint weaponLeft, bool waitLoad);
    void OnModelSwitch(YondelObjectData* objectData, MotionController* motionCtrl, uint personCode, uint body,
        uint weaponRight, uint weaponLeft)
    {
        OnResetModel(objectData, motionCtrl, personCode, body, weaponRight, weaponLeft, false);
    }
    /// Fires OnEndSetup at once, even if effects are still being loaded.
    void SetupEffects(uint personCode, uint body, uint weaponRight, uint weaponLeft);
    Routine WaitSetupsEffects(uint personCode, uint body, uint weaponRight, uint weaponLeft);
    /// Ends all effects, including those that are still being loaded.
    void Reset();
    /// Also applies to effects that are still being loaded.
    void ShowWeaponEffects(uint modelId, bool isShow);

    bool IsLoading() const;
    std::vector<EquipmentAttachedEffect> AttachedEffectList(EquipmentEffectTargetType type) const;
    std::vector<Ref<EffectTransformController>> WeaponAttachedEffectControllers() const;

private:
    void AddAll(uint personCode, uint body, uint weaponRight, uint weaponLeft);
    void AddEquipmentEffectList(uint personCode, EquipmentEffectTargetType targetType, uint modelId);

    struct Piece {
        uint modelId = 0;
        EffectHandle effect;
    };
    std::vector<Piece> pieces;
    std::set<uint> hiddenWeapons;
    Ref<YondelObjectData> attachedObjectData;
    Ref<Component> attachedMotionCtrl;
    Running waiting;
};

} // namespace yondel
