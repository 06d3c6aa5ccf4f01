#pragma once
#include "core/settings/config_data.h"

#include <array>

namespace yondel {

struct CharacterLibraryReview;
struct ChatConfirmationSetting;
struct ChatSetting;
struct ChatShortcutWordSetting;
struct DirectChatSavedInfo;
struct GameConfig;
struct YondelBattleHUDSettings;

struct ConfigKinds {
    // Types that end in SaveAs are stored per account, the others per device.
    using IntData = ConfigData<std::int32_t, MyPlayerPrefs>;
    using IntDataSaveAs = ConfigData<std::int32_t, YondelPlayerPrefs>;
    using LongDataSaveAs = ConfigData<std::int64_t, YondelPlayerPrefs>;
    using BoolData = ConfigData<bool, MyPlayerPrefs>;
    using BoolDataSaveAs = ConfigData<bool, YondelPlayerPrefs>;
    using FloatData = ConfigData<float, MyPlayerPrefs>;
    using StringData = ConfigData<std::string, MyPlayerPrefs>;
    using StringDataSaveAs = ConfigData<std::string, YondelPlayerPrefs>;
    using Vector3Data = ConfigData<Vec3, MyPlayerPrefs>;
    using ULongHashSetData = ConfigData<std::set<std::uint64_t>, MyPlayerPrefs>;
    using ULongHashSetDataSaveAs = ConfigData<std::set<std::uint64_t>, YondelPlayerPrefs>;
    using UintHashSetData = ConfigData<std::set<std::uint32_t>, MyPlayerPrefs>;
    using UintHashSetDataSaveAs = ConfigData<std::set<std::uint32_t>, YondelPlayerPrefs>;
    template <class T> using ObjectData = ObjectConfigData<T, MyPlayerPrefs>;
    template <class T> using ObjectDataSaveAs = ObjectConfigData<T, YondelPlayerPrefs>;
};

/// The player's settings on this device:
///     if (Config::GetGameConfig().IsMute) ...
///     Config::GetGameConfig().Fps = 30;
struct Config : ConfigKinds {
    static GameConfig& GetGameConfig();
    /// Reads all settings again, as after a start.
    static void Renew();

    static constexpr int EFFECT_LEVEL_MAX = 5;
    static constexpr int EFFECT_RANGE_MAX = 3; // shows effects at any distance

    struct CharaJoinEffectPlayHistory {
        std::vector<std::uint64_t> JoinedAndPlayedCharaCodeList;
        void Fields(auto& f) { f("JoinedAndPlayedCharaCodeList", JoinedAndPlayedCharaCodeList); }
    };
};

/// Settings of single windows and models, stored as records. Code that reads one includes the header that defines the
/// record.
struct GameConfigRecords : ConfigKinds {
    static constexpr int MAX_TEAM_NUMBER = 6;
    ObjectDataSaveAs<DirectChatSavedInfo> DirectChatHistory{"Config.DirectChatHistory.v2"};
    ObjectData<yondel::ChatSetting> ChatSetting{"Config.ChatSetting.v9"};
    ObjectData<Config::CharaJoinEffectPlayHistory> CharaJoinEffectPlayHistory{"Config.CharaJoinEffectPlayHistory.v0"};
    ObjectData<yondel::ChatShortcutWordSetting> ChatShortcutWordSetting{"Config.ChatShortcutWordSetting"};
    ObjectDataSaveAs<ChatConfirmationSetting> ChatConfirmation{"Config.ChatConfirmationSetting.v2"};
    ObjectData<CharacterLibraryReview> LibraryReviewData{"Config.CharacterLibraryReviewData"};
    ObjectData<YondelBattleHUDSettings> YondelBattleHUDConfig{"YondelBattleHUDSettings.v.03"};
    std::array<StringData, MAX_TEAM_NUMBER> FieldTeamNames{StringData{"Config.FieldDeckNames.0"},
        StringData{"Config.FieldDeckNames.1"}, StringData{"Config.FieldDeckNames.2"},
        StringData{"Config.FieldDeckNames.3"}, StringData{"Config.FieldDeckNames.4"},
        StringData{"Config.FieldDeckNames.5"}};
};

struct GameConfig : GameConfigRecords {
    GameConfig();

    /// Called at the start and at each login of an existing account. The records are read again, and subscribers to the
    /// old ones are dropped.
    void InitObjectSettings();
    void OnNewAccountRegistered();
    /// Earlier versions stored some settings of the accounts per device. The first account that logs in takes them
    /// over.
    void ChangeNewSaveData();

