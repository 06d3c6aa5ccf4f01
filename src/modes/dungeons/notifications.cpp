/*
 * Turns server messages and model events about dungeons, wars and enigmas into banners that appear
 * one after another. UIInstanceDungeonNotification listens and builds the texts, and the helpers
 * pass them to Add, which queues them in the notification window and opens it if necessary. There
 * the routine ShowAll takes the notices from the front of the queue. Time can pass between
 * queueing and showing, so each notice is checked again when its turn comes.
 */
#include "modes/dungeons/notifications.h"

#include "boot/yondel_scene_manager.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/dungeon_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "menus/presents/interface_effect.h"
#include "modes/dungeon_models.h"
#include "modes/enigma_model.h"
#include "modes/war_models.h"
#include "protocol/dungeons.h"
#include "protocol/field.h"
#include "protocol/war.h"
#include "social/player_text.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

using Contents = NotifyInfo::ContentsType;
using Look = NotifyInfo::Look;
using Window = UIInstanceDungeonNotificationWindow;

// Asked when the notice is about to be shown, because the player may have left the war or the
// dungeon while it was queued. Enigma notices have no such condition and pass at any time.
bool StillApplies(const NotifyInfo& notice)
{
    if (notice.contentsType == Contents::War) return WarModel::Get().IsNowWarMode();
    return notice.contentsType != Contents::InstanceDungeon || InstanceDungeonModel::Get().IsNowInstanceDungeon();
}

// Only type 0 together with code 0 means that there is no picture. Type 0 with code 5 still gives
// an icon.
std::optional<IconData> PictureOf(const chatmessage_icon_struct& icon)
{
    return icon.type == 0 && icon.code == 0 ? std::nullopt : std::optional(IconData{icon.type, icon.code});
}

/// The text can contain the member's name and the boss's name.
void OfMember(std::string_view key, const auto& member, Look look = Look::Message)
{
    // Without a current dungeon the boss's name comes from an empty row, so the notice can still
    // be built.
    const std::string_view boss = OrEmpty(InstanceDungeonModel::Get().CurrentInstanceDungeonData()).bossName;
    Window::Add({Contents::InstanceDungeon, TextOf(key, PlayerText::Literal(member.name), boss), PictureOf(member.icon),
        0, look});
}

void OfTime(std::string text)
{
    Window::Add({.contentsType = Contents::InstanceDungeon, .text = std::move(text), .look = Look::Time});
}

void OfWar(std::string text) { Window::Add({Contents::War, std::move(text)}); }

// The two names fill the first placeholders of the text and further arguments follow them, so a
// party_num passed here fills {2}.
void OfWarBattle(std::string_view key, const auto& battle, auto... more)
{
    OfWar(TextOf(key, PlayerText::Literal(battle.from), PlayerText::Literal(battle.to), more...));
}

// A score of 0 leaves the score label hidden.
void OfEnigma(std::string text, const chatmessage_icon_struct& icon, std::uint32_t score)
{
    Window::Add({Contents::Enigma, std::move(text), PictureOf(icon), score});
}

// Names at most one passive skill, and an activated one goes before a removed one. With
// passive_code {12} and remove_passive_code {30}, skill 12 is named with the text for activation.
// If both lists are empty, or the code has no row, the plain text for a win is used.
std::string WinText(const enigma_battle_notify_struct& battle)
{
    const auto first = [](const std::vector<std::uint32_t>& codes) { return codes.empty() ? 0 : codes.front(); };
    const std::uint32_t activated = first(battle.passive_code),
                        code = activated != 0 ? activated : first(battle.remove_passive_code);
    const auto skill = code == 0 ? nullptr : PassiveSkillTableHelper::GetPassiveSkillData(code);
    const std::string_view key = !skill           ? "DIC_ENIGMA_NOTIFICATION_BATTLE_WIN"
                                 : activated != 0 ? "DIC_ENIGMA_NOTIFICATION_BATTLE_WIN_AND_PASSIVE_ACTIVATE"
                                                  : "DIC_ENIGMA_NOTIFICATION_BATTLE_WIN_AND_PASSIVE_REMOVE";
    return TextOf(key, PlayerText::Literal(battle.from), UITextAnalysis::Analysis(battle.to), OrEmpty(skill).name);
}

} // namespace

void UIInstanceDungeonNotificationWindow::Add(NotifyInfo notice)
{
    // The notice is moved into the callback because the window may first have to be created. It is
    // queued before the window opens.
    WindowManager::PerformedToCreateAndWindow<Window>([notice = std::move(notice)](Window& window) {
        window.infoList.push_back(notice);
        if (!window.IsOpen()) window.Open();
    });
}

void UIInstanceDungeonNotificationWindow::OnAppear()
{
    if (const auto& scenes = YondelSceneManager::GetInstance()) {
        // The events report only changes, so the current state is read once. A window that appears
        // in the middle of loading would otherwise let its time run.
        isLoading = scenes->IsLoading();
        Hear(scenes->OnPlayLoading, [this] { isLoading = true; });
        Hear(scenes->OnFinishFadeAndStopLoading, [this] { isLoading = false; });
    }
    StartRoutine(ShowAll());
}

