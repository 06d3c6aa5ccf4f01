#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

class YondelBattleFieldCharacterController;
class YondelObjectData;

/// Tracks the ground under a character, and plays its step sounds and dust effects.
class CharacterFootController final : public YondelBehaviour {
public:
    /// If off, each foot looks for its own ground.
    bool UseRootGroundInfo = true;
    // The least number of seconds between two dust effects of a foot, and between two of its sounds.
    float effectWaitTime = 0.3f, physicalSeWaitTime = 0.15f;
    float footDistance = 0.04f, yondelFootDistance = 0.19f; // the height below which a foot is down
    Ref<YondelObjectData> ObjectData;

    /// Looks for the feet of the current model.
    void Registration();
    void OnModelSwitch() { Registration(); }
    void OnResetModel() { Registration(); }
    /// Expects four feet from the next Registration on.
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
