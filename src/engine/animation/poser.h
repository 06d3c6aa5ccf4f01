#pragma once
#include "engine/animation/clip.h"
#include "engine/scene_object.h"

namespace engine {

/// Blends clips at given times and writes the result to the objects below a root. It caches what each channel moves.
class Poser {
public:
    explicit Poser(SceneObject& root) : root(root) {}

    void Add(const std::shared_ptr<const AnimationClip>& clip, float time, float weight);
    /// Writes the blend of all that has been added since the last Write.
    void Write();
    void Forget();
    /// Whether a camera sees a renderer of the root or below it; true when there is no renderer.
    bool Seen();

private:
    /// A value of an object or component that channels write to.
    struct Target {
        enum class Kind { Position, Angles, Turn, Scale, Active, Field, BlendShape } kind;
        Ref<Transform> transform;
        Ref<Component> component;
        const FieldInfo* field = nullptr;
        int part = -1; // index of the colour component, when the clip animates only this one; or of the blend shape
        int count = 0;
        Vec4 sum{0};
        float weight = 0;

        bool Alive() const { return kind >= Kind::Field ? bool(component) : bool(transform); }
        void Write(Vec4 values) const;
    };
    struct Binding {
        int target = -1;
        std::size_t key = 0; // the curve's key at which the last search ended
    };
    struct BoundClip {
        std::shared_ptr<const AnimationClip> clip;
        std::vector<Binding> channels;
    };
    std::optional<Target> Find(const AnimationClip::Channel& channel) const;
    /// The index of the channel's target; -1 when there is nothing to move.
    int Bind(const AnimationClip::Channel& channel);

    SceneObject& root;
    std::vector<Target> targets;
    std::vector<BoundClip> clips;
    std::vector<Ref<class Renderer>> renderers;
    int framesToNextSearch = 0;
};

} // namespace engine
