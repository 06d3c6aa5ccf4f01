#pragma once
#include "ui/window/field_window.h"

namespace yondel {

class UIFieldPartyPartCreate;
class UIFieldPartyPartExplorer;
class UIFieldPartyPartIvite;
class UIFieldPartyPartManagement;
class UIFieldPartyPartOption;

/// All about parties, by tabs. It begins with the player's own party, or with founding one, and refuses the tabs that
/// don't suit him.
class UIFieldPartyWindow final : public FieldWindow {
public:
    enum class Tab { Management, Explorer, Invite, Create, Option };

    UIFieldPartyWindow();
    static void ShowTabIfOpen(Tab tab);
    /// On the parties that the last search has found.
    static void ForceOpenPartyListWindow();
    UIFieldPartyPartExplorer* GetExplorerView() const;
    /// The present tab is shown as the player has found it, without a new search.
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
