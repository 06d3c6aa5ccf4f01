/*
 * Declares a popup menu whose entries come from two sources. The entries listed in others_menu.def
 * become values of `Entry` and handlers that all end in `Go`, while the remaining ones have a
 * click method each, registered in `handlers`. Both kinds share `Arrive`, which completes the
 * opening of a window. The fields hold the widgets that are shown, hidden or greyed out as the
 * state of the game demands.
 */
#pragma once
#include "ui/forward.h"
#include "ui/window/field_window.h"

#include "engine/color.h"
#include "engine/event.h"

namespace yondel {

/// The menu for everything that has no place in another menu. Most entries open a window.
class UIOthersPopupMenuWindow final : public FieldWindow {
public:
    /// Raised once, with the next window that an entry with the behaviour `Tells` opens.
    Event<WindowBase&> OnWindowTransition;
    // Also resets the inner pages, unlike a plain Close().
    void OnClickClose() override;
    void OnStart() override;

private:
    void OnAppear() override;
    void OnDisappear() override;
    /// The widgets of one menu entry.
    struct PopupMenuButton : Record {
        // May be null; `SetActive` then only changes the colours
        Field<Ref<UIButton>> button{"button"};
        Field<std::vector<Ref<UISprite>>> sprites{"sprites"};
        Field<std::vector<Ref<UILabel>>> labels{"labels"};
        void SetActive(bool isEnabled, const Color& spriteColor, const Color& labelColor) const;
    };
    // The values count up from 0 in the order of the list and serve as indexes into the table of
    // windows, which is expanded from the same list.
    enum class Entry {
#define ENTRY(name, ...) name,
#include "social/others/others_menu.def"
#undef ENTRY
    };
    void Go(Entry entry);
    // Turns an entry into a method without parameters, as `Handler` takes the method as a template
    // argument.
    template <Entry entry> void GoTo() { Go(entry); }
    // `how` is a set of the `How` flags from the source file; without `setUp` that step is
    // skipped.
    void Arrive(WindowBase& opened, unsigned how, void (*setUp)(WindowBase&) = nullptr);

    void UpdateMenuButton();
    // Exactly one of the main page and the details page is active after this.
    void ShowPage(bool isMain);
    // Null closes the inner menu.
    void ShowPopup(const Ref<SceneObject>& set);
    void OnClickDetails() { ShowPage(false); }
    void OnClickDetailsBack() { ShowPage(true); }
    void OnClickWeb() { ShowPopup(popWebSetObject); }
    void OnClickFish() { ShowPopup(popFishSetObject); }
    void OnClickPopClose() { ShowPopup(nullptr); }
    // Acts on the innermost open part: the inner menu if there is one, else the whole menu.
    void OnBackKey();
    void OnClickProfile();
    void OnClickWebHelp();
    void OnClickEvent();
    void OnClickNews();
    void OnClickYoutube();
    void OnClickInheritance();
    void OnClickWarMenu();
    void OnClickMailForm();
    void OnClickAchievement();
    void OnClickGameCenter() {} // this service doesn't exist on the client's platform
    void OnClickPublicSite();
    void OnClickPublicCommunicationSite();
    void OnClickEsc();
    void OnClickGoToTitle();
    void OnClickDownLoadData();
    void OnClickEventBonus();
    void OnClickNotImplimented();

    Field<Ref<SceneObject>> debugRootObject{"debugRootObject"}, mainRootObject{"mainRootObject"},
        subRootObject{"subRootObject"}, popRootObject{"popRootObject"}, popWebSetObject{"popWebSetObject"},
        popFishSetObject{"popFishSetObject"};
    Field<std::vector<Ref<SceneObject>>> androidObjects{"androidObjects"}, iosObjects{"iosObjects"};
    // Greyed out in `OnStart` in every mode
    Field<std::vector<PopupMenuButton>> defaultDisableButtons{"defaultDisableButtons"};
    // This list and the next two are greyed out together in an instance dungeon or in war mode
    Field<std::vector<Ref<UIButton>>> instanceDungeonDisableButton{"instanceDungeonDisableButton"};
    Field<std::vector<Ref<UISprite>>> instanceDungeonDisableSprite{"instanceDungeonDisableSprite"};
    Field<std::vector<Ref<UILabel>>> instanceDungeonDisableLabel{"instanceDungeonDisableLabel"};
    // The party widgets may each be null; `UpdateMenuButton` skips those
    Field<Ref<UIButton>> partyButton{"partyButton"};
    Field<Ref<UISprite>> partySprite{"partySprite"};
    Field<Ref<UILabel>> partyLabel{"partyLabel"};
    Field<Color> disabledButtonColor{"disabledButtonColor"}, disabledLabelColor{"disabledLabelColor"};
    Field<Ref<UINotificationBadgeController>> badgeController{"badgeController"};

    using This = UIOthersPopupMenuWindow;
// For an entry `Foo` this declares `toFoo`, which is registered as "OnClickFoo" and runs
// GoTo<Entry::Foo>(). A new line in the list therefore needs no method here.
#define ENTRY(name, ...) Handler<&This::GoTo<Entry::name>> to##name{"OnClick" #name};
#include "social/others/others_menu.def"
#undef ENTRY
    // Click methods that aren't generated from the list have to be added here by hand.
    Handlers<&This::OnClickDetails, &This::OnClickDetailsBack, &This::OnClickWeb, &This::OnClickFish,
        &This::OnClickPopClose, &This::OnClickProfile, &This::OnClickWebHelp, &This::OnClickEvent, &This::OnClickNews,
        &This::OnClickYoutube, &This::OnClickInheritance, &This::OnClickWarMenu, &This::OnClickMailForm,
        &This::OnClickAchievement, &This::OnClickGameCenter, &This::OnClickPublicSite,
        &This::OnClickPublicCommunicationSite, &This::OnClickEsc, &This::OnClickGoToTitle, &This::OnClickDownLoadData,
        &This::OnClickEventBonus, &This::OnClickNotImplimented>
        handlers;
    BackKey<&This::OnBackKey> backKey;
};

} // namespace yondel
