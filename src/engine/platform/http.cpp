/*
 * Runs HTTP requests with libcurl on one worker thread and brings their results to the main
 * thread. Start and Send put a request into a shared State and queue it under the worker's mutex.
 * The worker's loop turns it into a curl handle, drives it together with the other running ones,
 * and takes it out when it has finished, stalled or become unwanted. Deliver then settles the
 * response, lets `prepare` work on it in the background if there is one, and HandOver posts it to
 * the main thread. Cancelling only sets a flag, which both threads check.
 */
#include "engine/platform/http.h"

#include "engine/background.h"
#include "engine/error.h"
#include "engine/log.h"
#include "engine/main_queue.h"
#include "engine/text.h"

#include <algorithm>
#include <atomic>
#include <curl/curl.h>
#include <deque>
#include <mutex>
#include <thread>

namespace engine {
namespace {

using Clock = std::chrono::steady_clock;

struct EasyDeleter {
    void operator()(CURL* easy) const { curl_easy_cleanup(easy); }
};
struct ListDeleter {
    void operator()(curl_slist* list) const { curl_slist_free_all(list); }
};
struct FormDeleter {
    void operator()(curl_mime* form) const { curl_mime_free(form); }
};
struct UrlDeleter {
    void operator()(CURLU* url) const { curl_url_cleanup(url); }
};

/// Empty if the address has no such part or can't be read.
std::string UrlPart(const char* address, CURLUPart part)
{
    const std::unique_ptr<CURLU, UrlDeleter> url(curl_url());
    char* text = nullptr;
    if (curl_url_set(url.get(), CURLUPART_URL, address, 0) != CURLUE_OK ||
        curl_url_get(url.get(), part, &text, 0) != CURLUE_OK)
        return {};
    // curl allocates the text and wants it back through curl_free, so it is copied first.
    std::string copy(text);
    curl_free(text);
    return copy;
}

bool IsOnThisMachine(const char* address)
{
    const std::string host = UrlPart(address, CURLUPART_HOST);
    return host == "localhost" || host == "127.0.0.1" || host == "[::1]";
}

/// Whether the address is encrypted or on this machine.
bool IsProtected(const char* address)
{
    // An address without a scheme can't be parsed here and so isn't protected, although curl
    // itself would guess one when sending.
    return UrlPart(address, CURLUPART_SCHEME) == "https" || IsOnThisMachine(address);
}

constexpr const char* notProtected = "the address is not https";

// The explicit length of 3 keeps the zero byte in the set; a plain literal would end before it. A
// zero byte matters because headers are passed to curl as C strings, which it would cut short.
bool BreaksLine(std::string_view text) { return text.find_first_of(std::string_view("\r\n\0", 3)) != text.npos; }

} // namespace

// Shared by the handle, the worker and the task posted to the main thread, so it lives until the
// last of them lets go. Apart from the atomics, a field belongs to one thread at a time: it passes
// to the worker through the queue and back through PostToMain.
struct HttpCall::State {
    HttpRequest request;
    HttpClient::Handler handler;
    std::weak_ptr<const void> owner;
    // Tells a request without an owner from one whose owner is gone: a weak_ptr that was never set
    // is expired, too.
    bool isOwned = false;
    std::atomic<bool> cancelled{false};
    std::atomic<std::uint64_t> received{0};
    std::atomic<std::uint64_t> expected{0};
    std::atomic<float> sentShare{0}; // share of a form that has been uploaded
    bool done = false;               // main thread only
    HttpResponse response;           // belongs to the worker's thread until it is done

    // While set, the request counts as background work. Changed under the worker's mutex as long
    // as the request waits.
    std::unique_ptr<BackgroundWork> underway; // none while the request is held back

