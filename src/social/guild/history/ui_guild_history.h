#pragma once
#include "protocol/social_forward.h"
#include "social/guild/guild_model.h"
#include "ui/ui_view.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIGuildEffectContribute;
class UIGuildHistoryCell;

/// The guild's log, or the enigma's board. The newest entries are at the bottom; older ones appear as the player
/// scrolls up.
class UIGuildHistory : public UIView {
public:
    UIGuildHistory(); // defined where its cells' classes are complete
    enum class ListType { all, comment, notify };
    /// The groups of entries that the player can filter. Comments are always shown.
    enum class FilterType { none, history, duel, item, enigma };
    /// None for comments, and for entries that are never shown.
    static FilterType GroupOf(const GuildHistoryInfo& entry);

    /// Setup and SetupEnigma request the entries from the server.
    void Setup(ListType listType);
    void SetupEnigma();
    bool IsEnigmaComment() const { return isEnigmaComment; }
    /// The place where the player is about to give an item, and where the earned points will appear.
    void SetEffectInfo(const Transform& place) { effectPosition = place.Position(); }

    /// Raised when the list was rebuilt: the model then knows when the player may ask for an item again.
    Event<> OnSetItemRequestWait;
    /// Tells whether there are unseen comments, and whether there are unseen other entries.
    Event<bool, bool> OnUnread;

    void OnClickFilter(int filterType);
    void OnClickCommentCreate();
    void OnUpdate() override;

private:
    void OnAppear() override;
    void Request() const;
    void OnPresentResult(const A2C_guild_response_item_assign& reply);
    void SetHistoryInfo();
    void MarkAsSeen();
    GuildModel::Histories ShownEntries() const;
    void ShowPages(GuildModel::Histories entries);
    void ShowFilter();

    Field<Ref<CarouselTableView>> uiTable{"uiTable"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Template<UIGuildHistoryCell>> baseUIGuildHistoryCell{"baseUIGuildHistoryCell"};
    Field<Ref<SceneObject>> filterButtons{"filterButtons"}, commentButton{"commentButton"}, emptyLabel{"emptyLabel"};
    Field<std::vector<Ref<SceneObject>>> filterMarks{"filterMarks"}; // indexed by FilterType
    Field<Ref<SceneObject>> effectSetRoot{"effectSetRoot"};
    Field<Template<UIGuildEffectContribute>> uiGuildEffectContribute{"uiGuildEffectContribute"};
    Handlers<&UIGuildHistory::OnClickFilter, &UIGuildHistory::OnClickCommentCreate> handlers;

    CarouselList<UIGuildHistoryCell, Shared<GuildHistoryInfo>> cells;
    ListType currentListType = ListType::all;
    bool isEnigmaComment = false;
    std::size_t pageCount = 1;
    bool isAddDraw = false; // there are older entries that aren't shown yet
    float sinceShown = 0;   // seconds since the list was last rebuilt
    // points for the item just given, shown when the list is next rebuilt
    std::optional<std::uint32_t> earnedContribution;
    std::optional<Vec3> effectPosition;
};

/// Writes a new comment, or edits an existing one.
class UIGuildHistoryCommentDialog final : public FieldWindow {
public:
    void SetUp(bool forEnigma, const Shared<GuildHistoryInfo>& rewritten);
    void OnClickConfirm();

private:
    Field<Ref<UIInput>> commentInput{"commentInput"};
    Handlers<&UIGuildHistoryCommentDialog::OnClickConfirm> handlers;
    Shared<GuildHistoryInfo> historyInfo;
    bool isEnigmaComment = false;
};

} // namespace yondel
