#pragma once
#include "core/common.h"
#include "masterdata/testing/test_master.h"
#include "net/test_server.h"
#include "resources/resource_store.h"
#include "ui/window_stage.h"

#include "engine/platform/scripted.h"

namespace yondel {

/// The parts of a ServerStage that must exist before its windows, in the order of their construction.
struct ServerSide {
    ScriptedPlatform platform; // a new device
    struct NewModels {
        NewModels() { Database::GetInstance().DeleteModelAll(); }
    } newModels;
    TestMaster master;
    TestServer server;
};

/// A stage for windows that show models and talk to the game server. Each test starts with new models and without
/// master data.
///     struct MailTest : testing::Test, ServerStage {};
///     TEST_F(MailTest, ...)
///     {
///         const auto& deleted = Watch<C2A_request_mail_delete>();
///         Receive(A2C_response_mail_get_list{...});
///         Open<UIMailMainWIndow>();
///         Tap("OnClickDeleteAll");
///         EXPECT_EQ(deleted.size(), 1u);
class ServerStage : public ServerSide, public WindowStage {
public:
    ServerStage()
    {
        ResourceStore::Instance().Serve("content");
        server.Connect();
    }

    /// Delivers messages until neither side sends any more, then lets the windows show the result.
    void Exchange()
    {
        server.Exchange();
        Frames(3);
    }
    template <class M> void Receive(const M& message)
    {
        server.Send(message);
        Exchange();
    }
    /// Records the messages of this type that the client sends from now on.
    template <class M> const std::vector<M>& Watch()
    {
        const auto sent = std::make_shared<std::vector<M>>();
        server.On<M>([sent](const M& message) { sent->push_back(message); });
        return *sent;
    }
    /// Taps, then exchanges messages with the server.
    void Tap(std::string_view name)
    {
        WindowStage::Tap(name);
        Exchange();
    }
    void Answer(CommonDialog::ButtonType button = CommonDialog::ButtonType::OK)
    {
        WindowStage::Answer(button);
        Exchange();
    }
    /// The key of the dialog's text, which is shown in place of the text when the master data has none.
    std::string DialogKey()
    {
        const std::string text = DialogText();
        return text.substr(std::min(text.find("DIC_"), text.size()));
    }
};

} // namespace yondel
