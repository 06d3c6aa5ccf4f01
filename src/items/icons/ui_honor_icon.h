#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/item_data.h"
#include "ui/forward.h"
#include "ui/layout/icon.h"

namespace yondel {

/// The picture of an honorary title on its emblem.
class UIHonorIcon : public YondelBehaviour {
public:
    /// Shows nothing for an item that isn't a title.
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
