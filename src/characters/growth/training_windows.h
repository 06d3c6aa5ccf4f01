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

/// The player chooses for how many hours a character trains, and sees what that will bring.
class TrainingPlanWindow : public FieldWindow {
public:
    using Character = Shared<CharacterInventoryInfo>;
    void AddTrainingHour() { SetTrainingHour(trainingHour + 1); }
    void SubtractTrainingHour() { SetTrainingHour(trainingHour - 1); }
    std::uint32_t MaxHour() const;
    /// Within what the facility allows.
    std::uint32_t MinTimeToReachMaxLevel() const;

protected:
    /// None is one that no longer stands on the yondel.
    void SetFacility(std::uint32_t serial, Row<YondelFacilityData> data);
    /// For as long as is of use.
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

/// Who is to train at a facility that is free.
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

/// The same character goes straight back.
class UITrainingContinueWindow : public TrainingPlanWindow {
public:
    void Setup(std::uint32_t facilitySerial, const Character& trainee);
    void OnClickContinue();
    std::function<void()> OnClickContinueEnded;

private:
    Field<Ref<UIButton>> trainingButton{"trainingButton"};
    Handler<&UITrainingContinueWindow::OnClickContinue> clickContinue;
};

/// What a training has brought.
class UITrainingResultDialog : public FieldWindow {
public:
    /// The character has the experience already.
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