    /// Whether the player's setting for effects allows this one. `data` is an EffectOptionTableData.
    bool CanInstantiateEffect(const auto& data) const { return EffectLevel >= data.level; }
    static constexpr int CACHE_MODE_LV1 = 0;
    static constexpr int CACHE_MODE_LV2 = 1;
    static constexpr int CACHE_MODE_LV3 = 2;
    bool CanMapCache() const { return CacheMode == CACHE_MODE_LV3; }
    bool CanEffectCache() const { return CacheMode != CACHE_MODE_LV1; }
    bool CanUICache() const { return CacheMode != CACHE_MODE_LV1; }
    bool CanAssetCacheDelete() const { return CacheMode == CACHE_MODE_LV1; }
    /// The factor for one step of the mouse wheel.
    float MouseScrollWheelScaleFactor() const;

    // The distances up to which sounds are heard.
    static constexpr int cSoundSeDistanceClipShort = 40;
    static constexpr int cSoundSeDistanceClipLong = 80;

    // One-time flags and the results of the first set-up.
    BoolData IsChangeNewSaveData{"Config.IsChangeNewSaveData"}; // set once ChangeNewSaveData has run
    // set once an account has taken over formations that were stored per device
    BoolData IsChangeNewPlayerPrefsFormationController{"Config.IsChangeNewPlayerPrefsFormationController"};
    BoolData GlobalGraphicsSetup{"Config.GlobalGraphicsSetup"};
    IntData GlobalGraphicsSettingData{"Config.GlobalGraphicsSetupData", 10}; // 0 low, 10 normal, 20 high, 30 lowest

    // Settings of the cameras and the facility view.
    FloatData FieldCameraDepthScale{"Config.FieldCameraDepthScale", 0.5f};
    FloatData FieldCameraFovScale{"Config.FieldCameraFovScale", 0.5f};
    BoolData IsBattleAutoCamera{"Config.IsBattleAutoCamera", true};
    Vector3Data YondelFacilityGroundEulerAngles{"Config.YondelFacilityGroundEulerAngles", {0, 315, 0}};
    FloatData YondelFacilityCameraTargetFov{"Config.YondelFacilityCameraTargetFov", 30};
    Vector3Data YondelFacilityCameraPosition{"Config.YondelFacilityCameraPosition", {0, 9, -18}};
    Vector3Data YondelFacilityCameraEulerAngles{"Config.YondelFacilityCameraEulerAngles", {30, 0, 0}};

    // Settings of one-time notices and the inventory.
    BoolData IsDuelStartOnece{"Config.IsDuelStartOnece"};
    IntData SpecialRaidEffectStatus{"Config.SpecialRaidEffectStatus"};
    IntData EventRaidEffectStatus{"Config.EventRaidEffectStatus"};
    BoolData IsShowInventoryAdvancedMode{"isShowInventoryAdvancedMode"};
    IntDataSaveAs InventoryType{"Config.Inventory", 4};
    StringDataSaveAs DailyBuffEndTime{"Config.DailyBuffEndTime", "0"};

    // What the player has already seen, and when it was last checked.
    ULongHashSetDataSaveAs CheckedCharacters{"Config.CheckedCharacters"};
    UintHashSetDataSaveAs CheckedYondelFacilities{"Config.CheckedYondelFacilities"};
    UintHashSetDataSaveAs CheckedYondelParts{"Config.CheckedYondelParts"};
    BoolData OpenGuildChat{"Config.OpenGuildChat"};
    ULongHashSetDataSaveAs CheckedYondelFacilityShopData{"Config.CheckedYondelFacilityShopData"};
    StringDataSaveAs CheckedGuildLogDate{"Config.CheckedGuildLogDate", "0"};
    StringDataSaveAs CheckedEnigmaBoardLogDate{"Config.CheckedEnigmaLogDate", "0"};
    UintHashSetDataSaveAs PlayedCoreBrokenEnigmaCodes{"Config.PlayedCoreBrokenEnigmaCodes"};
    StringDataSaveAs LatestRequestDate{"Config.LatestRequestDate", "0"};
    StringDataSaveAs LatestInviteRequestDate{"Config.LatestInviteRequestDate", "0"};
    StringDataSaveAs ItemRequestMemberPresentDate{"Config.ItemRequestMemberPresentDate", "0"};
    StringDataSaveAs ItemRequestMemberRequestDate{"Config.ItemRequestMemberRequestDate", "0"};
    ULongHashSetDataSaveAs CheckRewardDetailBadge{"Config.CheckRewardDetailBadge"};
    StringDataSaveAs NextDailyLotteryDate{"Config.NextDailyLotteryDate", "0"};
    ULongHashSetDataSaveAs CheckedCrossStories{"Config.CheckedCrossStories"};
    ULongHashSetDataSaveAs FlagGachaAnnouncedDatas{"Config.FlagGachaAnnouncedDatas"};
    ULongHashSetDataSaveAs FlagGachaAnnouncedDatasForBadge{"Config.FlagGachaAnnouncedDatasForBadge"};
    UintHashSetDataSaveAs FlagShopItemAnnouncedDatas{"Config.FlagShopItemAnnouncedDatas"};
    BoolData IsExceptHammerFromEquipSynthesisRecommend{"Config.IsExceptHammerFromEquipSynthesisRecommend"};
    UintHashSetDataSaveAs CheckedBrackenwardGalleryTextures{"Config.CheckedBrackenwardGalleryTextures"};
    UintHashSetDataSaveAs ColosseumReplayCools{"Config.ColosseumReplayCools"};
    IntDataSaveAs ColosseumReplayCoolSeason{"Config.ColosseumReplayCoolSeason"};

