/*
 * Feed banners that lead to the duel menu or to the tournament's web page, and that remove
 * themselves once what they lead to is closed. UIBannerDuel does the periodic check and tests each
 * click; the tournament banner only changes the condition and the destination, by overriding
 * IsHeld and Lead.
 */
#include "colosseum/menus/notices/duel_banners.h"

#include "colosseum/menus/ui_colosseum_menu.h"
#include "core/platform/ui_web_view.h"
#include "core/settings/game_settings_helper.h"
#include "engine/platform/device.h"
#include "field/objects/field_manager.h"
#include "masterdata/helpers/duel_table_helper.h"
#include "story/ui_drama.h"
#include "ui/dialog/notices.h"

#include "engine/platform/platform.h"

namespace yondel {

void UIBannerDuel::OnUpdate()
{
    // Frame times are added up, so the opening hours aren't looked up in each frame but once per
    // updateInterval, in seconds.
    if ((timer += Scene::Current().time.delta) < updateInterval) return;
    timer = 0;
    if (!IsHeld()) DeleteThisObject();
}

bool UIBannerDuel::IsHeld() const
{
    const auto type = bannerType == BannerType::DuelEvent ? enum_colosseum_type::duel_event : enum_colosseum_type::duel;
    return DuelHours::At(GameTime::DateTimeNow(), type).isOpen;
}

void UIBannerDuel::OnClickBanner()
{
    // A banner that isn't part of a rotation finds none above it; its clicks then depend on the
    // drama check alone.
    const auto* rotation = object.Above<FeedBannerRotation>();
    if ((rotation && rotation->IsPlaying()) || UIDrama::IsDramaMode()) return;
    FieldManager::ForceSelfMoveStop(false);
    Lead();
}

void UIBannerDuel::Lead()
{
    UIColosseumMenu::Show(bannerType == BannerType::DuelEvent ? ColosseumMenuType::DuelEvent : ColosseumMenuType::Duel);
}

bool UIBannerDuelTournament::IsHeld() const { return GameSettingsHelper::IsDuelTornamentOpen(GameTime::DateTimeNow()); }

void UIBannerDuelTournament::Lead()
{
    // The tournament may have closed since the last periodic check, so the click tests it again.
    if (!IsHeld()) return;
    Ask("DIC_DUEL_TORNAMENT_BANNER_DIALOG",
        [] { Platform::Current().device->OpenUrl(UIWebView::GetUrl(UIWebView::UrlType::DuelTournament, {}, false)); });
}

} // namespace yondel
