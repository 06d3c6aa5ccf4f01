/*
 * Shows what concerns the people in a battle: short messages, a list of names, a level notice and
 * the menu for visitors. PushMessage creates a message, whose routine plays an animation and then
 * raises OnFinishDisplay, upon which the list deletes it and closes the gap. Names go through a
 * queue: FollowChanges takes the changes in reserveAction one at a time and waits for the slides
 * of one before it takes the next. The visitor menu refreshes itself on battle and dungeon events.
 */
#include "battle/hud/other_players.h"

#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "battle/hud/hud_utility.h"
#include "battle/objects/object_kinds.h"
#include "core/object_helpers.h"
#include "core/ui_utility.h"
#include "field/field_scene.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/string_table_helper.h"
#include "modes/dungeon_models.h"
#include "modes/war_models.h"
#include "social/player_text.h"
#include "social/profile/player_information.h"
#include "ui/widgets.h"

namespace yondel {

void UIBattleAnotherPlayerJoinMessage::SetUp(const std::string& message, const std::optional<IconData>& icon)
{
    messageLabel->SetMarkup(false); // the message contains another player's name, which must not be parsed as markup
    messageLabel->SetText(PlayerText::OneLine(message));
    UIUtility::SetActive(playerIcon, icon.has_value());
    if (icon) playerIcon->SetupOnlyIcon(*icon);
    StartRoutine(StartShow());
}
Routine UIBattleAnotherPlayerJoinMessage::StartShow()
{
    if (!messageAnimation->States().empty()) messageAnimation->Play(messageAnimation->States().front().name);
    // Waits a frame even if no animation plays, so the end isn't reported from within SetUp.
    do co_await NextFrame();
    while (messageAnimation->Playing());
    // The listener may delete this object, so nothing may follow.
    OnFinishDisplay(*this);
}

void UIBattleAnotherPlayerJoinNotify::SetUp()
{
    // The list is emptied before the objects are deleted, and messages that are already gone are
    // skipped.
    for (const auto& message : std::exchange(messages, {}))
        if (message) UIUtility::DeleteObject(&message->object);
}
void UIBattleAnotherPlayerJoinNotify::PushMessage(const std::string& message, const std::optional<IconData>& icon)
{
    // While the list is inactive, messages are dropped, not kept for later.
    if (!object.Active()) return;
    auto* made = UIUtility::InstantiateGetComponent<UIBattleAnotherPlayerJoinMessage>(&object, messageObjectBase);
    if (!made) return;
    // The size before adding is the new index: with lines of 84 and two messages, the third goes
    // to y = -168.
    made->transform.SetLocalPosition(PlaceOf(messages.size()));
    // Subscribes before SetUp starts the routine that reports the end.
    made->OnFinishDisplay.Add<&UIBattleAnotherPlayerJoinNotify::PopMessage>(*this);
    messages.emplace_back(made);
    made->SetUp(message, icon);
}
void UIBattleAnotherPlayerJoinNotify::PopMessage(UIBattleAnotherPlayerJoinMessage& messageObj)
{
    std::erase(messages, Ref(&messageObj));
    messageObj.DeleteThisObject();
    for (std::size_t i = 0; i < messages.size(); ++i) TweenPosition::Begin(messages[i]->object, 0.5f, PlaceOf(i));
}

namespace {
constexpr Vec3 offScreen{-420, 0, 0};
constexpr float slideSeconds = 0.25f;
} // namespace

void UIBattleFriendListMenu::OnAppear()
{
    listed.clear();
    for (const Ref<UILabel>& label : friendList) {
        // Places are recorded on the first appearance; later on, a label may still stand where an
        // interrupted slide left it.
        if (places.size() < friendList.size()) places.push_back(label->transform.LocalPosition());
        label->SetMarkup(false);
        label->object.SetActive(false);
    }
    following.Stop();
    following = StartRoutine(FollowChanges());
}
Routine UIBattleFriendListMenu::FollowChanges()
{
    for (;;) {
        co_await Until([this] { return !reserveAction.empty(); });
        const Change change = reserveAction.front();
        reserveAction.pop_front();
        const auto slot = static_cast<std::size_t>(std::ranges::find(listed, change.playerId) - listed.begin());
        // A slot equal to listed.size() means that the player isn't listed. A name is thus ignored
        // if its player is already shown or all labels are taken, and such a player isn't added
        // when a label becomes free.
        if (change.name && slot == listed.size() && slot < friendList.size()) co_await SlideIn(change);
        if (!change.name && slot < listed.size()) co_await SlideOut(slot);
    }
}
Routine UIBattleFriendListMenu::SlideIn(Change change)
{
    const std::size_t slot = listed.size();
    listed.push_back(change.playerId);
    friendList[slot]->SetText(PlayerText::OneLine(*change.name));
    co_await Slide(slot, places[slot] + offScreen, places[slot]);
}
Routine UIBattleFriendListMenu::SlideOut(std::size_t slot)
{
    co_await Slide(slot, places[slot], places[slot] + offScreen);
    listed.erase(listed.begin() + static_cast<std::ptrdiff_t>(slot));
    // listed is already one shorter, so slot + 1 is at most the last label in use. If the first of
    // three players leaves, label 0 takes the text of label 1 and slides over from its place,
    // label 1 does the same with label 2, and label 2 ends up hidden.
    for (; slot < listed.size(); ++slot) {
        friendList[slot]->SetText(friendList[slot + 1]->Text());
        UIUtility::SetActive(friendList[slot + 1], false);
        co_await Slide(slot, places[slot + 1], places[slot]);
    }
    UIUtility::SetActive(friendList[slot], false);
}
Routine UIBattleFriendListMenu::Slide(std::size_t slot, Vec3 from, Vec3 to)
{
    SceneObject& name = friendList[slot]->object;
    name.SetActive(true);
    name.transform.SetLocalPosition(from);
    const Ref<TweenPosition> tween = &TweenPosition::Begin(name, slideSeconds, to);
    co_await Until([tween] { return !tween->Enabled(); });
}

void UIBattleLevelSyncNotify::Setup()
{
    const bool isSynced = std::ranges::any_of(Fighters(), [](const BattleObjectData* fighter) {
        const auto* hero = dynamic_cast<const PlayerBattleData*>(fighter);
        // Only the player's own hero counts; for other kinds of fighter the cast gives null.
        return hero && hero->IsSelf() && hero->IsPlayer() && hero->PlayerInformation.param_sync;
    });
    UIUtility::SetActive(notify, isSynced);
    if (isSynced) Delay(*this, 5, [this] { UIUtility::SetActive(notify, false); });
}

void UIBattleVisitorMenu::SetUp(bool visible)
{
    // The refresh below reads isVisible, so it is set first.
    isVisible = visible;
    OnBattlePlayersChange();
    object.SetActive(visible);
}
void UIBattleVisitorMenu::OnAppear()
{
    const auto& battle = BattleManager::GetInstance();
    if (!battle) return;
    Hear<&UIBattleVisitorMenu::OnBattlePlayersChange>(battle->OnBattlePlayersChange);
    Hear<&UIBattleVisitorMenu::OnBattlePlayersChange>(battle->OnBattleStartEffectAction);
    // In a dungeon, only a player with a living hero may join.
    Hear<&UIBattleVisitorMenu::OnBattlePlayersChange>(InstanceDungeonModel::Get().OnUpdateInstanceDungeonAccountData);
}
void UIBattleVisitorMenu::OnBattlePlayersChange()
{
    const auto& battle = BattleManager::GetInstance();
    if (!battle) return;
    // The refresh can only hide the menu; showing it is left to SetUp.
    if (battle->IsDailyBossBattle || !isVisible) object.SetActive(false);

    const auto& dungeon = InstanceDungeonModel::Get();
    // In a dungeon only spectating prevents joining and war mode isn't asked; elsewhere war mode
    // prevents it.
    const bool mayJoin = dungeon.IsNowInstanceDungeon() ? !dungeon.IsSpectateMode() : !WarModel::Get().IsNowWarMode();
    UIUtility::SetActive(joinButton, battle->CurrentPlayers() != 0 && mayJoin);
    const auto count = [](const Ref<UILabel>& label, std::uint32_t number, std::string_view key) {
        UIUtility::SetActive(label, number != 0);
        UIUtility::SetLabelText(label, std::to_string(number) + TextOf(key));
    };
    count(currentPlayersLabel, battle->CurrentPlayers(), "DIC_BATTLE_VISITOR_BATTLE_COUNT");
    count(currentVisitorsLabel, battle->CurrentVisitors(), "DIC_BATTLE_VISITOR_VIEW_COUNT");
}
void UIBattleVisitorMenu::OnClickBattleJoin()
{
    if (const auto& battle = BattleManager::GetInstance()) battle->SendVisitorEntryBattle();
}
void UIBattleVisitorMenu::OnClickBattleLeave()
{
    BattleManager::SendVisitorLeaveBattle(1);
    if (const auto& field = FieldScene::GetInstance()) field->RequestLeaveBattle();
}

} // namespace yondel
