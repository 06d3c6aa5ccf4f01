#pragma once
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class ColosseumDeckPages;
class TowerRankStepper;
struct ColosseumStart;

/// Lets the player choose and edit a deck before a duel within the guild.
class GuildColosseumWindow : public FieldWindow {
public:
    GuildColosseumWindow(); // defined where its widgets' classes are complete
    void OnClickTeamEdit();

protected:
    void OnAppear() override;
    /// Does nothing before the decks have arrived.
    void Start(const ColosseumStart& start);

private:
    /// Hides this window and the guild's while the character window edits the deck, or shows them again.
    void SetEditing(bool isEditing);

    Field<Ref<ColosseumDeckPages>> decks{"decks"};
    Handler<&GuildColosseumWindow::OnClickTeamEdit> teamEdit;
};

/// Accepts a guild member's challenge to a duel.
class UIGuildColosseumMenuWindow final : public GuildColosseumWindow {
public:
    void initialize(std::uint32_t account_id) { accountId = account_id; }
    void OnClickStartButton();

private:
    Handlers<&UIGuildColosseumMenuWindow::OnClickStartButton> handlers;
    std::uint32_t accountId = 0;
};

/// Challenges the members of the guild to a duel.
class UIGuildColosseumSettingWindow final : public GuildColosseumWindow {
public:
    UIGuildColosseumSettingWindow(); // defined where its widgets' classes are complete
    void OnClickOK();

private:
    void OnAppear() override;

    Field<Ref<UIInput>> chatInput{"chatInput"};
    Field<Ref<TowerRankStepper>> towerRank{"towerRank"};
    Field<Ref<UIToggle>> limitParamToggle{"limitParamToggle"};
    Handlers<&UIGuildColosseumSettingWindow::OnClickOK> handlers;
};

} // namespace yondel
