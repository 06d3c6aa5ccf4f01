#pragma once
#include "modes/shared/ranking_row.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"

namespace yondel {

/// How a mode writes its rows. The texts must last: they are keys and patterns in the source.
struct RankingStyle {
    std::string_view rankKey;
    /// For a row without a rank; without these it is written like any other.
    std::string_view noRankKey{}, noScoreKey{};
    std::string_view score = "{0:#,0}"; // empty: scores are not told
    bool marksOwn = true;
    std::uint64_t pointItemCode = 0; // in which the scores are counted; its icon stands beside them
    bool marksGuildMates = false;    // by the GuildId of their rows
    bool honoursFirst = false;       // the first three ranks have colours of their own
};

/// Shows a player's row or a guild's.
class RankingCell : public YondelBehaviour {
public:
    void Set(const RankingRow& row, const RankingStyle& style);
    std::function<void()> onClick;
    void OnClickRow() { SafeInvoke(onClick); }

private:
    Handlers<&RankingCell::OnClickRow> handlers;
    Field<Ref<UISprite>> memberClassIcon{"memberClassIcon"};
    Field<Ref<UILabel>> memberClassLabel{"memberClassLabel"};
    Field<Ref<UILabel>> rankLabel{"rankLabel"}, nameLabel{"nameLabel"}, guildLabel{"guildLabel"},
        pointLabel{"pointLabel"}, detailLabel{"detailLabel"};
    Field<Ref<UIIcon>> guildFlagIcon{"guildFlagIcon"}, pointIcon{"pointIcon"};
    Field<Ref<SceneObject>> ownMark{"ownMark"};
};

/// A ranking of any length, with the player's own row below it. A window names it in its layout, and has it
///     ranking->Show(rows, {.rankKey = "DIC_TOWERMENU_RANKING_FORMAT"});
class RankingList : public YondelBehaviour {
public:
    void Show(RankingRows rows, const RankingStyle& style);
    /// While an answer is awaited: no rows, and no word that there are none.
    void Clear();
    /// The first of the rows; without any, the player as one who has no rank.
    void ShowOwn(const RankingRows& own, const RankingStyle& style);
    /// As it is at first.
    void HideOwn();
    /// Brings a row to the middle, by its place in the list.
    void ScrollTo(int index);
    Event<const RankingRow&> OnTapRow;

private:
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<RankingCell>> cellTemplate{"cellTemplate"};
    Field<Ref<SceneObject>> noDataSymbol{"noDataSymbol"};
    Field<Ref<RankingCell>> ownRankCell{"ownRankCell"};
    CarouselList<RankingCell, RankingRow> cells;
};

/// For a window that tells the player's rank in a place of its own: no room is kept for his row, so don't `ShowOwn`.
class BareRankingList : public RankingList {};

/// A name that a player has chosen: on one line, and without markup.
void ShowPlayersName(const Ref<UILabel>& label, std::string_view name);
/// The same where a player may have no guild: then his own name has the room.
void ShowGuildsName(const Ref<UILabel>& label, std::string_view name);

} // namespace yondel
