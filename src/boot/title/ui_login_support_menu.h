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
    Handler<&Self::OnClickClose> close{"OnClickClose"};
    Handler<&Self::OnClickNews> news{"OnClickNews"};
    Handler<&Self::OnClickServiceCenter> serviceCenter{"OnClickServiceCenter"};
    Handler<&Self::OnClickCacheClear> cacheClear{"OnClickCacheClear"};
    Handler<&Self::OnClickTermOfService> termOfService{"OnClickTermOfService"};
    Handler<&Self::OnClickDownload> download{"OnClickDownload"};
    Handler<&Self::OnClickInheritanceMenu> inheritanceMenu{"OnClickInheritanceMenu"};
    Handler<&Self::OnClickGraphicSetting> graphicSetting{"OnClickGraphicSetting"};
    Handler<&Self::OnClickApplicationQuit> applicationQuit{"OnClickApplicationQuit"};
    BackKey<&Self::OnClickClose> backKey;
};

} // namespace yondel
