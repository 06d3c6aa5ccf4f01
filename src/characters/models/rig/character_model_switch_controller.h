#pragma once
#include "core/yondel_behaviour.h"

#include <map>

namespace yondel {

class BattleObjectData;
class MotionController;
class YondelObjectData;

/// Lets a fighter take over another one's body, actions and skills, and change back. Built bodies are kept, and built
/// again only with `isForceCreateModel`.
class CharacterModelSwitchController final : public YondelBehaviour {
public:
    /// Call this when the fighter's own model is loaded.
    void Initialize(YondelObjectData& objectData, MotionController& motionCtrl);
    /// The model that is shown; none while it loads.
    SceneObject* ActiveRootObject() const;

    /// Switches as soon as the target is in the battle. A newer call replaces this one.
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

    std::map<std::uint32_t, std::shared_ptr<CharacterModelCache>> modelCacheDict; // keyed by the body's model code
    std::shared_ptr<CharacterModelCache> ownModelCache, activeModelCache;
    Ref<YondelObjectData> objectData;
    Running waitCoroutine;
};

} // namespace yondel
