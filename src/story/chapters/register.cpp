/*
 * Ties each window index of the stories and the bookshelf to the classes that its window is built
 * from. Every call names the window's own class first and then the cells and parts shown in it, so
 * a new cell class belongs in the list of its window.
 */
#include "story/chapters/register.h"

#include "resources/resources_manager.h"
#include "story/bookshelf/book_shelf_movie_clip_cell.h"
#include "story/bookshelf/bookshelf_grid.h"
#include "story/bookshelf/brackenward_gallery.h"
#include "story/bookshelf/ui_beat_guide_window.h"
#include "story/bookshelf/ui_book_shelf_detail_window.h"
#include "story/bookshelf/ui_book_shelf_main_window.h"
#include "story/bookshelf/ui_brackenward_main_window.h"
#include "story/chapters/cross_stories.h"
#include "story/chapters/story_lists.h"
#include "story/chapters/ui_main_story_content.h"
#include "story/chapters/ui_story_log_window.h"
#include "story/chapters/ui_story_start_end_window.h"
#include "story/chapters/ui_story_window.h"
#include "ui/widgets.h"

namespace yondel {

void RegisterStoryWindows()
{
    using enum WindowIndex;
    // The cross story classes are listed here because the hero and series lists are a tab of the
    // story window, not a window of their own.
    RegisterFor<UIStoryWindow, UIMainStoryContent, UIMainStoryCell, StoryChest, StoryRewardStrip, UIStoryConditionIcon,
        UICrossStory, UICrossStorySeries, UICharacterCrossStoryCell>(StoryWindow);
    // StoryDetails is also a part of UICrossStoryDetailWindow, but is listed just once, here.
    RegisterFor<UIStoryLogWindow, StoryDetails, UIStoryCondition>(StoryLogWindow);
    RegisterFor<UIStoryConditionWindow, UIStoryConditionCell>(StoryConditionWindow);
    RegisterFor<UIStoryRestrictionDetailWindow, UIStoryRestriction>(StoryRestrictionDetailWindow);
    RegisterFor<UIStoryStartEndWindow>(StoryStartEndWindow);
    RegisterFor<UICrossStoryDetailWindow>(CrossStoryDetailWindow);

    RegisterFor<UIBookShelfMainWindow, BookshelfGrid, BookshelfHeading, UIBookShelfTimeCell, UIBookShelfCommonCell,
        BookshelfTallCell, UIBookShelfMovieClipCell>(BookShelfMainWindow);
    RegisterFor<UIBookShelfDetailWindow>(BookShelfDetailWindow);
    RegisterFor<UIBeatGuideWindow, UIBeatGuideScrollViewItem>(BeatGuideWindow);
    RegisterFor<UIBeatGuideDetailWindow>(BeatGuideDetailWindow);
    // The diary cell derives from UIBookShelfCommonCell, which is listed with the main bookshelf
    // window, but needs its own entry because this window's cell template uses the derived class.
    RegisterFor<UIBrackenwardMainWindow, UIBrackenwardDairyCell>(BrackenwardMainWindow);
    RegisterFor<UIBrackenwardGalleryWindow, UIBrackenwardGalleryCell>(BrackenwardGalleryWindow);
    RegisterFor<UIBrackenwardGalleryDetailWindow>(BrackenwardGalleryDetailWindow);
}

} // namespace yondel
