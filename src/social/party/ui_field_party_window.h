#pragma once
#include "ui/window/field_window.h"

namespace yondel {

class UIFieldPartyPartCreate;
class UIFieldPartyPartExplorer;
class UIFieldPartyPartIvite;
class UIFieldPartyPartManagement;
class UIFieldPartyPartOption;

/// Everything about parties, in tabs. Opens the tab of the player's own party, or that for founding one, and refuses
/// tabs that don't apply to the player.
class UIFieldPartyWindow final : public FieldWindow {
public:
    enum class Tab { Management, Explorer, Invite, Create, Option };

    UIFieldPartyWindow();
    static void ShowTabIfOpen(Tab tab);
    /// Opens the tab with the results of the last search.
    static void ForceOpenPartyListWindow();
    UIFieldPartyPartExplorer* GetExplorerView() const;
    /// While true, the search tab opens with the last results instead of a new search.
    bool ForceOpened() const { return forceOpened; }

    void OnClickTabManagement() { Select(Tab::Management); }
    void OnClickTabExplorer() { Select(Tab::Explorer); }
    void OnCliclTabInvite() { Select(Tab::Invite); }
    void OnClickTabCreate() { Select(Tab::Create); }
    void OnClickTabOption() { Select(Tab::Option); }
    void Close() override;

private:
    void OnAppear() override;
    void OnDisappear() override;
    void SelectFirstTab();
    void Select(Tab tab);
    void Show(std::optional<Tab> tab);

    Field<Ref<UIFieldPartyPartManagement>> managementePart{"managementePart"};
    Field<Ref<UIFieldPartyPartExplorer>> explorerPart{"explorerPart"};
    Field<Ref<UIFieldPartyPartIvite>> memberSearchPart{"memberSearchPart"};
    Field<Ref<UIFieldPartyPartCreate>> createPart{"createPart"};
    Field<Ref<UIFieldPartyPartOption>> optionPart{"optionPart"};
    Field<Ref<SceneObject>> tabManagement{"tabManagement"}, tabExplorer{"tabExplorer"}, tabInvite{"tabInvite"},
        tabCreate{"tabCreate"}, tabOption{"tabOption"};
    using Window = UIFieldPartyWindow;
    Handlers<&Window::OnClickTabManagement, &Window::OnClickTabExplorer, &Window::OnCliclTabInvite,
        &Window::OnClickTabCreate, &Window::OnClickTabOption>
        handlers;
    std::optional<Tab> shown;
    bool forceOpened = false;
};

} // namespace yondel
