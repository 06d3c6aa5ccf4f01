#pragma once
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class ColosseumDeckPages;
class TowerRankStepper;
struct ColosseumStart;

/// Before a duel within the guild: the player chooses his deck, and may change it.
class GuildColosseumWindow : public FieldWindow {
public:
    GuildColosseumWindow(); // where the classes of its widgets are known
    void OnClickTeamEdit();

protected:
    void OnAppear() override;
    /// Nothing happens before the decks have come.
    void Start(const ColosseumStart& start);

private:
    /// It and the guild's window give way to the character window, or come back.
    void SetEditing(bool isEditing);

    Field<Ref<ColosseumDeckPages>> decks{"decks"};
    Handler<&GuildColosseumWindow::OnClickTeamEdit> teamEdit;
};

/// Takes up a member's call for a duel.
class UIGuildColosseumMenuWindow final : public GuildColosseumWindow {
public:
    void initialize(std::uint32_t account_id) { accountId = account_id; }
    void OnClickStartButton();

private:
    Handlers<&UIGuildColosseumMenuWindow::OnClickStartButton> handlers;
    std::uint32_t accountId = 0;
};

/// Calls the members for a duel.
class UIGuildColosseumSettingWindow final : public GuildColosseumWindow {
public:
    UIGuildColosseumSettingWindow(); // where the classes of its widgets are known
    void OnClickOK();

private:
    void OnAppear() override;

    Field<Ref<UIInput>> chatInput{"chatInput"};
    Field<Ref<TowerRankStepper>> towerRank{"towerRank"};
    Field<Ref<UIToggle>> limitParamToggle{"limitParamToggle"};
    Handlers<&UIGuildColosseumSettingWindow::OnClickOK> handlers;
};

} // namespace yondel
