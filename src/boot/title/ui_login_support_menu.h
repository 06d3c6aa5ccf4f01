#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Help for players who can't log in, or need something before they do.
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
    bool HasWorld();
    static Routine Download();
    int termOfServiceClickCount = 0; // since the menu was opened
    using Self = UILoginSupportMenu;
    Handlers<&Self::OnClickClose, &Self::OnClickNews, &Self::OnClickServiceCenter, &Self::OnClickCacheClear,
        &Self::OnClickTermOfService, &Self::OnClickDownload, &Self::OnClickInheritanceMenu,
        &Self::OnClickGraphicSetting, &Self::OnClickApplicationQuit>
        handlers;
    BackKey<&Self::OnClickClose> backKey;
};

} // namespace yondel
