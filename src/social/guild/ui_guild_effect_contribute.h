#pragma once
#include "core/common.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

/// What the player has earned rises and fades: first for his guild, then for himself. Then it is gone.
class UIGuildEffectContribute : public YondelBehaviour {
public:
    /// At the place of `drawPos`, or of its root.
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
