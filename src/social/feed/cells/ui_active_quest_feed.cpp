/*
 * Shows tracked quests, and placeholders for kinds of quests without one, both with a badge that
 * counts waiting rewards. Setup takes the quest's current record and derives from it the goal, the
 * button, the icon and the text; events of the quest and item models then refresh the count and
 * the badge. The button's state decides whether the cell may glow, and UpdateEffect checks in each
 * update whether the glow can be seen. It therefore starts and ends the effect without a new
 * Setup.
 */
#include "social/feed/cells/ui_active_quest_feed.h"

#include "core/once_per_frame.h"
#include "core/platform/platform_configs.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/map/navigation/auto_move_model.h"
#include "items/inventory/item_inventory_model.h"
#include "menus/field_menu/ui_field_menu.h"
#include "social/feed/feed_kinds.h"
#include "story/quests/quest_model.h"
#include "ui/widget/ui_yondel_button_event.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

using Category = enum_quest_category::type;

enum class Button { None, Reward, Walk, Menu, Chat };

/// Whether the quest's button opens a menu. The list of quests has such buttons for more types.
bool LeadsToMenu(std::uint32_t clearType)
{
    using enum quest_clear_type::type;
    constexpr std::uint32_t types[] = {characterlevel, set_facility_effecttype, characterequipchange,
        use_stackitem_effecttype, use_boostitem_effecttype, evolution_facility_effecttype, facility_collect, shop_buy,
        shop_sell, equipment_reinforcement, team_setcharacter, character_drama, request_friend, equipment_product,
        evolution_character, yondelbattle_gamecode_clear};
    return std::ranges::count(types, clearType) > 0;
}

// The order of the tests matters: a claimable reward wins over everything else, and a cleared
// quest without one gets no button.
Button ButtonOf(const QuestInfo& quest)
{
    if (quest.CanClaimReward()) return Button::Reward;
    if (quest.IsCleared()) return Button::None;
    // A quest of the walking sort ends here. If its data doesn't allow automatic movement, it gets
    // no button, even if its type is one that leads to a menu.
    if (quest.isAutoMoveRegardlessOfClearType() || quest.Traits().button == ClearTypeTraits::Button::Walk)
        return quest.QuestData->IsAutoMove() ? Button::Walk : Button::None;
    if (quest.ClearType() == quest_clear_type::chat_use) return Button::Chat;
    return LeadsToMenu(quest.ClearType()) ? Button::Menu : Button::None;
}

const char* IconOf(Category category)
{
    switch (category) {
    case Category::main_quest:
        return "feed_quest_icon06";
    case Category::mission:
        return "feed_quest_icon02";
    case Category::daily:
        return "feed_quest_icon03";
    case Category::story_quest:
        return "feed_quest_icon04";
    default:
        return "feed_quest_icon01";
    }
}

} // namespace

void QuestKindFeed::OnAppear()
{
    QuestModel& quests = QuestModel::Get();
    // The events below share this one handler, so they also share its limit of one recount per
    // frame.
    const auto updateBadge = OncePerFrame(WhileHearing(), [this] { UpdateBadge(); });
    for (auto* event : {&quests.OnUpdateReceivableRewardMainQuest, &quests.OnUpdateReceivableRewardQuest,
             &quests.OnUpdateReceivableRewardMission, &quests.OnUpdateReceivableRewardDaily})
        Hear(*event, updateBadge);
    Hear(quests.OnUpdateAchievedQuest, updateBadge);
    UpdateBadge();
}

void QuestKindFeed::ShowKind(Category category)
{
    UIUtility::SetSprite(typeSprite, IconOf(category), true);
    const bool standsAlone =
        category == Category::main_quest || category == Category::mission || category == Category::daily;
    // Sub quests and story quests share a count: with two rewards waiting in one category and one
    // in the other, the cells of both show 3.
    counted = standsAlone ? QuestCategories{category} : QuestCategories{Category::sub_quest, Category::story_quest};
    UpdateBadge();
}

void QuestKindFeed::UpdateBadge()
{
    const auto waiting = std::ranges::count_if(
        QuestModel::Get().GetInfoByCategories(counted), [](const auto& one) { return one->IsRewardWaiting(); });
    if (badgeCtrl) badgeCtrl->SetNumber(static_cast<int>(waiting));
}

// The type is kept for the tap, which looks up its action by it. Types other than main, mission
// and daily are shown as sub quests.
void UIActiveFeedQuestEmpty::Set(enum_feed_type::type type)
{
    feedType = type;
    const Category category = type == enum_feed_type::active_main      ? Category::main_quest
                              : type == enum_feed_type::active_mission ? Category::mission
                              : type == enum_feed_type::active_daily   ? Category::daily
                                                                       : Category::sub_quest;
    ShowKind(category);
    uiActiveFeedlabel->Setup({QuestModel::GetQuestClearString(category)});
}

void UIActiveFeedQuestEmpty::OnClickQuestOpen() { SafeInvoke(FeedKind::Of(feedType).background, *this); }

void UIActiveQuestFeed::OnAppear()
{
    QuestKindFeed::OnAppear();
    Hear<&UIActiveQuestFeed::UpdateCurrentCount>(QuestModel::Get().OnUpdateQuestInfos);
    Hear<&UIActiveQuestFeed::UpdateCurrentCount>(ItemInventoryModel::Get().OnUpdateStackItemInventoryInfo);
    // The quest may have changed while the cell was away. The cell can also appear before its
    // first Setup, and then has no info yet.
    if (BaseInfo) Setup(BaseInfo);
}

