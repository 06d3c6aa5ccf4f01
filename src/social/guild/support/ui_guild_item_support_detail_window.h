#pragma once
#include "masterdata/item_data.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class CountPicker;
class UIRarityStarsGrid;

/// One item that the player asks of his guild, or gives. Whoever opens it hears the answer.
class UIGuildItemSupportDetailWindow final : public FieldWindow {
public:
    UIGuildItemSupportDetailWindow(); // where the classes of its widgets are known
    void SetUpRequest(std::uint64_t code, std::uint32_t count);
    /// For the request that has this place in the log.
    void SetUpPresent(std::uint64_t code, std::uint32_t outstanding, std::uint32_t requestHistoryId);
    void OnClickRequestButton();
    void OnClickMaxPresentCount();
    void OnClickPresentButton();

private:
    /// Answers how many the player has.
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
