#pragma once
#include "boot/world_connection.h"
#include "core/yondel_behaviour.h"

#include "engine/ui/ui_label.h"
#include "engine/ui/ui_sprite.h"

namespace yondel {

/// One world in the list from which the player chooses.
class UIWorldListItem : public YondelBehaviour {
public:
    using World = WorldConnection::WorldConnectionInfo;
    /// If the world is the one that was chosen last, its cell is selected at once.
    void Setup(const World& world, std::function<void(UIWorldListItem&)> onSelectedAction);
    void OnClick() { SafeInvoke(OnSelectedAction, *this); }
    void SetIsSelected(bool selected);
    const World& worldInfo() const { return info; }
    WorldConnection::WorldStatusType StatusInfo() const { return info.Status; }
    bool IsLastLogined() const { return isLastLogined; }

private:
    struct StatusLook {
        Field<std::string> spriteName;
        Field<Color> outlineColor;
    };
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, worldStatus{"worldStatus"};
    Field<Ref<UISprite>> worldStatusBG{"worldStatusBG"};
    /// The looks of the cell, one for each WorldStatusType.
    std::array<StatusLook, 4> statusLooks{
        {{Field<std::string>("worldStatusBGComfortSpriteName"), Field<Color>("worldStatusComfortOutlineColor")},
            {Field<std::string>("worldStatusBGRecommendSpriteName"), Field<Color>("worldStatusRecommendOutlineColor")},
            {Field<std::string>("worldStatusBGCrowdedSpriteName"), Field<Color>("worldStatusCrowdedOutlineColor")},
            {Field<std::string>("worldStatusBGFullSpriteName"), Field<Color>("worldStatusFullOutlineColor")}}};
    Field<Ref<SceneObject>> existCharacter{"existCharacter"}, nonExistCharacter{"nonExistCharacter"},
        lastLoginWorld{"lastLoginWorld"}, selectedFrame{"selectedFrame"};
    Handlers<&UIWorldListItem::OnClick> handlers;
    std::function<void(UIWorldListItem&)> OnSelectedAction;
    World info;
    bool isLastLogined = false;
};

} // namespace yondel
