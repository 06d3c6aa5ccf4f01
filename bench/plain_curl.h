/*
 * Keeps up to `connections` downloads running on the calling thread and hands each finished body
 * to `fetched`. Each easy handle carries a pointer to its own Transfer as CURLOPT_PRIVATE, through
 * which `start` and the loop find its buffer and file number again. A finished handle leaves the
 * multi handle and takes the next number from `next`, until `count` is reached and the handle is
 * freed.
 */
#pragma once
#include <curl/curl.h>

#include <functional>
#include <string>

/// Downloads `count` files with curl alone, as the reference for the benchmarks of downloads. `address` returns the URL
/// of the i-th file, `fetched` receives each complete response.
inline void FetchWithCurl(int connections, int count, const std::function<std::string(int)>& address,
    const std::function<void(int, const std::string&)>& fetched)
{
    struct Transfer {
        std::string body;
        int file = 0;
    };
    std::vector<Transfer> transfers(static_cast<std::size_t>(connections));
    CURLM* multi = curl_multi_init();
    int next = 0, running = 0;
    const auto start = [&](CURL* easy) {
        if (next == count) return curl_easy_cleanup(easy);
        Transfer* transfer = nullptr;
        curl_easy_getinfo(easy, CURLINFO_PRIVATE, &transfer);
        transfer->body.clear();
        transfer->file = next++;
        curl_easy_setopt(easy, CURLOPT_URL, address(transfer->file).c_str());
        curl_multi_add_handle(multi, easy);
    };
    // The plus turns the lambda into a plain function pointer, which the variadic curl_easy_setopt
    // needs.
    const auto collect = +[](char* bytes, std::size_t, std::size_t size, Transfer* to) {
        to->body.append(bytes, size);
        return size;
    };
    for (Transfer& transfer : transfers) {
        CURL* easy = curl_easy_init();
        curl_easy_setopt(easy, CURLOPT_PRIVATE, &transfer);
        curl_easy_setopt(easy, CURLOPT_WRITEDATA, &transfer);
        curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, collect);
        start(easy);
    }
    do {
        curl_multi_perform(multi, &running);
        int left = 0;
        while (const CURLMsg* message = curl_multi_info_read(multi, &left)) {
            CURL* easy = message->easy_handle;
            Transfer* transfer = nullptr;
            curl_easy_getinfo(easy, CURLINFO_PRIVATE, &transfer);
            fetched(transfer->file, transfer->body);
            curl_multi_remove_handle(multi, easy);
            start(easy);
            // `running` was counted before `start` added a handle. Without this, the loop would
            // end when the last running transfers finish together while files remain.
            running = 1;
        }
        curl_multi_poll(multi, nullptr, 0, running ? 10 : 0, nullptr);
    } while (running > 0);
    curl_multi_cleanup(multi);
}
