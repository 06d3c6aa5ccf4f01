/*
 * Declares the guild window's first page, which keeps little state of its own: the figures come
 * from the models each time they are drawn. Setup is the entry point for a full redraw and
 * OnAppear for the subscriptions; the private Show methods are shared by both. What the page does
 * remember is the running countdown, a Setup that could not run yet, and the reward of the stamp
 * just requested.
 */
#pragma once
#include "modes/shared/countdown_label.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

class UIGuildEffectContribute;
class UIGuildHistory;
class UIGuildMissionBannerManager;

/// The first page of the guild window: the guild's figures, today's stamp, the buttons to everything else, and the log.
class UIGuildInfo : public UIView {
public:
    UIGuildInfo(); // defined where its parts' classes are complete
    // May be called while the page can't receive replies; the work is then put off until OnAppear.
    void Setup();
    void HideGuildCurrency(bool hide) { guildCurrency->SetActive(!hide); }
    // The guild window uses this to listen for unread entries in this page's log along with its
    // two other logs. The field must be set, as it is dereferenced without a check.
    UIGuildHistory& History() const;
    SceneObject* GetSearchButton() const { return SearchButtonObj.Get(); }

    void OnClickSearch();
    void OnClickMaintenance();
    void OnClickJumpBbs();
    void OnClickColosseum();
    void OnClickEnigma();
    void OnClickMember();
    void OnClickSupport();
    void OnClickItemRequest();
    void OnClickShop();
    void OnClickGuildLoginButton();
    // Passes every update on to the countdown for the next item request.
    void OnUpdate() override { itemRequestWait.Update(); }

private:
    void OnAppear() override;
    void ShowFigures();
    // False has two meanings, told apart by membership: the stamp has been taken, or there is no
    // guild.
    void ShowAttendance(bool canAttend);
    // Resets the item request's wait as well, so the log has to be loaded again after it for a
    // member.
    void ShowEntries(bool isMember);
    void ShowSupportBadge();
    void OnUpdateGuildLoginCount();
    // Reads the end of the wait from the model and starts the countdown if that lies ahead.
    void SetItemRequestWait();
    // Sets the button and the badge, and always leaves the countdown stopped and its label empty.
    void ShowItemRequestWait(bool isWaiting);

    Field<Ref<UILabel>> GuildLvLabel{"GuildLvLabel"}, GuildNameLabel{"GuildNameLabel"},
        GuildMasterNameLabel{"GuildMasterNameLabel"}, GuildMemberLabel{"GuildMemberLabel"},
        GuildExpLabel{"GuildExpLabel"}, GuildPointLabel{"GuildPointLabel"},
        GuildOnlineMemberLabel{"GuildOnlineMemberLabel"}, GuildLoginCountLabel{"GuildLoginCountLabel"},
        GuildColosseumCountLabel{"GuildColosseumCountLabel"}, GuildLoginLabel{"GuildLoginLabel"},
        GuildLoginButtonPointLabel{"GuildLoginButtonPointLabel"},
        GuildItemRequestWaitTimeLabel{"GuildItemRequestWaitTimeLabel"};
    Field<Ref<UIIcon>> GuildFlagIcon{"GuildFlagIcon"};
    Field<Ref<UIButton>> GuildLoginButton{"GuildLoginButton"}, GuildColosseumButton{"GuildColosseumButton"},
        GuildEnigmaButton{"GuildEnigmaButton"}, GuildMemberButton{"GuildMemberButton"},
        GuildHelpButton{"GuildHelpButton"}, GuildItemRequestButton{"GuildItemRequestButton"},
        GuildShopButton{"GuildShopButton"}, bbsButton{"bbsButton"};
    // notJoinRoot is active only without a guild. Of the two enigma roots exactly one is active
    // after ShowEntries, depending on whether a season is in session.
    Field<Ref<SceneObject>> notJoinRoot{"notJoinRoot"}, SearchButtonObj{"SearchButtonObj"},
        guildCurrency{"guildCurrency"}, enigmaInsessionRoot{"enigmaInsessionRoot"},
        enigmaNotInsessionRoot{"enigmaNotInsessionRoot"}, EffectRoot{"EffectRoot"};
    Field<Ref<UINotificationBadgeController>> loginBadge{"loginBadgeController"},
        supportBadge{"supportBadgeController"}, itemRequestBadge{"itemRequestBadgeController"},
        enigmaResultBadge{"unreadEnigmaResultBadgeController"};
    Field<Ref<UIGuildHistory>> uiGuildHistory{"uiGuildHistory"};
    Field<Ref<UIGuildMissionBannerManager>> bannerManager{"bannerManager"};
    // The template from which each stamp creates a new effect under EffectRoot; the effect
    // destroys itself.
    Field<Template<UIGuildEffectContribute>> uiGuildEffectContribute{"uiGuildEffectContribute"};
    Handlers<&UIGuildInfo::OnClickSearch, &UIGuildInfo::OnClickMaintenance, &UIGuildInfo::OnClickJumpBbs,
        &UIGuildInfo::OnClickColosseum, &UIGuildInfo::OnClickEnigma, &UIGuildInfo::OnClickMember,
        &UIGuildInfo::OnClickSupport, &UIGuildInfo::OnClickItemRequest, &UIGuildInfo::OnClickShop,
        &UIGuildInfo::OnClickGuildLoginButton>
        handlers;

    // Its callback holds a pointer to this page, which is sound because the page owns the
    // countdown.
    CountdownLabel itemRequestWait;
    // Setup must run again: another window hid this one, which can't receive replies meanwhile
    bool isSetupOwed = false;
    /// The reward as shown when the player tapped the button: the server may increase the days in a row before it
    /// replies.
    std::uint32_t stampReward = 0;
};

} // namespace yondel
