#pragma once
#include <functional>
#include <memory>
#include <string>

// Fetches a file from the web (https; http from this machine only) or from the disk (file:).
// It is done on a later frame, never within the call:
//
//     const auto request = WebRequest::Get(address);
//     const auto isDone = [request] { return request->IsDone(); };
//     co_await Until(isDone);
//     if (request->Error().empty())
//         Use(request->Body());
class WebRequest
{
public:
    // Fails when next to nothing has arrived for so many seconds.
    static std::shared_ptr<WebRequest> Get(const std::string& address, double timeout = 30);
    ~WebRequest();
    WebRequest(const WebRequest&) = delete;
    WebRequest& operator=(const WebRequest&) = delete;

    bool IsDone() const { return m_done; }
    const std::string& Error() const { return m_error; } // empty after a success
    const std::string& Body() const { return m_body; }
    float Progress() const { return m_progress; }
    // Answers nothing any more and takes no further data.
    void Cancel();

    static constexpr size_t largestBody = size_t(256) << 20;

private:
    friend struct WebTransfers;
    WebRequest() = default;
    void Finish(std::string error);

    void* m_transfer = nullptr;
    std::string m_body;
    std::string m_error;
    float m_progress = 0;
    bool m_done = false;
};
