#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

/// Rises over a slot that has opened: what it gives and what it cost. It goes by itself.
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
