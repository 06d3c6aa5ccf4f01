#pragma once
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"

#include <map>

namespace yondel {

enum class DynamicLinkEffectType { None };

/// The effects that are fixed to a model: those of its rows, such as lamps, shown at the lighting levels that the rows
/// name, and those that the code adds.
class ModelLinkEffectController final : public YondelBehaviour {
public:
    void Initialize(YondelObjectData& objectData);
    void DeleteActiveList();
    void Restart() { DeleteActiveList(); }
    /// They appear with the next look at the light.
    void AddFixingLinkEffects(List<ModelLinkEffectData> linkDataList);
    /// The same effect starts anew; another one is ignored while one runs.
    void AddDynamicLinkEffect(DynamicLinkEffectType type, std::uint32_t effectCode);
    void RemoveDynamicLinkEffect(DynamicLinkEffectType type) { DynamicLinkEffectList.erase(type); }

    void OnUpdate() override;

private:
    struct ActiveLinkEffectInfo {
        std::uint32_t EffectCode = 0;
        EffectHandle LinkEffect;
    };
    struct ActiveFixingLinkEffectInfo : ActiveLinkEffectInfo {
        Row<ModelLinkEffectData> LinkData;
        std::optional<std::uint8_t> PreLightingLevel;
    };
    void CreateEffect(ActiveLinkEffectInfo& link, std::uint32_t effectCode, std::string_view parentName);

    Ref<YondelObjectData> ObjectData;
    std::vector<ActiveFixingLinkEffectInfo> FixingLinkEffectList;
    std::map<DynamicLinkEffectType, ActiveLinkEffectInfo> DynamicLinkEffectList;
    float untilLightingCheck = 0;
};

} // namespace yondel
