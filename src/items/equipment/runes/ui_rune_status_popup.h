#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

/// Appears over a slot that has been opened, shows its effect and what it cost, and disappears by itself.
class UIRuneStatusPopup : public YondelBehaviour {
public:
    void Setup(std::uint32_t effectCode, std::int32_t param, std::uint32_t paidGold);
    void PlayAnimation();

    void OnDisable() override;

private:
    Field<Ref<UILabel>> statusLabel{"statusLabel"}, paramLabel{"paramLabel"}, goldLabel{"goldLabel"};
    Field<Ref<AnimationPlayer>> anim{"anim"};
};

} // namespace yondel