void UIActiveQuestFeed::OnDisappear()
{
    // The flags must be reset together with the effect: if showsEffect stayed true, UpdateEffect
    // would see no change and create no new one. The glow doesn't return by itself when the cell
    // reappears; SwitchDispAutoButtonEffect(true) has to be called again.
    dispAutoButtonEffect = isLit = showsEffect = false;
    AutoQuestButtonEffect.Release();
}

void UIActiveQuestFeed::Setup(const Shared<FeedBaseInfo>& feedBaseInfo)
{
    UIActiveFeed::Setup(feedBaseInfo);
    auto& told = dynamic_cast<FeedQuestInfo&>(*feedBaseInfo).questInfo;
    // The quest model may have replaced the quest's record meanwhile.
    const auto present = QuestModel::Get().GetQuestInfo(told->Code());
    quest = present ? present : told;

    // Determined anew in each Setup, because UpdateCurrentCount empties it once it is reached. The
    // visibility and the maximum must be set from it before that call.
    goal = QuestModel::GetAchievementMaxCount(*quest);
    UIUtility::SetActive(countGo, goal.has_value());
    SetTextKey(maxCountLabel, "DIC_CMN_MAX_FORMAT", goal.value_or(0));
    UpdateCurrentCount();
    RestoreAutoButtonState();
    ShowKind(quest->Category());
    std::vector lines{QuestTexts::Overview(*quest->QuestData)};
    // A second line makes the label alternate between the quest and the hint about its reward.
    if (quest->IsRewardWaiting()) lines.push_back(TextOf("DIC_FEED_QUEST_GET_BOUNTY"));
    uiActiveFeedlabel->Setup(std::move(lines), quest->IsRewardWaiting());
}

void UIActiveQuestFeed::UpdateCurrentCount()
{
    if (!goal) return;
    // Looked up by code, since the model may hold a newer record than this cell. A quest that the
    // model doesn't have shows 0 and keeps its goal.
    const auto accepted = QuestModel::Get().GetQuestInfo(QuestCode());
    const auto count = accepted ? QuestModel::GetAchievementCount(*accepted) : std::nullopt;
    UIUtility::SetLabelText(currentCountLabel, std::to_string(count.value_or(0)));
    // With a goal of 5, a count of 7 is still shown as 7; after that, further events change
    // nothing until the next Setup.
    if (count && *count >= *goal) goal.reset();
}

void UIActiveQuestFeed::SwitchDispAutoButtonEffect(bool disp)
{
    dispAutoButtonEffect = disp;
    // Before the first Setup only the wish is stored, and Setup applies it.
    if (quest) RestoreAutoButtonState();
}

void UIActiveQuestFeed::SetTemporarilyShowAutoButtonEffect(bool show)
{
    // Affects only the effect: the button keeps its lit picture while something covers the list.
    isTemporarilyShowAutoButtonEffect = show;
    UpdateEffect();
}

void UIActiveQuestFeed::AutoMoveClear()
{
    AutoMoveModel::Get().SetAutoQuestId({});
    SwitchDispAutoButtonEffect(false);
}

void UIActiveQuestFeed::RestoreAutoButtonState()
{
    const Button button = ButtonOf(*quest);
    // The wish alone doesn't light the button. If the quest moves on from walking to a reward, the
    // glow ends, though dispAutoButtonEffect stays set.
    isLit = button == Button::Walk && dispAutoButtonEffect;
    UIUtility::SetActive(activeFeedButton, button != Button::None);
    switch (button) {
    case Button::Reward:
        activeFeedButton->object.Need<UIYondelButtonEvent>().ChangeSe(rewardSeID);
        SetLocalizedFeedTexture("feed_reward_btn01");
        break;
    case Button::Walk:
        SetLocalizedFeedTexture(isLit ? "feed_auto_on01" : "feed_auto_off01");
        break;
    case Button::Menu:
        SetLocalizedFeedTexture("feed_menu_off01");
        break;
    case Button::Chat:
        SetLocalizedFeedTexture("feed_execute_btn01");
        break;
    case Button::None:
        break;
    }
    UpdateEffect();
}

/// Panels don't clip effects, so the effect must end while its button is scrolled out of sight or folded away.
void UIActiveQuestFeed::UpdateEffect()
{
    const Transform& place = activeFeedButton->transform;
    // The panel is searched for only while the button is lit. Without a panel above the cell, no
    // effect is shown.
    const UIPanel* panel = isLit ? object.Above<UIPanel>() : nullptr;
    const bool shows =
        panel && isTemporarilyShowAutoButtonEffect && place.object.Active() && panel->Shows(place.Position());
    // Acts only on a change. While the state stays the same, the running effect is kept and just
    // moved below.
    if (std::exchange(showsEffect, shows) != shows) {
        AutoQuestButtonEffect.Release();
        if (shows)
            EffectRootController::CreateOneShotUIEffect(
                {.id = EffectID::QuestAutoButtonEffect, .loop = true}, AutoQuestButtonEffect.Expect());
    }
    if (!AutoQuestButtonEffect) return;
    const float scale = UIFieldMenu::Current() ? UIFieldMenu::Current()->FieldMenuScale() : 1;
    // Placed anew in each update, so that the effect follows its button while the list scrolls.
    AutoQuestButtonEffect->transform.SetPosition(place.Position());
    AutoQuestButtonEffect->transform.SetLocalScale(
        Vec3(scale, scale, 1) * float(GlobalConstants::UI_EFFECT_SCALE_RATE));
}

} // namespace yondel
