/*
 * Fetches web addresses through one curl multi handle that is moved on by the frame loop, and
 * files through a call put off to later. Start hands a transfer to curl and lists its request;
 * Step lets curl work, collects what has ended, and passes the outcome to Finish. Finish is where
 * a request becomes done, whatever way it went.
 */
#include "engine/net/WebRequest.h"

#include "engine/core/Loop.h"
#include "engine/data/Files.h"

#include <curl/curl.h>
#include <filesystem>
#include <vector>

namespace
{
constexpr long slowest = 500; // bytes a second; whoever sends less would keep the player waiting for hours
}

// All transfers run side by side without threads: each frame takes what has arrived.
struct WebTransfers
{
    // Null until the first web request sets curl up.
    CURLM* all = nullptr;
    // curl holds bare pointers to these requests, so the list keeps them alive even when the
    // caller has dropped its own.
    std::vector<std::shared_ptr<WebRequest>> running;

    static WebTransfers& Get()
    {
        // Never destroyed, so a request that is cancelled late in the program's exit still finds
        // it.
        static WebTransfers& transfers = *new WebTransfers;
        return transfers;
    }

    static size_t Take(const char* data, size_t size, size_t count, void* target)
    {
        WebRequest& request = *static_cast<WebRequest*>(target);
        // Taking fewer bytes than offered makes curl end the transfer with a write error, which
        // Step then reports.
        if (request.m_body.size() + size * count > WebRequest::largestBody)
            return 0;
        request.m_body.append(data, size * count);
        return size * count;
    }

    static int Progress(void* target, curl_off_t whole, curl_off_t now, curl_off_t, curl_off_t)
    {
        // The whole size is 0 while it is unknown; the progress then stays as it was. 25 of 100
        // bytes give 0.25.
        if (whole > 0)
            static_cast<WebRequest*>(target)->m_progress = static_cast<float>(now) / static_cast<float>(whole);
        return 0;
    }

    void Start(std::shared_ptr<WebRequest> request, const std::string& address, double timeout)
    {
        if (!all)
        {
            curl_global_init(CURL_GLOBAL_DEFAULT);
            all = curl_multi_init();
            Loop::Input.Subscribe(Step);
        }
        CURL* transfer = curl_easy_init();
        // curl counts whole seconds here: 2.5 becomes 3. At least 1, because 0 would mean curl's
        // own connection limit and no check for slowness.
        const auto seconds = std::max(1L, std::lround(timeout));
        curl_easy_setopt(transfer, CURLOPT_URL, address.c_str());
        curl_easy_setopt(transfer, CURLOPT_PROTOCOLS_STR, "https,http");
        // A redirect may lead to https only, even when the first address was http.
        curl_easy_setopt(transfer, CURLOPT_REDIR_PROTOCOLS_STR, "https");
        // A player's proxy is for the net: it can't reach this machine, from which alone http: is taken.
        if (address.starts_with("http:"))
            curl_easy_setopt(transfer, CURLOPT_NOPROXY, "localhost,127.0.0.1");
        curl_easy_setopt(transfer, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(transfer, CURLOPT_MAXREDIRS, 5L);
        // An HTTP status of 400 or more becomes an error; otherwise the server's error page would
        // arrive as the body.
        curl_easy_setopt(transfer, CURLOPT_FAILONERROR, 1L);
        curl_easy_setopt(transfer, CURLOPT_ACCEPT_ENCODING, "");
        curl_easy_setopt(transfer, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(transfer, CURLOPT_CONNECTTIMEOUT, seconds);
        // The two limits work together: by default a transfer fails after 30 seconds below 500
        // bytes a second. There is no limit on the whole time, so a large file that keeps flowing
        // may take longer.
        curl_easy_setopt(transfer, CURLOPT_LOW_SPEED_LIMIT, slowest);
        curl_easy_setopt(transfer, CURLOPT_LOW_SPEED_TIME, seconds);
        curl_easy_setopt(transfer, CURLOPT_WRITEFUNCTION, Take);
        curl_easy_setopt(transfer, CURLOPT_WRITEDATA, request.get());
        // curl leaves the progress callback off unless this is set to 0.
        curl_easy_setopt(transfer, CURLOPT_NOPROGRESS, 0L);
        curl_easy_setopt(transfer, CURLOPT_XFERINFOFUNCTION, Progress);
        curl_easy_setopt(transfer, CURLOPT_XFERINFODATA, request.get());
        request->m_transfer = transfer;
        curl_multi_add_handle(all, transfer);
        running.push_back(std::move(request));
    }

    void End(WebRequest& request)
    {
        // The handle must leave the multi handle before it is cleaned up. Erasing comes last,
        // since it may drop the last reference to the request.
        curl_multi_remove_handle(all, request.m_transfer);
        curl_easy_cleanup(request.m_transfer);
        request.m_transfer = nullptr;
        std::erase_if(running, [&](const auto& each) { return each.get() == &request; });
    }

    static void Step()
    {
        WebTransfers& transfers = Get();
        if (transfers.running.empty())
            return;
        int active = 0;
        // Does what is possible without waiting; Take and Progress are called from in here.
        curl_multi_perform(transfers.all, &active);
        int left = 0;
        while (const CURLMsg* message = curl_multi_info_read(transfers.all, &left))
        {
            if (message->msg != CURLMSG_DONE)
                continue;
            // Copied out now, because the message is no longer valid once End has removed the
            // handle.
            const CURLcode result = message->data.result;
            const auto found = std::find_if(transfers.running.begin(), transfers.running.end(),
                [&](const auto& request) { return request->m_transfer == message->easy_handle; });
            if (found == transfers.running.end())
                continue;
            // A reference of its own: End erases the one in the list, and Finish still needs the
            // request.
            const std::shared_ptr<WebRequest> request = *found;
            transfers.End(*request);
            request->Finish(result == CURLE_OK ? "" : curl_easy_strerror(result));
        }
    }
};

std::shared_ptr<WebRequest> WebRequest::Get(const std::string& address, double timeout)
{
    std::shared_ptr<WebRequest> request(new WebRequest);
    const auto begins = [&address](std::string_view scheme) { return address.starts_with(scheme); };
    if (begins("file://"))
        Loop::CallLater([request, path = address.substr(7)] {
            // Cancelled before its turn: the error is already set and must stay.
            if (request->m_done)
                return;
            std::error_code error;
            // On failure file_size answers the largest number there is, so without the check of
            // `error` a missing file would be called too large.
            const bool isTooLarge = std::filesystem::file_size(path, error) > largestBody && !error;
            std::optional<std::string> content = isTooLarge ? std::nullopt : ReadFile(path);
            request->m_body = content ? std::move(*content) : "";
            request->Finish(content ? "" : (isTooLarge ? "too large: " : "no such file: ") + path);
        });
    else if (begins("https://") || begins("http://localhost/") || begins("http://localhost:") || begins("http://127.0.0.1/")
        || begins("http://127.0.0.1:"))
        WebTransfers::Get().Start(request, address, timeout);
    else
        Loop::CallLater([request] { request->Finish("only https: and file: addresses are fetched"); });
    return request;
}

WebRequest::~WebRequest() = default;

void WebRequest::Cancel()
{
    if (m_done)
        return;
    // Marks the request as done first; End then takes the transfer from curl, if there is one.
    Finish("cancelled");
    if (m_transfer)
        WebTransfers::Get().End(*this);
}

void WebRequest::Finish(std::string error)
{
    m_done = true;
    m_error = std::move(error);
    m_progress = 1;
    // A failed request shows no partial body, though its progress reads 1 as well.
    if (!m_error.empty())
        m_body.clear();
}
