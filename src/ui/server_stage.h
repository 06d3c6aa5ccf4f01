#pragma once
#include "core/common.h"
#include "masterdata/testing/test_master.h"
#include "net/test_server.h"
#include "resources/resource_store.h"
#include "ui/window_stage.h"

#include "engine/platform/scripted.h"

namespace yondel {

/// What a stage with a server is made of, in the order in which it must go.
struct ServerSide {
    ScriptedPlatform platform; // a new device
    struct NewModels {
        NewModels() { Database::GetInstance().DeleteModelAll(); }
    } newModels;
    TestMaster master;
    TestServer server;
};

/// A stage for windows that show models and talk to the game server; each begins with new models and without master
/// data.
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

    /// Until neither side has anything more to say, and the windows have shown it.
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
    /// What the client sends of this kind from now on.
    template <class M> const std::vector<M>& Watch()
    {
        const auto sent = std::make_shared<std::vector<M>>();
        server.On<M>([sent](const M& message) { sent->push_back(message); });
        return *sent;
    }
    /// Whatever the player does, the server has its say.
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
    /// The text key that a dialog asks or tells, without master data for it.
    std::string DialogKey()
    {
        const std::string text = DialogText();
        return text.substr(std::min(text.find("DIC_"), text.size()));
    }
};

} // namespace yondel
