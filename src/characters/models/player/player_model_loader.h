#pragma once
#include "characters/models/actions/motion_loader.h"
#include "characters/models/player/player_model_data.h"
#include "core/yondel_behaviour.h"

namespace yondel {

class MotionController;

/// On a character: loads its model and places it below the character. A new request cancels an earlier one. Loading
/// continues while the character is hidden.
class PlayerModelLoader final : public YondelBehaviour {
public:
    using OnLoadMotion = std::function<void(MotionController&)>;
    /// How other players are shown, as the player's settings store it.
    enum class MakeType { Full, Placeholder, Nothing };

    /// Shows a placeholder until the model is loaded, or permanently if no model is wanted or can be made.
    /// `onLoadMotion` is called with the model, or with the placeholder if the model can't be made;
    /// `onSwappedFormalModel` in any case when loading has ended.
    void RequestMakeModelViaBlankModel(const PlayerModelData& modelData, const MotionIds& motionIds, MakeType makeType,
        OnLoadMotion onLoadMotion, std::function<void()> onSwappedFormalModel = {});
    /// Loads the model without showing a placeholder meanwhile.
    void MakeModelViaEmpty(const PlayerModelData& modelData, const MotionIds& motionIds, OnLoadMotion onLoadMotion);
    /// Loads the model for a routine that waits for it. None if it can't be made or the character is gone.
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
    std::vector<std::function<void()>> waiting; // called after the next finished load, even of a later request
};

} // namespace yondel
