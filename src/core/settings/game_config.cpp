/*
 * Holds the single GameConfig, made at the first request, and the steps that fit its settings to
 * an account. ChangeNewSaveData copies shared values into the account, InitObjectSettings renews
 * the records, and OnNewAccountRegistered also deletes chosen entries.
 */
#include "core/settings/game_config.h"

#include "core/settings/chat_shortcut_words.h"
#include "core/settings/game_settings_helper.h"

#include "engine/effect_limits.h"

#include <memory>

namespace yondel {
namespace {

std::unique_ptr<GameConfig>& TheConfig()
{
    static std::unique_ptr<GameConfig> config;
    return config;
}

/// Copies the value that all accounts shared so far to the current account.
template <class T> void TakeFromDevice(ConfigData<T, YondelPlayerPrefs>& entry)
{
    entry = ConfigData<T, MyPlayerPrefs>(entry.Key(), entry.DefaultValue).Value();
}
template <class T> void TakeFromDevice(ObjectConfigData<T, YondelPlayerPrefs>& entry)
{
    entry.SetJson(MyPlayerPrefs::GetString(entry.Key()));
}

} // namespace

GameConfig& Config::GetGameConfig()
{
    if (!TheConfig()) TheConfig() = std::make_unique<GameConfig>();
    return *TheConfig();
}

// References from GetGameConfig and subscriptions to its settings end here, since the old object
// is destroyed.
void Config::Renew() { TheConfig() = std::make_unique<GameConfig>(); }

GameConfig::GameConfig()
{
    // The limits of the effects runtime are set only here, so a new cache mode takes effect at the next start of the
    // game.
    if (effectLimits.maxFiles <= 0) return;
    const int instancesPerFile = effectLimits.maxInstances / effectLimits.maxFiles;
    // The instances per file are kept: 100 files and 350 instances make 3 per file, so a cache
    // size of 40 gives 120 instances.
    effectLimits.maxFiles = GameSettingsHelper::GetGlimraCacheSize(CacheMode);
    effectLimits.maxInstances = effectLimits.maxFiles * instancesPerFile;
}

void GameConfig::InitObjectSettings()
{
    static_cast<GameConfigRecords&>(*this) = GameConfigRecords();
    yondel::ChatShortcutWordSetting words = ChatShortcutWordSetting.Value();
    // An empty list can have been stored before the master data were loaded; the constructor fills
    // it now, or leaves it empty if they still aren't.
    if (words.ShortcutWords.empty()) words = {};
    words.ExpandInitialMessages();
    ChatShortcutWordSetting = words;
}

void GameConfig::OnNewAccountRegistered()
{
    NeedDisplayCharacterMenuPopup.Delete();
    NeedDisplayMonsterInventoryFullPopup.Delete();
    NeedDisplayInformationFromBattleDefeat.Delete();
    NeedDisplayConfirmDialogOnLotteryPackUse.Delete();
    // This may store the phrases again, so their Delete has to follow it.
    InitObjectSettings();
    ChatSetting.Delete();
    ChatShortcutWordSetting.Delete();
    LibraryReviewData.Delete();
    TitleBGMVariation.Delete();
}

void GameConfig::ChangeNewSaveData()
{
    if (IsChangeNewSaveData) return;
    TakeFromDevice(CheckedGuildLogDate);
    TakeFromDevice(CheckedEnigmaBoardLogDate);
    TakeFromDevice(LatestRequestDate);
    TakeFromDevice(LatestInviteRequestDate);
    TakeFromDevice(ItemRequestMemberPresentDate);
    TakeFromDevice(ItemRequestMemberRequestDate);
    TakeFromDevice(NextDailyLotteryDate);
    TakeFromDevice(CheckedCharacters);
    TakeFromDevice(CheckedYondelFacilities);
    TakeFromDevice(CheckedYondelParts);
    TakeFromDevice(CheckRewardDetailBadge);
    TakeFromDevice(DirectChatHistory);
    TakeFromDevice(ChatConfirmation);
    TakeFromDevice(CheckedCrossStories);
    TakeFromDevice(FlagGachaAnnouncedDatas);
    TakeFromDevice(FlagGachaAnnouncedDatasForBadge);
    TakeFromDevice(FlagShopItemAnnouncedDatas);
    TakeFromDevice(PlayedCoreBrokenEnigmaCodes);
    // Set last, so that a run that was cut short is repeated from the start at the next call.
    IsChangeNewSaveData = true;
}

float GameConfig::MouseScrollWheelScaleFactor() const
{
    // The factor rises from 1 at speed 0 to 4 at 50 and 12 at 100; 25 gives 2.5 and 75 gives 8.
    const float speed = static_cast<float>(PcMouseWheelSpeed) / 50;
    return speed < 1 ? Lerp(1.0f, 4.0f, speed) : Lerp(4.0f, 12.0f, speed - 1);
}

} // namespace yondel
