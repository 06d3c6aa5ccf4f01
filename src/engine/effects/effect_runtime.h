#pragma once
#include "engine/effects/particles.h"
#include "engine/graphics/mesh.h"
#include "engine/scene.h"

#include <span>

namespace engine {

class Camera;
class EffectInstance;
class Light;
class ParticleSystem;
struct EffectEvent;
struct EffectFile;

/// Moves the effects and particle systems of a scene, and draws the effects when a camera asks for it.
class EffectRuntime final : public SceneService {
public:
    explicit EffectRuntime(Scene& scene);
    ~EffectRuntime() override;

    /// Finds the file of an effect by the effect's name. Until Initialize sets it, no file is found.
    using FileSource = std::function<std::shared_ptr<TextAsset>(const std::string& name)>;
    void Initialize(FileSource source) { fileSource = std::move(source); }
    /// None, with a log line, when the file is missing or unreadable. The files used last are cached.
    std::shared_ptr<const EffectFile> File(const std::string& name);

    /// Draws the effects on these draw layers that the camera's layers show, over what the camera has just drawn. Lit
    /// particles take the light's colour and the ambient colour.
    void Render(const Camera& camera, std::span<const int> drawLayers, const Light* light = nullptr);
    /// Whether an effect or a particle system on one of these layers is playing.
    bool AnyOn(std::uint32_t layers) const;
    /// The strongest radial blur that a shown effect asks for now.
    float WantedRadialBlur() const;
    float lightScale = 1, ambientScale = 1;
    /// Distance from a perspective camera at which particles begin to fade out; 0: never.
    static constexpr float defaultDistanceFade = 1;
    float distanceFade = defaultDistanceFade;

    /// The particles of an effect face the camera that was pushed last if it shows their layer, otherwise the camera
    /// that draws them.
    void PushBillboardCamera(Camera& camera);
    void PopBillboardCamera(const Camera& camera);
    Camera* BillboardCamera() const;

    ParticleWorld world;

private:
    friend class EffectInstance;
    friend class ParticleSystem;
    /// False when no more effects may play.
    bool Admit(EffectInstance& effect);
    void Admit(ParticleSystem& system);
    void Advance(float seconds);
    void DropEnded();

    struct DueEvent {
        Ref<EffectInstance> effect;
        std::shared_ptr<const EffectEvent> event;
    };
    Scene& scene;
    Mesh mesh; // reused for every draw call
    FileSource fileSource;
    std::vector<std::pair<std::string, std::shared_ptr<const EffectFile>>> files; // the most recently used one last
    std::vector<Ref<EffectInstance>> effects;
    std::vector<Ref<ParticleSystem>> systems;
    std::vector<DueEvent> dueEvents; // raised when all effects have moved, since listeners may start and stop effects
    std::vector<Ref<Camera>> billboardCameras;
};

inline EffectRuntime& EffectsOf(const Component& component)
{
    return component.object.GetScene().Service<EffectRuntime>();
}

} // namespace engine
