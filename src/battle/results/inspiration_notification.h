#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

#include "engine/animation/animation_player.h"
#include "engine/ui/tween.h"
#include "engine/ui/ui_label.h"

namespace yondel {

/// A banner that slides in with the name of a formation that the party has just discovered.
class UIBattleResultInspirationNotification final : public YondelBehaviour {
public:
    void SetLabel(const std::string& name, TextAlign align);
    void SetPosition(Vec3 position);
    void Play();

private:
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, titleLabel{"titleLabel"};
    Field<Ref<TweenPosition>> tweenPosition{"tweenPosition"};
    Field<Ref<AnimationPlayer>> anim{"anim"};
};

} // namespace yondel
