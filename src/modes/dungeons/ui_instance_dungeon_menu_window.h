#pragma once
#include "modes/dungeons/dungeon_menu.h"
#include "ui/layout/cell_list.h"

namespace yondel {

class UIDailyBossCharacterCell;

/// The menu of a normal instance dungeon, for which the player has a separate team.
class UIInstanceDungeonMenuWindow : public DungeonMenu {
public:
    /// Redeclared because the window manager opens the class that `&Class::Setup` names.
    void Setup(std::uint32_t code) { DungeonMenu::Setup(code); }
    void OnClickTeamEditButton();
    void OnClickRefreshButton();
    void OnClickQuickButton();
    void OnClickPointShopButton();
    void OnClickEnemyInfo();

private:
    void OnAppear() override;
    void Reload() override;
    /// False if no team of the player is known yet.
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
