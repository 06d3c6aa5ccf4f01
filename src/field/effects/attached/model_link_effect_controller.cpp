/*
 * Keeps effects attached to one model in two lists: fixed links, which come from master data rows
 * and follow the weather's lighting level, and dynamic links, which callers start and remove by
 * type. Both start their effects through CreateEffect, which needs the effect root and the object
 * given to Initialize. Initialize also clears both lists, so links are added after it. OnUpdate
 * polls the lighting level for the fixed links alone.
 */
#include "field/effects/attached/model_link_effect_controller.h"

#include "field/effects/attached/effect_transform_controller.h"
#include "field/effects/effect_root_controller.h"
#include "field/map/weather/weather_manager.h"
#include "field/objects/yondel_object_data.h"

#include "engine/scene.h"

namespace yondel {
namespace {
constexpr float FixingLinkEffectUpdateTime = 1;
}

void ModelLinkEffectController::Initialize(YondelObjectData& objectData)
{
    ObjectData = &objectData;
    DeleteActiveList();
}

void ModelLinkEffectController::DeleteActiveList()
{
    FixingLinkEffectList.clear();
    DynamicLinkEffectList.clear();
}

void ModelLinkEffectController::AddFixingLinkEffects(List<ModelLinkEffectData> linkDataList)
{
    for (const ModelLinkEffectData& row : linkDataList) FixingLinkEffectList.emplace_back().LinkData = &row;
}

void ModelLinkEffectController::AddDynamicLinkEffect(DynamicLinkEffectType type, std::uint32_t effectCode)
{
    CreateEffect(DynamicLinkEffectList[type], effectCode, {});
}

void ModelLinkEffectController::CreateEffect(
    ActiveLinkEffectInfo& link, std::uint32_t effectCode, std::string_view parentName)
{
    EffectRootController* root = EffectRootController::FindEffectRoot();
    // A link that still holds an effect with another code is left alone, while the same code
    // passes and requests the effect again.
    if (!root || !ObjectData || (link.LinkEffect && link.EffectCode != effectCode)) return;
    link.EffectCode = effectCode;
    // The bone name is copied into a string because the callback may run after the viewed text has
    // gone.
    root->CreateTransformEffectToController({.id = static_cast<int>(effectCode), .loop = true},
        EffectAttachment::To(*ObjectData),
        link.LinkEffect.Expect([bone = std::string(parentName)](EffectController& effect) {
            if (!bone.empty() && effect.myTransformCtrl) effect.myTransformCtrl->targetBoneName = bone;
        }));
}

void ModelLinkEffectController::OnUpdate()
{
    if (FixingLinkEffectList.empty()) return;
    untilLightingCheck -= object.GetScene().time.delta;
    if (untilLightingCheck >= 0) return;
    // Set before the weather is tested, so missing weather data is looked for again a second
    // later, not in each frame.
    untilLightingCheck = FixingLinkEffectUpdateTime;
    const auto& weather = WeatherManager::GetInstance();
    if (!weather || !weather->nowWeatherData || !ObjectData) return;
    const auto level = static_cast<std::uint8_t>(weather->nowWeatherData->weatherLightingLevel);
    for (ActiveFixingLinkEffectInfo& link : FixingLinkEffectList) {
        // PreLightingLevel starts empty, so a new link is handled at its first check even if the
        // level is 0. After that, an unchanged level costs nothing.
        if (std::exchange(link.PreLightingLevel, level) == level) continue;
        if (std::ranges::count(link.LinkData->targetWeatherLightingLevel, level) > 0)
            CreateEffect(link, link.LinkData->effectCode, link.LinkData->effectParentTransformName);
        else
            link.LinkEffect.Release();
    }
}

} // namespace yondel
