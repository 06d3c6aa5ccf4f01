#pragma once
#include "account_kit/purchases/purchase_records.h"

#include "engine/error.h"
#include "engine/type_name.h"

#include <functional>
#include <initializer_list>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace ZumbrelLink {

/// Result codes, numbered from 0. Their names are those of the service and the store.
#define LINK_CODES(Type, ...)                                                                                          \
    enum class Type { __VA_ARGS__ };                                                                                   \
    constexpr std::string_view NamesOf(Type) { return #__VA_ARGS__; }

LINK_CODES(LinkResultCode, Success, Failure, UnauthorizedClient)
LINK_CODES(LinkLoginResultCode, Success, Failure, UnauthorizedClient, DeviceRevoked)
LINK_CODES(LinkEmailBackupResultCode, Success, Failure, UnauthorizedClient, AlreadyCodeGenerated, InvalidEmailFormat,
    EmailAlreadyUsed)
LINK_CODES(LinkPasswordBackupResultCode, Success, Failure, UnauthorizedClient, InvalidUserPasswordFormat)
LINK_CODES(LinkRestoreAccountResultCode, Success, Failure, UnauthorizedClient, Invalid, Expired, AlreadyUsed, Revoked)
LINK_CODES(LinkUIResultCode, Success, Failure, UnauthorizedClient, UserCanceled)
LINK_CODES(LinkPurchaseSettingAvailableResultCode, Success, Failure, UnauthorizedClient, ClientDisabled, ServerDisabled)
LINK_CODES(LinkPurchaseAgeAvailableResultCode, Success, Failure, UnauthorizedClient, Unregistered)
LINK_CODES(LinkPurchaseResultCode, Success, Failure, UnauthorizedClient, UserCanceled, ProcessConflicted, NotFound,
    PurchaseDisabled, PurchaseDeferred, BirthDateNotRegistered, PurchaseLimitExceeded, IssueOrderFailed,
    LaunchStorePurchaseFailed, MultipleBuyRequestRefused, LaunchStoreRestoreFailed, IncorrectReceipt, SendReceiptFailed,
    DeliverFailed, ConsumeFailed)
LINK_CODES(LinkAPIErrorCode, SUCCESS, INVALID_TOKEN, UNAUTHORIZED_CLIENT, NOT_FOUND, RETRY_LIMIT_EXCEEDED,
    PURCHASE_LIMIT_EXCEEDED, PURCHASE_ALREADY_DELIVERED, PURCHASE_BIRTH_DATE_NOT_REGISTERED, PURCHASE_DISABLED,
    PURCHASE_DEFERRED, PURCHASE_INCORRECT, PURCHASE_EMPTY_IN_APP_RECEIPT, PURCHASE_ALREADY_JUDGED,
    PURCHASE_GAME_SERVER_ERROR, PURCHASE_DELIVER_FAILED, AUTH_ACTION_TOKEN_EXPIRED, AUTH_ACTION_TOKEN_ALREADY_USED,
    AUTH_ACTION_TOKEN_REVOKED, AUTH_EMAIL_ALREADY_USED, AUTH_INVALID_EMAIL_FORMAT, AUTH_INVALID_USER_PASSWORD_FORMAT,
    AUTH_ALREADY_CODE_GENERATED, AUTH_AUTHENTICATION_FAILED, AUTH_DEVICE_REVOKED, NETWORK, INTERNAL_SERVER_ERROR,
    UNKNOWN)
LINK_CODES(LinkBridgeErrorCode, SUCCESS, NOT_IMPLEMENTED, APP_STORE_STOREKIT_UNAVAILABLE,
    APP_STORE_INPUT_AGE_USER_CANCELED, APP_STORE_PURCHASE_USER_CANCELED, APP_STORE_ITEM_FETCH_FAILED,
    APP_STORE_BUY_TRANSACTION_DEFERRED, APP_STORE_RECEIPT_REFRESH_FAILED, APP_STORE_RECEIPT_NOT_FOUND,
    APP_STORE_PURCHASE_FAILED, APP_STORE_RESTORE_FAILED, APP_STORE_MULTIPLE_BUY_REQUEST_REFUSED,
    APP_STORE_ORDER_ID_WRITE_FAILED, GOOGLE_PLAY_INCORRECT_PURCHASE_CONFIG, GOOGLE_PLAY_IAB_SETUP_FAILED,
    GOOGLE_PLAY_IAB_DISPOSED, GOOGLE_PLAY_PURCHASE_RESTRICTED, GOOGLE_PLAY_PURCHASE_FAILED,
    GOOGLE_PLAY_PURCHASE_USER_CANCELED, GOOGLE_PLAY_PURCHASE_FLOW_CONFLICTED, GOOGLE_PLAY_MULTIPLE_BUY_REQUEST_REFUSED,
    GOOGLE_PLAY_RESTORE_FAILED, GOOGLE_PLAY_CONSUME_FAILED, GOOGLE_PLAY_FETCH_STORE_PRODUCTS_FAILED, UNKNOWN)

/// The result of an operation of the kit. Code 0 means success in every list.
class LinkResultBase {
public:
    int CodeValue;
    /// The result of the lower layer that caused this failure.
    std::shared_ptr<const LinkResultBase> Cause;

    bool IsSuccess() const { return CodeValue == 0; }
    std::string CodeName() const;
    /// The message from the service or the store.
    std::string Detail() const { return Cause ? Cause->Detail() : detail; }
    /// For logs: "[LinkLoginResult Failure [LinkAPIResult NETWORK  ...] ...]".
    std::string ToString() const;

protected:
    LinkResultBase(std::string_view type, std::string_view codes, int code) : CodeValue(code), type(type), codes(codes)
    {
    }
    std::string detail;
    std::string_view pattern = "[{0} {1} {2} {3}]";

private:
    std::string_view type, codes;
};

/// The result of one kind of operation, with its own codes.
template <class CodeList> class LinkResultOf : public LinkResultBase {
public:
    LinkResultOf(CodeList code) : LinkResultOf(TypeName<CodeList>().substr(0, TypeName<CodeList>().size() - 4), code) {}
    LinkResultOf(CodeList code, const LinkResultBase& cause) : LinkResultOf(code)
    {
        Cause = std::make_shared<LinkResultBase>(cause);
    }
    static LinkResultOf Success() { return CodeList::Success; }
    static LinkResultOf Failure(const LinkResultBase& cause) { return {CodeList::Failure, cause}; }
    CodeList Code() const { return static_cast<CodeList>(CodeValue); }

protected:
    LinkResultOf(std::string_view type, CodeList code) : LinkResultBase(type, NamesOf(code), static_cast<int>(code)) {}
};
using LinkResult = LinkResultOf<LinkResultCode>;
using LinkLoginResult = LinkResultOf<LinkLoginResultCode>;
using LinkEmailBackupResult = LinkResultOf<LinkEmailBackupResultCode>;
using LinkPasswordBackupResult = LinkResultOf<LinkPasswordBackupResultCode>;
using LinkRestoreAccountResult = LinkResultOf<LinkRestoreAccountResultCode>;
using LinkUIResult = LinkResultOf<LinkUIResultCode>;
using LinkPurchaseSettingAvailableResult = LinkResultOf<LinkPurchaseSettingAvailableResultCode>;
using LinkPurchaseAgeAvailableResult = LinkResultOf<LinkPurchaseAgeAvailableResultCode>;
using LinkPurchaseResult = LinkResultOf<LinkPurchaseResultCode>;

/// The result of one request to the account service.
class LinkAPIResult : public LinkResultOf<LinkAPIErrorCode> {
public:
    LinkAPIResult(LinkAPIErrorCode code, std::string detail = {});
    static LinkAPIResult Success() { return LinkAPIErrorCode::SUCCESS; }
    /// Converts the service's error name; case doesn't matter, and "/" stands for "_". The result is never a success.
    static LinkAPIResult Build(
        const std::string& errorName, const std::string& detail, std::optional<PurchaseRestriction> restrictions = {});
    LinkResult ToLinkResult() const;

    std::string Name; // the error name as sent by the service
    std::optional<PurchaseRestriction> Restrictions;
};

/// The result of a request to the device.
class LinkBridgeResult : public LinkResultOf<LinkBridgeErrorCode> {
public:
    LinkBridgeResult(LinkBridgeErrorCode code, std::string detail = {});
    static LinkBridgeResult Success() { return LinkBridgeErrorCode::SUCCESS; }
    /// Converts the device's error name; an empty one means success.
    static LinkBridgeResult Build(const std::string& name, const std::string& detail);
    LinkResult ToLinkResult() const;
};

/// Converts the result of a request to that of the operation. `known` maps error codes; all others become `otherwise`.
template <class CodeList> LinkResultOf<CodeList> ResultOf(const LinkAPIResult& answer,
    std::initializer_list<std::pair<LinkAPIErrorCode, CodeList>> known = {}, CodeList otherwise = CodeList::Failure)
{
    if (answer.IsSuccess()) return CodeList::Success;
    for (const auto& [error, code] : known)
        if (error == answer.Code()) return {code, answer};
    return {answer.Code() == LinkAPIErrorCode::UNAUTHORIZED_CLIENT ? CodeList::UnauthorizedClient : otherwise, answer};
}

/// The kit was called in an invalid way. The message is also written to the kit's log.
class LinkException : public Error {
public:
    explicit LinkException(const std::string& message);
};
/// Thrown when the device fails.
class LinkInternalException : public LinkException {
public:
    explicit LinkInternalException(const std::string& cause) : LinkException("Exception: " + cause) {}
};
class LinkSessionTokenNotFoundException : public LinkException {
public:
    LinkSessionTokenNotFoundException();
};
class LinkPurchaseNotInitializedException : public LinkException {
public:
    LinkPurchaseNotInitializedException();
};

} // namespace ZumbrelLink
