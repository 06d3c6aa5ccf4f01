#pragma once
#include "field/effects/effect_handle.h"
#include "social/feed/cells/ui_active_feed.h"
#include "story/quests/quest_info.h"

namespace yondel {

/// A cell for one kind of quests, with a badge for the quests whose reward waits.
class QuestKindFeed : public UIActiveFeed {
protected:
    void OnAppear() override;
    void ShowKind(QuestCategory category);

private:
    void UpdateBadge();

    Field<Ref<UINumberBadgeController>> badgeCtrl{"badgeCtrl"};
    QuestCategories counted;
};

/// Shown for a kind of quests of which the player tracks none. A tap lists the available ones.
class UIActiveFeedQuestEmpty final : public QuestKindFeed {
public:
    void Set(enum_feed_type::type type);
    void OnClickQuestOpen();
    void OnClickBackGround() override { OnClickQuestOpen(); }

private:
    enum_feed_type::type feedType{};
};

/// A tracked quest with its progress, and a button that leads to it. The button glows while the character walks there
/// automatically.
class UIActiveQuestFeed final : public QuestKindFeed {
public:
    void Setup(const Shared<FeedBaseInfo>& feedBaseInfo) override;
    const QuestInfo& Quest() const { return *quest; }
    std::uint32_t QuestCode() const { return quest ? quest->Code() : 0; }

    void SwitchDispAutoButtonEffect(bool disp);
    /// Call with false while something covers the list.
    void SetTemporarilyShowAutoButtonEffect(bool show);
    /// Forgets the quest to which the character walks automatically, and ends the button's glow.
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
    std::optional<std::uint64_t> goal; // the count that completes the quest; none once it is reached
    bool dispAutoButtonEffect = false, isTemporarilyShowAutoButtonEffect = true;
    bool isLit = false, showsEffect = false;
    EffectHandle AutoQuestButtonEffect;
};

} // namespace yondel