    // Settings of fishing, reminders and the world challenge.
    IntDataSaveAs CurrentFishCharacterTableCode{"Config.CurrentFishCharacterTableCode", 1};
    LongDataSaveAs FishEquipmentRod{"Config.FishEquipmentRod", 18000011001}; // an item code
    LongDataSaveAs FishEquipmentBait{"Config.FishEquipmentBait"};
    LongDataSaveAs NextRemindRebirthTime{"Config.NextRemindRebirthTime"};
    LongDataSaveAs NextRemindMemoriesTime{"Config.NextRemindMemoriesTime"};
    LongDataSaveAs NextRemindTowerTime{"Config.NextRemindTowerTime"};
    LongDataSaveAs NextRemindDailyBossTime{"Config.NextRemindDailyBossTime"};
    LongDataSaveAs NextRemindWeeklyBossTime{"Config.NextRemindWeeklyBossTime"};
    StringDataSaveAs WorldChallengeJson{"Config.WorldChallengeJson"};

    // Settings of the graphics.
    IntData GraphicsResolution{"Config.GraphicsResolution", 2};
    IntData GraphicsTargetQualityPreset{"Config.GraphicsTargetQualityPreset"};
    IntData GraphicsShadow{"Config.GraphicsShadow", 3};
    IntData GraphicsDistanceClip{"Config.GraphicsDistanceClip", 1};
    BoolData GraphicsFootIK{"Config.GraphicsFootIK", true};
    BoolData GraphicsNormalMapping{"Config.GraphicsNormalMapping", true};
    BoolData GraphicsPhysics{"Config.GraphicsPhysics", true};
    BoolData GraphicsSpecularLighting{"Config.GraphicsSpecularLighting", true};
    BoolData GraphicsPostEffect{"Config.GraphicsPostEffect", true};
    BoolData GraphicsSimpleMenuBackGround{"Config.GraphicsSimpleMenuBackGround"};

    // Settings of battle effects, field objects and viewing distances.
    BoolData BattleConditionLoopEffect{"Config.BattleConditionLoopEffect", true};
    BoolData BattleConditionEnableEffect{"Config.BattleConditionEnableEffect", true};
    BoolData BattleAnotherPlayerEffect{"Config.BattleAnotherPlayerEffect", true};
    BoolData BattleWeakEffect{"Config.BattleWeakEffect", true};
    BoolData CreateFieldYondel{"Config.CreateFieldYondel", true};
    BoolData CreateYondelParts{"Config.CreateYondelParts", true};
    IntData CreateFieldServant{"Config.CreateFieldServant"};
    IntData ViewLimitAnotherPlayer{"Config.ViewLimitAnotherPlayer", 2};
    IntData ViewLimitNpc{"Config.ViewLimitNpc", 2};
    IntData ViewLimitMob{"Config.ViewLimitMob", 2};
    IntData ViewLimitMaterial{"Config.ViewLimitMaterial", 2};
    IntData DisplayAnotherPlayerType{"Config.DisplayAnotherPlayerType"};
    BoolData CreateChangeAvaterEffect{"Config.CreateChangeStaffEffect", true};

