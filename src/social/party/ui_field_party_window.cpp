/*
 * Shows at most one tab of the party window at a time and decides which of them the player may
 * open. Tab clicks and outside callers go through Select, which asks RefusalOf and then lets Show
 * switch the pages. On a normal opening the pages stay hidden until the party data has arrived,
 * and SelectFirstTab then picks one. A forced opening skips that request and goes straight to the
 * search results.
 */
#include "social/party/ui_field_party_window.h"

#include "core/scope_exit.h"
#include "items/icons/ui_item_data_icon.h"
#include "protocol/social.h"
#include "social/party/field_party_model.h"
#include "social/party/tabs/ui_field_party_part_create.h"
#include "social/party/tabs/ui_field_party_part_explorer.h"
#include "social/party/tabs/ui_field_party_part_ivite.h"
#include "social/party/tabs/ui_field_party_part_management.h"
#include "social/party/tabs/ui_field_party_part_option.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/expected_content.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using Tab = UIFieldPartyWindow::Tab;

/// The text key that says why the player can't open this tab; null if they can.
const char* RefusalOf(Tab tab)
{
    // The order of the checks matters: a tab is refused with the first reason that applies, so
    // somebody without a party is told that, not that they aren't the leader.
    const FieldPartyModel& model = FieldPartyModel::Get();
    if (tab == Tab::Option) return nullptr;
    if (tab == Tab::Create || tab == Tab::Explorer)
        return model.isJoiningParty() ? "DIC_FIELD_PARTY_DIALOG_ALREADY_IN_PARTY_SELF" : nullptr;
    if (!model.isJoiningParty()) return "DIC_FIELD_PARTY_DIALOG_NOT_JOIN_PARTY";
    if (tab == Tab::Management) return nullptr;
    if (!model.IsLeader()) return "DIC_FIELD_PARTY_DIALOG_ONLY_LEADER_CAN_INVITE";
    // Reached for the invitation tab alone. With a maximum of 3, the third member makes the party
    // full.
    const bool isFull = model.GetFieldPartyMemberCount() >= model.FieldPartyMaxMembersCount();
    return isFull ? "DIC_FIELD_PARTY_DIALOG_MEMBER_IS_FULL" : nullptr;
}

} // namespace

UIFieldPartyWindow::UIFieldPartyWindow() = default;

UIFieldPartyPartExplorer* UIFieldPartyWindow::GetExplorerView() const { return explorerPart.Get(); }

void UIFieldPartyWindow::ShowTabIfOpen(Tab tab)
{
    if (auto* window = IfOpen<UIFieldPartyWindow>()) window->Select(tab);
}

void UIFieldPartyWindow::ForceOpenPartyListWindow()
{
    WindowManager::PerformedToCreateAndWindow<UIFieldPartyWindow>([](UIFieldPartyWindow& window) {
        // Must be set before OpenWnd, since OnAppear reads it, and must last through Select, while
        // the search tab opens.
        window.forceOpened = true;
        const ScopeExit end([&] { window.forceOpened = false; });
        window.previousWindow.reset();
        OpenWnd(&window);
        window.Select(Tab::Explorer);
        // Select refuses the search tab to a player who is in a party, which leaves no tab shown;
        // this call then falls back to the party's own tab. Otherwise it keeps the search tab.
        window.SelectFirstTab();
    });
}

void UIFieldPartyWindow::OnAppear()
{
    using Menu = FieldMenuTemporarilyHideInfo;
    BlurWhileOpen();
    HideWhileOpen({WindowIndex::GameMenu, WindowIndex::CharacterWindow,
        {WindowIndex::FieldMenu, Menu::HideFieldUIElements}, {WindowIndex::FieldMenu, Menu::ForceCloseFieldMenuBar}});
    Show({});
    if (forceOpened) return;
    // The tab is chosen after the reply whether or not the request succeeded. If nothing could be
    // sent, there is no reply to wait for, so it is chosen at once.
    if (FieldPartyModel::Get().SendRequestGetSelfPartyInfo(WhileAlive(WhileOpen(), [this](bool) { SelectFirstTab(); })))
        StartRoutine(ShowWaitFor<A2C_response_party_data>());
    else
        SelectFirstTab();
}

void UIFieldPartyWindow::OnDisappear() { FieldPartyModel::Get().ClearProcess(); }

void UIFieldPartyWindow::Close()
{
    Show({});
    FieldWindow::Close();
}

/// Keeps a tab that the player, or the opener of the window, has chosen meanwhile.
void UIFieldPartyWindow::SelectFirstTab()
{
    // The check is repeated because the reply may have changed the join state: a player who chose
    // Create while waiting, but turns out to be in a party, is moved to Management.
    if (!shown || RefusalOf(*shown)) Select(FieldPartyModel::Get().isJoiningParty() ? Tab::Management : Tab::Create);
}

void UIFieldPartyWindow::Select(Tab tab)
{
    // A refusal leaves the current tab as it is.
    if (const char* refusal = RefusalOf(tab)) return Tell(refusal);
    Show({}); // so that the current tab is also set up again
    Show(tab);
}

void UIFieldPartyWindow::Show(std::optional<Tab> tab)
{
    // With no value, none of the comparisons below is true, so all marks and pages are switched
    // off.
    shown = tab;
    const std::tuple<Tab, Ref<SceneObject>, Ref<Component>> pages[] = {
        {Tab::Management, tabManagement, managementePart}, {Tab::Explorer, tabExplorer, explorerPart},
        {Tab::Invite, tabInvite, memberSearchPart}, {Tab::Create, tabCreate, createPart},
        {Tab::Option, tabOption, optionPart}};
    for (const auto& [its, mark, part] : pages) {
        UIUtility::SetActive(mark, its == shown);
        UIUtility::SetActive(part, its == shown);
    }
}

} // namespace yondel