    // Used by the worker's thread only.
    std::unique_ptr<CURL, EasyDeleter> easy;
    std::unique_ptr<curl_slist, ListDeleter> headers;
    std::unique_ptr<curl_mime, FormDeleter> form;
    std::function<void(HttpResponse&)> prepare;
    char errorText[CURL_ERROR_SIZE] = {};
    // Our own reason to end the request. It takes precedence over curl's error, which would only
    // say that a callback has aborted.
    std::string refusal;
    curl_off_t moved = 0;
    Clock::time_point lastMove = Clock::time_point::max(); // before there is a connection, the request can't stall
    std::optional<Clock::time_point> nextAttempt; // while there is no network

    // The worker's answer can be outdated a moment later, so the task in HandOver asks again on
    // the main thread.
    bool IsUnwanted() const { return cancelled || (isOwned && owner.expired()); }
    void Prepare();
    void Finish(CURLcode result);
    void AddToBegun(bool isWhole);
    static std::size_t OnBody(char* bytes, std::size_t, std::size_t count, void* self);
    static std::size_t OnHeader(char* bytes, std::size_t, std::size_t count, void* self);
    static int OnProgress(void* self, curl_off_t total, curl_off_t down, curl_off_t, curl_off_t up);
    static int OnBeforeRequest(void* self, char*, char*, int, int);
};

// Fills the curl handle on the worker's thread. curl copies the address, but not the body, the
// header list or the error buffer, so these must stay in place until Finish() has destroyed the
// handle.
void HttpCall::State::Prepare()
{
    easy.reset(curl_easy_init());
    // curl_easy_setopt is variadic and converts nothing, so each value must already have the type
    // that the option expects: 1L rather than 1, and curl_off_t for large sizes.
    const auto set = [this](CURLoption option, auto value) { curl_easy_setopt(easy.get(), option, value); };
    set(CURLOPT_URL, request.url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 5L);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L);
    set(CURLOPT_CONNECTTIMEOUT_MS, static_cast<long>(request.connectLimit.count()));
    set(CURLOPT_ERRORBUFFER, errorText);
    set(CURLOPT_PRIVATE, this);
    set(CURLOPT_WRITEFUNCTION, &OnBody);
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_HEADERFUNCTION, &OnHeader);
    set(CURLOPT_HEADERDATA, this);
    set(CURLOPT_NOPROGRESS, 0L);
    set(CURLOPT_XFERINFOFUNCTION, &OnProgress);
    set(CURLOPT_XFERINFODATA, this);
    set(CURLOPT_PREREQFUNCTION, &OnBeforeRequest);
    set(CURLOPT_PREREQDATA, this);

    // A refusal here keeps the request from being started at all: StartWaiting() delivers it at
    // once, without a connection.
    if (!request.allowPlain && !IsProtected(request.url.c_str())) refusal = notProtected;
    // A proxy would look for the server on its own machine.
    if (IsOnThisMachine(request.url.c_str())) set(CURLOPT_NOPROXY, "*");

    const auto add = [this](const std::string& line) {
        // Appending to a list that isn't empty returns the same first node. The old pointer must
        // be released before the reset, or the reset would free the list that it has just stored.
        curl_slist* longer = curl_slist_append(headers.get(), line.c_str());
        static_cast<void>(headers.release());
        headers.reset(longer);
    };
    add("Expect:"); // no extra round trip before a large body
    for (const auto& [name, value] : request.headers) {
        if (BreaksLine(name) || BreaksLine(value)) refusal = "a header holds a line break";
        // For curl, "Name;" means a header with an empty value, whereas "Name:" would remove the
        // header.
        add(value.empty() ? name + ";" : name + ": " + value);
    }
    // With 5 bytes already held, this asks for "bytes=5-", which is everything from the sixth byte
    // on. With none held it is a plain request.
    if (request.begun && !request.begun->empty()) add("Range: bytes=" + std::to_string(request.begun->size()) + "-");
    set(CURLOPT_HTTPHEADER, headers.get());

    // A form takes precedence over a body. With neither, curl sends a GET.
    if (!request.form.empty()) {
        form.reset(curl_mime_init(easy.get()));
        for (const HttpFormPart& part : request.form) {
            curl_mimepart* added = curl_mime_addpart(form.get());
            curl_mime_name(added, part.name.c_str());
            // Copies the bytes and takes their length, so a file may contain zero bytes.
            curl_mime_data(added, part.bytes.data(), part.bytes.size());
            if (!part.fileName.empty()) curl_mime_filename(added, part.fileName.c_str());
            if (!part.contentType.empty()) curl_mime_type(added, part.contentType.c_str());
        }
        set(CURLOPT_MIMEPOST, form.get());
    } else if (request.body) {
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body->size()));
        set(CURLOPT_POSTFIELDS, request.body->data());
    }
}

