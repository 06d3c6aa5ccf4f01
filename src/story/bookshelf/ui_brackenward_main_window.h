#pragma once
#include "story/bookshelf/ui_book_shelf_common_cell.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// An episode of Brackenward's diary. A tap plays it and then fetches its reward.
class UIBrackenwardDairyCell final : public UIBookShelfCommonCell {
public:
    UIBrackenwardDairyCell(); // defined where the classes of its widgets are complete
    void SetupData(const AdvancedBookshelfData& entry) override;

private:
    void OpenEntry() override;

    Field<Ref<UILabel>> descriptionLabel{"descriptionLabel"};
};

/// The menu of the Brackenward chronicle: its diary, its pictures, and web pages about it (comics, radio, videos).
class UIBrackenwardMainWindow final : public FieldWindow {
public:
    UIBrackenwardMainWindow(); // defined where the classes of its widgets are complete
    void OnClickDiary() { ShowDiary(true); }
    void OnClickGallery();
    void OnClickRadio();
    void OnClickIntroduction();
    void OnClickWalkthrough();
    void OnClickComic();
    void OnClickOfficalSite();
    void OnClickVedio();
    void OnClickNicoNico();
    /// Leads from the diary back to the menu.
    void OnClickClose() override;

private:
    using Self = UIBrackenwardMainWindow;

    void OnAppear() override;
    void ShowDiary(bool isShown);
    void UpdateNewBadges();

    Field<std::string> NicoNicoLink{"NicoNicoLink"}, VedioLink{"VedioLink"};
    Field<Ref<SceneObject>> topMenuRoot{"topMenuRoot"}, partDairy{"partDairy"};
    Field<Ref<SceneObject>> gallaryButtonNewBadge{"gallaryButtonNewBadge"}, diaryButtonNewBadge{"diaryButtonNewBadge"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<UIBrackenwardDairyCell>> cellTemplate{"cellTemplate"};
    Handlers<&Self::OnClickDiary, &Self::OnClickGallery, &Self::OnClickRadio, &Self::OnClickIntroduction,
        &Self::OnClickWalkthrough, &Self::OnClickComic, &Self::OnClickOfficalSite, &Self::OnClickVedio,
        &Self::OnClickNicoNico>
        handlers;

    CarouselList<UIBrackenwardDairyCell, AdvancedBookshelfData> episodes;
};

} // namespace yondel
