#pragma once
#include "core/shared.h"
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterInventoryInfo;
class CharacterSortButton;
class UICharacterCellLarge;
class UIStatChanges;

/// Lets the player choose the hours of a training, and shows the level that it leads to.
class TrainingPlanWindow : public FieldWindow {
public:
    using Character = Shared<CharacterInventoryInfo>;
    void AddTrainingHour() { SetTrainingHour(trainingHour + 1); }
    void SubtractTrainingHour() { SetTrainingHour(trainingHour - 1); }
    std::uint32_t MaxHour() const;
    /// The hours that the character needs for its maximum level, limited by the facility.
    std::uint32_t MinTimeToReachMaxLevel() const;

protected:
    /// `data` is none for a facility that the player no longer has.
    void SetFacility(std::uint32_t serial, Row<YondelFacilityData> data);
    /// Preselects the hours that the character needs for its maximum level.
    void Plan(const Character& trainee);
    void SendTraining();

    Character character;

private:
    void SetTrainingHour(std::uint32_t hours);

    Field<Ref<UILabel>> titleLabel{"titleLabel"}, beforeLevelLabel{"beforeLevelLabel"},
        afterLevelLabel{"afterLevelLabel"}, beforeMaxLevelLabel{"beforeMaxLevelLabel"},
        afterMaxLevelLabel{"afterMaxLevelLabel"}, trainingHourLabel{"trainingHourLabel"};
    Field<Ref<UIProgressBar>> expProgressBar{"expProgressBar"};
    Handlers<&TrainingPlanWindow::AddTrainingHour, &TrainingPlanWindow::SubtractTrainingHour> handlers;
    std::uint32_t facilitySerial = 0, trainingHour = 1;
    Row<YondelFacilityData> facilityData;
};

/// Lets the player choose a character for a free training facility.
class UITrainingSelectCharacterWindow : public TrainingPlanWindow {
public:
    void SetUp(std::uint32_t facilitySerial, Row<YondelFacilityData> facilityData);
    void OnClickConfirm();
    void OnClickOpenFilterWindow();
    void OnCreate() override;

private:
    void OnAppear() override;
    void ResetTable();
    void RefreshTableCell(UICharacterCellLarge& cell, const Character& listed);
    void Select(const Character& trainee);

    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<UICharacterCellLarge>> cellBase{"cellBase"};
    Field<Ref<UILabel>> inventoryCountLabel{"inventoryCountLabel"};
    Field<Ref<UIButton>> trainingConfirmButton{"trainingConfirmButton"};
    Field<Ref<CharacterSortButton>> sortButton{"sortButton"};
    Field<Ref<UIFilterButton>> filterButton{"filterButton"};
    Handlers<&UITrainingSelectCharacterWindow::OnClickConfirm,
        &UITrainingSelectCharacterWindow::OnClickOpenFilterWindow>
        ownHandlers;
    CarouselList<UICharacterCellLarge, Character> cells;
};

/// Sends the same character to train again.
class UITrainingContinueWindow : public TrainingPlanWindow {
public:
    void Setup(std::uint32_t facilitySerial, const Character& trainee);
    void OnClickContinue();
    std::function<void()> OnClickContinueEnded;

private:
    Field<Ref<UIButton>> trainingButton{"trainingButton"};
    Handler<&UITrainingContinueWindow::OnClickContinue> clickContinue;
};

/// Shows the result of a training.
class UITrainingResultDialog : public FieldWindow {
public:
    /// `trainee` already has the gained experience.
    void SetUp(const Shared<CharacterInventoryInfo>& trainee, std::uint32_t gainedExp, std::uint32_t newFacilitySerial);
    void OnClickContinue();

private:
    void OnDisappear() override { effect.Release(); }
    void PlayLevelUpEffect();

    Field<Ref<UICharacterCellLarge>> characterCell{"characterCell"};
    Field<Ref<UILabel>> beforeLevelLabel{"beforeLevelLabel"}, afterLevelLabel{"afterLevelLabel"},
        beforeMaxLevelLabel{"beforeMaxLevelLabel"}, afterMaxLevelLabel{"afterMaxLevelLabel"}, nameLabel{"nameLabel"};
    Field<Ref<UIProgressBar>> expBar{"expBar"};
    Field<Ref<UIStatChanges>> statChanges{"statChanges"};
    Field<Ref<UIButton>> continueButton{"continueButton"};
    Handler<&UITrainingResultDialog::OnClickContinue> clickContinue;
    Shared<CharacterInventoryInfo> character;
    std::uint32_t facilitySerial = 0;
    EffectHandle effect;
};

} // namespace yondel
