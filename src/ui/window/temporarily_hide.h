#pragma once
#include "core/common.h"
#include "resources/window_index.h"

#include <functional>
#include <map>
#include <optional>
#include <vector>

namespace yondel {

class WindowBase;

/// Counts the windows that want a target hidden. Category 0 is the whole target, others are parts of it. The target is
/// notified once per frame, and only if a count has changed from 0 or to 0.
class TemporarilyHideInfo {
public:
    /// Called when `count` windows want this category hidden.
    using Reaction = std::function<void(int category, int count)>;
    explicit TemporarilyHideInfo(Reaction reaction = {}) : reaction(std::move(reaction)) {}

    void Register(WindowBase& user, int category);
    void Unregister(WindowBase& user, int category);
    void Reset(int category) { categories[category].users.clear(); }
    bool IsRegistererd(int category) { return Count(category) > 0; }
    /// How many windows want the category hidden; destroyed windows don't count.
    int Count(int category);
    /// Notifies the target now, even if no count has changed.
    void Refresh(int category) { reaction(category, Count(category)); }
    void RefreshAll();
    void OnUpdate();

private:
    struct Category {
        std::vector<Ref<WindowBase>> users;
        int told = 0;
    };
    std::map<int, Category> categories;
    std::vector<int> order; // the categories in the order of their first use
    Reaction reaction;
};

// Each of these structs numbers what other windows can request of a main window, mostly that a part is hidden; category
// 0 hides the whole window. The methods of its Target do that: FieldMenuBar, UIGameMenu, UIGuildWindow and
// CharacterWindow derive from them beside WindowBase.

struct FieldMenuTemporarilyHideInfo {
    static constexpr int OpenFieldMenuBar = 1, ForceCloseFieldMenuBar = 2, SwitchHomeButton = 3,
                         HideFieldUIElements = 4;
    struct Target {
        virtual void OpenFieldMenuBar() = 0;
        virtual void CloseFieldMenuBar() = 0;
        virtual void SwitchHomeButton(bool isHomeButton) = 0;
        virtual void ShowFieldUIElements() = 0;
        virtual void HideFieldUIElements() = 0;
        virtual void RepositionChatTable() = 0;
        virtual void InitializeGameMenu() = 0; // called when the game menu has opened

    protected:
        ~Target() = default;
    };
};
struct GameMenuTemporarilyHideInfo {
    static constexpr int CloseState = 1, CloseCurrencyMenuDisplayStatus = 2, DisableCloseButton = 3;
    struct Target {
        virtual void SetCurrentMainWindowActive(bool active) = 0;
        virtual void SetShowState(bool show) = 0;
        virtual void SetCurrencyMenuDisplayStatus(bool show) = 0;
        virtual void SetCloseButtonActive(bool active) = 0;
        virtual void OnClickClose() = 0;
        virtual std::optional<WindowIndex> MainWindow() const = 0;

    protected:
        ~Target() = default;
    };
};
struct GuildWindowTemporarilyHideInfo {
    static constexpr int HideGuildCurrency = 1;
    struct Target {
        virtual void HideGuildCurrency(bool hide) = 0;

    protected:
        ~Target() = default;
    };
};
struct CharacterWindowTemporarilyHideInfo {
    static constexpr int HideFilterButton = 1, HideSortButton = 2;
    struct Target {
        virtual void SetFilterButtonActive(bool active) = 0;
        virtual void SetSortButtonActive(bool active) = 0;

    protected:
        ~Target() = default;
    };
};
/// The battle's main window can only be hidden as a whole.
struct TemporarilyHideBattleUIInfo {
    struct Target {
        virtual void Show() = 0;
        virtual void Hide() = 0;

    protected:
        ~Target() = default;
    };
};

} // namespace yondel