// Takes the next piece of the body. Returning less than `count` makes curl end the transfer with
// an error.
std::size_t HttpCall::State::OnBody(char* bytes, std::size_t, std::size_t count, void* self)
{
    State& state = *static_cast<State*>(self);
    std::string& body = state.response.body;
    // The body never grows beyond maxBytes, so the subtraction can't wrap around, while a sum
    // could. With a limit of 300 and 290 bytes held, a piece of 11 is refused because only 10 fit.
    if (count > state.request.maxBytes - body.size()) {
        state.refusal = "the answer is longer than " + std::to_string(state.request.maxBytes) + " bytes";
        return 0;
    }
    // Reserves once, at the first piece. The length is -1 when the server doesn't tell it, and a
    // huge announced length reserves no more than maxBytes.
    if (body.empty()) {
        curl_off_t length = 0;
        curl_easy_getinfo(state.easy.get(), CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
        if (length > 0) body.reserve(std::min(static_cast<std::size_t>(length), state.request.maxBytes));
    }
    body.append(bytes, count);
    return count;
}

std::size_t HttpCall::State::OnHeader(char* bytes, std::size_t, std::size_t count, void* self)
{
    HttpResponse& response = static_cast<State*>(self)->response;
    // Bounds the memory that headers can take. The blank line after the headers passes here as
    // well, so 199 is the largest number that gets through.
    if (response.headers.size() >= 200) return 0;
    std::string_view line(bytes, count);
    // For the blank line nothing is found, and npos + 1 wraps to 0, which leaves an empty line
    // that is then ignored.
    line = line.substr(0, line.find_last_not_of("\r\n") + 1);
    const std::size_t colon = line.find(':');
    if (line.starts_with("HTTP/")) { // a new response begins: the headers so far were those of a redirect
        response.headers.clear();
    } else if (colon != line.npos) {
        std::string_view value = line.substr(colon + 1);
        // A value of blanks only gives npos; the minimum turns that into removing all of it.
        value.remove_prefix(std::min(value.find_first_not_of(" \t"), value.size()));
        response.headers.emplace_back(line.substr(0, colon), value);
    }
    return count;
}

// curl calls this regularly, even when nothing moves. It only records; returning anything but 0
// would abort the transfer, and that decision is left to DropUnwanted().
int HttpCall::State::OnProgress(void* self, curl_off_t total, curl_off_t down, curl_off_t totalUp, curl_off_t up)
{
    State& state = *static_cast<State*>(self);
    if (state.form && totalUp > 0)
        state.sentShare = static_cast<float>(static_cast<double>(up) / static_cast<double>(totalUp));
    state.expected = static_cast<std::uint64_t>(total);
    state.received = static_cast<std::uint64_t>(down);
    // Restarts the stall clock only if the sum of both directions has changed. Two calls in a row
    // with 1000 bytes down and none up leave lastMove as it is.
    if (std::exchange(state.moved, down + up) != down + up) state.lastMove = Clock::now();
    return 0;
}

/// Called before each request, so that a redirect can't lead to an unencrypted address.
int HttpCall::State::OnBeforeRequest(void* self, char*, char*, int, int)
{
    State& state = *static_cast<State*>(self);
    // The connection stands now, so the stall limit begins to count. Until here only the limit for
    // connecting applies.
    state.lastMove = Clock::now();
    const char* address = nullptr;
    curl_easy_getinfo(state.easy.get(), CURLINFO_EFFECTIVE_URL, &address);
    if (state.request.allowPlain || (address && IsProtected(address))) return CURL_PREREQFUNC_OK;
    state.refusal = notProtected;
    return CURL_PREREQFUNC_ABORT;
}

/// Joins the response with what earlier requests have brought. An incomplete one is kept for the next request.
void HttpCall::State::AddToBegun(bool isWhole)
{
    std::string& begun = *request.begun;
    // A partial response fits only if it begins exactly where the held bytes end. With 5 bytes
    // held, "bytes 5-9/10" fits and "bytes 0-9/10" doesn't.
    const bool isRest = response.status == 206 &&
                        response.Header("Content-Range").starts_with("bytes " + std::to_string(begun.size()) + "-");
    // A rest that broke off is appended as well, so the next request asks for less. A full
    // response that broke off replaces the held bytes only if it is longer: 3 new bytes don't
    // replace 5.
    if (isRest)
        begun += response.body;
    else if (response.status == 200 && (isWhole || response.body.size() > begun.size()))
        begun = std::move(response.body);
    else if (isWhole) // there is no rest, or the server refuses to send only a part
        begun.clear();
    // The caller sees one ordinary response, not its parts. If "wh" was held and a 206 brought
    // "ole", the body becomes "whole", the status 200, and `begun` is empty again.
    if (!isWhole || !(isRest || response.status == 200)) return;
    response.status = 200;
    response.body = std::exchange(begun, {});
}

// Settles the response and frees what the transfer needed. Also called for requests that were
// never given a curl handle. A refused request leaves `begun` untouched.
void HttpCall::State::Finish(CURLcode result)
{
    if (refusal.empty()) {
        long status = 0;
        curl_easy_getinfo(easy.get(), CURLINFO_RESPONSE_CODE, &status);
        response.status = static_cast<int>(status);
        if (request.begun) AddToBegun(result == CURLE_OK);
    }
    if (result != CURLE_OK || !refusal.empty()) {
        // A part of a response must not be taken for a complete one.
        response = {};
        // From the most to the least specific reason. curl's buffer can be empty, as when a
        // stalled request is ended by the worker; then the general text for the code is used.
        response.error = !refusal.empty() ? refusal : *errorText ? errorText : curl_easy_strerror(result);
    }
    // The handle goes first because it points into the form, the headers and the request.
    // `prepare` is moved out before the request is cleared, since Deliver() still needs it.
    easy.reset();
    form.reset();
    headers.reset();
    prepare = std::move(request.prepare);
    request = {};
}

// Owns the thread and curl's multi handle, which only that thread uses, except for waking it up.
// Other threads reach it through `waiting` and `holding`, under the mutex.
struct HttpClient::Worker {
    using StatePtr = std::shared_ptr<HttpCall::State>;
    explicit Worker(Options options) : options(options)
    {
        // Initialized once per process, before any other use of curl. The result is kept, so a
        // failure is reported to each later worker as well.
        static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
        if (ready != CURLE_OK) throw Error(ErrorKind::None, curl_easy_strerror(ready));
        multi = curl_multi_init();
        curl_multi_setopt(multi, CURLMOPT_MAXCONNECTS, static_cast<long>(options.parallel));
        // Started last, because Run() uses the multi handle at once.
        thread = std::thread([this] { Run(); });
    }
    ~Worker()
    {
        // The order matters: without the wakeup the join could take as long as the poll, and
        // `running` may be touched here only after the thread has ended. No handler is called for
        // the requests that are left.
        stopping = true;
        curl_multi_wakeup(multi);
        thread.join();
        for (const auto& state : running) {
            // curl wants each handle removed before it is destroyed, and the multi handle cleaned
            // up last. An HttpCall may keep the State for longer than this worker lives, so its
            // handle is destroyed here.
            curl_multi_remove_handle(multi, state->easy.get());
            state->easy.reset();
        }
        curl_multi_cleanup(multi);
    }
    void HoldWaiting(bool hold)
    {
        {
            const std::lock_guard lock(mutex);
            holding = hold;
            // Requests that are held back stop counting as background work, and count again when
            // released. `holding` must be set before, as MarkWaiting() reads it.
            for (const StatePtr& state : waiting) MarkWaiting(*state);
        }
        curl_multi_wakeup(multi);
    }
    void Add(StatePtr state)
    {
        {
            const std::lock_guard lock(mutex);
            MarkWaiting(*state);
            waiting.push_back(std::move(state));
        }
        curl_multi_wakeup(multi);
    }

private:
    // The mutex must be held by the caller.
    void MarkWaiting(HttpCall::State& state) const
    {
        state.underway = holding ? nullptr : std::make_unique<BackgroundWork>();
    }
    void Run()
    {
        while (!stopping) {
            StartWaiting();
            int count = 0;
            curl_multi_perform(multi, &count);
            TakeFinished();
            DropUnwanted();
            // Finished or dropped requests may have made room; then the next ones start without a
            // pause.
            if (HasRoomForWaiting()) continue;
            // While something runs, the short wait bounds how late a cancelled flag, a stall or a
            // due attempt is noticed, as none of these wakes the thread. With nothing running, a
            // wakeup ends the long wait.
            curl_multi_poll(multi, nullptr, 0, running.empty() ? 60'000 : 50, nullptr);
        }
    }
    bool HasRoomForWaiting()
    {
        const std::lock_guard lock(mutex);
        return !holding && !waiting.empty() && running.size() < static_cast<std::size_t>(options.parallel);
    }
    void StartWaiting()
    {
        while (HasRoomForWaiting()) {
            // A request that has failed is soon repeated, and must not get the whole time again.
            if (running.empty() && Clock::now() - lastOffline > std::chrono::seconds(5)) offlineSince.reset();
            StatePtr state;
            {
                // The lock was released after the check, but only this thread takes requests out,
                // so there still is a first one.
                const std::lock_guard lock(mutex);
                state = std::move(waiting.front());
                waiting.pop_front();
            }
            // An unwanted request gets no curl handle and thus goes the same way as a refused one,
            // straight to Deliver().
            if (!state->IsUnwanted()) state->Prepare();
            if (state->easy && state->refusal.empty()) {
                curl_multi_add_handle(multi, state->easy.get());
                running.push_back(std::move(state));
            } else {
                Deliver(std::move(state), CURLE_OK);
            }
        }
    }
    void TakeFinished()
    {
        int left = 0;
        while (const CURLMsg* message = curl_multi_info_read(multi, &left)) {
            if (message->msg != CURLMSG_DONE) continue;
            HttpCall::State* finished = nullptr;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &finished);
            const CURLcode result = message->data.result; // the message goes with its handle
            // A waiting request stays in `running` and keeps its place among the parallel ones.
            // Its handle must leave the multi handle, or it couldn't be added again for the next
            // attempt.
            if (WaitsForNetwork(finished->request, result)) {
                curl_multi_remove_handle(multi, finished->easy.get());
                finished->nextAttempt = Clock::now() + std::chrono::milliseconds(500);
                continue;
            }
            const auto found = std::ranges::find(running, finished, &StatePtr::get);
            Deliver(Remove(found), result);
        }
    }
    /// Whether to try again later. The time without a network counts for all requests together; if each of hundreds had
    /// its own, the player would wait for hours until they fail.
    bool WaitsForNetwork(const HttpRequest& request, CURLcode result)
    {
        // Any other result, even a failure, ends the count of the time without a network.
        if (result != CURLE_COULDNT_CONNECT && result != CURLE_COULDNT_RESOLVE_HOST) {
            offlineSince.reset();
            return false;
        }
        lastOffline = Clock::now();
        // Keeps the first failure, not the latest. With a limit of 30 seconds, a request that
        // starts 29 seconds after it and fails at 31 gives up on its first attempt.
        if (!offlineSince) offlineSince = lastOffline;
        return request.begun && lastOffline - *offlineSince < request.connectLimit;
    }
    void DropUnwanted()
    {
        // Goes backwards, so removing an entry moves only those already visited.
        for (std::size_t i = running.size(); i-- > 0;) {
            HttpCall::State& state = *running[i];
            const auto place = running.begin() + static_cast<std::ptrdiff_t>(i);
            // Before there is a connection, lastMove is the latest possible time, so the
            // difference below is negative and never exceeds the limit.
            if (state.IsUnwanted() || !state.refusal.empty())
                Deliver(Remove(place), CURLE_OK);
            else if (Clock::now() - state.lastMove > state.request.stallLimit)
                Deliver(Remove(place), CURLE_OPERATION_TIMEDOUT);
            else if (state.nextAttempt && Clock::now() > state.nextAttempt)
                TryAgain(state);
        }
    }
    void TryAgain(HttpCall::State& state)
    {
        // Cleared first, or each following round would add the handle again. The handle keeps its
        // options, so Prepare() isn't repeated.
        state.nextAttempt.reset();
        curl_multi_add_handle(multi, state.easy.get());
    }
    StatePtr Remove(std::vector<StatePtr>::iterator place)
    {
        // Taken out before the erase, which would otherwise drop what may be the last reference to
        // the State.
        StatePtr state = std::move(*place);
        running.erase(place);
        curl_multi_remove_handle(multi, state->easy.get());
        return state;
    }
    /// Called for cancelled requests, too: the handler and what it holds must be destroyed on the main thread.
    static void Deliver(StatePtr state, CURLcode result)
    {
        state->Finish(result);
        // An empty error means a complete response of whatever status, so `prepare` can also be
        // given a 404.
        if (state->prepare && state->response.error.empty() && !state->IsUnwanted()) {
            RunInBackground([state = std::move(state)] {
                try {
                    // The exchange empties the field, so the function and what it holds are
                    // destroyed right after the call, in the background.
                    std::exchange(state->prepare, nullptr)(state->response);
                } catch (...) {
                    state->response = {};
                    state->response.error = CurrentErrorText();
                }
                HandOver(state);
            });
        } else {
            HandOver(std::move(state));
        }
    }
    static void HandOver(StatePtr state)
    {
        // Held until this function returns, so there is no moment in which the request is neither
        // background work nor posted.
        const auto endsAfterPosting = std::move(state->underway);
        PostToMain([state = std::move(state)] {
            // The handle or the owner may have gone since the worker looked. Nothing on the main
            // thread can come between this check and the handler.
            if (state->IsUnwanted()) return;
            // Set before the call, so the handler can already use the handle's Response().
            state->done = true;
            // Moved into a local, so the handler survives if it cancels or replaces its own
            // HttpCall. The task's reference keeps the response alive meanwhile.
            if (const HttpClient::Handler handler = std::move(state->handler)) handler(state->response);
        });
    }

    const Options options;
    CURLM* multi = nullptr;
    std::atomic<bool> stopping{false};
    std::mutex mutex;
    std::deque<StatePtr> waiting;
    bool holding = false;
    // Used by the worker's thread only.
    std::vector<StatePtr> running;
    std::optional<Clock::time_point> offlineSince; // none while there is a network
    Clock::time_point lastOffline{};
    std::thread thread;
};

HttpClient::HttpClient() : HttpClient(Options{}) {}
HttpClient::HttpClient(Options options) : options(options) {}
// Defined here because destroying the unique_ptr needs the complete Worker.
HttpClient::~HttpClient() = default;

// Creates the worker on first use, even if that is HoldWaiting(). There is no lock, so calls to
// one client must not overlap.
HttpClient::Worker& HttpClient::TheWorker()
{
    if (!worker) worker = std::make_unique<Worker>(options);
    return *worker;
}

HttpCall HttpClient::Start(HttpRequest request, Handler handler)
{
    auto state = std::make_shared<HttpCall::State>();
    state->request = std::move(request);
    state->handler = std::move(handler);
    // The State must be complete by now: the worker may begin with it before this call returns.
    TheWorker().Add(state);
    return HttpCall(std::move(state));
}

void HttpClient::HoldWaiting(bool hold) { TheWorker().HoldWaiting(hold); }

void HttpClient::Send(const Tracked& owner, HttpRequest request, Handler handler)
{
    auto state = std::make_shared<HttpCall::State>();
    state->request = std::move(request);
    state->handler = std::move(handler);
    // A weak reference, which doesn't keep the owner alive.
    state->owner = owner.Life();
    state->isOwned = true;
    TheWorker().Add(std::move(state));
}

HttpCall& HttpCall::operator=(HttpCall&& other) noexcept
{
    // Without the check, assigning a handle to itself would cancel its request.
    if (this != &other) {
        Cancel();
        state = std::move(other.state);
    }
    return *this;
}

void HttpCall::Cancel()
{
    if (state) {
        state->cancelled = true; // the worker sees it in its next step
        // Destroys the handler and what it captured right here, without waiting for the worker.
        state->handler = nullptr;
    }
    state.reset();
}

bool HttpCall::Done() const { return state && state->done; }

const HttpResponse& HttpCall::Response() const
{
    if (!Done()) throw Error(ErrorKind::None, "the request is not done");
    return state->response;
}

float HttpCall::Progress() const
{
    if (!state) return 0;
    if (state->done) return 1;
    if (state->sentShare > 0) return state->sentShare; // the short response to an upload isn't counted
    // Read once, so the test for 0 and the division use the same value while the worker goes on
    // changing it.
    const std::uint64_t expected = state->expected;
    return expected ? static_cast<float>(static_cast<double>(state->received) / static_cast<double>(expected)) : 0;
}

std::uint64_t HttpCall::BytesReceived() const { return state ? state->received.load() : 0; }

std::string_view HttpResponse::Header(std::string_view name) const { return HeaderValue(headers, name); }

// Of several headers with the same name the first is returned. The view points into `headers` and
// is valid only as long as they are unchanged.
std::string_view HeaderValue(const TextPairs& headers, std::string_view name)
{
    for (const auto& [held, value] : headers) {
        if (EqualIgnoringCase(held, name)) return value;
    }
    return {};
}

std::string UrlEncoded(std::string_view text)
{
    constexpr char digits[] = "0123456789ABCDEF";
    std::string out;
    for (const char character : text) {
        // A char may be negative, which would give a wrong index into the digits. As a byte, "ü"
        // in UTF-8 is C3 BC and becomes "%C3%BC".
        const auto byte = static_cast<unsigned char>(character);
        const bool plain = (byte >= '0' && byte <= '9') || (byte >= 'A' && byte <= 'Z') ||
                           (byte >= 'a' && byte <= 'z') ||
                           std::string_view("-._~").find(character) != std::string_view::npos;
        if (plain)
            out += character;
        else
            out.append({'%', digits[byte >> 4], digits[byte & 15]});
    }
    return out;
}
// A space becomes "%20", not "+", and an empty value keeps its "=": {"a", "1 2"} and {"b", ""}
// give "a=1%202&b=".
std::string UrlEncoded(const TextPairs& fields)
{
    std::string out;
    for (const auto& [name, value] : fields) {
        if (!out.empty()) out += '&';
        out += UrlEncoded(name) + '=' + UrlEncoded(value);
    }
    return out;
}

// Without fields it is still a POST, as the body is then present but empty.
HttpRequest HttpRequest::PostFields(std::string url, const TextPairs& fields)
{
    return {.url = std::move(url),
        .headers = {{"Content-Type", "application/x-www-form-urlencoded"}},
        .body = UrlEncoded(fields)};
}

HttpRequest HttpRequest::PostJson(std::string url, std::string json)
{
    return {.url = std::move(url), .headers = {{"Content-Type", "application/json"}}, .body = std::move(json)};
}

} // namespace engine
