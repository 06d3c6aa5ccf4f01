#pragma once
#include "core/common.h"
#include "core/shared.h"
#include "core/yondel_behaviour.h"
#include "modes/shared/countdown_label.h"
#include "ui/forward.h"

namespace yondel {

struct GuildHistoryInfo;
class UIGuildHistory;
class UIGuildHistoryReplayCell;
class UIGuildHistoryShareReplayCell;

/// An entry with its author, its time and a text.
class GuildHistoryView : public YondelBehaviour {
protected:
    void ShowEntry(const Shared<GuildHistoryInfo>& info, std::string text);

    Shared<GuildHistoryInfo> guildHistoryInfo;
    Field<Ref<UIItemDataIcon>> memberIcon{"memberIcon"};
    Field<Ref<UILabel>> timeLabel{"timeLabel"};

private:
    Field<Ref<UISprite>> memberRankIcon{"memberRankIcon"};
    Field<Ref<UILabel>> memberRankLabel{"memberRankLabel"}, memberNameLabel{"memberNameLabel"},
        commentLabel{"commentLabel"};
};

class UIGuildHistoryCommentCell : public GuildHistoryView {
public:
    void SetUp(const Shared<GuildHistoryInfo>& info, bool isOfEnigma);
    void OnClickDelete();

private:
    Field<Ref<SceneObject>> deleteButton{"deleteButton"};
    Handlers<&UIGuildHistoryCommentCell::OnClickDelete> handlers;
    bool isEnigmaComment = false;
};

/// An event in the guild, a call for a duel, or a request for items.
class UIGuildHistoryNotifyCell : public GuildHistoryView {
public:
    void SetUp(UIGuildHistory& list, const Shared<GuildHistoryInfo>& info);
    void OnClickGuildColosseum();
    void OnClickItemOrder();
    void OnUpdate() override { timeLeft.Update(); }

private:
    void ShowItemRequest();
    void EndItemRequest();

    Field<Ref<SceneObject>> memberLeaveIcon{"memberLeaveIcon"}, expulsionIcon{"expulsionIcon"},
        itemPresentRoot{"itemPresentRoot"};
    Field<std::vector<Ref<SceneObject>>> filterIcons{
        "filterIcons"}; // one for each UIGuildHistory::FilterType, without `none`
    Field<Ref<UILabel>> presentTimeLabel{"presentTimeLabel"}, haveItemNumLabel{"haveItemNumLabel"};
    Field<Ref<UIButton>> itemPresentButton{"itemPresentButton"}, colosseumButton{"colosseumButton"};
    Handlers<&UIGuildHistoryNotifyCell::OnClickGuildColosseum, &UIGuildHistoryNotifyCell::OnClickItemOrder> handlers;
    Ref<UIGuildHistory> uiGuildHistory;
    CountdownLabel timeLeft;
};

class UIGuildHistoryLevelUpCell : public GuildHistoryView {
public:
    void SetUp(const Shared<GuildHistoryInfo>& info);

private:
    Field<Ref<UILabel>> privilegeLabel{"privilegeLabel"}, percentLabel{"percentLabel"};
};

/// A row of the log's table. The view for its entry also covers the empty rows that follow.
class UIGuildHistoryCell : public YondelBehaviour {
public:
    UIGuildHistoryCell(); // defined where its views' classes are complete
    /// Without an entry, the row stays empty.
    void SetUp(UIGuildHistory& list, const Shared<GuildHistoryInfo>& info);

private:
    Field<Ref<UIGuildHistoryCommentCell>> commentCell{"uiGuildHistoryCommentCell"};
    Field<Ref<UIGuildHistoryNotifyCell>> notifyCell{"uiGuildHistoryNotifyCell"};
    Field<Ref<UIGuildHistoryLevelUpCell>> levelUpCell{"uiGuildHistoryLevelUpCell"};
    Field<Ref<UIGuildHistoryReplayCell>> replayCell{"uiGuildHistoryReplayCell"};
    Field<Ref<UIGuildHistoryShareReplayCell>> shareReplayCell{"uiGuildHistoryShareReplayCell"};
    Field<Ref<SceneObject>> addDrawCell{"addDrawCell"};
};

} // namespace yondel
