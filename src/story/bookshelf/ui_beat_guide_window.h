#pragma once
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIHonorCell;

/// The fields of a cell or window that names a monster to defeat and the title for doing so.
class BeatGuideHeading {
protected:
    BeatGuideHeading();
    void ShowHeading(std::uint32_t achievement);

    std::uint32_t code = 0;
    Row<TitleTableData> titleData; // none if the reward isn't a title

private:
    Field<Ref<UILabel>> beatGuideInfo{"beatGuideInfo"};
    Field<Ref<UIItemDataIcon>> mobIcon{"mobIcon"};
    Field<Ref<UIHonorCell>> rewardHonor{"rewardHonor"};
};

class UIBeatGuideScrollViewItem : public YondelBehaviour, private BeatGuideHeading {
public:
    UIBeatGuideScrollViewItem(); // defined where the classes of its widgets are complete
    void Initialize(std::uint32_t achievement);
    void OnClickDetail() const;

private:
    Field<Ref<SceneObject>> disableFilter{"disableFilter"};
    Field<Ref<UINotificationBadgeController>> notificationBadgeController{"notificationBadgeController"};
    Handlers<&UIBeatGuideScrollViewItem::OnClickDetail> handlers;
};

/// Lists which monsters the player has defeated.
class UIBeatGuideWindow final : public FieldWindow {
public:
    UIBeatGuideWindow(); // defined where the classes of its widgets are complete
    void Setup();

private:
    void OnAppear() override;

    Field<Ref<CarouselTableView>> uiTable{"uiTable"};
    Field<Template<UIBeatGuideScrollViewItem>> scrollViewItemTemplate{"scrollViewItemTemplate"};
    CarouselList<UIBeatGuideScrollViewItem, std::uint32_t> items;
};

/// The details of one monster. An unclaimed reward is fetched when the window opens; after that the title can be worn.
class UIBeatGuideDetailWindow final : public FieldWindow, private BeatGuideHeading {
public:
    UIBeatGuideDetailWindow(); // defined where the classes of its widgets are complete
    void Setup(std::uint32_t achievement);
    void OnClickSetHonor();

private:
    void OnAppear() override;
    void OnDisappear() override { effect.Release(); }
    void UpdateSetHonorButtonState();

    Field<Ref<UILabel>> achievementDescriptionLabel{"achievementDescriptionLabel"},
        titleDescriptionLabel{"titleDescriptionLabel"};
    Field<Ref<UIButton>> setTitleButton{"setTitleButton"};
    Handlers<&UIBeatGuideDetailWindow::OnClickSetHonor> handlers;

    EffectHandle effect;
};

} // namespace yondel
