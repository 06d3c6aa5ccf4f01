/*
 * Brings chat, quest, achievement, warp, library, boost and item news to the widgets of the field
 * menu. The Hear methods subscribe this menu to the models' events, and their handlers pass the
 * data on to a widget or to the notification queue. Other code uses the static methods, which look
 * up the current menu and do nothing when it or the widget they need is absent. A few of the
 * static methods bypass the menu and hand their data straight to a manager or a notification
 * class.
 */
#include "colosseum/menus/notices/ui_field_duel_held_notification.h"
#include "core/names.h"
#include "core/object_helpers.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/objects/field_manager.h"
#include "field/objects/hud/field_texts.h"
#include "items/boosts/ui_boost_item_indicator.h"
#include "items/libraries/character_library_manager.h"
#include "items/notices/field_notices.h"
#include "menus/achievements/ui_field_achievement_notification.h"
#include "menus/field_menu/chat_button.h"
#include "menus/field_menu/field_chat_line.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/maps/warp/warp_point_model.h"
#include "menus/notices/area_notices.h"
#include "menus/notices/notification_manager.h"
#include "modes/dungeons/dungeon_result_manager.h"
#include "social/chat/chat_log_model.h"
#include "story/quests/field_quest_notices.h"
#include "story/quests/quest_model.h"
#include "ui/dialog/message_windows.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

using Queue = UINotificationManager;

// The popup is created on the menu's object, so without a current menu the message is dropped, not
// kept for later.
void Overflow(UIOverflowPopup::Type type)
{
    if (UIFieldMenu* menu = UIFieldMenu::Current()) UIOverflowPopup::CreateOverflowPopup(menu->object, type);
}

} // namespace

UIFieldSightNotification* UIFieldMenu::GetFieldSightNotification() const { return fieldSightNotification.Get(); }
UIFieldItemRequestNotification* UIFieldMenu::ItemRequestNotification() const { return itemRequestNotification.Get(); }
UIFieldDuelHeldNotification* UIFieldMenu::GetDuelHeldNotification() const { return duelHeldNotification.Get(); }

void UIFieldMenu::HearChat()
{
    ChatLogModel& log = ChatLogModel::GetChatLog();
    Hear(log.OnSpeech, [this](const ChatLine& line) {
        if (chatLine) chatLine->AddChatMessage(line);
    });
    // Both events share one handler because it takes no data from them: it asks ChatButton for the
    // badge again each time. The call after the subscriptions sets the mark for messages that came
    // before this menu was listening.
    Hear<&UIFieldMenu::OnUpdateChatNotification>(log.WisperUpdated);
    Hear<&UIFieldMenu::OnUpdateChatNotification>(log.LogConfirmUpdated);
    OnUpdateChatNotification();
}

void UIFieldMenu::OnUpdateChatNotification()
{
    if (chatNotificationControler) chatNotificationControler->SetVisible(ChatButton::HasBadge());
}

void UIFieldMenu::OnClickChat() { ChatButton::Toggle(); }

void UIFieldMenu::HideChatMessages()
{
    if (UIFieldMenu* menu = Current(); menu && menu->chatLine) menu->chatLine->HideChatMessages();
}

void UIFieldMenu::ClearChatMessages()
{
    if (UIFieldMenu* menu = Current(); menu && menu->chatLine) menu->chatLine->ClearChatMessages();
}

void UIFieldMenu::RepositionChatTable()
{
    if (chatLine) chatLine->RepositionChatTable();
}

void UIFieldMenu::HearNotices()
{
    Hear(QuestModel::Get().OnUpdateClearedQuest,
        [this](const Shared<QuestInfo>& info, std::optional<float> selectLimitTime) {
            using Notice = UIFieldQuestClearNotification;
            // The notice is not played here. The queue receives its type, the methods that play
            // and close it, the widget and the arguments for playing, so it can decide when to
            // show it. Achievements below go the same way, but are ended with Stop.
            Queue::Enqueue<&Notice::Play, &Notice::Close, Notice>(
                Queue::NotificationType::QuestClear, questClearNotification, info, selectLimitTime);
        });
    Hear(AchievementModel::Get().OnUnlockNotify,
        [this](const std::string& message, AchievementModel::TabCategory category) {
            using Notice = UIFieldAchievementNotification;
            Queue::Enqueue<&Notice::Play, &Notice::Stop, Notice>(
                Queue::NotificationType::Achievement, achievementNotification, message, category);
        });
    Hear(WarpPointModel::Get().OnReceiveAddWarpPoint, [this](const WarpPointData& point) {
        if (warpNotification) warpNotification->OnReceiveAddWarpPoint(point);
    });

    const auto& library = CharacterLibraryManager::GetInstance();
    // All that follows needs the library. A subscription that does not depend on it must stand
    // above this return, or it is lost whenever the library is absent.
    if (!library) return;
    Hear(library->OnChangeCharacterLibraryStatus, [this](const std::vector<CharacterLibraryData>& entries) {
        if (libraryNotification) libraryNotification->Enqueue(entries);
    });
    // The end of a drama makes the library check its entries again. The handler holds a reference
    // to the library and not to the menu, so its lifetime is tied to the library by WhileAlive.
    if (const auto& field = FieldManager::GetInstance())
        Hear(field->OnDramaFinished,
            WhileAlive(*library, [&manager = *library](std::uint32_t) { manager.UpdateCharacterLibrary(); }));
    // These calls come after the subscription to OnChangeCharacterLibraryStatus, so a change that
    // they report can already reach the notification.
    library->EnableObservingItemInventory();
    library->UpdateCharacterLibrary();
}

