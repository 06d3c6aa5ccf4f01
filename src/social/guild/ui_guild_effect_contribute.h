#pragma once
#include "core/common.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

/// Shows the contribution and then the guild points that the player has earned. They rise and fade, and the object
/// destroys itself.
class UIGuildEffectContribute : public YondelBehaviour {
public:
    /// Appears at `drawPos`, or at `effectRoot` if there is none.
    static void Create(const Template<UIGuildEffectContribute>& from, std::uint32_t contribute,
        std::uint32_t guildPoint, const Ref<SceneObject>& effectRoot, std::optional<Vec3> drawPos = {});
    void OnDisable() override;

private:
    Routine Play(std::uint32_t contribute, std::uint32_t guildPoint);
    Routine Rise(Ref<UILabel> label, std::string text);

    Field<Ref<UILabel>> EffectContributeLabel{"EffectContributeLabel"}, EffectGuildPointLabel{"EffectGuildPointLabel"};
    Field<int> EffectId{"EffectId", 60001381};
    Field<float> EffectScale{"EffectScale", 200};
};

} // namespace yondel
