#pragma once
#include <cstdint>

namespace yondel {

/// Where a quest can be done.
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
    Exception, // nowhere in particular
};

/// All that follows from what a quest asks for.
struct ClearTypeTraits {
    /// Of the character window or the inventory.
    enum class Page { Any, LevelUp, Equipment, Formation, Evolution, Consumables, Materials };
    /// When the player takes it up in the quest window: mostly that closes, and the transition follows.
    enum class Closing { Transition, GameMenu, FacilitiesFirst, Stays, Nothing };
    enum class Button { Blank, Walk, Active, Chat, Menu };
    enum class Count { None, Server, Owned, OwnedOfRarity, EverGot };
    enum class Arrival { Silent, Fight, Collect };
    /// Bits of the filter.
    enum class Filter { DestoryEnemy, CollectionItem, RectTouch, Other };

    QuestTransitionType transition = QuestTransitionType::Exception;
    Page page = Page::Any;
    Closing closing = Closing::Transition;
    Button button = Button::Blank;
    Count count = Count::None;
    bool countsInDetail = false; // the list shows every count
    bool hasLibrary = false;     // its first parameter is a monster or an item
    Arrival arrival = Arrival::Silent;
    Filter filter = Filter::Other;

    /// By quest_clear_type; one that is unknown has the defaults.
    static const ClearTypeTraits& Of(std::uint32_t clearType);
};

} // namespace yondel