// Shows one notice per pass and then sleeps until the queue has another. Notices added meanwhile
// wait behind the current one.
Routine UIInstanceDungeonNotificationWindow::ShowAll()
{
    constexpr float fade = 0.3f, duration = 3.2f;
    for (;;) {
        UIUtility::SetActive(banner, false);
        co_await Until([this] { return !infoList.empty(); });
        // Moved into a local before the entry is removed, since the notice is needed across many
        // frames while the queue can grow.
        const NotifyInfo notice = std::move(infoList.front());
        infoList.pop_front();
        // An outdated notice is dropped without taking up any display time.
        if (!StillApplies(notice)) continue;
        ShowNotification(notice);
        // The time stands still during loading, so a notice isn't used up while the player can't
        // see it.
        for (float time = 0; time < duration; time += isLoading ? 0 : object.GetScene().time.realDelta) {
            // The smallest of the three values fades the banner in, holds it and fades it out. At
            // 0.15 seconds the alpha is 0.5, at 1.6 it is capped at 1, and at 3.05 it is back to
            // 0.5.
            banner->SetAlpha(std::min({time / fade, (duration - time) / fade, 1.0f}));
            co_await NextFrame();
        }
        // Played after the banner has faded out and before the next notice is taken.
        if (notice.look == Look::Celebration)
            EffectRootController::CreateOneShotUIEffect({.id = EffectID::InstanceDungeonCelebrate}, effect.Expect());
    }
}

// The same banner serves all notices, so each part is switched on or off every time. A part left
// alone would keep showing the icon, label or score of the previous notice.
void UIInstanceDungeonNotificationWindow::ShowNotification(const NotifyInfo& notice)
{
    using UIUtility::SetActive;
    const bool isTime = notice.look == Look::Time;
    SetActive(banner, true);
    SetActive(limitTimeLabel, isTime);
    SetActive(messageLabel, !isTime);
    UIUtility::SetLabelText(isTime ? limitTimeLabel : messageLabel, notice.text);
    SetActive(iconSprite, notice.icon.has_value());
    if (notice.icon) iconSprite->SetupOnlyIcon(*notice.icon);
    SetActive(enigmaScoreLabel, notice.score != 0);
    if (notice.score == 0) return;
    SetTextKey(enigmaScoreLabel, "DIC_CMN_FORMAT_ADDITION", notice.score);
    PlayEffectAt(effect, {.id = EffectID::EnigmaGetScore}, &enigmaScoreLabel->object);
}

void UIInstanceDungeonNotification::OnAppear()
{
    HearDungeon();
    HearWar();
    HearEnigma();
}

// Joining, death and respawn come from the model, which finds them by comparing member reports.
// The other notices are built directly from the server's messages.
void UIInstanceDungeonNotification::HearDungeon()
{
    using Member = InstanceDungeonModel::Member;
    InstanceDungeonModel& model = InstanceDungeonModel::Get();
    Hear(model.OnPlayerJoin, [](const Member& member) { OfMember("DIC_INSTANCE_DUNGEON_NOTIFY_JOIN", member); });
    Hear(model.OnPlayerDead, [](const Member& member) { OfMember("DIC_INSTANCE_DUNGEON_NOTIFY_DEAD", member); });
    Hear(model.OnPlayerRespawn, [](const Member& member) { OfMember("DIC_INSTANCE_DUNGEON_NOTIFY_RESPAWN", member); });
    Hear<A2C_instancedungeon_leave_member>(
        [](const auto& news) { OfMember("DIC_INSTANCE_DUNGEON_NOTIFY_LEAVE", news.leavemember); });
    Hear<A2C_instancedungeon_encount_boss>([](const auto& news) {
        // Only the first member is named. The check is needed because front() must not be called
        // on an empty list.
        if (!news.member.empty()) OfMember("DIC_INSTANCE_DUNGEON_NOTIFY_ENCOUNT_BOSS", news.member.front());
    });
    // Queues up to three notices in this order. The two about the time afterwards come even if the
    // member list is empty and no victory can be told.
    Hear<A2C_instancedungeon_subjugation_boss>([](const auto& news) {
        if (!news.member.empty())
            OfMember("DIC_INSTANCE_DUNGEON_NOTIFY_SUBJUGATION_BOSS", news.member.front(), Look::Celebration);
        OfTime(TextOf("DIC_INSTANCE_DUNGEON_NOTIFY_AFTER1"));
        OfTime(TextOf("DIC_INSTANCE_DUNGEON_NOTIFY_AFTER2"));
    });
    Hear<A2C_instancedungeon_limittime>(
        [](const auto& news) { OfTime(TextOf("DIC_INSTANCE_DUNGEON_NOTIFY_TIMELIMIT", news.lasttime)); });
    Hear<A2C_instancedungeon_event>([](const auto& news) {
        if (news.eventtype == enum_instancedungeon_eventtype::timeup)
            OfTime(TextOf("DIC_INSTANCE_DUNGEON_NOTIFY_TIMEOUT"));
    });
    Hear<A2C_show_information_window>([](const auto& news) {
        // The start message needs the boss from the current row, so it is skipped when no dungeon
        // is known or when the message is meant for another window.
        const auto dungeon = InstanceDungeonModel::Get().CurrentInstanceDungeonData();
        if (!dungeon || news.windowtype != enum_information_window::instancedungeon_start) return;
        Window::Add({Contents::InstanceDungeon, TextOf("DIC_INSTANCE_DUNGEON_START_MESSAGE", dungeon->bossName),
            OrEmpty(dungeon->bossIconData)});
    });
}

