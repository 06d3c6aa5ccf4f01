/*
 * Drives two looks of a monster: a glow strength written to its material each frame while pulsing,
 * and a flash clip that is looked up once at the start and played on a child.
 */
#include "battle/objects/monster_animations.h"

#include "engine/animation/animation_player.h"
#include "engine/data_asset.h"
#include "engine/graphics/material.h"
#include "engine/scene.h"
#include "engine/text.h"
#include "engine/world/renderer.h"

namespace yondel {

void MonsterAdditiveAnimControl::OnUpdate()
{
    if (value < 0.001f) value = 0;
    if (value > 1) Write(value = 1);
    if (!pulses) return;
    // The sine has a period of 4 seconds. With speed 2 the strength is 1 at second 1 and -1 at
    // second 3.
    const auto wave = static_cast<float>(std::sin(object.GetScene().time.now * glm::half_pi<double>()));
    Write(value = wave * speed * 0.5f);
}

void MonsterAdditiveAnimControl::Write(float strength) const
{
    static const PropertyId add = Property("_Add");
    if (auto* renderer = object.Get<Renderer>(); renderer && renderer->Used(0))
        renderer->Own(0).Set(add, Color{1, 1, 1, strength});
}

void MonsterCallFlashBlend::OnStart()
{
    Transform* rootBox = transform.Find("RootBox");
    const auto parts = Split(object.name, "_");
    if (!rootBox || parts.size() < 3) return;
    const auto* own = object.Get<AnimationPlayer>();
    const std::string names[] = {
        (own ? std::string(own->first) : "") + "_fb", Format("CA_{0}_{1}_99999_fb", parts[1], parts[2])};
    // The first clip that loads wins. For "CM_200_0001" with first clip "idle", "idle_fb" is tried
    // before "CA_200_0001_99999_fb".
    for (const std::string& name : names) {
        const auto clip =
            AssetAs<AnimationClip>(LoadAsset(Format("Chara/{0}/{1}/flashanim/{2}.anim", parts[1], parts[2], name)));
        if (!clip) continue;
        auto& player = rootBox->object.Need<AnimationPlayer>();
        player.Add(clip, name);
        player.Play(name);
        return;
    }
}

} // namespace yondel
