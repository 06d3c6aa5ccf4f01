#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/item_data.h"
#include "ui/forward.h"
#include "ui/layout/icon.h"

namespace yondel {

/// A title's picture on its emblem.
class UIHonorIcon : public YondelBehaviour {
public:
    /// Anything but a title shows nothing.
    void Setup(const IYondelItemData& item, UIIconSettings::Size size);
    void ResetIcon();

    int Depth() const { return depthOffset + depth; }
    void SetDepth(int newDepth) { depth = newDepth; }

private:
    Field<Ref<UISprite>> trophySprite{"trophySprite"};
    Field<Ref<UIIcon>> icon{"icon"};
    Field<int> depthOffset{"depthOffset"}, depth{"depth"};
};

} // namespace yondel
