/*
 * Draws a title as an emblem with a picture above it, or nothing when the item has no title row.
 */
#include "items/icons/ui_honor_icon.h"

#include "ui/widgets.h"

#include "engine/text.h"

namespace yondel {

void UIHonorIcon::Setup(const IYondelItemData& item, UIIconSettings::Size size)
{
    const auto title = item.As<TitleTableData>();
    if (!title) return ResetIcon();
    trophySprite->SetEnabled(title->trophyCode != 0);
    trophySprite->SetDepth(Depth());
    // A trophy code of 7 gives "honor_emblemicon07".
    trophySprite->SetSpriteName(Format("honor_emblemicon{0:d2}", title->trophyCode));
    if (!title->iconData) return icon->Clear();
    // One step above the emblem, which would otherwise compete with the picture.
    icon->iconDepth = Depth() + 1;
    icon->size = size;
    icon->Set(*title->iconData);
}

void UIHonorIcon::ResetIcon()
{
    trophySprite->SetEnabled(false);
    icon->Clear();
}

} // namespace yondel