void UIFieldMenu::HearBoosts()
{
    using Boost = StackItemManager::EffectState;
    const auto& items = StackItemManager::GetInstance();
    // The handlers below use the indicator without testing it again, so they are subscribed only
    // when it exists.
    if (!items || !boostItemIndicator) return;
    // Shared by the initial list and by single boosts, which are wrapped in a list of one. It is
    // copied into the second handler because that handler outlives this call.
    const auto add = [this](const std::vector<Boost>& boosts) {
        for (const Boost& boost : boosts) boostItemIndicator->AddBoostItemEffect(boost);
        UIUtility::SetActive(boostItemIndicator, true);
    };
    Hear(items->OnInitializeBoostItemEffects, add);
    Hear(items->OnBoostItemEffectStart, [add](const Boost& boost) { add({boost}); });
    Hear(items->OnBoostItemEffectEnd, [this](const Boost& boost) { boostItemIndicator->RemoveBoostItemEffect(boost); });
}

void UIFieldMenu::SetQuestObjective(const std::string& text)
{
    if (UIFieldMenu* menu = Current(); menu && menu->questObjective) menu->questObjective->SetObjective(text);
}

void UIFieldMenu::StartFieldSightNotification(const std::string& text)
{
    if (UIFieldMenu* menu = Current(); menu && menu->fieldSightNotification)
        menu->fieldSightNotification->StartFieldSightNotification(text);
}

void UIFieldMenu::ResetFieldStasisMessage()
{
    if (UIFieldMenu* menu = Current(); menu && menu->fieldStasisMessage) menu->fieldStasisMessage->ResetText();
}

void UIFieldMenu::RegisterDungeonResult(const StackItem& item, std::uint32_t count)
{
    // Does not look for a current menu, so results are also recorded while no field menu exists.
    if (const auto& results = DungeonResultManager::GetInstance()) results->SetItem(item, count);
}

void UIFieldMenu::PushMaterialNotification(const StackItem& item, std::uint32_t count, std::uint32_t bonusCount)
{
    const UIFieldMenu* menu = Current();
    if (!menu || !menu->materialNotification) return;
    std::optional<std::string> bonus;
    // The text gets the total as a multiple of the plain amount: a count of 10 with a bonus of 20
    // gives 3. This is a whole-number division, so a remainder is dropped. The test for a count of
    // 0 prevents a division by zero; the label below still shows the total in that case, just
    // without a bonus text.
    if (bonusCount != 0 && count != 0) bonus = TextOf("DIC_FIELD_BUFF_MATRIAL_GET_UP", (count + bonusCount) / count);
    menu->materialNotification->SetMaterialLabel(std::string(item.name), count + bonusCount, item, bonus);

    EffectRootController::CreateOneShotUIEffect({.id = EffectID::RetrievingMaterialItemEffect},
        [place = Ref<SceneObject>(menu->materialNotificationEffectRoot)](EffectController& effect) {
            if (place) effect.transform.SetPosition(place->transform.Position());
            SetLayerRecursively(effect.object, LayerUtility::GuiBack.Layer);
        });
}

void UIFieldMenu::CreateFailureMaterialNotification() { Overflow(UIOverflowPopup::Type::ITEM_GET); }
void UIFieldMenu::CreateFailureAutoSellNotification() { Overflow(UIOverflowPopup::Type::AUTO_SELL); }
void UIFieldMenu::OnEnigmaCharacterNotAvailable() { Overflow(UIOverflowPopup::Type::ENIGMA_BATTLE_UNAVAILABLE); }

void UIFieldMenu::CreateReserveDuelHeldNotification(int totalSecond)
{
    UIFieldDuelHeldNotification::ReserveDuelTime(totalSecond);
}

void UIFieldMenu::CreateReserveDuelHeldFeed(int totalSecond)
{
    UIFieldDuelHeldNotification::ReserveFeedDuelTime(totalSecond);
}

} // namespace yondel
