#include "story/register.h"

#include "story/book_shelf_movie_clip_cell.h"
#include "story/movie/ui_movie_player.h"
#include "story/quests/register.h"

namespace yondel {

void RegisterStoryComponents()
{
    RegisterMoviePlayers();
    RegisterQuestWindows();
    RegisterComponent<UIBookShelfMovieClipCell>();
}

} // namespace yondel
