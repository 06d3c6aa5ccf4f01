/*
 * Ties the widgets of a menu and its click handlers to the state behind them. The PvP and PvE
 * clicks set selectedType through ShowRooms(), and quick match and room creation then share
 * OpenGameSelect(). The server's reply enters through SetupPlayerInfo(), which spreads it over
 * ShowBadge(), ShowLevel() and ShowOpenTypes(). The two plain values at the end, selectedType and
 * currentStamina, carry what these steps found to the later choice of a game.
 */
#pragma once
#include "protocol/structs_forward.h"
#include "protocol/yondel_battle_forward.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"
#include "yondel/lobby/yondel_battle_model.h"

namespace yondel {

// Declaring the classes keeps their headers out of the files that include this menu. A source file
// that uses their members has to include those headers itself.
class UIYondelBattlePlayerBadge;
class YondelBattleRoomSearchWindow;

/// The main menu of yondel battles: the player chooses a type of game, and then a room.
class YondelBattleTopMenu final : public FieldWindow {
public:
    YondelBattleTopMenu(); // defined where the classes of its widgets are complete
    void Open() override;
    /// Returns to the choice of the game type, or from there closes the menu.
    void OnClickClose() override;
    Ref<YondelBattleRoomSearchWindow> GetSearchList() const { return searchWindow; }
    Ref<UIButton> TutorialButton() const { return tutorialButton; }
    Ref<UIButton> EquipmentButton() const { return equipmentButton; }

    // The click handlers from here on are also listed in `handlers` below, and a new one has to be
    // added there too. OnClickClose() isn't in that list, as it overrides a function of the
    // window.
    void OnClickPvP() { ShowRooms(YondelBattleGameType::PvP); }
    void OnClickPvE() { ShowRooms(YondelBattleGameType::PvE); }
    void OnClickBackToGameTypeSelect();
    // This class never acts on the flag itself; OpenGameSelect() hands it on to the game select
    // window.
    void OnClickRoomQuickMatch() { OpenGameSelect(true); }
    void OnClickRoomCreate() { OpenGameSelect(false); }
    void OnClickSearchRoomById();
    void OnClickTopLoadWindow() { YondelBattleModel::RequestOpenYondelBattleEquipLoadWindow(); }
    void OnClickStartTutorial();
    void OnClickTopOptionWindow();
    void OnClickShop();
    void OnClickHelp();
    void OnClickOpenScheduleDetail();
    void OnClickCloseScheduleDetail();

private:
    void OnAppear() override;
    void OnDisappear() override;
    void ShowRooms(YondelBattleGameType type);
    void OpenGameSelect(bool isQuickMatch);
    void OnChangeSearchType(bool isSearchRoom);
    void SetupPlayerInfo(const A2C_response_yondelbattle_userdata& reply);
    void ShowLevel(const yondelbattle_userdata_struct& userdata);
    void ShowBadge(std::uint64_t code);
    void ShowOpenTypes();
    static void CheckTutorial();

    // Holds references instead of copies, so it mustn't outlive the fields it is made from.
    // ShowOpenTypes() builds it and uses it within one statement, with the objects in the order of
    // the members.
    struct OpenMark {
        const Ref<SceneObject>&opening, &closing, &filter;
        void Show(bool isOpen) const;
    };

    // The compiler doesn't compare the string of a field with anything, so renaming a member
    // leaves its string unchanged and a typing error there goes unnoticed in the build.
    Field<Ref<SceneObject>> gameTypeSelectRootObj{"gameTypeSelectRootObj"};
    Field<Ref<YondelBattleRoomSearchWindow>> searchWindow{"searchWindow"};
    // nextFullLvExpLabel shows the whole span of the level and nextLvUntilExpLabel the experience
    // gained within it. With 30 gained of a span of 100, they show 100 and 30.
    Field<Ref<UILabel>> keyInputTitle{"keyInputTitle"}, playerLvLabel{"playerLvLabel"},
        currentGameTypeLabel{"currentGameTypeLabel"}, currentStaminaLabel{"currentStaminaLabel"},
        maxStaminaLabel{"maxStaminaLabel"}, nextFullLvExpLabel{"nextFullLvExpLabel"},
        nextLvUntilExpLabel{"nextLvUntilExpLabel"};
    Field<Ref<UIInput>> keyInput{"keyInput"};
    Field<Ref<UIButton>> tutorialButton{"tutorialButton"}, equipmentButton{"equipmentButton"},
        quickMatchButton{"quickMatchButton"}, roomCreateButton{"roomCreateButton"};
    Field<Ref<SceneObject>> pveOpeningObj{"pveOpeningObj"}, pveClosingObj{"pveClosingObj"},
        pveClosingFilter{"pveClosingFilter"}, pvpOpeningObj{"pvpOpeningObj"}, pvpClosingObj{"pvpClosingObj"},
        pvpClosingFilter{"pvpClosingFilter"}, scheduleDetailRootObj{"scheduleDetailRootObj"};
    Field<Ref<UIProgressBar>> staminaBar{"staminaBar"}, expBar{"expBar"};
    Field<Ref<UIYondelBattlePlayerBadge>> playerBadge{"playerBadge"};
    Handlers<&YondelBattleTopMenu::OnClickPvP, &YondelBattleTopMenu::OnClickPvE,
        &YondelBattleTopMenu::OnClickBackToGameTypeSelect, &YondelBattleTopMenu::OnClickRoomQuickMatch,
        &YondelBattleTopMenu::OnClickRoomCreate, &YondelBattleTopMenu::OnClickSearchRoomById,
        &YondelBattleTopMenu::OnClickTopLoadWindow, &YondelBattleTopMenu::OnClickStartTutorial,
        &YondelBattleTopMenu::OnClickTopOptionWindow, &YondelBattleTopMenu::OnClickShop,
        &YondelBattleTopMenu::OnClickHelp, &YondelBattleTopMenu::OnClickOpenScheduleDetail,
        &YondelBattleTopMenu::OnClickCloseScheduleDetail>
        handlers;

    // The default has no effect on the player's choice, because the buttons that read it are
    // hidden until ShowRooms() has set it.
    YondelBattleGameType selectedType = YondelBattleGameType::PvE;
    // Stays 0 until the first reply arrives, and changes only with a further reply.
    std::uint32_t currentStamina = 0;
};

} // namespace yondel
