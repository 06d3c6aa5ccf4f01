#pragma once
#include "masterdata/records.h"
#include "protocol/items_forward.h"
#include "protocol/quests_forward.h"
#include "protocol/structs_forward.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterInventoryInfo;
class UIHonorCell;
struct FriendInfo;

/// The profile of the player, or of another player with buttons for what the player can do.
class UIUserInformation final : public FieldWindow {
public:
    enum class FirstOpenWindowType { None, Colosseum, Duel };
    struct Options {
        bool hideButtons = false;
        FirstOpenWindowType type = FirstOpenWindowType::None; // a window to open over the profile
        std::optional<WindowIndex> previousWindow;            // the window to return to
        std::function<void(WindowBase&)> onOpened;
    };
    /// Requests the player's data and opens the window when the reply arrives. Callers needn't create the window first.
    static void Show(std::uint32_t accountId, Options options);
    static void Show(std::uint32_t accountId) { Show(accountId, Options()); }
    /// Shows a guild member over the current profile, which returns afterwards.
    static void GuildRequestTemporarily(std::uint32_t accountId);

    /// The icon for a character in its costume, as lists show it.
    static IconData GetCostumedCharacterIcon(const CharacterInventoryInfo& info);

    void OnClickClose() override;
    void OnClickCharacter();
    void OnClickParty();
    void OnClickFriend();
    void OnClickHonorTitle();
    void OnClickGuild();
    void OnClickBlacklist();
    void OnClickShowUsingItem();
    void OnClickDetail();
    void OnClickColosseumDeck() { ShowTeams(true); }
    void OnClickDuelDeck() { ShowTeams(false); }
    void OnClickChangeName();
    void OnClickWisper();
    void OnClickGuildInvite();
    void OnClickFieldAvatarIcon();
    void OnClickSelfChatIcon();

private:
    void OnAppear() override;
    using Player = std::shared_ptr<const target_field_player_information_struct>;
    static void Request(std::uint32_t accountId, Options options, bool isGuildTemporarily);
    void ShowPlayer(const Player& newPlayer, const Options& options);
    void ShowCharacters();
    void ShowGuild();
    void ShowRanks();
    void ShowLogin();
    void ShowTeams(bool isColosseum);
    void SetupButtons();
    void ShowTitle(std::uint64_t code);
    void UpdateSelfFieldAvatarIcon();
    void UpdateSelfServantIcon();
    std::uint32_t AccountId() const;
    bool IsSelf() const;
    FriendInfo AsFriendInfo() const;
    void OnTitleEquip(const A2C_response_title_equip& reply);
    void OnChangeFieldavatar(const A2C_response_change_fieldavatar& reply);
    void OnChangeFieldservant(const A2C_response_change_fieldservant& reply);

    Field<Ref<UILabel>> accountIdLabel{"accountIdLabel"}, pbpLabel{"pbpLabel"}, activeStateLabel{"activeStateLabel"},
        lastLoginTimeLabel{"lastLoginTimeLabel"}, levelLabel{"levelLabel"}, accountNameLabel{"accountNameLabel"},
        guildNameLabel{"guildNameLabel"};
    Field<Ref<SceneObject>> lastLoginObj{"lastLoginObj"};
    Field<Ref<UIItemDataIcon>> avatarIcon{"avatarIcon"};
    Field<Ref<UIIcon>> GuildFlagIcon{"GuildFlagIcon"};
    // The part of the profile that the player can unfold.
    Field<Ref<UIWidget>> dialogBg{"dialogBg"};
    Field<Ref<UISprite>> detailButtonArrow{"detailButtonArrow"};
    Field<int> initialHeight{"initialHeight", 500}, openHeight{"openHeight", 950};
    Field<float> animationDuration{"animationDuration", 0.4f};
    Field<Ref<UILabel>> haveHeroLabel{"haveHeroLabel"}, haveBeastLabel{"haveBeastLabel"},
        yondelLvLabel{"yondelLvLabel"}, tbpLabel{"tbpLabel"}, guildRankLabel{"guildRankLabel"},
        totalHelpLabel{"totalHelpLabel"}, totalRequestContributeLabel{"totalRequestContributeLabel"},
        totalGuildDuelLabel{"totalGuildDuelLabel"}, totalContributeLabel{"totalContributeLabel"},
        colosseumBestRankLabel{"colosseumBestRankLabel"}, colosseumScoreLabel{"colosseumScoreLabel"},
        colosseumWinLabel{"colosseumWinLabel"}, duelBestRankLabel{"duelBestRankLabel"},
        duelScoreLabel{"duelScoreLabel"}, duelWinLabel{"duelWinLabel"};
    Field<Ref<UISprite>> guildRankIcon{"guildRankIcon"};
    Field<Ref<UIButton>> GuildButton{"GuildButton"}, GuildInviteButton{"GuildInviteButton"},
        fieldPartyButton{"fieldPartyButton"}, showUsingItemButton{"showUsingItemButton"},
        honorTitleButton{"honorTitleButton"}, changeNameButton{"changeNameButton"},
        friendRequestButton{"friendRequestButton"}, blackListButton{"blackListButton"}, wisperButton{"wisperButton"};
    Field<Ref<UIHonorCell>> honorTitleCell{"honorTitleCell"};
    Field<Ref<UIGrid>> buttonGrid{"buttonGrid"};
    Field<Ref<UIIcon>> selfChatIcon{"selfChatIcon"}, fieldAvatarIcon{"fieldAvatarIcon"};
    Field<Ref<UISprite>> fieldServantSpriteDefault{"fieldServantSpriteDefault"},
        fieldAvatarSpriteDefault{"fieldAvatarSpriteDefault"};
    Handlers<&UIUserInformation::OnClickCharacter, &UIUserInformation::OnClickParty, &UIUserInformation::OnClickFriend,
        &UIUserInformation::OnClickHonorTitle, &UIUserInformation::OnClickGuild, &UIUserInformation::OnClickBlacklist,
        &UIUserInformation::OnClickShowUsingItem, &UIUserInformation::OnClickDetail,
        &UIUserInformation::OnClickColosseumDeck, &UIUserInformation::OnClickDuelDeck,
        &UIUserInformation::OnClickChangeName, &UIUserInformation::OnClickWisper,
        &UIUserInformation::OnClickGuildInvite, &UIUserInformation::OnClickFieldAvatarIcon,
        &UIUserInformation::OnClickSelfChatIcon>
        handlers;

    Player player;                   // none until a first profile was shown
    Player beneath;                  // the profile to return to from that of a guild member
    bool isGuildTemporarily = false; // opened from a guild's members: has no button to a further guild
    bool isDetailOpen = false;
};

} // namespace yondel
