#pragma once
#include "core/yondel_behaviour.h"

#include <map>

namespace yondel {

class BattleObjectData;
class MotionController;
class YondelObjectData;

/// Lets a fighter take the body, actions and skills of another one, and return to his own. Each body is built once.
class CharacterModelSwitchController final : public YondelBehaviour {
public:
    /// When his own model has come.
    void Initialize(YondelObjectData& objectData, MotionController& motionCtrl);
    /// The model that is shown; none while it loads.
    SceneObject* ActiveRootObject() const;

    /// As soon as that object is in the battle, unless another switch is asked for before.
    void SwitchModel(
        std::uint32_t targetObjectID, bool isStartMetamorphose, bool isFinishMetamorphose, bool isForceCreateModel);
    void SwitchModelByMetamorphose(std::uint32_t targetObjectID) { SwitchModel(targetObjectID, true, false, false); }
    void SwitchModelByFinishMetamorphose();
    void SwitchDefaultModel();
    void ReturnToDefaultSkill();

    void OnRecycleState();
    void OnHideStateCharacter(bool isHide);

private:
    class CharacterModelCache;
    struct Request {
        std::uint32_t targetObjectID;
        bool isStartMetamorphose, isFinishMetamorphose, isForceCreateModel;
    };

    void OnDestroy() override;
    Routine Switch(Request request);
    void SwitchModelCore(const Request& request);
    std::shared_ptr<CharacterModelCache> BodyOf(
        const BattleObjectData& target, bool isForceCreateModel, bool isColosseum);
    void ForEachCache(const std::function<void(CharacterModelCache&)>& work) const;

    std::map<std::uint32_t, std::shared_ptr<CharacterModelCache>> modelCacheDict; // by the body's model code
    std::shared_ptr<CharacterModelCache> ownModelCache, activeModelCache;
    Ref<YondelObjectData> objectData;
    Running waitCoroutine;
};

} // namespace yondel
