#pragma once
#include "characters/cells/character_cells.h"
#include "characters/character_inventory_info.h"
#include "core/shared.h"
#include "core/yondel_behaviour.h"
#include "items/filters/sort_buttons.h"
#include "items/icons/ui_item_data_icon.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"
#include "ui/window/window_base.h"

namespace yondel {

class CharacterStats;

/// A defeated monster asks to join the party. The server gets exactly one answer.
class UIBattleResultMonsterJoinWindow final : public YondelBehaviour {
public:
    enum class Phase { Appear, Confirm, Joined, InventoryFull, MonsterSelect, Leave };

    void SetUp(const characterinformation_struct& monster);
    /// Whether the player still has to answer.
    bool IsMove() const { return nowPhase != Phase::Joined && nowPhase != Phase::Leave; }
    bool IsJoined() const { return nowPhase == Phase::Joined; }
    /// Goes on from the first message to the question.
    void ShowConfirm();
    /// Answers after this time if the player hasn't chosen yet.
    void AnswerAfter(float seconds, bool accepts);

    void OnClickMessage();
    void OnJoin();
    void OnJoinCancel();
    void OnSelectMonster();
    void OnClickCheckbox();

private:
    Routine EmulateClick(float seconds, bool accepts);
    void Accept(std::vector<std::uint32_t> discharge);
    void Enter(Phase phase);
    std::string MonsterName() const;

    Field<Ref<SceneObject>> messageObject{"messageObject"}, confirmObject{"confirmObject"},
        inventoryFullObject{"inventoryFullObject"};
    Field<Ref<UILabel>> messageLabel{"messageLabel"}, confirmLabel{"confirmLabel"};
    Field<Ref<UIButton>> confirmButton{"confirmButton"};
    Field<Ref<UIItemDataIcon>> monsterIcon{"monsterIcon"};
    Field<Ref<UIToggle>> skipToggle{"skipToggle"};
    using Self = UIBattleResultMonsterJoinWindow;
    Handlers<&Self::OnClickMessage, &Self::OnJoin, &Self::OnJoinCancel, &Self::OnSelectMonster, &Self::OnClickCheckbox>
        handlers;
    BackKey<&Self::OnJoinCancel> backKey;
    Phase nowPhase = Phase::Appear;
    Shared<CharacterInventoryInfo> newMonster;
    Running autoAnswer;
};

/// Lets the player choose a monster to release, to make room for the new one.
class UIBattleResultMonsterSelectWindow final : public WindowBase {
public:
    using Monster = Shared<CharacterInventoryInfo>;
    UIBattleResultMonsterSelectWindow();
    WindowTag GetTags() const override { return WindowTag::Battle; }
    /// When the window closes, `onClosed` receives the serial of the monster to release, or nothing.
    void SetUp(const Monster& monster, std::function<void(std::optional<std::uint32_t>)> onClosed);
    void OnClickSwapButton();
    void OnCloseButton() { Close(); }

private:
    void OnAppear() override;
    void OnDisappear() override;
    void SetupCells();
    void RefreshTableCell(UICharacterCellLarge& cell, const Monster& monster);
    void Select(const Monster& monster);

    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<UICharacterCellLarge>> largeCharacterCellBase{"largeCharacterCellBase"};
    Field<Ref<UICharacterCellLarge>> newMonsterCell{"newMonsterCell"};
    Field<Ref<CharacterStats>> monsterAbilityView{"monsterAbilityView"};
    Field<Ref<CharacterSortButton>> sortButton{"sortButton"};
    Field<Ref<UIButton>> swapButton{"swapButton"};
    Field<Ref<UILabel>> inventoryCountLabel{"inventoryCountLabel"};
    using Self = UIBattleResultMonsterSelectWindow;
    Handlers<&Self::OnClickSwapButton, &Self::OnCloseButton> handlers;
    BackKey<&Self::OnCloseButton> backKey;
    CarouselList<UICharacterCellLarge, Monster> cells;
    Monster newMonster, selected;
    std::optional<std::uint32_t> swapedMonsterSerialId; // set once the player has confirmed the choice
    std::function<void(std::optional<std::uint32_t>)> whenClosed;
};

class UIMonsterSwapConfirmWindow final : public WindowBase {
public:
    using Monster = Shared<CharacterInventoryInfo>;
    WindowTag GetTags() const override { return WindowTag::Battle; }
    void SetUp(const Monster& from, const Monster& to, std::function<void()> onConfirm);
    void OnConfirm();
    void OnCancel() { Close(); }

private:
    Field<Ref<UIItemDataIcon>> fromIcon{"fromIcon"}, toIcon{"toIcon"};
    Field<Ref<UILabel>> fromLabel{"fromLabel"}, toLabel{"toLabel"};
    Handlers<&UIMonsterSwapConfirmWindow::OnConfirm, &UIMonsterSwapConfirmWindow::OnCancel> handlers;
    BackKey<&UIMonsterSwapConfirmWindow::OnCancel> backKey;
    std::function<void()> whenConfirmed;
};

/// Tells the player in the field, once, that there is no room for further monsters.
class UIMonsterInventoryFullWindow final : public FieldWindow {
public:
    void Close() override;
    void OnClickOpenFacility();

private:
    Handlers<&UIMonsterInventoryFullWindow::OnClickOpenFacility> handlers;
};

} // namespace yondel
