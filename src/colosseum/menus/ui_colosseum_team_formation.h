/*
 * Declares the colosseum's team editor, its list of characters and the menu whose MenuType both
 * use. Editor and list are handed to each other: each one's SetUp takes the other, along with the
 * regulation, the menu type and the selectable characters.
 */
#pragma once
#include "core/shared.h"
#include "ui/window/window_base.h"

namespace yondel {

class CharacterInventoryInfo;
// The editor's SetUp names the list before the list is defined, and the list's SetUp names the
// editor, so one of them must be declared ahead.
class UIColosseumTeamFormationCharacterList;

class UIColosseumMenu : public WindowBase {
public:
    enum class MenuType { Colosseum, Duel, Tutorial, Guild, ColosseumEvent, DuelEvent };
    MenuType menuType = MenuType::Colosseum;
    std::uint32_t seasonId = 0;
    void InitOpen(MenuType type);
};

/// Where the player puts a deck together.
class UIColosseumTeamFormation : public YondelBehaviour {
public:
    enum class Mode { Nomal, NpcColosseum, SelectDuel };
    void SetUp(const Ref<UIColosseumTeamFormationCharacterList>& list, std::uint64_t regulationId,
        UIColosseumMenu::MenuType type, Mode mode, const std::vector<Shared<CharacterInventoryInfo>>& selectable);
    void SetupColosseumNpcId(std::uint32_t id);
    void SetTeamdata(const std::vector<Shared<CharacterInventoryInfo>>& team);
    void EndEdit();
    // Starts at 0, the number that SelectedCharacterSerial uses for no selection.
    std::uint32_t DefaultSelectCharacter = 0;
    /// 0 when none is.
    std::uint32_t SelectedCharacterSerial() const;
};

/// The characters from whom he chooses.
class UIColosseumTeamFormationCharacterList : public YondelBehaviour {
public:
    void SetUp(UIColosseumTeamFormation& view, std::uint64_t regulationId, UIColosseumMenu::MenuType type,
        const std::vector<Shared<CharacterInventoryInfo>>& selectable);
    /// As the character filter says.
    void UpdateCellsShowStatus();
};

} // namespace yondel
