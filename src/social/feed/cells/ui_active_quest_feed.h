#pragma once
#include "field/effects/effect_handle.h"
#include "social/feed/cells/ui_active_feed.h"
#include "story/quests/quest_info.h"

namespace yondel {

/// A cell that stands for a kind of quests, with a badge for those of them whose reward waits.
class QuestKindFeed : public UIActiveFeed {
protected:
    void OnAppear() override;
    void ShowKind(QuestCategory category);

private:
    void UpdateBadge();

    Field<Ref<UINumberBadgeController>> badgeCtrl{"badgeCtrl"};
    QuestCategories counted;
};

/// The player tracks no quest of this kind. A tap lists those that he could.
class UIActiveFeedQuestEmpty final : public QuestKindFeed {
public:
    void Set(enum_feed_type::type type);
    void OnClickQuestOpen();
    void OnClickBackGround() override { OnClickQuestOpen(); }

private:
    enum_feed_type::type feedType{};
};

/// A tracked quest, its progress, and a button that leads to it. That shines while the player walks there by himself.
class UIActiveQuestFeed final : public QuestKindFeed {
public:
    void Setup(const Shared<FeedBaseInfo>& feedBaseInfo) override;
    const QuestInfo& Quest() const { return *quest; }
    std::uint32_t QuestCode() const { return quest ? quest->Code() : 0; }

    void SwitchDispAutoButtonEffect(bool disp);
    /// False while something covers the list.
    void SetTemporarilyShowAutoButtonEffect(bool show);
    /// The walk is no longer for a quest.
    void AutoMoveClear();
    bool ShowsAutoButtonEffect() const { return showsEffect; }

private:
    void OnAppear() override;
    void OnDisappear() override;
    void OnUpdate() override { UpdateEffect(); }
    void RestoreAutoButtonState();
    void UpdateEffect();
    void UpdateCurrentCount();

    Field<int> rewardSeID{"rewardSeID", 40580};
    Field<Ref<SceneObject>> countGo{"countGo"};
    Field<Ref<UILabel>> currentCountLabel{"currentCountLabel"}, maxCountLabel{"maxCountLabel"};
    Shared<QuestInfo> quest;
    std::optional<std::uint64_t> goal; // while the count is below it
    bool dispAutoButtonEffect = false, isTemporarilyShowAutoButtonEffect = true;
    bool isLit = false, showsEffect = false;
    EffectHandle AutoQuestButtonEffect;
};

} // namespace yondel
