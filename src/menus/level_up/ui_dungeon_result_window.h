#pragma once
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// What the player has picked up in a dungeon of gold or of experience, and how long it took.
class UIDungeonResultWindow : public FieldWindow {
public:
    static constexpr std::size_t MAX_LIST = 3;
    /// Item codes with their counts, in the order in which they were first picked up.
    using Items = std::vector<std::pair<std::uint64_t, std::uint32_t>>;
    void SetUp(std::int32_t dungeonType, std::uint64_t lastTime, const Items& getItemLists);

private:
    static constexpr int windowFirstHeight = 830, cellHeight = 186, timeHeight = 133;
    void Arrange(std::size_t rowCount);

    Field<Ref<UIWidget>> windowSprite{"windowSprite"};
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, timeLabel{"timeLabel"};
    Field<Ref<SceneObject>> closeButton{"closeButton"};
    Field<std::vector<Ref<SceneObject>>> itemViews{"itemViews"};
    Field<std::vector<Ref<UIItemDataIcon>>> itemIcons{"itemIcons"};
    Field<std::vector<Ref<UILabel>>> nameLabels{"nameLabels"}, countLabels{"countLabels"};
};

} // namespace yondel
