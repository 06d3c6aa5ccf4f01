/*
 * Declares a page that replays tutorials and a page that shows and sets flags, with the cell for
 * its rows. The tutorial handlers share Replay and ReplayWith, and the item lists are fields, so
 * what is granted is data and not code. The monitor keeps the chosen category, the flags received
 * for it and the cells that show them. These change together: picking a category sets the first
 * and empties the other two until an answer refills them.
 */
#pragma once
#include "protocol/field_forward.h"
#include "tools/ui_prepro_debug.h"

namespace yondel {

/// Plays the tutorial of any menu again.
class UIDebugTutorial final : public UIDebugPageBase {
    struct ItemCount : Record {
        Field<std::uint64_t> ItemCode{"ItemCode"};
        // An entry that gives no count grants one item.
        Field<int> count{"count", 1};
    };
    using Items = std::vector<ItemCount>;
    // A flag update that comes after the page has gone then finds the flag down, and neither
    // grants items nor starts the tutorial.
    void OnDisappear() override { awaitsMenuFlags = false; }
    void StartFieldMenuTutorial();
    void StartFormationMenuTutorial();
    void StartEvolutionMenuTutorial();
    void StartYondelFacilityTutorial();
    void StartYondelExterirorTutorial();
    void StartAutoQuestTutorial();
    void StartWarpPointTutorial();
    void StartKibidangoTutorial();
    void StartSellGoldTutorial();
    void StartShopTutorial();
    void StartYondelFacilityLevelUpTutorial();
    void StartGuildTutorial();
    void StartStaminaEmptyTutorial();
    void StartMapTutorial();
    void StartLotterySettingTutorial();
    void AdventureGuideOn();
    void AdventureGuideOff();
    // With inCharacterMenu, TutorialCharacterMenuPopup is also raised on the manager before the
    // tutorial starts.
    void Replay(std::string_view tutorialKey, bool inCharacterMenu = false);
    /// First gives the player the items that the tutorial needs.
    void ReplayWith(const Items& items, std::string_view tutorialKey, bool inCharacterMenu = false);

    Field<Items> menuTutorialItems{"menuTutorialItems"}, evolutionTutorialItems{"evolutionTutorialItems"},
        kibidangoTutorialItems{"kibidangoTutorialItems"}, sellGoldTutorialItems{"sellGoldTutorialItems"};

    using Self = UIDebugTutorial;
    Handlers<&Self::StartFieldMenuTutorial, &Self::StartFormationMenuTutorial, &Self::StartEvolutionMenuTutorial,
        &Self::StartYondelFacilityTutorial, &Self::StartYondelExterirorTutorial, &Self::StartAutoQuestTutorial,
        &Self::StartWarpPointTutorial, &Self::StartKibidangoTutorial, &Self::StartSellGoldTutorial,
        &Self::StartShopTutorial, &Self::StartYondelFacilityLevelUpTutorial, &Self::StartGuildTutorial,
        &Self::StartStaminaEmptyTutorial, &Self::StartMapTutorial, &Self::StartLotterySettingTutorial,
        &Self::AdventureGuideOn, &Self::AdventureGuideOff>
        handlers;
    // True from the click until the first flag update. It also keeps a repeated click from
    // subscribing twice.
    bool awaitsMenuFlags = false;
};

class UIDebugUserFlagMonitorCell final : public YondelBehaviour {
public:
    void Setup(const std::pair<const std::uint64_t, std::int64_t>& flag);

private:
    Field<Ref<UILabel>> indexLabel{"indexLabel"}, valueLabel{"valueLabel"};
};

/// Shows the player's flags on the server by category, and can set them.
class UIDebugUserFlagMonitor final : public UIDebugPageBase {
    void OnAppear() override;
    void OnClickFilterByCategory();
    void OnClickFlagUpdate();
    void Refresh(const A2C_request_flag& message);

    Field<Ref<UIInput>> categoryNumberInput{"categoryNumberInput"}, indexNumberInput{"indexNumberInput"},
        valueNumberInput{"valueNumberInput"};
    Field<Ref<UITable>> flagTable{"flagTable"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Template<UIDebugUserFlagMonitorCell>> userFlagMonitorCell{"userFlagMonitorCell"};
    // The number label is also read back: OnClickFlagUpdate takes its target category from this
    // text.
    Field<Ref<UILabel>> categoryNameLabel{"categoryNameLabel"}, categoryNumberLabel{"categoryNumberLabel"};
    Handlers<&UIDebugUserFlagMonitor::OnClickFilterByCategory, &UIDebugUserFlagMonitor::OnClickFlagUpdate> handlers;
    // 0 means no category, and Refresh then ignores what arrives.
    std::uint64_t filteringCategory = 0;
    std::map<std::uint64_t, std::int64_t> flags;
    CellList<UIDebugUserFlagMonitorCell> cells;
};

} // namespace yondel
