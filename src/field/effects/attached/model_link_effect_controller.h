#pragma once
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"

#include <map>

namespace yondel {

enum class DynamicLinkEffectType { None };

/// The effects that are fixed to a model: those from the master data, such as lamps, which are shown at certain
/// lighting levels, and those that the code adds.
class ModelLinkEffectController final : public YondelBehaviour {
public:
    void Initialize(YondelObjectData& objectData);
    void DeleteActiveList();
    void Restart() { DeleteActiveList(); }
    /// The effects appear at the next check of the lighting level.
    void AddFixingLinkEffects(List<ModelLinkEffectData> linkDataList);
    /// Restarts the effect if it is running. A request for a different effect of the same type is ignored while one is
    /// running.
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
