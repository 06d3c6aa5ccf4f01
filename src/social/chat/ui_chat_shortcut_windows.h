/*
 * Declares the list of one-tap messages and the input windows that it opens.
 * UIChatShortcutInputWindow holds the common flow: a derived window fills the input through
 * SetUpInput, and the send button checks the text before calling that window's Send. A derived
 * window therefore supplies only its link, its hint and the message for an empty text.
 */
#pragma once
#include "core/settings/chat_shortcut_words.h"
#include "masterdata/records.h"
#include "social/chat/settings/ui_chat_config_cells.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Messages that the player sends with one tap: phrases, the player's location, and recruitments for the party or the
/// guild.
class UIChatShortcutWindow final : public FieldWindow {
public:
    // Rebuilds all cells from the current settings, so it can be called again after the phrases
    // change.
    void SetUp();

private:
    // `index` is the position in chatShortcutWordSetting.ShortcutWords, not among the visible
    // cells.
    void SendShortcutWord(std::size_t index);
    void SendShortcutLocation();
    void SendShortcutFieldPartyRecruit();
    void SendShortcutGuildMemberRecruit();
    UIChatShortcutWordCell& AddCell(const Template<UIChatShortcutWordCell>& from, const std::string& text, int index,
        std::function<void()> onClick);

    Field<Template<UIChatShortcutWordCell>> baseChatShortcutWordCell{"baseChatShortcutWordCell"},
        baseChatShortcutLocationCell{"baseChatShortcutLocationCell"},
        baseChatShortcutPTRecruitCell{"baseChatShortcutPTRecruitCell"},
        baseChatShortcutGuildMemberRecruitCell{"baseChatShortcutGuildMemberRecruitCell"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Ref<UITable>> wordListTable{"wordListTable"};
    // The cells made by AddCell, deleted at the next SetUp.
    std::vector<Ref<UIChatShortcutWordCell>> cells;
    ChatShortcutWordSetting chatShortcutWordSetting;
};

/// Base of the windows in which the player writes a text that is sent together with a link.
class UIChatShortcutInputWindow : public FieldWindow {
public:
    void OnClickSendButton();

protected:
    void SetUpInput(const std::string& text, const std::string& hint);
    /// `text` is never empty.
    virtual void Send(class UIChatWindow& chat, const std::string& text) = 0;
    // Key of the notice shown when nothing is left of the text after trimming and masking.
    virtual std::string_view EmptyTextKey() const = 0;

private:
    Field<Ref<UIInput>> input{"input"};
    Handlers<&UIChatShortcutInputWindow::OnClickSendButton> handlers;
};

class UIChatShortcutLocationWindow final : public UIChatShortcutInputWindow {
public:
    void SetUp(Row<WarpPointData> warpPointData);

private:
    void Send(UIChatWindow& chat, const std::string& text) override;
    std::string_view EmptyTextKey() const override { return "DIC_CHAT_ATTACHPOST_ERROR_3"; }
    Field<Ref<UILabel>> areaNameLabel{"areaNameLabel"};
    // Set by SetUp and looked up again in Send, so the link names the place where the window was
    // opened, even if the player has moved since.
    std::uint32_t currentWarpPointId = 0;
};

class UIChatShortcutFieldPartyRecruitWindow final : public UIChatShortcutInputWindow {
public:
    void Setup();

private:
    void Send(UIChatWindow& chat, const std::string& text) override;
    std::string_view EmptyTextKey() const override { return "DIC_CHAT_PT_RECRUIT_ERROR_3"; }
};

/// Offers the last text that the player sent.
class UIChatShortcutGuildRecruitWindow final : public UIChatShortcutInputWindow {
public:
    void Setup();

private:
    // Key in the player's preferences under which Send stores the text and Setup finds it.
    static constexpr std::string_view SaveRecruitMessageKey = "SAVE_GUILD_RECRUIT";
    void Send(UIChatWindow& chat, const std::string& text) override;
    std::string_view EmptyTextKey() const override { return "DIC_CHAT_GUILD_RECRUIT_ERROR"; }
};

} // namespace yondel