void UIInstanceDungeonNotification::HearWar()
{
    Hear<A2C_notify_war_battle_challenge>(
        [](const auto& news) { OfWarBattle("DIC_WAR_NOTIFICATION_BATTLE_CHALLENGE_FORMAT", news); });
    Hear<A2C_notify_war_battle_win>(
        [](const auto& news) { OfWarBattle("DIC_WAR_NOTIFICATION_BATTLE_WIN_FORMAT", news, news.party_num); });
    Hear<A2C_notify_war_battle_lose>(
        [](const auto& news) { OfWarBattle("DIC_WAR_NOTIFICATION_BATTLE_LOSE_FORMAT", news, news.party_num); });
    Hear<A2C_notify_war_battle_defeat>([](const auto& news) {
        // The number in the message selects the text: an extra of 2 leads to the key ending in
        // FORMAT_2.
        OfWarBattle("DIC_WAR_NOTIFICATION_BATTLE_DEFEAT_FORMAT_" + std::to_string(news.extra), news);
    });
    Hear<A2C_notify_war_interval_report>([](const auto&) { OfWar(TextOf("DIC_WAR_NOTIFICATION_INTERVAL_REPORT")); });
    Hear(
        WarModel::Get().OnFirstTimeNotificationInArea, [] { OfWar(TextOf("DIC_WAR_NOTIFICATION_FIRSTTIME_IN_AREA")); });
}

// Challenges, wins, treasures and achieved orders pass on their score, while defeats and order
// progress pass 0 and so appear without one.
void UIInstanceDungeonNotification::HearEnigma()
{
    // The two names are treated differently: from is inserted as literal text, while to goes
    // through the text analysis. Swapping them would change how markup in a player's name is
    // handled.
    constexpr auto textOf = [](std::string_view key, const enigma_battle_notify_struct& battle) {
        return TextOf(key, PlayerText::Literal(battle.from), UITextAnalysis::Analysis(battle.to));
    };
    Hear<A2C_notify_enigma_battle_challenge>([=](const auto& news) {
        OfEnigma(textOf("DIC_ENIGMA_NOTIFICATION_BATTLE_CHALLENGE", news.notify), news.notify.icon, news.notify.score);
    });
    Hear<A2C_notify_enigma_battle_win>(
        [](const auto& news) { OfEnigma(WinText(news.notify), news.notify.icon, news.notify.score); });
    Hear<A2C_notify_enigma_battle_lose>([=](const auto& news) {
        OfEnigma(textOf("DIC_ENIGMA_NOTIFICATION_BATTLE_LOSE", news.notify), news.notify.icon, 0);
    });
    Hear<A2C_notify_enigma_get_treasure>([](const auto& news) {
        // The treasure's name is a text of its own, chosen by its type, and is then inserted into
        // the sentence after the player's name.
        const std::string treasure = TextOf("DIC_ENIGMA_TREASURE_" + std::to_string(news.treasure_type));
        OfEnigma(TextOf("DIC_ENIGMA_NOTIFICATION_GET_ITEM", PlayerText::Literal(news.name), treasure), news.icon,
            news.score);
    });
    Hear<A2C_notify_enigma_order_progress>([](const auto& news) {
        const auto order = EnigmaOrderTableHelper::GetEnigmaOrderData(news.order_code);
        // Without a row there is no title to show, so the progress of an unknown order is not
        // announced.
        if (!order) return;
        const auto key =
            news.is_forward ? "DIC_ENIGMA_NOTIFICATION_ORDER_FORWARD" : "DIC_ENIGMA_NOTIFICATION_ORDER_RESET";
        const std::string player = PlayerText::Literal(news.player_name);
        OfEnigma(TextOf(key, player, news.target_name, UITextAnalysis::Analysis(order->title)), news.icon, 0);
    });
    Hear(EnigmaModel::Get().OnUpdateAchievedEnigmaOrder, [](const enigma_order_struct& order) {
        const auto row = EnigmaOrderTableHelper::GetEnigmaOrderData(order.order_code);
        // Unlike the progress above, an achieved order without a row still gets a notice. Its text
        // is empty, but the score remains visible.
        OfEnigma(
            row ? TextOf("DIC_ENIGMA_NOTIFICATION_GET_SCORE_ON_ORDER_ACHIEVED", UITextAnalysis::Analysis(row->title))
                : "",
            {}, order.score_on_achieve);
    });
}

} // namespace yondel
