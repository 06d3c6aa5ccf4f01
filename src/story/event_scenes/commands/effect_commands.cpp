/*
 * Creates effects and moves them along paths. The two commands share only the scene's queue of
 * effects for each id: CreateEffect adds an effect when its loading ends, and MoveEffect takes one
 * out when it begins. An effect must therefore be loaded before the move starts, or there is
 * nothing to move. InitializeCommand loads each effect once beforehand to keep that delay short.
 */
#include "field/effects/effect_controller.h"
#include "field/effects/effect_root_controller.h"
#include "story/event_scenes/commands/commands.h"
#include "story/event_scenes/commands/timed_command.h"
#include "story/event_scenes/event_scene_system.h"

namespace yondel::EventScene {
namespace {

/// A looped effect ends with the span; others play to their end.
class CreateEffect final : public EventSceneCommandBase {
    void Parameters(CommandParameters& list) override { list(EffectId, IsLoop, EffectPos, EffectRotY, EffectScale); }

    void Create(EffectLoadNotification::OnResult onResult) const
    {
        EffectRootController* root = EffectRootController::FindEffectRoot();
        // Still answers, since InitializeCommand waits for the callback and would otherwise never
        // end.
        if (!root) return onResult(nullptr);
        root->CreateEffectToController(
            {.id = EffectId, .loop = IsLoop, .pos = EffectPos}, {*this, std::move(onResult)});
    }
    /// Loads the effect into the cache in advance.
    Routine InitializeCommand() override
    {
        Answer<bool> loaded;
        Create([tell = loaded.Callback()](EffectController* effect) {
            if (effect) effect->OnDormancy();
            tell(true);
        });
        co_await loaded;
    }
    void OnEnable() override
    {
        Create([this](EffectController* effect) {
            if (!effect) return;
            // Loading can end after the span. The effect is then put to rest but still queued, so
            // each MoveEffect finds the effect meant for it.
            if (InTime())
                Show(*effect);
            else
                effect->OnDormancy();
            CurrentSystem().EnqueueEffect(EffectId, *effect);
        });
    }
    void Show(EffectController& effect)
    {
        effect.transform.SetAngles({0, EffectRotY, 0});
        effect.transform.SetLocalScale(Vec3(EffectScale));
        if (IsLoop) LoopEffectCtrl = &effect;
    }
    void OnDisable() override
    {
        // Clearing the reference keeps a second call from stopping the effect again.
        if (LoopEffectCtrl) std::exchange(LoopEffectCtrl, nullptr)->OnDormancy();
    }

    int EffectId = 0;
    bool IsLoop = false;
    Vec3 EffectPos{0};
    float EffectRotY = 0, EffectScale = 1;
    Ref<EffectController> LoopEffectCtrl;
};

/// Moves the oldest effect with this id that no earlier MoveEffect has moved.
class MoveEffect final : public TimedCommand {
    void Parameters(CommandParameters& list) override
    {
        list(EffectId, path.CurveSplit);
        list.Rest(path.MovePoints);
    }
    bool Begin() override
    {
        // Takes the effect out of the queue even if Prepare then returns false.
        moveEffect = CurrentSystem().DequeueEffect(EffectId);
        return path.Prepare();
    }
    void Apply(float rate) override
    {
        if (moveEffect) moveEffect->transform.SetPosition(path.At(rate));
    }

    int EffectId = 0;
    MovePath path;
    Ref<EffectController> moveEffect;
};

constexpr CommandKind kinds[] = {Key<CreateEffect>("CreateEffect"), Key<MoveEffect>("MoveEffect")};

} // namespace

CommandKinds EffectCommands() { return kinds; }

} // namespace yondel::EventScene
