#pragma once
#include <cstdint>

namespace yondel {

/// Where the player has to go for a quest.
enum class QuestTransitionType {
    AutoMove,
    FacilityEditWindow,
    CharacterWindow,
    InventoryWindow,
    Colosseum,
    ColosseumEvent,
    Duel,
    DuelEvent,
    LotteryWindow,
    ChatWindow,
    FriendWindow,
    War,
    BattleMemories,
    YondelBattle,
    Exception, // no particular place
};

/// The properties of a type of quest goal.
struct ClearTypeTraits {
    /// The page of the character window or the inventory on which the player can reach the goal.
    enum class Page { Any, LevelUp, Equipment, Formation, Evolution, Consumables, Materials };
    /// What happens when the player taps the quest's button in the quest window. Usually the window closes and the
    /// transition follows.
    enum class Closing { Transition, GameMenu, FacilitiesFirst, Stays, Nothing };
    enum class Button { Blank, Walk, Active, Chat, Menu };
    enum class Count { None, Server, Owned, OwnedOfRarity, EverGot };
    enum class Arrival { Silent, Fight, Collect };
    /// The kinds of tasks in the quest filter, one bit each.
    enum class Filter { DestoryEnemy, CollectionItem, RectTouch, Other };

    QuestTransitionType transition = QuestTransitionType::Exception;
    Page page = Page::Any;
    Closing closing = Closing::Transition;
    Button button = Button::Blank;
    Count count = Count::None;
    bool countsInDetail = false; // also shows the count in the quest's details; the list always shows it
    bool hasLibrary = false;     // the first parameter is a monster or an item
    Arrival arrival = Arrival::Silent;
    Filter filter = Filter::Other;

    /// `clearType` is a quest_clear_type; unknown values get the default traits.
    static const ClearTypeTraits& Of(std::uint32_t clearType);
};

} // namespace yondel
