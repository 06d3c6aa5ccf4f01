#include "social/profile/ui_user_information.h"

#include "battle/formations/versus/ui_user_information_team_window.h"
#include "boot/account/small_account_windows.h"
#include "boot/avatar/field_selecters.h"
#include "characters/character_inventory_info.h"
#include "core/game_time.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/boosts/ui_show_using_item_window.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/colosseum_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "menus/achievements/honor_titles.h"
#include "modes/enigma_model.h"
#include "modes/shared/guild_flag.h"
#include "modes/shared/ranking_list.h"
#include "net/messages.h"
#include "player/user_info_model.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "protocol/social.h"
#include "social/chat/ui_chat_window.h"
#include "social/friends/friend_model.h"
#include "social/friends/ui_friend_request_window.h"
#include "social/guild/guild_model.h"
#include "social/guild/members/ui_guild_invite_dialog.h"
#include "social/guild/search/ui_guild_detail_window.h"
#include "social/party/field_party_model.h"
#include "social/player_text.h"
#include "social/profile/player_information.h"
#include "social/profile/ui_user_information_character_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

#include "ui/window/window_manager.h"

namespace yondel {
namespace {

constexpr auto profile = WindowIndex::UserInformation;

void SetNumber(const Ref<UILabel>& label, std::uint32_t number)
{
    UIUtility::SetLabelText(label, std::to_string(number));
}

} // namespace

void UIUserInformation::Show(std::uint32_t accountId, Options options)
{
    Request(accountId, std::move(options), false);
}
void UIUserInformation::GuildRequestTemporarily(std::uint32_t accountId) { Request(accountId, {}, true); }

void UIUserInformation::Request(std::uint32_t accountId, Options options, bool isGuildTemporarily)
{
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    PlayerInformation::Get().Request(accountId, [=](const target_field_player_information_struct& answer) {
        const Player player = std::make_shared<target_field_player_information_struct>(answer);
        WindowManager::PerformedToCreateAndWindow<UIUserInformation>([=](UIUserInformation& window) {
            if (!isGuildTemporarily || !window.IsOpen())
                window.beneath = nullptr;
            else if (!window.isGuildTemporarily)
                window.beneath = window.player;
            window.isGuildTemporarily = isGuildTemporarily;
            window.ShowPlayer(player, options);
        });
    });
}

void UIUserInformation::OnAppear()
{
    using enum WindowIndex;
    HideWhileOpen({GameMenu, CharacterWindow, GuildMissionInfoWindow, ColosseumMenu, WarMenuWindow, QuestList,
        BPRankingWindow, AchievementWindow, GuildColosseumSettingWindow, OptionMenuWindow, FieldPartyWindow,
        CharacterPopupMenuWindow, {FieldMenu, FieldMenuTemporarilyHideInfo::HideFieldUIElements},
        {FieldMenu, FieldMenuTemporarilyHideInfo::ForceCloseFieldMenuBar}, EnigmaMenuWindow, EnigmaOrderListWindow,
        ColosseumEventRankingWindow, InventoryWindow, AdvancedInventoryWindow, OthersPopupMenuWindow, PresentBoxWindow,
        FriendWindow, MailMainWindow, RaidBossListMenu, FishingRankingWindow, ExpandMap});
    BlurWhileOpen();
    GuildModel& guild = GuildModel::Get();
    Hear(guild.OnUpdateGuildInviteRequestInfoDict,
        [] { Sender().Send(C2A_get_guild_request_all_data{.page = 0, .num = 100}); });
    Hear(guild.OnUpdateGuildRequestInfoDict, [this] { SetupButtons(); });
    Hear(FriendModel::Get().OnUpdateFriendInfo, [this](const FriendInfo&) { SetupButtons(); });
    FieldPartyModel::Get().SendRequestGetSelfPartyInfo();
    Hear<&UIUserInformation::OnTitleEquip, &UIUserInformation::OnChangeFieldavatar,
        &UIUserInformation::OnChangeFieldservant>();
    Hear<A2C_update_servant>([this](const auto&) { UpdateSelfServantIcon(); }); // can arrive after the reply
    WindowManager::Close(WindowIndex::WarBattleConfirmationWindow);
}

std::uint32_t UIUserInformation::AccountId() const { return player ? player->player_info.account_id : 0; }
bool UIUserInformation::IsSelf() const { return AccountId() == UserInfoModel::Get().AccountId; }
FriendInfo UIUserInformation::AsFriendInfo() const { return {player->player_info, player->last_login}; }

void UIUserInformation::ShowPlayer(const Player& newPlayer, const Options& options)
{
    player = newPlayer;
    const field_player_information_struct& info = player->player_info;
    UIUtility::SetLabelText(accountIdLabel, info.display_id);
    ShowPlayersName(accountNameLabel, info.account_name);
    SetNumber(pbpLabel, player->battlepower.player);
    SetNumber(tbpLabel, player->battlepower.total);
    SetNumber(levelLabel, info.leader_character.level);
    SetNumber(yondelLvLabel, OrEmpty(DatabaseAsset::GetInstance().GetYondelLevelData(info.yondel_experience)).level);
    ShowCharacters();
    ShowGuild();
    ShowRanks();
    ShowLogin();
    isDetailOpen = false;
    if (dialogBg) dialogBg->SetHeight(initialHeight);
    if (detailButtonArrow) detailButtonArrow->SetFlip(Flip::None);

    const auto opener = options.previousWindow;
    Open();
    if (avatarIcon) avatarIcon->Show(AsFriendInfo().LeaderCharacterData(), {.level = info.leader_character.level});
    ShowTitle(info.equip_title);
    SetupButtons();
    UIUtility::SetActive(buttonGrid, !options.hideButtons);
    if (!beneath) previousWindow = opener;
    ClosePreviousWindow();
    if (options.type != FirstOpenWindowType::None) ShowTeams(options.type == FirstOpenWindowType::Colosseum);
    SafeInvoke(options.onOpened, *this);
}

void UIUserInformation::ShowCharacters()
{
    const auto& characters = player->player_info.characters_info;
    const auto beasts = static_cast<std::uint32_t>(std::ranges::count_if(
        characters, [](const characterinformation_struct& info) { return CharacterInventoryInfo(info).IsMonster(); }));
    SetNumber(haveBeastLabel, beasts);
    SetNumber(haveHeroLabel, static_cast<std::uint32_t>(characters.size()) - beasts);
}
void UIUserInformation::ShowGuild()
{
    const std::string& guild = player->guild_info.guild_name;
    ShowPlayersName(guildNameLabel, guild.empty() ? TextOf("DIC_GUILD_MEMBER_CELL_NOT_BELONG_GUILD") : guild);
    ShowGuildFlag(GuildFlagIcon, player->flag_id);
    const bool showsRank = GuildModel::Get().IsBelongingGuild();
    const guild_member_information_struct& member = player->member_info;
    UIUtility::SetActive(guildRankIcon, showsRank);
    if (showsRank) GuildModel::SetRankIcon(member.authlevel, guildRankIcon, guildRankLabel);
    SetNumber(totalHelpLabel, member.help_count);
    SetNumber(totalRequestContributeLabel, member.request_contribute);
    SetNumber(totalGuildDuelLabel, member.duel_count);
    SetNumber(totalContributeLabel, member.contribute);
}
void UIUserInformation::ShowRanks()
{
    const auto show = [](const colosseum_player_rank_information_struct& rank, Row<ColosseumRankData> best,
                          const auto& bestLabel, const auto& scoreLabel, const auto& winLabel) {
        UIUtility::SetLabelText(bestLabel, best ? std::string(best->name) : "-");
        SetNumber(scoreLabel, rank.score);
        SetNumber(winLabel, rank.win);
    };
    const auto& ranks = player->colosseumrank_info;
    show(ranks.colosseum, ColosseumRankingTableHelper::Get(ranks.colosseum.highest_rank), colosseumBestRankLabel,
        colosseumScoreLabel, colosseumWinLabel);
    show(ranks.duel, DuelRankingTableHelper::Get(ranks.duel.highest_rank), duelBestRankLabel, duelScoreLabel,
        duelWinLabel);
}
void UIUserInformation::ShowLogin()
{
    const last_login_struct& login = player->last_login;
    const bool isAutoPiloting = login.logined && UserInfoModel::IsAutoPiloting(player->player_info.stateflag);
    const DateTime date = UnixTime::ConvertSeconds(static_cast<std::int32_t>(login.time));
    const std::string text =
        isAutoPiloting ? TextOf("DIC_GUILD_MEMBER_LOGIN_AUTOPILOT") : LastLoginText(date, login.logined, false);
    UIUtility::SetActive(activeStateLabel, login.logined);
    UIUtility::SetActive(lastLoginObj, !login.logined);
    UIUtility::SetLabelText(login.logined ? activeStateLabel : lastLoginTimeLabel, text);
}

void UIUserInformation::SetupButtons()
{
    if (!player) return;
    const std::uint32_t guildId = player->guild_info.guild_id, self = UserInfoModel::Get().AccountId;
    const GuildModel& guild = GuildModel::Get();
    const FriendModel& friends = FriendModel::Get();
    const FieldPartyModel& party = FieldPartyModel::Get();
    UIUtility::EnableButton(GuildButton, guildId != 0 && !isGuildTemporarily);
    UIUtility::EnableButton(GuildInviteButton,
        guild.IsBelongingGuild() && guild.CheckInviteOk(self, AccountId(), guildId) == GuildModel::NotInviteType::none);
    UIUtility::EnableButton(fieldPartyButton, party.isJoiningParty() && party.IsPartyEnabled());
    if (honorTitleButton) honorTitleButton->SetEnabled(IsSelf());
    for (const auto& own : {changeNameButton, showUsingItemButton}) UIUtility::SetActive(own, IsSelf());
    for (const auto& others : {friendRequestButton, blackListButton, wisperButton})
        UIUtility::SetActive(others, !IsSelf());
    const bool isBlocked = friends.IsInBlackList(AccountId());
    UIUtility::EnableButton(friendRequestButton, !friends.FriendInfoRequestSendingDict().Contains(AccountId()) &&
                                                     !friends.FriendInfoDict().Contains(AccountId()));
    UIUtility::EnableButton(blackListButton, !isBlocked);
    UIUtility::EnableButton(wisperButton, !isBlocked);
    if (buttonGrid) buttonGrid->Reposition();
    UpdateSelfFieldAvatarIcon();
    UpdateSelfServantIcon();
}
void UIUserInformation::ShowTitle(std::uint64_t code)
{
    if (honorTitleCell) honorTitleCell->Show(DatabaseAsset::GetInstance().GetTitleHonorData(code));
}

IconData UIUserInformation::GetCostumedCharacterIcon(const CharacterInventoryInfo& info)
{
    const std::uint64_t costume = info.Avatar(enum_avatar_index::uniform);
    const auto kind = DataUtility::ToCodeToken(costume);
    const bool isCharacter = kind == enum_item_code_token::character || kind == enum_item_code_token::monster;
    const auto worn = isCharacter ? CharacterTableHelper::GetCharacterData(costume) : nullptr;
    return IYondelItemData(worn ? worn : info.Data()).Icon;
}

void UIUserInformation::UpdateSelfFieldAvatarIcon()
{
    if (!fieldAvatarIcon) return;
    auto* self = OwnPlayer();
    const bool isCustom = IsSelf() && UserInfoModel::Get().UseCustomFieldAvatarSetting();
    UIUtility::SetActive(fieldAvatarSpriteDefault, !isCustom);
    if (!isCustom) return fieldAvatarIcon->Clear();
    if (!self) return;
    const auto shown =
        ItemInventoryModel::Get().GetCharacterFromSerial(UserInfoModel::Get().FieldDisplayCharacterSerial);
    if (!shown) return fieldAvatarIcon->Set(self->Icon());
    fieldAvatarIcon->Set(GetCostumedCharacterIcon(*shown));
    if (avatarIcon) avatarIcon->Show(shown->Data(), {.level = shown->Level});
}
void UIUserInformation::UpdateSelfServantIcon()
{
    if (!selfChatIcon) return;
    const auto servant =
        IsSelf() ? ItemInventoryModel::Get().GetCharacterFromSerial(UserInfoModel::Get().FieldDisplayServantSerial)
                 : nullptr;
    UIUtility::SetActive(fieldServantSpriteDefault, !servant);
    if (servant)
        selfChatIcon->Set(GetCostumedCharacterIcon(*servant));
    else
        selfChatIcon->Clear();
}

void UIUserInformation::OnTitleEquip(const A2C_response_title_equip& reply)
{
    if (reply.result == enum_result_state::success) ShowTitle(reply.code);
}
void UIUserInformation::OnChangeFieldavatar(const A2C_response_change_fieldavatar& reply)
{
    reply.result == enum_result_state::success ? UpdateSelfFieldAvatarIcon()
                                               : Tell("DIC_CHARACTER_MENU_CUSTOMER_AVATAR_FAILED_AVATAR_CHANGE");
}
void UIUserInformation::OnChangeFieldservant(const A2C_response_change_fieldservant& reply)
{
    if (reply.result == enum_result_state::success)
        UpdateSelfServantIcon();
    else
        Tell("DIC_CHARACTER_SERVANT_CHANGE_ERROR");
}

void UIUserInformation::OnClickClose()
{
    isGuildTemporarily = false;
    if (beneath) return ShowPlayer(std::exchange(beneath, nullptr), {.previousWindow = previousWindow});
    FieldWindow::OnClickClose();
}
void UIUserInformation::OnClickDetail()
{
    if (!dialogBg) return;
    isDetailOpen = !isDetailOpen;
    auto& tween = TweenHeight::Begin(
        dialogBg->object, animationDuration, static_cast<float>(int(isDetailOpen ? openHeight : initialHeight)));
    tween.onFinished.SetOnly(*this, [this] {
        if (detailButtonArrow) detailButtonArrow->SetFlip(isDetailOpen ? Flip::Vertically : Flip::None);
    });
}
void UIUserInformation::OnClickCharacter()
{
    WindowManager::PerformedToCreateAndWindow<UIUserInformationCharacterWindow>(
        [player = player](UIUserInformationCharacterWindow& window) {
            window.previousWindow = profile;
            window.SetInfo(player->player_info);
            window.Open();
        });
}
void UIUserInformation::ShowTeams(bool isColosseum)
{
    UIUserInformationTeamWindow::Show(*player, isColosseum, profile);
}
void UIUserInformation::OnClickFriend()
{
    UIFriendRequestWindow::Ask(
        UIFriendRequestWindow::Mode::FriendRequest, AsFriendInfo(), player->guild_info.guild_name);
}
void UIUserInformation::OnClickBlacklist()
{
    UIFriendRequestWindow::Ask(
        UIFriendRequestWindow::Mode::BlackListRegist, AsFriendInfo(), player->guild_info.guild_name, profile);
}
void UIUserInformation::OnClickWisper()
{
    UIChatWindow::OpenChatWindow(true, AccountId(), player->player_info.account_name);
}
void UIUserInformation::OnClickGuild()
{
    UIGuildDetailWindow::Show(player->guild_info.guild_id, WhileAlive(*this, [this](WindowBase& guild) {
        // Until the player returns, this window may show members of the guild. So it keeps what to show then.
        const Options options{
            .hideButtons = buttonGrid && !buttonGrid->object.ActiveSelf(), .previousWindow = previousWindow};
        guild.SetWayBack(WhileAlive(*this, [this, shown = player, options] {
            isGuildTemporarily = false;
            ShowPlayer(shown, options);
        }));
        Close();
    }));
}
void UIUserInformation::OnClickGuildInvite() { UIGuildInviteDialog::Ask(*player, profile); }
void UIUserInformation::OnClickHonorTitle() { UIHonorInformationWindow::Show(); }
void UIUserInformation::OnClickShowUsingItem() { WindowManager::CreateAndOpen<&UIShowUsingItemWindow::Setup>(); }
void UIUserInformation::OnClickChangeName()
{
    WindowManager::CreateAndOpen<UIAccountChangeNameWindow>(
        WhileAlive(*this,
            [this](UIAccountChangeNameWindow& window) {
                const auto& [code, gender, level] = player->player_info.leader_character;
                window.SetUp(CharacterInventoryInfo(characterinformation_struct{.code = code, .gender = gender}),
                    accountNameLabel->Text());
                window.OnChangeName.SetOnly(
                    *this, [this](const std::string& name) { UIUtility::SetLabelText(accountNameLabel, name); });
            }),
        profile);
}

void UIUserInformation::OnClickFieldAvatarIcon()
{
    if (!IsSelf()) return;
    if (UserInfoModel::Get().UseCustomFieldAvatarSetting()) return FieldAvatarSelecter::Open();
    Ask("DIC_CHARACTER_MENU_CUSTOMER_AVATAR_ON", [] { FieldAvatarSelecter::Open(); });
}
void UIUserInformation::OnClickSelfChatIcon()
{
    if (!IsSelf()) return;
    if (UserInfoModel::Get().FieldDisplayServantSerial != 0) return FieldServantSelecter::Open();
    Ask("DIC_CHARACTER_SERVANT_ON", [] { FieldServantSelecter::Open(); });
}

void UIUserInformation::OnClickParty()
{
    FieldPartyModel& party = FieldPartyModel::Get();
    const int limit = EnigmaModel::Get().IsNowEnigmaMode() ? GameSettingsHelper::FieldPartyMaxMembersInEnigma
                                                           : int(GameSettingsHelper::FieldPartyMaxMembers);
    if (!party.isJoiningParty()) return Tell("DIC_FIELD_PARTY_DIALOG_NOT_JOIN_PARTY");
    if (!party.IsLeader()) return Tell("DIC_FIELD_PARTY_DIALOG_ONLY_LEADER_CAN_INVITE");
    if (party.GetFieldPartyMemberCount() >= limit) return Tell("DIC_FIELD_PARTY_DIALOG_MEMBER_IS_FULL");
    if (party.IsInSameParty(AccountId())) return Tell("DIC_FIELD_PARTY_DIALOG_ALREADY_IN_PARTY_OTHER");
    const std::string& name = player->player_info.account_name;
    const auto invite = [this, name, id = AccountId()] {
        FieldPartyModel::Get().RequestInvite(name, id, WhileAlive(*this, [this] { Close(); }));
    };
    Ask("DIC_FIELD_PARTY_DIALOG_REQUEST_INVITE", WhileAlive(*this, invite), PlayerText::Literal(name));
}

} // namespace yondel
