#pragma once
#include "engine/routine.h"

#include <functional>
#include <string>
#include <vector>

/// Sends messages to the developers' chat service. Its address and its webhook come from the deployment ("slack.url",
/// "slack.webhook"), the token from the caller. Without them nothing is sent, and the caller gets an error.
namespace yondel::Slack {
using namespace engine;

struct PostMessageData {
    std::string token, channel, text, parse, link_names, username, icon_url, icon_emoji;
    void Fields(auto& f)
    {
        f("token", token), f("channel", channel), f("text", text), f("parse", parse), f("link_names", link_names),
            f("username", username), f("icon_url", icon_url), f("icon_emoji", icon_emoji);
    }
};

struct UploadData {
    std::string token, filename, title, initial_comment, channels;
};

struct Field {
    std::string title, value, isShort;
    void Fields(auto& f) { f("title", title), f("value", value), f("short", isShort); }
};

struct Attachment {
    std::string fallback, color, pretext, author_name, author_link, author_icon, title, title_link, text;
    std::vector<Field> fields;
    std::string image_url, thumb_url, footer, footer_icon, ts;
    std::vector<std::string> mrkdwn_in;
    void Fields(auto& f)
    {
        f("fallback", fallback), f("color", color), f("pretext", pretext), f("author_name", author_name),
            f("author_link", author_link), f("author_icon", author_icon), f("title", title),
            f("title_link", title_link), f("text", text), f("fields", fields), f("image_url", image_url),
            f("thumb_url", thumb_url), f("footer", footer), f("footer_icon", footer_icon), f("ts", ts),
            f("mrkdwn_in", mrkdwn_in);
    }
};

struct Payload {
    std::string channel, username, text, icon_emoji, icon_url;
    std::vector<Attachment> attachments;
    void Fields(auto& f)
    {
        f("channel", channel), f("username", username), f("text", text), f("icon_emoji", icon_emoji),
            f("icon_url", icon_url), f("attachments", attachments);
    }
};

using OnSuccess = std::function<void()>;
using OnError = std::function<void(const std::string&)>;

/// The caller must run the returned routines; stopping one cancels its request. Both callbacks are optional.
struct SlackAPI {
    static Routine PostMessage(PostMessageData data, OnSuccess onSuccess, OnError onError);
    static Routine UploadFile(std::string filePath, UploadData data, OnSuccess onSuccess, OnError onError);
};
struct IncomingWebhooks {
    static Routine SendMessage(std::string url, Payload payload, OnSuccess onSuccess, OnError onError);
};

} // namespace yondel::Slack

namespace yondel {

struct SlackSettings {
    /// Anybody who knows this address can post to the developers' chat: it is a secret.
    static std::string SlackHooksUrl();
};

} // namespace yondel
