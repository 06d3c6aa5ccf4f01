/*
 * Declares the view that shows one anima and offers to release it, request it from the guild or
 * merge it. Setup comes before any click, since the handlers have no other source for the anima
 * than what it stored.
 */
#pragma once
#include "core/shared.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

class AnimaInventoryInfo;
class UIRarityStarsGrid;

/// The details of an anima, beside the grid of the advanced inventory.
class UIAnimaDetailWindow : public UIView {
public:
    UIAnimaDetailWindow();
    void Setup(const Shared<AnimaInventoryInfo>& anima);
    void OnClickReleaseAnim();
    void OnClickRequestItemToGuild();
    void OnClickMergeItem();

private:
    using This = UIAnimaDetailWindow;
    void OnAppear() override;

    Field<Ref<UILabel>> itemNameLabel{"itemNameLabel"}, detailMessage{"detailMessage"}, countLabel{"countLabel"},
        releaseCountLabel{"releaseCountLabel"};
    Field<Ref<UIItemDataIcon>> uiIcon{"uiIcon"};
    Field<Ref<UIRarityStarsGrid>> rarityStars{"rarityStars"};
    Field<Ref<UIButton>> releaseButton{"releaseButton"}, requestItemButton{"requestItemButton"},
        mergeButton{"mergeButton"};
    Handlers<&This::OnClickReleaseAnim, &This::OnClickRequestItemToGuild, &This::OnClickMergeItem> handlers;
    // Stays 0 until Setup has found the item data of an anima.
    std::uint64_t animaCode = 0;
};

} // namespace yondel
