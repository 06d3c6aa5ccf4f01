#pragma once
#include "items/filters/filter.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"
#include <set>

namespace yondel {

struct PresentInfo;

/// Which presents the box lists.
struct FilterContitions : FilterOf<FilterContitions> {
    /// Either all values, or those that the player has picked, which may be none.
    struct Choice {
        bool isAll = true;
        std::set<int> picked;

        bool Passes(int value) const { return isAll || picked.contains(value); }
        /// The value 0 selects everything, or nothing if everything was selected.
        void Toggle(int value);
        bool operator==(const Choice&) const = default;
    };
    Choice EquipmentRaces, Rarity;
    bool IsAllOther = true; // everything that isn't equipment

    bool Passes(const PresentInfo& present) const;
    bool operator==(const FilterContitions&) const = default;
};

/// Edits a copy of the present box's filter.
class UIPresentBoxFilterWindow : public FieldWindow {
public:
    /// `onConfirmed` is called only if the player confirms the choice.
    void SetUp(const FilterContitions& filter, std::function<void(const FilterContitions&)> onConfirmed);

    // The argument is the button's index. The first button selects everything, or nothing.
    void OnClickRaceButton(int place);
    void OnClickRarityButton(int place);
    void OnClickOtherButton();
    void OnClickReset();
    void OnClickOk();
    void OnClickCancel();
    void OnClickClose() override { OnClickCancel(); }

private:
    void Refresh();

    Field<std::vector<Ref<UIButton>>> raceButtons{"raceButtons"}, rarityButtons{"rarityButtons"};
    Field<Ref<UIButton>> otherButton{"otherButton"};
    using Self = UIPresentBoxFilterWindow;
    Handlers<&Self::OnClickRaceButton, &Self::OnClickRarityButton, &Self::OnClickOtherButton, &Self::OnClickReset,
        &Self::OnClickOk, &Self::OnClickCancel>
        handlers;
    FilterContitions prevFilterContitions, edited;
    std::function<void(const FilterContitions&)> confirm;
};

} // namespace yondel
