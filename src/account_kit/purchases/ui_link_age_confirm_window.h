#pragma once
#include "ui/window/window_base.h"

#include "engine/date_time.h"
#include "engine/ui/ui_input.h"

namespace yondel {

/// Asks for the player's year and month of birth before the first purchase.
class UILinkAgeConfirmWindow final : public WindowBase {
public:
    enum class eResult { Decide, Cancel };
    using EndAction = std::function<void(eResult result, std::uint32_t year, std::uint32_t month)>;
    void Setup(EndAction newEndAction) { endAction = std::move(newEndAction); }
    WindowTag GetTags() const override { return WindowTag::Field; }
    /// After typing, replaces the texts by the year and month that will be used.
    void OnUpdateInput();
    void OnClickDecide();
    void OnClickCancel();

private:
    void OnAppear() override;
    void OnUpdate() override;
    bool IsTyping() const { return yearInput->IsSelected() || montheInput->IsSelected(); }
    std::uint32_t GetYear() const;
    std::uint32_t GetMonth(std::uint32_t year) const;
    Field<Ref<UIInput>> yearInput{"yearInput"}, montheInput{"montheInput"};
    Handler<&UILinkAgeConfirmWindow::OnUpdateInput> updateInput{"OnUpdateInput"};
    Handler<&UILinkAgeConfirmWindow::OnClickDecide> clickDecide{"OnClickDecide"};
    Handler<&UILinkAgeConfirmWindow::OnClickCancel> clickCancel{"OnClickCancel"};
    BackKey<&UILinkAgeConfirmWindow::OnClickCancel> backKey;
    Calendar timeNow;
    bool wasTyping = false;
    EndAction endAction;
};

} // namespace yondel
