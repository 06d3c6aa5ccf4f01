#pragma once
#include "characters/cells/badge_rotation.h"
#include "core/shared.h"
#include "ui/forward.h"
#include "ui/widget/badge.h"

namespace yondel {

class CharacterInventoryInfo;

/// One place of UICharacterListWindow's table: a character, the heading of a species, or nothing.
class UICharacterListCell : public YondelBehaviour {
public:
    using Character = Shared<CharacterInventoryInfo>;
    using OnSelected = std::function<void(const Character&)>;
    struct Marks {
        UINotificationBadge::BadgeType badgeType{};
        bool isVisibleLevel = false;
        bool checkShowSaleBadge = false;
        std::optional<std::string> disableText; // why the character can't be chosen
    };

    /// Without a character the place is empty.
    void Setup(const Character& character, OnSelected onSelected, const Marks& marks);
    void SetupHeader(std::int32_t species);
    const Character& InventoryInfo() const { return inventoryInfo; }
    UIButton* GetButton() const { return button.Get(); }
    void OnClickCharacterCell();

private:
    void ShowBadges(const Marks& marks);
    void ShowBadgeTurn();

    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UIButton>> button{"button"};
    Field<Ref<UILabel>> headerLabel{"headerLabel"};
    Field<Ref<UINotificationBadgeController>> badgeController{"badgeController"};
    Field<Ref<UIStringBadgeController>> saleBadgeController{"saleBadgeController"};
    Field<Ref<UIDisableBadgeController>> disableBadgeController{"disableBadgeController"};
    Handler<&UICharacterListCell::OnClickCharacterCell> click;
    Character inventoryInfo;
    OnSelected onSelectedCharacter;
    bool isShowNotificationBadge = false, isShowSaleBadge = false;
    BadgeRotation rotation; // shows the notification badge and the sale badge in turn
};

} // namespace yondel
