#pragma once
#include "engine/effects/effect_file.h"
#include "engine/event.h"
#include "engine/scene_object.h"

namespace engine {

struct Mesh;
struct ParticleView;

/// What an effect takes from its object's transform, beside the position.
enum class EffectTransformType {
    Full,
    IgnoreRotation,
    IgnoreRotationXZ,
    IgnoreScale,
    IgnoreRotationAndScale,
    IgnoreRotationXZAndScale,
};

/// One visual effect. While disabled it runs on without being drawn; deactivating its object stops it.
class EffectInstance : public Component {
public:
    static constexpr int endLoopTrigger = 1;
    static constexpr int defaultDrawLayer = 3;
    static constexpr int interfaceLayer = 5;

    Field<std::string> effect{"effect"}; // the name of its file
    Field<bool> loop{"loop"};
    Field<float> speed{"speed", 1};
    Field<bool> autoRun{"autoRun", true};   // plays whenever its object becomes active
    Field<bool> autoRelease{"autoRelease"}; // destroys its object when it has played to its end
    Field<Color> color{"color"};
    Field<float> opacity{"opacity", 1};
    Field<int> drawLayer{"drawLayer", defaultDrawLayer}; // 0 to 15
    Field<EffectTransformType> transformType{"transformType"};
    Field<Ref<Transform>> target{"target"}; // where the effect's lines and beams end

    /// Loads the effect's file ahead of the first Play. False when there is none.
    bool Load();
    /// Plays from the start. The effect stays stopped without a file, or while as many effects play as the limits
    /// allow.
    void Play();
    void Stop();
    /// Starts a numbered phase of an effect that plays. Trigger 1 also ends the main phase, looping or not.
    void Kick(int trigger);
    /// Seconds that the phase of this trigger (from 1 on) lasts; 0 without a file.
    float LengthOf(int trigger) const;
    bool Playing() const { return playing; }
    std::size_t ParticleCount() const;
    /// The layer by which cameras select the effect: its object's layer, but at least `interfaceLayer` below a UIRoot.
    /// Most windows are on layer 0, and the world's camera must not draw their effects.
    int Layer() const { return isInInterface ? std::max(object.layer, interfaceLayer) : object.layer; }

    struct Happening {
        EffectInstance& effect;
        const EffectEvent& event;
    };
    /// Raised when an event of any effect is due, such as a sound or a camera shake.
    static Event<const Happening&> happened;

    void OnEnable() override;
    void OnDisable() override;
    void OnTreeChange() override;

private:
    friend class EffectRuntime;
    /// The clock of the emitters and events of one trigger.
    struct Phase {
        int trigger = 0;
        float time = 0, length = 0;
    };
    Mat4 Place() const;
    void AddTo(Mesh& mesh, ParticleView view) const;
    void Advance(float seconds, ParticleWorld& world);
    void RunPhase(int trigger, float from, float to, const Mat4& place, ParticleWorld& world);

    std::shared_ptr<const EffectFile> file;
    std::string loadedName;
    std::vector<ParticleGroup> groups; // one for each emitter
    std::vector<Phase> phases;
    bool playing = false, listed = false, awaitsAutoRun = true, isInInterface = false;
};

} // namespace engine
