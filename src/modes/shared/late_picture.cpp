/*
 * Ties the callback of each load to a token, so that a newer Show or a Clear cancels the older
 * request.
 */
#include "modes/shared/late_picture.h"

#include "ui/widgets.h"

namespace yondel {

void LatePicture::Show(Ref<UITexture> widget, const std::function<void(ResourcesManager&, TextureAction)>& load)
{
    Clear(widget);
    load(ResourcesManager::GetInstance(), WhileAlive(wish.emplace(), [widget](const std::shared_ptr<Texture>& picture) {
        // Without a picture the widget stays disabled.
        if (!widget || !picture) return;
        widget->SetTexture(picture);
        widget->SetEnabled(true);
    }));
}

void LatePicture::Clear(const Ref<UITexture>& widget)
{
    wish.reset();
    if (widget) widget->SetEnabled(false);
}

} // namespace yondel
