#pragma once
#include "core/common.h"
#include "protocol/structs_forward.h"
#include "ui/forward.h"

#include "engine/event.h"
#include "engine/object_template.h"

#include <deque>

namespace yondel {

class UIYondelBattleChatLine;
class UIYondelBattleMarker;
class UIYondelBattleStampPopup;
class UIYondelBattleStampSettings;
class YondelBattleFieldMenu;

/// The part of the HUD with the chat, the stamps, and the markers that players place on the battlefield.
class YondelBattleTalking {
public:
    explicit YondelBattleTalking(YondelBattleFieldMenu& hud);
    ~YondelBattleTalking();

    struct ChatMessage {
        bool isSystem = false; // written by the client itself
        std::string name, message;
        double stopDisplayTime = 0; // in real seconds; 0: never
    };
    Event<> onSendStampOrMarker, onCancelStampOrMarker;

    /// Gives the stamp wheels of the template their settings.
    void ConnectWheels();
    void Begin(const Tracked& whileOpen);
    bool IsWriting() const;
    void OnClickOpenChatButton();
    void OnClickCloseChatButton();
    void OnSubmitChat();

    void OpenStampMenu(bool isMarker);
    /// Sends the stamp or marker with this number and closes the wheel.
    void SendStamp(int selectedNum);
    void ForceSendMarker(int selectedNum, Vec3 worldPosition);
    /// Closes the wheel without sending.
    void OnClickCloseStampMenuButton();
    void OnSelfStampMenuHUDEditStart();
    void OnSelfStampMenuHUDEditEnd();

private:
    void ReceiveStamp(std::uint32_t, const yondelbattle_player_struct& player, std::uint64_t stampCode);
    void ReceiveMarker(const yondelbattle_player_struct& player, std::uint64_t stampCode, Vec3 place);
    void ReceiveChat(std::uint32_t, const yondelbattle_player_struct& player, const std::string& message);
    void AddChat(ChatMessage message);
    static void SendMarker(std::uint64_t stampCode, Vec3 place);
    void CloseStampMenus();

    using Object = Field<Ref<SceneObject>>;
    YondelBattleFieldMenu& hud;
    Object stampMenu{"stampMenu"}, markerMenu{"markerMenu"}, stampMenuFilter{"stampMenuFilter"}, chatMenu{"chatMenu"};
    Field<Ref<UIInput>> chatInput{"chatInput"};
    Field<float> chatMessageTimeout{"chatMessageTimeout", 10};
    Field<std::vector<Ref<UIYondelBattleChatLine>>> chatLines{"chatLines"}; // the newest message is in the first one
    Field<Ref<UIYondelBattleStampSettings>> stampSettings{"stampSettings"}, markerSettings{"markerSettings"};
    Object stampPopupRoot{"stampPopupRoot"}, markerRoot{"markerRoot"};
    Field<Template<UIYondelBattleStampPopup>> stampPopupTemplate{"stampPopupTemplate"};
    Field<Template<UIYondelBattleMarker>> markerTemplate{"markerTemplate"};

    std::deque<ChatMessage> chatMessages;
    std::vector<Ref<UIYondelBattleStampPopup>> stampPopupCache;
    std::vector<Ref<UIYondelBattleMarker>> markerCache;
    bool isMarkerMode = false;
};

} // namespace yondel
