#pragma once
#include "engine/color.h"
#include "modes/shared/pending_request.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/ui_view.h"

#include <deque>

namespace yondel {

/// A chat message of a room member.
struct YondelBattleRoomLine {
    std::string userName, message;
    bool isSelf = false, isOwner = false;
};

class UIYondelBattleRoomMessage final : public YondelBehaviour {
public:
    void Setup(const YondelBattleRoomLine& line);

private:
    Field<Ref<UILabel>> lineLabel{"lineLabel"};
    Field<Color> otherMsgColor{"otherMsgColor"}, selfMsgColor{"selfMsgColor"}, ownerMsgColor{"ownerMsgColor"};
};

/// The chat of a room, latest message on top.
class YondelBattleRoomChat final : public UIView {
public:
    YondelBattleRoomChat(); // defined where the classes of its widgets are complete
    static constexpr int maxMessageCount = 5, maxMessageCharaCount = 25;
    void InitializeChat();
    void OnMessageInputChanged();
    void OnClickSendChat();
    void OnRecvChat(YondelBattleRoomLine line);
    /// The message, shortened to the allowed length.
    static std::string Cut(std::string_view message);

private:
    void OnDisappear() override { sending.End(); }

    Field<Ref<UIInput>> messageInput{"messageInput"};
    Field<Ref<UITable>> messageTable{"messageTable"};
    Field<Template<UIYondelBattleRoomMessage>> messageTemplate{"messageTemplate"};
    Handlers<&YondelBattleRoomChat::OnMessageInputChanged, &YondelBattleRoomChat::OnClickSendChat> handlers;
    CellList<UIYondelBattleRoomMessage> messages;
    std::deque<YondelBattleRoomLine> lines;
    PendingRequest sending;
};

} // namespace yondel
