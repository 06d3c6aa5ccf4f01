#pragma once
#include "core/common.h"
#include "resources/bundles/content_packer.h"

#include "engine/platform/loopback_http.h"

#include <string>

namespace yondel {

/// Offers packed content on this machine, as a world's content server does.
class ContentServer {
public:
    /// What a world names as its content base.
    std::string Url() const { return server.Url("/content"); }
    /// Also of a later build; what was there before stays.
    void Publish(const PackedContent& content)
    {
        for (const auto& [name, bytes] : content.files) Answer(name, {.body = bytes});
    }
    /// By an answer or a handler.
    template <class T = ServedAnswer> void Answer(const std::string& file, T answer)
    {
        server.Answer("/content/assetbundles/Android/normal/" + file, std::move(answer));
    }
    /// What lies beside the bundles, as in "licences/NAME.txt".
    void AnswerText(const std::string& file, std::string text) { server.Answer("/content/" + file, {.body = std::move(text)}); }
    /// How often a file has been asked for.
    int Count(const std::string& file) const
    {
        int count = 0;
        for (const ServedRequest& request : server.Requests()) count += request.path.ends_with("/normal/" + file);
        return count;
    }

private:
    LoopbackHttp server;
};

} // namespace yondel