    // Settings of the sound.
    FloatData MasterVolume{"Config.MasterVolume", 1};
    FloatData BGMVolume{"Config.BGMVolume", 1};
    FloatData SEVolume{"Config.SEVolume", 1};
    FloatData VoiceVolume{"Config.VoiceVolume", 1};
    FloatData MovieVolume{"Config.MovieVolume", 1};
    BoolData IsMute{"Config.IsMute"};
    IntData TitleBGMVariation{"Config.TitleBGMVariation"};
    BoolData IsAllowedRotareYondelPartsOnMove{"Config.IsAllowedRotareYondelPartsOnMove", true};
    // cSoundSeDistanceClipShort or cSoundSeDistanceClipLong
    FloatData SoundInvalidDistance{"Config.SoundInvalidDistance", 40};

    // Settings of effects, the frame rate, menus and caches.
    IntData EffectLevel{"Config.EffectLevel", 5};           // up to EFFECT_LEVEL_MAX
    IntData EffectRangeIndex{"Config.EffectRangeIndex", 2}; // up to EFFECT_RANGE_MAX
    IntData EffectRangeRadius{"Config.EffectRangeRadius", 15};
    IntData Fps{"Config.Fps", 60};
    BoolData EnableDragEffect{"Config.EnableDragEffect", true};
    BoolDataSaveAs HideFieldMenu{"Config.HideFieldMenu"}; // stays set until a drama scene shows the menu again
    BoolData NeedDisplayCharacterMenuPopup{"Config.NeedDisplayCharacterMenuPopup", true};
    BoolData ShowYondelFacilityCharacter{"Config.ShowYondelFacilityCharacter", true};
    IntData CacheMode{"Config.CacheMode"}; // CACHE_MODE_LV1 to LV3
    // the quality of what is downloaded
    StringData AssetBundelOptionalDownloadPath{"AssetBundle.OptionalDownloadPath", "normal"};
    BoolData NeedDisplayMonsterInventoryFullPopup{"Config.NeedDisplayMonsterInventoryFullPopup", true};
    FloatData FieldCharacterInfoSizeRate{"Config.FieldCharacterInfoSizeRate", 1};

    // Settings of result windows, dialogs and descriptions.
    BoolData AutoResultButton{"Config.AutoResultButton"};
    BoolData AutoResultSpeed{"Config.AutoResultSpeed"};
    BoolData AutoDramaButton{"Config.AutoDramaButton"};
    BoolData MonsterJoinSkipButton{"Config.MonsterJoinSkipButton"};
    BoolData ShowSetRuneConfirmDialog{"Config.ShowSetRuneConfirmDialog", true};
    BoolData EasySetExclusionSpecialRune{"Config.EasySetExclusionSpecialRune", true};
    BoolData InstanceDungeonAutoJoinParty{"Config.InstanceDungeonAutoJoinParty", true};
    BoolData MercenaryDescriptionButton{"Config.MercenaryDescriptionButton"};
    BoolData LegendDescriptionButton{"Config.LegendDescriptionButton"};
    BoolData IsNoBattleSelectTeam{"Config.IsNoBattleSelectTeam"};
    IntData QuestOrderActiveType{"Config.QuestOrderActiveType"};
    IntData NamePlateSizeType{"Config.NamePlateSizeType", 1};
    BoolData ShowYondelNamePlate{"Config.ShowYondelNamePlate", true};

    // Settings of the camera's controls and of the display in battles.
    BoolData IsReverseCameraOperationLR{"Config.IsReverseCameraOperationLR"};
    BoolData IsReverseCameraOperationUD{"Config.IsReverseCameraOperationUD"};
    IntData CameraTraceSpeed{"Config.CameraTraceSpeed", 88};
    BoolData IsDontUseSkillCamera{"Config.IsDontUseSkillCamera"};
    BoolData IsFreeFixMiniMap{"Config.IsFreeFixMiniMap", true};
    BoolData IsFieldCameraTraceUnit{"Config.IsFieldCameraTraceUnit"};
    BoolData IsThreePointPhoto{"Config.IsThreePointPhoto", true};
    BoolData IsFriendHpNotInfinity{"Config.IsFriendHpNotInfinity"};

