#include "social/party/ui_field_party_simple_view_window.h"

#include "engine/log.h"

namespace yondel {

void UIFieldPartySimpleViewWindow::Show(const std::shared_ptr<const FieldPartyInfo>&, std::function<void()>)
{
    NOT_BUILT_YET();
}

} // namespace yondel
