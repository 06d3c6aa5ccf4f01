/*
 * Shows the chat log in category tabs and lets the player choose who receives the next message.
 * Selecting a tab updates the tab strip, offers receivers in the popup and rebuilds the list from
 * ChatLogModel. Lines that arrive later wait in newLines until ShowNewLines turns them into rows.
 * `rows` holds the newest part of `lines`, oldest first, and grows upward by a page when the
 * player scrolls to the top. The log's ChatWindowOpend flag outlives a closed window, so that a
 * hidden chat can be restored.
 */
#include "social/chat/ui_chat_window.h"

#include "boot/scene_loading.h"
#include "core/object_helpers.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "field/field_scene.h"
#include "field/objects/field_manager.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/string_table_helper.h"
#include "menus/field_menu/ui_field_menu.h"
#include "modes/dungeon_models.h"
#include "modes/war_models.h"
#include "player/user_flag_model.h"
#include "player/user_info_model.h"
#include "social/chat/channels/channel_model.h"
#include "social/chat/chat_log_model.h"
#include "social/chat/direct_chat_saved_info.h"
#include "social/chat/settings/ui_chat_window_size_setting.h"
#include "social/chat/ui_chat_category_tab.h"
#include "social/chat/ui_chat_message.h"
#include "social/guild/guild_model.h"
#include "social/party/field_party_model.h"
#include "social/player_text.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/physics/physics.h"

