#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

/// One value of a part, a facility or a body, optionally with the value after an upgrade.
struct YondelStat {
    std::string name;
    std::uint32_t value = 0;
    std::optional<std::uint32_t> after{};
};
using YondelStats = std::vector<YondelStat>;

/// The five battle values of a part or of a level of the yondel.
template <class Data> YondelStats FightingStats(const Data& data)
{
    return {{TextOf("DIC_PARAM_HP"), data.hp}, {TextOf("DIC_PARAM_PHYSICS_ATTACK"), data.physicsAttack},
        {TextOf("DIC_PARAM_PHYSICS_DEFENSE"), data.physicsDefense},
        {TextOf("DIC_PARAM_MAGIC_ATTACK"), data.magicAttack}, {TextOf("DIC_PARAM_MAGIC_DEFENSE"), data.magicDefense}};
}

/// The values in `data` for all effects that `kind` has and that have a name.
YondelStats EffectStats(const YondelFacilityData& kind, const YondelFacilityData& data);

/// Adds the values of `after` to `before`. Both lists must have the same rows.
YondelStats Compared(YondelStats before, const YondelStats& after);

/// Shows one value.
class UIYondelPartsInfoListItem final : public YondelBehaviour {
public:
    void Set(const YondelStat& stat);

private:
    Field<Ref<UILabel>> leftLabel{"leftLabel"}, rightLabel{"rightLabel"}, afterLabel{"afterLabel"};
    Field<Ref<SceneObject>> arrow{"arrow"};
    Field<Color> valueUpColor{"valueUpColor", Color{0.45f, 0.9f, 0.5f}},
        valueDownColor{"valueDownColor", Color{1, 0.45f, 0.4f}};
};

} // namespace yondel
