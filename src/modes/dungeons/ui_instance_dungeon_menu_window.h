#pragma once
#include "modes/dungeons/dungeon_menu.h"
#include "ui/layout/cell_list.h"

namespace yondel {

class UIDailyBossCharacterCell;

/// The gate of a dungeon for which the player keeps a team.
class UIInstanceDungeonMenuWindow : public DungeonMenu {
public:
    /// Declared here, because windows are opened by the class of a method.
    void Setup(std::uint32_t code) { DungeonMenu::Setup(code); }
    void OnClickTeamEditButton();
    void OnClickRefreshButton();
    void OnClickQuickButton();
    void OnClickPointShopButton();
    void OnClickEnemyInfo();

private:
    void OnAppear() override;
    void Reload() override;
    /// False while the player has no team at all.
    bool ShowDeck();
    void RestRefreshButton(int seconds);
    Routine RefreshButtonCountdown(int seconds);

    Field<Ref<UITable>> formationGrid{"formationGrid"};
    Field<Template<UIDailyBossCharacterCell>> rootCharacterItem{"rootCharacterItem"};
    Field<Ref<UILabel>> refreshButtonLabel{"refreshButtonLabel"};
    Field<Ref<UIButton>> refreshButton{"refreshButton"};
    using Menu = UIInstanceDungeonMenuWindow;
    Handlers<&Menu::OnClickTeamEditButton, &Menu::OnClickRefreshButton, &Menu::OnClickQuickButton,
        &Menu::OnClickPointShopButton, &Menu::OnClickEnemyInfo>
        handlers;
    CellList<UIDailyBossCharacterCell> deck;
    Running countdown;
};

} // namespace yondel
