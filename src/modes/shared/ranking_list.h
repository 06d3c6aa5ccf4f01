#pragma once
#include "modes/shared/ranking_row.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"

namespace yondel {

/// How a mode displays its ranking rows. The texts aren't copied: use string literals.
struct RankingStyle {
    std::string_view rankKey;
    /// Texts for a row without a rank. If empty, the row is written like any other.
    std::string_view noRankKey{}, noScoreKey{};
    std::string_view score = "{0:#,0}"; // empty: scores are hidden
    bool marksOwn = true;
    std::uint64_t pointItemCode = 0; // the item that the score counts, if any; its icon stands beside the score
    bool marksGuildMates = false;    // rows with the player's GuildId
    bool honoursFirst = false;       // the first three ranks have colours of their own
};

/// Shows the row of a player or of a guild.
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

/// A ranking of any length, with the player's own row below it. A window declares it in its layout and fills it:
///     ranking->Show(rows, {.rankKey = "DIC_TOWERMENU_RANKING_FORMAT"});
class RankingList : public YondelBehaviour {
public:
    void Show(RankingRows rows, const RankingStyle& style);
    /// Call while waiting for a reply: removes the rows without saying that there are none.
    void Clear();
    /// Shows the first of the rows; if there is none, the player without a rank.
    void ShowOwn(const RankingRows& own, const RankingStyle& style);
    /// The player's own row is hidden until ShowOwn is called.
    void HideOwn();
    /// Scrolls the row with this index to the middle.
    void ScrollTo(int index);
    Event<const RankingRow&> OnTapRow;

private:
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<RankingCell>> cellTemplate{"cellTemplate"};
    Field<Ref<SceneObject>> noDataSymbol{"noDataSymbol"};
    Field<Ref<RankingCell>> ownRankCell{"ownRankCell"};
    CarouselList<RankingCell, RankingRow> cells;
};

/// For a window that shows the player's rank elsewhere: has no room for the player's own row, so don't call `ShowOwn`.
class BareRankingList : public RankingList {};

/// Shows a name chosen by a player on one line, without markup.
void ShowPlayersName(const Ref<UILabel>& label, std::string_view name);
/// Shows the name of a guild on one line, without markup. An empty name hides the label, which leaves its room to the
/// player's name.
void ShowGuildsName(const Ref<UILabel>& label, std::string_view name);

} // namespace yondel
