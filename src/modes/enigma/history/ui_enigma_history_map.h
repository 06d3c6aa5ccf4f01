#pragma once
#include "core/yondel_behaviour.h"
#include "menus/maps/map_projection.h"
#include "modes/shared/late_picture.h"
#include "protocol/structs.h"
#include "ui/forward.h"

namespace yondel {

/// The icon of a step in a history, or the picture of the player who did it.
class EnigmaHistoryIcon : public YondelBehaviour {
public:
    /// `type` is an enum_enigma_history_icon. Empty if it has no sprite.
    static std::string_view SpriteOf(std::uint32_t type);
    void Show(std::uint32_t type, const enigma_history_account_struct* account);

private:
    Field<Ref<UISprite>> sign{"sign"};
    Field<Ref<UIIcon>> accountIcon{"accountIcon"};
};

/// Shows one step of a stage's history on the picture of its map.
class UIEnigmaHistoryMap : public YondelBehaviour {
public:
    void Setup(std::uint32_t enigmaCode);
    /// Without a step, shows only the picture.
    void ShowHistory(const enigma_history_struct* step);

private:
    Field<Ref<UITexture>> mapTexture{"mapTexture"};
    Field<Ref<SceneObject>> iconRoot{"iconRoot"};
    Field<Template<EnigmaHistoryIcon>> iconTemplate{"iconTemplate"};
    LatePicture picture;
    MapProjection projection;
    std::vector<Ref<EnigmaHistoryIcon>> icons; // reused for every step
};

} // namespace yondel