    // Settings of the autopilot, the party and notices.
    IntData AutopilotTarget{"Config.AutopilotTarget", 3};
    IntData AutopilotTargetBeastRarity{"Config.AutopilotTargetBeastRarity"};
    IntData AutopilotRange{"Config.AutopilotRange", 2};
    BoolData IsNeverJoinBattle{"Config.IsNeverJoinBattle"};
    BoolData IsNeverRecvPTInvite{"isNeverRecvPTInvite"};
    BoolData NeedDisplayInformationFromBattleDefeat{"Config.NeedDisplayInformationFromBattleDefeat", true};
    BoolData NeedDisplayConfirmDialogOnLotteryPackUse{"Config.NeedDisplayConfirmDialogOnLotteryPackUse", true};
    BoolData IsSmallFieldMenu{"Config.IsSmallFieldMenu"};
    BoolData IsSmallMiniMap{"Config.IsSmallMiniMap"};
    BoolData IsShowGotAllEventBonus{"Config.IsShowGotAllEventBonus", true};
    BoolData IsConfirmSaleHighRealityItem{"Config.IsConfirmSaleHighRealityItem", true};
    BoolData IsAutoPartyBattleJoin{"Config.IsAutoPartyBattleJoin"};
    IntData AutoPartyAnounceTimeType{"Config.AutoPartyAnounceTime", 1};
    // one bit for each purpose
    LongDataSaveAs FieldPartyPurposeTypeFilter{"Config.FieldPartyPurposeTypeFilter.v1.01", 63};

    // Settings of the field, the map and battles.
    BoolData IsSwipeFieldMoveCheck{"Config.IsSwipeFieldMoveCheck", true};
    BoolData IsAutopilotNewMode{"Config.IsAutopilotNewMode"};
    BoolData IsAutopilotEscapeOff{"Config.IsAutopilotEscapeOff", true};
    BoolData IsFieldMapDefaultScale{"Config.IsFieldMapDefaultScale"};
    BoolData IsColosseumCameraFumbleGuard{"Config.IsColosseumCameraFumbleGuard"};
    BoolData IsUseBattleNewDirectionSkill{"Config.IsUseBattleNewDirectionSkill"};
    BoolData IsLookDuelStamp{"Config.IsLookDuelStamp", true};
    BoolData ShowArenaParticipateCharaWarning{"Config.ShowArenaParticipateCharaWarning", true};
    BoolData IsReactionWithFacial{"Config.IsReactionWithFacial", true};
    BoolData IsSwipeFieldMove{"Config.IsSwipeFieldMove", true};
    BoolData CloseMapOnClick{"Config.CloseMapOnClick", true};

    // Settings of local notifications and of computers.

    // one bit for each kind of notice that is switched on
    IntData LocalPushOptionFlag{"Config.LocalPushOptionFlag"};
    // the quiet hours: 10000 when on, plus 100 x first hour, plus last hour
    IntData LocalPushBanTime{"Config.LocalPushBanTime"};
    BoolData IsPcFullScreen{"Config.IsPcFullScreen"};
    BoolData IsPcTapMove{"Config.IsPcTapMove", true};
    BoolData IsPcFocusSoundMute{"Config.IsPcFocusSoundMute"};
    IntData PcMouseWheelSpeed{"Config.PcMouseWheelSpeed", 50};
    BoolData IsBenchmarkExcute{"Config.IsBenchmarkExcute"};

    // Settings of the yondel battle.
    IntData YondelBattleNormalCameraVerticalSensitibity{"Config.YondelBattleNormalCameraVerticalSensitibity", 100};
    IntData YondelBattleNormalCameraHorizontalSensitibity{"Config.YondelBattleNormalCameraHorizontalSensitibity", 100};
    IntData YondelBattleSniperCameraVerticalSensitibity{"Config.YondelBattleSniperCameraVerticalSensitibity", 100};
    IntData YondelBattleSniperCameraHorizontalSensitibity{"Config.YondelBattleSniperCameraHorizontalSensitibity", 100};
    BoolData YondelBattleCameraVerticalReverse{"Config.YondelBattleCameraVerticalReverse"};
    BoolData YondelBattleCameraHorizontalReverse{"Config.YondelBattleCameraHorizontalReverse"};
    BoolData YondelBattleUseRealTimeHelpMsg{"Config.YondelBattleUseRealTimeHelpMsg", true};
    BoolData YondelBattleNoneFireButtonMode{"Config.YondelBattleNoneFireButtonMode"};
    BoolData YondelBattleShowStaminaLackDialog{"Config.YondelBattleShowStaminaLackDialog", true};
    BoolData YondelBattleAlternateJoystickMode{"Config.YondelBattleAlternateJoystickMode"};
};

} // namespace yondel
