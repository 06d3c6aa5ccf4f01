#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

class YondelBattleFieldCharacterController;
class YondelObjectData;

/// Follows the ground under a character, and lets its steps sound and raise dust as that ground does.
class CharacterFootController final : public YondelBehaviour {
public:
    /// Off, each foot finds its own ground.
    bool UseRootGroundInfo = true;
    float effectWaitTime = 0.3f, physicalSeWaitTime = 0.15f; // of one foot, at least
    float footDistance = 0.04f, yondelFootDistance = 0.19f;  // below which a foot is down
    Ref<YondelObjectData> ObjectData;

    /// Finds the feet of the model anew.
    void Registration();
    void OnModelSwitch() { Registration(); }
    void OnResetModel() { Registration(); }
    /// Four feet, from the next registration on.
    void SetupInYondelBattle(YondelBattleFieldCharacterController& controller);
    void SetAsSelfYondel() { isSelfYondel = true; }

private:
    class FootControl;

    void OnEnable() override;
    void OnDisable() override { ControlList.clear(); }
    void OnUpdate() override;
    void RegisterSockets(Transform& bone);

    std::vector<std::shared_ptr<FootControl>> ControlList;
    bool isYondelFoot = false, isSelfYondel = false;
    Ref<YondelBattleFieldCharacterController> yondelBattleCharaCtrl;
};

/// Marks a model whose skeleton has stored settings.
class CharaSkeletonSaveLoad final : public Component {};

} // namespace yondel
