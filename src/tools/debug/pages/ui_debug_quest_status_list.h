/*
 * Declares a page that lists quests under three toggled filters, and the cell for one row. The
 * handlers take a bit number, or an on/off value for a whole group, and the masks they change live
 * as long as the page does. Opening the page rebuilds the list without resetting the masks, so the
 * last choice of filters returns.
 */
#pragma once
#include "masterdata/records.h"
#include "tools/ui_prepro_debug.h"

namespace yondel {

class UIDebugQuestStatusListCell final : public YondelBehaviour {
public:
    void SetUp(const QuestData& quest, std::uint32_t questStatus);

private:
    Field<Ref<UILabel>> questCodeLabel{"questCodeLabel"}, questNameLabel{"questNameLabel"},
        questStatusLabel{"questStatusLabel"};
    Field<Ref<UISprite>> speciesSprite{"speciesSprite"};
};

/// Lists the player's quests, filtered by state, category, and the species on their icon.
class UIDebugQuestStatusList final : public UIDebugPageBase {
public:
    void OnOpen() override { UpdateFlag(); }

private:
    // Masks with all filters of a group on: 14 is bits 1 to 3, 62 is bits 1 to 5, and 127 is bits
    // 0 to 6. A new filter needs its bit added here and a check mark at the matching place in the
    // lists below.
    static constexpr std::uint32_t allStates = 14, allCategories = 62, allSpecies = 127;
    void OnClickStatus(int bit);
    void OnClickCategory(int bit);
    void OnClickSpecies(int bit);
    // Zero clears the group's mask; other values set all its bits.
    void OnClickStatusFlagAll(int on);
    void OnClickCategoryFlagAll(int on);
    void OnClickSpeciesFlagAll(int on);
    void UpdateFlag();
    void OnClickUpdateDisplayQuestList();
    bool IsDisplayed(const QuestData& quest) const;

    // The check marks of the filters, beginning with the lowest bit.
    Field<std::vector<Ref<UISprite>>> statusCheckedSprites{"statusCheckedSprites"},
        categoryCheckedSprites{"categoryCheckedSprites"}, speciesCheckedSprites{"speciesCheckedSprites"};
    Field<Template<UIDebugQuestStatusListCell>> questCell{"questCell"};
    Field<Ref<UITable>> questListTable{"questListTable"};
    Field<Ref<UIScrollView>> questListScrollView{"questListScrollView"};
    using Self = UIDebugQuestStatusList;
    Handlers<&Self::OnClickStatus, &Self::OnClickCategory, &Self::OnClickSpecies, &Self::OnClickStatusFlagAll,
        &Self::OnClickCategoryFlagAll, &Self::OnClickSpeciesFlagAll, &Self::OnClickUpdateDisplayQuestList>
        handlers;
    std::uint32_t statusFlag = allStates, categoryFlag = allCategories, speciesFlag = allSpecies;
    CellList<UIDebugQuestStatusListCell> cells;
};

} // namespace yondel
