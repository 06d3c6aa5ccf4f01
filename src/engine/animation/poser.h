#pragma once
#include "engine/animation/clip.h"
#include "engine/scene_object.h"

namespace engine {

/// Mixes moments of clips and writes the result to the objects below a root. It remembers what each channel moves.
class Poser {
public:
    explicit Poser(SceneObject& root) : root(root) {}

    void Add(const std::shared_ptr<const AnimationClip>& clip, float time, float weight);
    /// Writes what has been added since the last time.
    void Write();
    void Forget();
    /// Whether a camera sees a renderer below the root; true when there is none.
    bool Seen();

private:
    /// Where the numbers of channels go.
    struct Target {
        enum class Kind { Position, Angles, Turn, Scale, Active, Field, BlendShape } kind;
        Ref<Transform> transform;
        Ref<Component> component;
        const FieldInfo* field = nullptr;
        int part = -1; // of a colour, when the clip has only this one; or which blend shape
        int count = 0;
        Vec4 sum{0};
        float weight = 0;

        bool Alive() const { return kind >= Kind::Field ? bool(component) : bool(transform); }
        void Write(Vec4 values) const;
    };
    struct Binding {
        int target = -1;
        std::size_t key = 0; // where the last moment was found
    };
    struct BoundClip {
        std::shared_ptr<const AnimationClip> clip;
        std::vector<Binding> channels;
    };
    std::optional<Target> Find(const AnimationClip::Channel& channel) const;
    /// Its place among the targets; -1 when there is nothing to move.
    int Bind(const AnimationClip::Channel& channel);

    SceneObject& root;
    std::vector<Target> targets;
    std::vector<BoundClip> clips;
    std::vector<Ref<class Renderer>> renderers;
    int framesToNextSearch = 0;
};

} // namespace engine
