/*
 * Declares the windows for asking, giving and receiving help. The request window rebuilds its two
 * lists and its points together, so they always describe the same feeds. It hands the points to
 * the thanking dialog as a plain number, so that dialog needs no access to the feeds. The result
 * window keeps one list for both groups and a handle to its running messages.
 */
#pragma once
#include "core/shared.h"
#include "social/friends/ui_support_cells.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/widget/carousel_list.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

struct FriendInfo;
struct GuildMemberInfo;

/// Guild members and friends who ask for help. One button helps all of them.
class UISupportWindow final : public FieldWindow {
public:
    enum class Tab { Guild, Friend };
    void OnCreate() override;
    void SetUp();
    void OnClickSupport();
    void Close() override;

private:
    void OnAppear() override;
    void Refresh();
    void UpdateCells(Tab tab);

    Field<Ref<UITable>> uiTable{"uiTable"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Template<UISupportCell>> supportCellPrefab{"supportCellPrefab"};
    Field<Ref<SceneObject>> noSupportRequest{"noSupportRequest"};
    Field<Ref<UIToggle>> guildTab{"guildTab"}, friendTab{"friendTab"};
    Field<Ref<UIButton>> supportButton{"supportButton"};
    Field<Ref<UINumberBadgeController>> guildBadgeCtrl{"guildBadgeCtrl"}, friendBadgeCtrl{"friendBadgeCtrl"};
    Field<Ref<UILabel>> guildPointGetNum{"guildPointGetNum"};
    Field<Ref<SceneObject>> EffectRoot{"EffectRoot"}; // where the effect of the help plays
    Field<int> EffectId{"EffectId", 60001401};
    Field<float> EffectScale{"EffectScale", 200};
    Handlers<&UISupportWindow::OnClickSupport> handlers;
    Tabs<Tab> tabs;
    CellList<UISupportCell> cells;
    // Each feed is stored with the person found for it in Refresh, so drawing the cells needs no
    // second lookup.
    template <class Person> using Requests = std::vector<std::pair<std::shared_ptr<FeedSupportInfo>, Shared<Person>>>;
    Requests<GuildMemberInfo> guildSupportFeeds;
    Requests<FriendInfo> friendSupportFeeds;
    std::uint32_t guildPoint = 0; // the guild points for helping everybody who asks
};

/// Thanks the player for helping.
class UISupportSendDialog final : public FieldWindow {
public:
    void SetUp(std::uint32_t pointGetNum);
    void OnClickOk() { Close(); }

private:
    Field<Ref<UILabel>> guildPointGetNum{"guildPointGetNum"};
    Handlers<&UISupportSendDialog::OnClickOk> handlers;
};

/// Lists who has helped the player since the last time, and how much time that has saved.
class UISupportResultWindow final : public FieldWindow {
public:
    // Compared as numbers with GroupType in the records, so renumbering these would leave entries
    // out of their tab.
    enum class Group { Friend = 1, Guild = 2 };
    void OnCreate() override;
    void SetUp(const std::vector<support_history_struct>& supportHistoryData);
    void Close() override;

private:
    void OnDisappear() override;
    // Gives at most one message for each kind of help, summed over both groups.
    static std::vector<std::string> ShortenedTimeMessages(const std::vector<SupportResultInfo>& infos);
    // Takes the messages by value because the routine outlives the call that starts it. A
    // reference to the caller's temporary list would dangle after the first wait.
    static Routine PlayShortenedTimeMessage(std::vector<std::string> messages);

    Field<Ref<CarouselTableView>> uiTable{"uiTable"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Template<UISupportResultCell>> supportResultCellPrefab{"supportResultCellPrefab"};
    Field<Ref<UIToggle>> guildTab{"guildTab"}, friendTab{"friendTab"};
    Tabs<Group> tabs;
    CarouselList<UISupportResultCell, SupportResultInfo> cells;
    // The entries of both groups. The tabs show filtered copies, so switching tabs loses nothing.
    std::vector<SupportResultInfo> infos;
    // Kept so that SetUp and OnDisappear can stop the messages.
    Running playCoroutine;
};

} // namespace yondel
