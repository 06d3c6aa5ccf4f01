#pragma once
#include "masterdata/item_data.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class CountPicker;
class UIRarityStarsGrid;

/// Requests one item from the guild, or gives one. The opener handles the reply.
class UIGuildItemSupportDetailWindow final : public FieldWindow {
public:
    UIGuildItemSupportDetailWindow(); // defined where its widgets' classes are complete
    void SetUpRequest(std::uint64_t code, std::uint32_t count);
    /// `requestHistoryId` is the id of the request in the guild's log.
    void SetUpPresent(std::uint64_t code, std::uint32_t outstanding, std::uint32_t requestHistoryId);
    void OnClickRequestButton();
    void OnClickMaxPresentCount();
    void OnClickPresentButton();

private:
    /// Returns how many of the item the player has.
    std::uint32_t ShowItem(std::uint64_t code, bool isPresent);

    Field<Ref<SceneObject>> requestRootObject{"requestRootObject"}, presentRootObject{"presentRootObject"};
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, itemNameLabel{"itemNameLabel"}, detailMessage{"detailMessage"},
        stackCountLabel{"stackCountLabel"}, requestItemNumLabel{"requestItemNumLabel"};
    Field<Ref<UIItemDataIcon>> uiIcon{"uiIcon"};
    Field<Ref<UIRarityStarsGrid>> rarityStars{"rarityStars"};
    Field<Ref<CountPicker>> presentCount{"presentCount"};
    Field<Ref<UIButton>> requestButton{"requestButton"}, presentButton{"presentButton"};
    Handlers<&UIGuildItemSupportDetailWindow::OnClickMaxPresentCount,
        &UIGuildItemSupportDetailWindow::OnClickRequestButton, &UIGuildItemSupportDetailWindow::OnClickPresentButton>
        handlers;

    std::uint64_t requestItamId = 0;
    std::uint32_t requestItamNum = 0, historyId = 0;
};

} // namespace yondel
