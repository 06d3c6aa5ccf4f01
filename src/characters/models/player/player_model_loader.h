#pragma once
#include "characters/models/actions/motion_loader.h"
#include "characters/models/player/player_model_data.h"
#include "core/yondel_behaviour.h"

namespace yondel {

class MotionController;

/// On a character: loads its model and puts that below it. The latest request wins; of an earlier one that is still
/// loading nobody hears any more. A load goes on while the character is hidden.
class PlayerModelLoader final : public YondelBehaviour {
public:
    using OnLoadMotion = std::function<void(MotionController&)>;
    /// How other players are shown, as the player's settings store it.
    enum class MakeType { Full, Placeholder, Nothing };

    /// A placeholder stands there until the model has come, and stays when none is wanted or can be made.
    /// `onLoadMotion` is told of the model; `onSwappedFormalModel` in any case, once there is nothing more to wait for.
    void RequestMakeModelViaBlankModel(const PlayerModelData& modelData, const MotionIds& motionIds, MakeType makeType,
        OnLoadMotion onLoadMotion, std::function<void()> onSwappedFormalModel = {});
    /// Without a placeholder.
    void MakeModelViaEmpty(const PlayerModelData& modelData, const MotionIds& motionIds, OnLoadMotion onLoadMotion);
    /// For a routine that waits for it. None when the model can't be made, or the character is gone.
    static RoutineOf<Ref<MotionController>> MakeModelViaEmptyForLoadSync(
        Ref<SceneObject> character, PlayerModelData modelData, MotionIds motionIds);

    bool IsLoading() const { return !loading.Done(); }

private:
    void Start(const PlayerModelData& modelData, const MotionIds& motionIds, OnLoadMotion onLoadMotion);
    static Routine Load(
        Ref<PlayerModelLoader> self, PlayerModelData modelData, MotionIds motionIds, OnLoadMotion onLoadMotion);
    void TellWaiting();
    void OnDestroy() override { loading.Stop(); }

    Running loading;
    Ref<SceneObject> blankModel;
    std::vector<std::function<void()>> waiting; // for any model, so also for that of a later request
};

} // namespace yondel
