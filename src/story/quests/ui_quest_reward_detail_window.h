#pragma once
#include "masterdata/item_data.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// The details of an item, opened by a tap on its icon anywhere in the game.
class UIQuestRewardDetailWindow : public FieldWindow {
public:
    /// `count` is the number that the player owns (`isPossesionCount`) or receives.
    void Setup(const IYondelItemData& item, std::uint32_t count, bool isPossesionCount);

private:
    Field<Ref<SceneObject>> defaultContent{"defaultContent"}, monsterContent{"monsterContent"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, monsterNameLabel{"monsterNameLabel"},
        descriptionLabel{"descriptionLabel"};
    Field<Ref<UILabel>> countTitleLabel{"countTitleLabel"}, countLabel{"countLabel"};
    Field<Ref<UIItemDataIcon>> icon{"icon"}, monsterIcon{"monsterIcon"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
};

} // namespace yondel
