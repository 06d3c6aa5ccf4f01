#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// What helps a player who can't or doesn't want to log in.
class UILoginSupportMenu final : public WindowBase {
public:
    void Open() override;
    void OnClickClose() { Close(); }
    void OnClickNews();
    void OnClickServiceCenter();
    void OnClickCacheClear();
    void OnClickTermOfService();
    void OnClickDownload();
    void OnClickInheritanceMenu();
    void OnClickGraphicSetting();
    void OnClickApplicationQuit();

private:
    static Routine Download();
    int termOfServiceClickCount = 0; // since it was opened
    using Self = UILoginSupportMenu;
    Handlers<&Self::OnClickClose, &Self::OnClickNews, &Self::OnClickServiceCenter, &Self::OnClickCacheClear,
        &Self::OnClickTermOfService, &Self::OnClickDownload, &Self::OnClickInheritanceMenu,
        &Self::OnClickGraphicSetting, &Self::OnClickApplicationQuit>
        handlers;
    BackKey<&Self::OnClickClose> backKey;
};

} // namespace yondel
