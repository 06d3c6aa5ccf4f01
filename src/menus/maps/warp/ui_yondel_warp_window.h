#pragma once
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIFavoriteWarpButton;

/// Asks whether the player wants to warp to a place.
class UIYondelWarpWindow : public FieldWindow {
public:
    enum class eTitleType { Normal, Auto };
    /// `onWarpRequest` is called just before the yondel jumps.
    static void OpenYondelWarpWindow(std::uint32_t warpPointId, eTitleType titleType = eTitleType::Normal,
        bool onShowFavoriteButton = true, std::function<void()> onWarpRequest = {});

    virtual void SetUp(
        std::uint32_t id, eTitleType titleType, bool onShowFavoriteButton, std::function<void()> onWarpRequest);
    /// Shows this text instead of the question.
    void ShowMessage(const std::string& text);
    void OnConfirm();
    void OnCancel() { Close(); }

protected:
    /// Whether the window now asks. Otherwise it shows why the player can't warp, or has closed.
    bool Offer(std::uint32_t id, eTitleType titleType, std::function<void()> onRequest);
    void OnDisappear() override;

private:
    void RequestWarp();

    Field<Ref<SceneObject>> warpDiloag{"warpDiloag"}, messageDialog{"messageDialog"};
    Field<Ref<UILabel>> locationLabel{"locationLabel"}, destinationLabel{"destinationLabel"};
    Field<Ref<UILabel>> warpMessageLabel{"warpMessageLabel"}, messageLabel{"messageLabel"};
    Field<Ref<UIFavoriteWarpButton>> favoriteWarpButtonRoot{"favoriteWarpButtonRoot"};
    Handlers<&UIYondelWarpWindow::OnConfirm, &UIYondelWarpWindow::OnCancel> handlers;
    std::uint32_t warpPointId = 0;
    std::function<void()> onWarp;
};

} // namespace yondel
