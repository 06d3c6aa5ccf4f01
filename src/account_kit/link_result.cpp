/*
 * Converts error names to numbered codes and back, and builds the kit's results and exceptions
 * from them. Both directions split the text that LINK_CODES makes of an enum's list, so a name's
 * position there must equal its code. A failure can carry the result of the lower layer as its
 * Cause, which ToString prints nested inside it.
 */
#include "account_kit/link_result.h"

#include "account_kit/link_system.h"

#include "engine/text.h"

#include <algorithm>

namespace ZumbrelLink {
namespace {

/// Converts "google_play/purchase_failed" to GOOGLE_PLAY_PURCHASE_FAILED.
std::string MemberName(std::string_view sentName)
{
    std::string name(sentName);
    std::ranges::transform(name, name.begin(), [](char c) {
        // Changes ASCII letters only, whatever the locale: 'a' is 97 and becomes 65, 'A'. Digits
        // and "_" stay.
        return c == '/' ? '_' : c >= 'a' && c <= 'z' ? char(c - 32) : c;
    });
    return name;
}

/// An unknown name is logged and returns UNKNOWN.
template <class CodeList>
CodeList CodeNamed(std::string_view sentName, std::string_view complaint, std::string_view detail)
{
    const std::string name = MemberName(sentName);
    const std::vector<std::string_view> names = Split(NamesOf(CodeList{}), ",");
    // The list reads "SUCCESS, INVALID_TOKEN, ...", so each piece after the first begins with a
    // space, which substr(i > 0) skips. The index is the code only while no enumerator has an
    // explicit value.
    for (std::size_t i = 0; i < names.size(); ++i)
        if (names[i].substr(i > 0) == name) return static_cast<CodeList>(i);
    LinkSystem::Log(Format(complaint, name, detail));
    return CodeList::UNKNOWN;
}

} // namespace

std::string LinkResultBase::CodeName() const
{
    const std::vector<std::string_view> names = Split(codes, ",");
    const auto index = static_cast<std::size_t>(CodeValue);
    // A code outside the list is shown as its number. A negative one becomes a huge index and ends
    // there too.
    return index < names.size() ? std::string(names[index].substr(index > 0)) : std::to_string(CodeValue);
}

std::string LinkResultBase::ToString() const
{
    if (IsSuccess()) return Format("[{0} success]", type);
    return Format(pattern, type, CodeName(), Cause ? Cause->ToString() : "", Detail());
}

LinkAPIResult::LinkAPIResult(LinkAPIErrorCode code, std::string newDetail)
    : LinkResultOf("LinkAPIResult", code), Name(CodeName())
{
    detail = std::move(newDetail);
}

LinkAPIResult LinkAPIResult::Build(
    const std::string& errorName, const std::string& detail, std::optional<PurchaseRestriction> restrictions)
{
    const auto code = CodeNamed<LinkAPIErrorCode>(errorName, "Link API unknown error: {0} detail: {1}", detail);
    // The service sent an error, so even one named "success" must not count as a success.
    LinkAPIResult result(code == LinkAPIErrorCode::SUCCESS ? LinkAPIErrorCode::UNKNOWN : code, detail);
    result.Name = errorName;
    result.Restrictions = std::move(restrictions);
    return result;
}

LinkResult LinkAPIResult::ToLinkResult() const { return ResultOf<LinkResultCode>(*this); }

LinkBridgeResult::LinkBridgeResult(LinkBridgeErrorCode code, std::string newDetail)
    : LinkResultOf("LinkBridgeResult", code)
{
    detail = std::move(newDetail);
    // Leaves out {2}, the cause. As a field of the base class, the pattern survives when this
    // result is copied into a Cause as a plain LinkResultBase.
    pattern = "[{0} {1} {3}]";
}

LinkBridgeResult LinkBridgeResult::Build(const std::string& name, const std::string& detail)
{
    if (name.empty()) return Success();
    return {CodeNamed<LinkBridgeErrorCode>(name, "LinkBridge native error: {0} detail: {1}", detail), detail};
}

LinkResult LinkBridgeResult::ToLinkResult() const
{
    return IsSuccess() ? LinkResult::Success() : LinkResult::Failure(*this);
}

// Logs on construction, so derived exceptions are logged as well, even when they are caught.
LinkException::LinkException(const std::string& message) : Error(ErrorKind::None, message) { LinkSystem::Log(message); }

LinkSessionTokenNotFoundException::LinkSessionTokenNotFoundException()
    : LinkException("Link session token is required. Please call LinkAuth.LoginToLinkServer() first.")
{
}

LinkPurchaseNotInitializedException::LinkPurchaseNotInitializedException()
    : LinkException("LINK Purchase is not initialized. Please call LinkPurchase.Initialize() first.")
{
}

} // namespace ZumbrelLink
