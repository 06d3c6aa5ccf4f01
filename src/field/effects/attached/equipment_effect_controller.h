#pragma once
#include "field/effects/attached/effect_transform_controller.h"
#include "field/effects/effect_handle.h"

#include <set>

namespace yondel {

class MotionController;

struct EquipmentAttachedEffect {
    Ref<EffectTransformController> Controller;
    std::uint32_t ModelID = 0; // of the piece
};

/// The effects of what a character wears and holds: a glowing blade, the aura of a costume.
class EquipmentEffectController final : public Component {
    using uint = std::uint32_t;

public:
    Event<> OnEndSetup;

    /// Nothing for the model that it has set up last. With `waitLoad`, OnEndSetup follows the last effect.
    void OnResetModel(YondelObjectData* objectData, MotionController* motionCtrl, uint personCode, uint body,
        uint weaponRight, uint weaponLeft, bool waitLoad);
    void OnModelSwitch(YondelObjectData* objectData, MotionController* motionCtrl, uint personCode, uint body,
        uint weaponRight, uint weaponLeft)
    {
        OnResetModel(objectData, motionCtrl, personCode, body, weaponRight, weaponLeft, false);
    }
    /// Tells OnEndSetup at once, while the effects may still be loading.
    void SetupEffects(uint personCode, uint body, uint weaponRight, uint weaponLeft);
    Routine WaitSetupsEffects(uint personCode, uint body, uint weaponRight, uint weaponLeft);
    /// Ends all effects, also those on their way.
    void Reset();
    /// Of the present model, also those on their way.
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
