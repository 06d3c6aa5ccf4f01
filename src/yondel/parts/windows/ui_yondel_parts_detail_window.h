/*
 * Declares a view that joins ItemSheet's texts and stats with PartSheet's owned part, skill and
 * lock. Initialize chooses the part, the click methods act on it, and UpdateFavoriteStatus works
 * out again which of them are available.
 */
#pragma once
#include "ui/ui_view.h"
#include "yondel/parts/windows/item_sheet.h"

namespace yondel {

class UINotificationBadgeController;

/// Shown beside the grid of the advanced inventory: a part, and everything that the player can do with it.
class UIYondelPartsDetailWindow final : public UIView, ItemSheet, PartSheet {
public:
    UIYondelPartsDetailWindow();
    // The part and its Data() must not be null, as both are dereferenced unchecked.
    void Initialize(const Shared<YondelPartsInventoryInfo>& part);

    void OnClickBuildButton();
    void OnClickEvolutionButton();
    void OnClickSellbutton();
    void OnClickMergeItem();
    void OnClickDismantleButton();
    // The locked button shows while the part is a favourite, so tapping it asks to remove the
    // mark.
    void OnClickLockedFavoriteButton() { RequestFavorite(false); }
    void OnClickUnlockedFavoriteButon() { RequestFavorite(true); }

private:
    using This = UIYondelPartsDetailWindow;
    void OnAppear() override;
    // Needs ownedPart to be set; it covers every action button, not just the lock.
    void UpdateFavoriteStatus();

    Field<Ref<UIButton>> sellButton{"sellButton"}, buildButton{"buildButton"}, synthesisButton{"synthesisButton"},
        dismantleButton{"dismantleButton"}, evolutionButton{"evolutionButton"};
    Field<Ref<UILabel>> buildButtonLabel{"buildButtonLabel"};
    Field<Ref<UINotificationBadgeController>> evolutionBadge{"evolutionBadge"};
    Handlers<&This::OnClickBuildButton, &This::OnClickEvolutionButton, &This::OnClickSellbutton,
        &This::OnClickMergeItem, &This::OnClickDismantleButton, &This::OnClickLockedFavoriteButton,
        &This::OnClickUnlockedFavoriteButon>
        handlers;
};

} // namespace yondel
