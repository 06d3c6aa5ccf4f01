#pragma once
#include "core/common.h"
#include "ui/forward.h"

#include "engine/field.h"

namespace yondel {

/// Of the library's window: what changes in it while the player chooses whom others see in the field.
class FieldSelecterViews {
public:
    enum class FieldUse { Avatar, Servant };
    /// Only the tabs of those who can be chosen, and a way to have none.
    void ShowFieldUse(FieldUse use);
    void HideFieldUse();

protected:
    FieldSelecterViews();

    Field<Ref<SceneObject>> TabHero{"TabHero"}, TabBeast{"TabBeast"}, TabVIP{"TabVIP"}, TabMaterial{"TabMaterial"},
        TabEquipment{"TabEquipment"}, TabBoss{"TabBoss"};

private:
    void UpdateFieldServantButtonState();

    Field<Ref<UIButton>> FieldAvatarUseDeckLeaderRoot{"FieldAvatarUseDeckLeaderRoot"},
        FieldServantRoot{"FieldServantRoot"};
    Field<Ref<UISprite>> FieldServantIcon{"FieldServantIcon"};
    Field<Ref<UILabel>> FieldServantLabel{"FieldServantLabel"};
};

} // namespace yondel
