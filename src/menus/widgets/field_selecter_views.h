#pragma once
#include "core/common.h"
#include "ui/forward.h"

#include "engine/field.h"

namespace yondel {

/// Changes the library's window while the player chooses the character whom others see in the field.
class FieldSelecterViews {
public:
    enum class FieldUse { Avatar, Servant };
    /// Shows only the tabs with characters who can be chosen, and a button for looking like the team's leader or for
    /// having no servant.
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
