#pragma once
#include "core/yondel_behaviour.h"
#include "items/icons/ui_item_data_icon.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

/// One message about the other players, such as that somebody has joined.
class UIBattleAnotherPlayerJoinMessage final : public YondelBehaviour {
public:
    void SetUp(const std::string& message, const std::optional<IconData>& icon);
    Event<UIBattleAnotherPlayerJoinMessage&> OnFinishDisplay;

private:
    Routine StartShow();

    Field<Ref<UIItemDataIcon>> playerIcon{"playerIcon"};
    Field<Ref<UILabel>> messageLabel{"messageLabel"};
    Field<Ref<AnimationPlayer>> messageAnimation{"messageAnimation"};
};

/// Lists the messages about the other players, oldest first.
class UIBattleAnotherPlayerJoinNotify final : public YondelBehaviour {
public:
    void SetUp();
    void PushMessage(const std::string& message, const std::optional<IconData>& icon = {});

private:
    void PopMessage(UIBattleAnotherPlayerJoinMessage& messageObj);
    Vec3 PlaceOf(std::size_t index) const { return {0, -lineHeight * static_cast<float>(index), 0}; }

    Field<Template<UIBattleAnotherPlayerJoinMessage>> messageObjectBase{"messageObjectBase"};
    Field<float> lineHeight{"lineHeight", 84};
    std::vector<Ref<UIBattleAnotherPlayerJoinMessage>> messages;
};

/// The names of the other players who fight. They appear, leave and close gaps one at a time.
class UIBattleFriendListMenu final : public UIView {
public:
    void AddFriend(std::uint32_t playerId, const std::string& playerName)
    {
        reserveAction.push_back({playerId, playerName});
    }
    void RemoveFriend(std::uint32_t playerId) { reserveAction.push_back({playerId, std::nullopt}); }

private:
    struct Change {
        std::uint32_t playerId;
        std::optional<std::string> name; // none: the player leaves
    };
    void OnAppear() override;
    void OnDisappear() override { reserveAction.clear(); }
    Routine FollowChanges();
    Routine SlideIn(Change change);
    Routine SlideOut(std::size_t slot);
    Routine Slide(std::size_t slot, Vec3 from, Vec3 to);

    Field<std::vector<Ref<UILabel>>> friendList{"friendList"};
    std::vector<Vec3> places;          // positions of the slots
    std::vector<std::uint32_t> listed; // ids of the players, indexed by slot
    std::deque<Change> reserveAction;
    Running following;
};

/// Tells for a while that the heroes' levels are matched to the battle.
class UIBattleLevelSyncNotify final : public YondelBehaviour {
public:
    void Setup();

private:
    Field<Ref<SceneObject>> notify{"notify"};
};

/// For a player who only watches: the number of players, and the buttons to join or leave.
class UIBattleVisitorMenu final : public UIView {
public:
    void SetUp(bool visible);
    void OnClickBattleJoin();
    void OnClickBattleLeave();

private:
    void OnAppear() override;
    void OnBattlePlayersChange();

    Field<Ref<UIButton>> joinButton{"joinButton"};
    Field<Ref<UILabel>> currentPlayersLabel{"currentPlayersLabel"}, currentVisitorsLabel{"currentVisitorsLabel"};
    Handlers<&UIBattleVisitorMenu::OnClickBattleJoin, &UIBattleVisitorMenu::OnClickBattleLeave> handlers;
    bool isVisible = false;
};

} // namespace yondel