namespace yondel {
namespace {

// Shown in the popup when no receiver is selected, as when the list is empty.
constexpr std::string_view noType = "----";
constexpr float atEnd = 0.98f; // scrolled beyond this, the list follows new lines
// Number of rows created at once. While the list follows new lines, ShowNewLines keeps at most two
// pages of rows.
constexpr std::size_t page = 50;

// Returns a copy, so a change takes effect only when it is assigned back, as in
// RefleshCategoryList.
ChatSetting Setting() { return Config::GetGameConfig().ChatSetting.Value(); }
bool IsOwn(const ChatLine& line) { return line->AccountId == UserInfoModel::Get().AccountId; }
std::string TypeName(enum_chattype::type type)
{
    return StringTableHelper::Get("DIC_CHAT_TYPE_" + std::to_string(static_cast<int>(type)));
}

// Blacklisted accounts are removed from the log first, so that the list built by setUp no longer
// contains them. The flag is set even if the window is hidden at the moment, which lets
// RestoreChatWindow bring it back later.
void OpenOn(std::function<void(UIChatWindow&)> setUp)
{
    ChatLogModel::GetChatLog().RemoveBlackListAccountLog();
    WindowManager::CreateAndOpen<UIChatWindow>([setUp = std::move(setUp)](UIChatWindow& window) {
        if (window.IsOpen()) setUp(window); // not if another window hides the chat
        ChatLogModel::GetChatLog().ChatWindowOpend = true;
        UIFieldMenu::HideChatMessages();
    });
}

} // namespace

void UIChatWindow::OpenChatWindow(bool isWisper, std::uint32_t accountId, const std::string& accountName)
{
    // Partner 0 makes SetUp keep the current partner, and the tab is the one saved by the last
    // RefleshCategoryList.
    if (!isWisper) return OpenOn([](UIChatWindow& window) { window.SetUp(Setting().SelectedCategoryType, 0, ""); });
    ChatLogModel::GetChatLog().ConfirmWisperUser(accountId);
    // The partner was chosen in a menu, and menus hide the chat.
    if (const auto& manager = WindowManager::GetInstance())
        manager->RemoveTemporarilyHideWindow(WindowIndex::ChatWindow);
    OpenOn([=](UIChatWindow& window) { window.SetUp(ChatSetting::WISTPER, accountId, accountName); });
}
void UIChatWindow::RestoreChatWindow()
{
    if (ChatLogModel::GetChatLog().ChatWindowOpend) OpenChatWindow();
}
// Unlike Close, this also clears ChatWindowOpend, so RestoreChatWindow won't reopen the chat.
// Unless forced, it does nothing while another window is the active one.
void UIChatWindow::CloseChatWindowCompletly(bool force)
{
    if (!force && !WindowManager::IsActiveWindow(WindowIndex::ChatWindow)) return;
    WindowManager::Delete(WindowIndex::ChatWindow);
    ChatLogModel::GetChatLog().ChatWindowOpend = false;
}

void UIChatWindow::OnCreate()
{
    std::vector<Ref<UIToggle>> toggles;
    // One entry per tab in the same order, because the callback below uses the toggle's index for
    // chatCategoryTabs.
    for (const auto& tab : chatCategoryTabs) toggles.push_back(tab->Toggle());
    tabs.Connect(*this, toggles, [this](std::size_t tab) {
        chatCategoryTabs[tab]->CloseBadge();
        OnCategorySelected(chatCategoryTabs[tab]->Category());
    });
    if (chatInput) chatInput->onSubmit.Add<&UIChatWindow::OnSubmitInput>(*this);
    if (chatWindowSizeSetting) chatWindowSizeSetting->object.SetActive(false);
    PlaceAsChosen();
}

void UIChatWindow::Open()
{
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    FieldWindow::Open();
    UpdateControls();
    const std::uint64_t helpFlag = GameSettingRows::Read_Num<std::uint64_t>(UserFlagKey::IndexTutorialMulti, 0, "0");
    UIUtility::SetActive(
        multiHelpButton, UserFlagModel::GetCategory(UserFlagKey::CategoryTutorial).GetValue(helpFlag) == 1);
    OnClickHideStampDisplay();
}
void UIChatWindow::Close()
{
    SoundManager::OneShotSE(Sound::SEID::WindowClose);
    // These windows serve the chat and mustn't stay behind without it.
    WindowManager::Close({WindowIndex::ChatStamp, WindowIndex::ChatConfigWindow, WindowIndex::ChatShortcutWindow,
        WindowIndex::ChatWisperWindow});
    // Puts the contents back in place of the size setting, so that the next opening starts with
    // the messages.
    UIUtility::SetActive(chatWindowSizeSetting, false);
    UIUtility::SetActive(chatWindowContents, true);
    FieldWindow::Close();
}
// Close leaves ChatWindowOpend set, which is what allows a later call with `show` to reopen the
// chat. If the player had closed it completely, nothing is restored.
void UIChatWindow::TemporirityDisplay(bool show)
{
    if (show && !IsOpen()) RestoreChatWindow();
    if (!show && IsOpen()) Close();
}

void UIChatWindow::OnAppear()
{
    ChatLogModel& log = ChatLogModel::GetChatLog();
    if (selfIcon) selfIcon->Set(log.SelfIconData);
    Hear(log.OnSpeech, [this](const ChatLine& line) { AddChatMessage(line); });
    Hear(log.OnChange, [this] { RefleshList(); });
    const auto update = [this] { UpdateControls(); };
    Hear(ChannelModel::Get().OnUpdateChannel, update);
    // The signals below report only changes, so a loading that has already begun must be read
    // here.
    isLoading = UISceneLoading::IsUISceneAwakeAndLoading;
    const auto setLoading = [this](bool loading) {
        isLoading = loading;
        UpdateControls();
    };
    Hear(log.onWaitUIEnable, [=] { setLoading(true); });
    Hear(log.onWaitUIDisable, [=] { setLoading(false); });
    if (const auto& field = FieldManager::GetInstance()) Hear(field->OnEnterLeaveFishingMode, update);
    Hear(FieldPartyModel::Get().onJoinStateChanged, [this] { OnPartyChanged(); });
    Hear(FieldPartyModel::Get().onPartySearchFilterChanged, [this] { OnPartyChanged(); });
    EnableInput(true, TextOf("DIC_CHAT_INPUT_EXPLAIN_MESSAGE"));
}

void UIChatWindow::SetUp(CategoryType category, std::uint32_t partnerId, const std::string& partnerName)
{
    if (partnerId != 0) { // otherwise the current partner stays, since a half-written text is meant for them
        wisperAccountId = partnerId;
        wisperAccountName = partnerName;
    }
    const auto tab = std::ranges::find(chatCategoryTabs, category, [](const auto& cell) { return cell->Category(); });
    // A category without a tab can still be shown; it is selected directly.
    if (tab == chatCategoryTabs.end()) return OnCategorySelected(category);
    // Has to be read before Select, which turns the toggle on.
    const bool wasOn = (*tab)->Toggle() && (*tab)->Toggle()->Value();
    tabs.Select(static_cast<std::size_t>(tab - chatCategoryTabs.begin()));
    if (wasOn) ResetTabStrip();
}
void UIChatWindow::OnCategorySelected(CategoryType category)
{
    selectedCategoryType = category;
    RefleshCategoryList(false);
}

void UIChatWindow::RefleshCategoryList(bool resetPosition)
{
    ChatSetting setting = Setting();
    UpdateTabs(setting);
    if (resetPosition) ResetTabStrip();
    // Receivers are offered before RefleshList, because OfferPartner may fill in wisperAccountId,
    // and the list of whispers is fetched for that account.
    if (selectedCategoryType == ChatSetting::WISTPER)
        OfferPartner();
    else if (const auto* category = setting.GetCategory(selectedCategoryType))
        OfferTypes(*category);
    setting.SelectedCategoryType = selectedCategoryType;
    Config::GetGameConfig().ChatSetting = setting;
    RefleshList();
}

void UIChatWindow::ResetTabStrip()
{
    // Waits a frame so that tabs shown or hidden in this one are laid out before the strip moves.
    if (categoryListScrollView) DelayNextFrame(*this, [this] { categoryListScrollView->ResetPosition(); });
}

void UIChatWindow::UpdateTabs(ChatSetting& setting)
{
    for (const auto& tab : chatCategoryTabs) {
        const ChatSetting::Category* category = setting.GetCategory(tab->Category());
        // The whisper tab is left as it is, since its visibility doesn't depend on the settings.
        if (!category || tab->Category() == ChatSetting::WISTPER) continue;
        if (tab->Category() == ChatSetting::WARGROUP) {
            // The answer is kept in openWarChat, so later updates reuse it instead of asking the
            // model again.
            if (!openWarChat) openWarChat = WarModel::UpdateChatEnable();
            tab->object.SetActive(*openWarChat);
        } else if (!category->ActiveFixed) {
            tab->object.SetActive(category->Active);
        }
    }
    if (categoryListTable) categoryListTable->Reposition();
    for (const auto& tab : chatCategoryTabs)
        if (tab->object.Active()) tab->OnChatLogUpdated();
}

/// Remembers the type that the player chose on the previous tab. Returns whether types are already offered for the
/// current tab, as when the window has only been hidden.
bool UIChatWindow::BeginOffer(bool isApart)
{
    // Must run before the popup is cleared, because SendChatType reads the selected item. If
    // nothing is selected, the type remembered earlier stays.
    if (const auto type = SendChatType(); type && offeredFor) receivers[offeredFor->first] = type;
    const std::pair now(selectedCategoryType, isApart);
    // Entering a dungeon or war on the same tab changes the pair, for example from (GUILD, false)
    // to (GUILD, true). That counts as a new offer and brings back the default. The first call
    // finds offeredFor empty and returns false.
    return std::exchange(offeredFor, now) == now;
}

void UIChatWindow::OfferPartner()
{
    // Called only to remember the previous tab's type; the whisper tab has a single receiver, so
    // the result doesn't matter.
    BeginOffer(false);
    // Without a partner, the first user of the saved history is taken. If that is empty too, the
    // popup has no items and Choose(0) shows noType.
    if (wisperAccountId == 0) {
        const DirectChatSavedInfo wispers = Config::GetGameConfig().DirectChatHistory.Value();
        if (!wispers.Users.empty()) {
            wisperAccountId = wispers.Users.front().Id;
            wisperAccountName = wispers.Users.front().Name;
        }
    }
    chatTypePopupList->Clear();
    if (wisperAccountId != 0)
        chatTypePopupList->AddItem("To: " + PlayerText::Literal(wisperAccountName), enum_chattype::wisper);
    Choose(0);
}

void UIChatWindow::OfferTypes(const ChatSetting::Category& category)
{
    const bool isApart = InstanceDungeonModel::Get().IsNowInstanceDungeon() || WarModel::Get().IsNowWarMode();
    // The chosen type stays if the window has only reopened, or if the player has begun to write: the text must not go
    // to others.
    const bool hasBegun = !chatInput->Value().empty();
    // BeginOffer has to stand before hasBegun: with the operands swapped, a half-written text
    // would skip the call, and the previous tab's type would not be remembered. It also updates
    // `receivers` before the lookup here.
    const auto chosen = BeginOffer(isApart) || hasBegun ? receivers[selectedCategoryType] : std::nullopt;
    std::vector<ChatType> types;
    for (const ChatType type : category.ChatTypes) {
        const bool isOfBattle = type == enum_chattype::battle || type == enum_chattype::raidbattle;
        const bool isWithoutGuild = type == enum_chattype::guild && !GuildModel::Get().IsBelongingGuild() &&
                                    !Config::GetGameConfig().OpenGuildChat;
        // Leaves out system types, duplicates, battle types outside a battle, and the guild type
        // for players without a guild unless the settings open it.
        if (!ChatLogModel::IsSystemChatType(type) && std::ranges::find(types, type) == types.end() &&
            !(isOfBattle && !FieldScene::IsInBattle()) && !isWithoutGuild)
            types.push_back(type);
    }
    // Types missing from chatTypeOrder get -1 and come first, in the category's own order. If the
    // order lists guild, then party, the types party, normal, guild become normal, guild, party.
    std::ranges::stable_sort(types, {}, [this](ChatType type) {
        const auto place = std::ranges::find(chatTypeOrder, static_cast<int>(type));
        return place == chatTypeOrder.end() ? -1 : place - chatTypeOrder.begin();
    });
    chatTypePopupList->Clear();
    for (const ChatType type : types) chatTypePopupList->AddItem(TypeName(type), type);
    if (const auto same = std::ranges::find(types, chosen); same != types.end())
        return Choose(static_cast<std::size_t>(same - types.begin()));
    // types.size() is beyond the last item, so Choose shows noType. This happens when a text has
    // been begun and its remembered type is no longer offered.
    if (hasBegun && chosen) return Choose(types.size()); // no default: the player must choose new receivers
    // In dungeons and wars, players mostly talk to those around them.
    const auto normal = std::ranges::find(types, enum_chattype::normal);
    Choose(isApart && normal != types.end() ? static_cast<std::size_t>(normal - types.begin()) : 0);
}
void UIChatWindow::Choose(std::size_t item)
{
    const auto& items = chatTypePopupList->items;
    chatTypePopupList->SetValue(item < items.size() ? items[item] : std::string(noType), false);
}
std::optional<UIChatWindow::ChatType> UIChatWindow::SendChatType() const
{
    const ChatType* type = chatTypePopupList->Data<ChatType>();
    return type ? std::optional(*type) : std::nullopt;
}

// An unknown category gives an empty list, so AddChatMessage accepts no lines for it.
std::vector<UIChatWindow::ChatType> UIChatWindow::ShownTypes() const
{
    if (selectedCategoryType == ChatSetting::WISTPER) return {enum_chattype::wisper};
    ChatSetting setting = Setting();
    const auto* category = setting.GetCategory(selectedCategoryType);
    return category ? category->ChatTypes : std::vector<ChatType>();
}
void UIChatWindow::ConfirmShown()
{
    if (selectedCategoryType == ChatSetting::WISTPER)
        ChatLogModel::GetChatLog().ConfirmWisperUser(wisperAccountId);
    else
        ChatLogModel::GetChatLog().ConfirmChatCategory(selectedCategoryType);
}

/// Returns the lines that the selected tab shows.
ChatLines UIChatWindow::Shown(const ChatLines& all) const
{
    ChatLines shown = ChatLogModel::GetChatLog().GetSortedPartyLogList(all, selectedCategoryType);
    // The guild tab hides recruitments whose purpose FieldPartyModel doesn't list. This is why
    // OnPartyChanged rebuilds that tab.
    if (selectedCategoryType == ChatSetting::GUILD)
        std::erase_if(shown, [](const ChatLine& line) {
            return line->SpcMsgType == SpecialChatMessageType::Recruit &&
                   !FieldPartyModel::Get().IsExistPartyPurpose(line->partyPurposeType);
        });
    return shown;
}

void UIChatWindow::RefleshList()
{
    // Waiting lines were accepted for the previous selection and must not be appended to the new
    // list.
    newLines.clear();
    // `rows` must be empty before CreateOlderMessages, which takes the difference between `lines`
    // and `rows` as the lines still without a row. With no rows, it creates the newest page.
    for (const auto& row : std::exchange(rows, {})) UIUtility::DeleteObject(&row->object);
    lines = Shown(
        ChatLogModel::GetChatLog().GetChatLogList(ShownTypes(), GameSettingsHelper::ChatViewLimit, wisperAccountId));
    CreateOlderMessages();
    ConfirmShown();
    ScrollToEnd();
}

void UIChatWindow::CreateOlderMessages()
{
    sinceOlderMessages = 0;
    const ChatSetting setting = Setting();
    const std::size_t older = lines.size() - rows.size();
    for (std::size_t i = 0; i < std::min(older, page); ++i) CreateChatMessage(lines[older - 1 - i], setting, 0);
}

void UIChatWindow::ShowOlderMessages()
{
    constexpr float settling = 0.2f, atTop = 0.001f; // seconds; share of the scroll range
    sinceOlderMessages += object.GetScene().time.delta;
    // After a page is added, its heights need a few frames to settle. The pause keeps the next
    // page from being loaded on a position that is still changing.
    if (rows.empty() || rows.size() >= lines.size() || sinceOlderMessages < settling) return;
    if (chatScroll->IsDragging() || chatScroll->DragAmount().y > atTop) return;
    // The former top row is held in place, so the text being read doesn't jump when a page appears
    // above it.
    const Ref<UIChatMessage> seen = rows.front();
    CreateOlderMessages();
    chatScroll->StopMoving();
    HoldInPlace(seen);
}

void UIChatWindow::CreateChatMessage(const ChatLine& line, const ChatSetting& setting, std::size_t place)
{
    UIChatMessage& row = chatMessageTemplate.Make(&chatTable->transform);
    // Keeps the order of the table's children equal to that of `rows`. A new row is already the
    // last child, so appending needs no move.
    if (place < rows.size()) row.transform.SetIndex(static_cast<int>(place));
    rows.insert(rows.begin() + static_cast<std::ptrdiff_t>(place), Ref<UIChatMessage>(&row));
    row.Setup(line, false, line->AccountId == Self().accountId, setting.MessageFontSize, setting.MessageStampType);
    row.ClickMessage.Add<&UIChatWindow::OnClickMessage>(*this);
    row.ClickStampMessage.Add(*this, [this](const std::string& picture) {
        stampDisplay->SetSpriteName(picture);
        UIUtility::SetActive(stampDisplay, true);
    });
    if (UIAnchorAdjuster* adjuster = row.AnchorAdjuster()) {
        adjuster->Resize(chatScroll->transform);
        if (adjuster->Rect()) adjuster->Rect()->anchorUpdate = AnchorUpdate::EveryFrame;
    }
}

void UIChatWindow::AddChatMessage(const ChatLine& line)
{
    if (chatWindowSizeSetting && chatWindowSizeSetting->object.Active()) return;
    const auto types = ShownTypes();
    // Passes the single line through the same filter as the full list, so a new line appears only
    // if a rebuild would show it too.
    if (std::ranges::find(types, line->ChatType) == types.end() || Shown({line}).empty()) return;
    // Whispers from others appear only if they come from the current partner.
    if (line->ChatType == enum_chattype::wisper && !IsOwn(line) && line->AccountId != wisperAccountId) return;
    newLines.push_back(line);
}

/// Called once per frame, because hundreds of lines can arrive together.
void UIChatWindow::ShowNewLines()
{
    if (newLines.empty()) return;
    ConfirmShown();
    // Decided before any row changes, since added rows would alter the scroll position. The list
    // follows if it fits the window, is at its end, or receives a line of the player's own.
    const bool follows =
        !chatScroll->Overflows() || chatScroll->DragAmount().y >= atEnd || std::ranges::any_of(newLines, IsOwn);
    lines.insert(lines.end(), newLines.begin(), newLines.end());
    // At least 1, because a negative limit would become a huge number when converted to size_t.
    const auto limit = static_cast<std::size_t>(std::max(GameSettingsHelper::ChatViewLimit.Value(), 1));
    if (lines.size() > limit) lines.erase(lines.begin(), lines.end() - static_cast<std::ptrdiff_t>(limit));
    // When following, at most one page of new rows is made and two pages are kept. When not
    // following, every line may keep its row, so that the one being read isn't removed.
    const std::size_t added = std::min({newLines.size(), lines.size(), follows ? page : lines.size()}),
                      most = follows ? std::min(lines.size(), 2 * page) : lines.size();
    // With 100 rows and 3 new lines while following, `most` is 100 and `kept` 97, so the three
    // oldest rows go. If 70 lines arrive, only 50 get rows; the old rows would no longer adjoin
    // them, so `kept` is 0.
    const std::size_t kept = added < newLines.size() ? 0 : most - added;
    newLines.clear();
    while (rows.size() > kept) {
        UIUtility::DeleteObject(&rows.front()->object);
        rows.erase(rows.begin());
    }
    const Ref<UIChatMessage> seen = rows.empty() ? nullptr : rows.back();
    const ChatSetting setting = Setting();
    for (std::size_t i = lines.size() - added; i < lines.size(); ++i) CreateChatMessage(lines[i], setting, rows.size());
    if (follows)
        ScrollToEnd();
    else
        HoldInPlace(seen);
}

/// Keeps this row in place while rows above it are added or removed, and until the heights of new texts are known.
void UIChatWindow::HoldInPlace(const Ref<UIChatMessage>& row)
{
    const auto layOut = [this, row] {
        // Measured in the scroll view's parent, which doesn't move when the list scrolls.
        const auto height = [&] { return chatScroll->transform.Parent()->LocalPoint(row->transform.Position()).y; };
        const float before = row ? height() : 0;
        chatTable->Reposition();
        // Scrolls by the distance that the layout moved the row. If it was at -300 and is now at
        // -500, the list moves by 200. Each later run measures anew and corrects only what has
        // changed since.
        if (row) chatScroll->MoveRelative({0, before - height()});
        chatScroll->InvalidateBounds();
    };
    layOut();
    for (const int frames : {1, 3}) DelayFrame(*this, frames, layOut);
}

/// Scrolls again in later frames: new lines get the window's width in the next frame, and their texts' heights after
/// that.
void UIChatWindow::ScrollToEnd()
{
    chatTable->RequestReposition();
    for (const int frames : {1, 3})
        DelayFrame(*this, frames, [this] {
            chatTable->Reposition();
            chatScroll->InvalidateBounds();
            // A list that fits the window goes to its start instead, as it has no end to scroll
            // to.
            if (chatScroll->Overflows())
                chatScroll->SetDragAmount(0, 1, true);
            else
                chatScroll->ResetPosition();
        });
}

/// Selects the type of the tapped line for the next message.
void UIChatWindow::OnClickMessage(const ChatLogModelInfo& line)
{
    const auto& types = chatTypePopupList->itemData;
    // `i` also serves as the index for Choose, so itemData and items must stay parallel. If the
    // line's type isn't offered, the current choice stays.
    for (std::size_t i = 0; i < types.size(); ++i)
        if (const auto* type = std::any_cast<ChatType>(&types[i]); type && *type == line.ChatType) return Choose(i);
}
void UIChatWindow::OnPartyChanged()
{
    if (selectedCategoryType == ChatSetting::GUILD || selectedCategoryType == ChatSetting::PARTY) RefleshList();
}

} // namespace yondel
