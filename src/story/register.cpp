#include "story/register.h"

#include "story/book_shelf_movie_clip_cell.h"
#include "story/movie/ui_movie_player.h"
#include "story/quests/register.h"
#include "story/ui_drama.h"

namespace yondel {

void RegisterStoryComponents()
{
    RegisterDrama();
    RegisterMoviePlayers();
    RegisterQuestWindows();
    RegisterComponent<UIBookShelfMovieClipCell>();
}

} // namespace yondel
