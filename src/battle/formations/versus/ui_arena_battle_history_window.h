/*
 * Declares the list of past arena battles in three layers: the window holds rows, a row holds two
 * sides, and a side holds the icons of its team. Data goes down through the Setup methods, from
 * the records the window gets as the answer to its request. Clicks on tabs only start such a
 * request.
 */
#pragma once
#include "battle/formations/versus/arena_battle_records.h"
#include "protocol/enums.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIArenaCharacterCell;

/// Shows one of the two opponents of a past battle.
class UIArenaBattleHistorySide : public YondelBehaviour {
public:
    // Takes the team by value, because it is cut to the number of slots before the icons are made.
    void Setup(const std::string& name, std::uint32_t rank, std::vector<ArenaBattleCharacterInfo> team, bool hasWon);

private:
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, rankLabel{"rankLabel"};
    Field<Ref<SceneObject>> winRoot{"winRoot"}, loseRoot{"loseRoot"};
    Field<Ref<UITable>> charaGrid{"charaGrid"};
    Field<Template<UIArenaCharacterCell>> charaTemplate{"charaTemplate"};

    CellList<UIArenaCharacterCell> charaIconList;
};

// One row of the list: the time of a battle and its two sides, of which one has won.
class UIArenaBattleHistoryContainer : public YondelBehaviour {
public:
    void Setup(const ArenaBattleHistoryInfo& info);

private:
    Field<Ref<UIArenaBattleHistorySide>> attacker{"attacker"}, defender{"defender"};
    Field<Ref<UILabel>> battleTimeLabel{"battleTimeLabel"};
};

/// Past battles of the arena: the player's attacks, attacks on the player, and those of the whole world.
class UIArenaBattleHistoryWindow : public FieldWindow {
public:
    using HistoryType = enum_arena_battle_history_type::type;
    // Call this to begin: it empties the list and asks for the attacks.
    void SetupAsSelfDefault();
    // Always sends a request, unlike a tab, which does nothing if its kind is already shown.
    void LoadHistory(HistoryType type);
    // Expects the whole list for that kind; it replaces the rows shown before.
    void ShowHistory(HistoryType type, std::vector<ArenaBattleHistoryInfo> history);

    void OnClickAttack() { OnClickTab(HistoryType::attack); }
    void OnClickDefense() { OnClickTab(HistoryType::defense); }
    void OnclickWorld() { OnClickTab(HistoryType::other); }

private:
    void OnAppear() override { HideWhileOpen({WindowIndex::ArenaTopMenu}); }
    void OnClickTab(HistoryType type);

    Field<Template<UIArenaBattleHistoryContainer>> containerTemplate{"containerTemplate"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Ref<UILabel>> titleLabel{"titleLabel"};
    Field<Ref<SceneObject>> noHistoryRoot{"noHistoryRoot"};
    Field<std::vector<Ref<UISprite>>> tabMarks{"tabMarks"}; // indexed by HistoryType
    Handlers<&UIArenaBattleHistoryWindow::OnClickAttack, &UIArenaBattleHistoryWindow::OnClickDefense,
        &UIArenaBattleHistoryWindow::OnclickWorld>
        handlers;

    CarouselList<UIArenaBattleHistoryContainer, ArenaBattleHistoryInfo> rows;
    // Empty until the first answer, and then unequal to every kind, so no tab counts as already
    // shown.
    std::optional<HistoryType> displayType;
};

} // namespace yondel
