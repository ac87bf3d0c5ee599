/*
 * Fetches files and pages through WebRequest, with small servers on this machine in place of the
 * net. Each server answers on its own thread, while the test runs frames until the request is
 * done. Environment variables decide about proxies, so one test replaces them for as long as its
 * Proxies object lives.
 */
#include "TemporaryFolder.h"
#include "engine/core/Loop.h"
#include "engine/net/WebRequest.h"

#include <arpa/inet.h>
#include <chrono>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace
{
// Listens on this machine and gives every caller the same answer.
class SmallServer
{
public:
    explicit SmallServer(std::string answer) : m_answer(std::move(answer))
    {
        // The port stays 0, which lets the system choose a free one; getsockname then tells which.
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(m_socket, reinterpret_cast<sockaddr*>(&address), size);
        // Listening begins before the thread does, so a caller who comes before the first accept
        // waits in the queue.
        listen(m_socket, 4);
        getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
        m_thread = std::thread([this] {
            // The caller is closed in the loop's last clause, so continue closes it too. A
            // negative answer from accept ends the thread.
            for (int caller; (caller = accept(m_socket, nullptr, nullptr)) >= 0; close(caller))
            {
                char question[4096];
                const ssize_t length = read(caller, question, sizeof question);
                if (length <= 0)
                    continue;
                asked.assign(question, static_cast<size_t>(length));
                // A caller may be gone already, as after Cancel. Without the flag, writing to it
                // could end the whole program with a signal.
                [[maybe_unused]] const auto count = send(caller, m_answer.data(), m_answer.size(), MSG_NOSIGNAL);
            }
        });
    }
    ~SmallServer()
    {
        // This wakes the thread out of accept. The socket is closed only after the join, so that
        // its number is not given to something else while the thread still uses it.
        shutdown(m_socket, SHUT_RDWR);
        m_thread.join();
        close(m_socket);
    }

    std::string Address() const { return fmt::format("http://127.0.0.1:{}/file", port); }

    int port = 0;
    std::string asked; // complete once the answer has come

private:
    int m_socket = socket(AF_INET, SOCK_STREAM, 0);
    std::string m_answer;
    std::thread m_thread;
};

// What the machine says of its proxies, in place of which a test says something else.
class Proxies
{
public:
    explicit Proxies(const std::string& address)
    {
        for (auto& [name, value] : m_former)
        {
            // The value is copied before unsetenv, after which the pointer may no longer hold. The
            // two spellings of no_proxy are removed as well, since they could exempt an address
            // from the proxy.
            if (const char* former = getenv(name))
                value = former;
            unsetenv(name);
        }
        setenv("http_proxy", address.c_str(), 1);
        setenv("https_proxy", address.c_str(), 1);
    }
    ~Proxies()
    {
        // What was not set before is removed again, not left empty.
        for (const auto& [name, value] : m_former)
            value ? setenv(name, value->c_str(), 1) : unsetenv(name);
    }
    Proxies(const Proxies&) = delete;

private:
    // The keys are compared as pointers, so walk through the map rather than look up a name.
    std::map<const char*, std::optional<std::string>> m_former{{"http_proxy", {}}, {"https_proxy", {}}, {"no_proxy", {}}, {"NO_PROXY", {}}};
};

// Gives up after 4000 frames. Only answers from a server need real time, hence the sleep for http
// and https.
std::shared_ptr<WebRequest> Fetch(const std::string& address)
{
    const auto request = WebRequest::Get(address, 2);
    EXPECT_FALSE(request->IsDone()) << "answered within the call";
    for (int i = 0; i < 4000 && !request->IsDone(); ++i)
    {
        Loop::Frame(0.001);
        if (address.starts_with("http"))
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_TRUE(request->IsDone());
    return request;
}
}

TEST(WebRequestTest, ReadsFilesAndRefusesOtherAddresses)
{
    const TemporaryFolder folder;
    EXPECT_EQ(Fetch("file://" + folder.Write("Version.txt", "1.2.3"))->Body(), "1.2.3");
    // Plain http is refused for hosts other than this machine, also when their name merely begins
    // with localhost.
    for (const std::string& address : {"file://" + folder.path + "/none", std::string("ftp://localhost/a"), std::string("http://example.org/a"), std::string("http://localhost.example.org/a"), std::string()})
        EXPECT_NE(Fetch(address)->Error(), "") << address;
}

TEST(WebRequestTest, FetchesFromAServer)
{
    const SmallServer good("HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nhello");
    EXPECT_EQ(Fetch(good.Address())->Body(), "hello");
    const SmallServer missing("HTTP/1.1 404 Not Found\r\nContent-Length: 5\r\n\r\nsorry");
    const auto request = Fetch(missing.Address());
    EXPECT_NE(request->Error(), "");
    // The server did send a text, but the body of a failed request stays empty.
    EXPECT_EQ(request->Body(), "");
    // A redirection must not lead from the net to a file on the disk.
    const SmallServer elsewhere("HTTP/1.1 302 Found\r\nLocation: file:///etc/passwd\r\nContent-Length: 0\r\n\r\n");
    EXPECT_NE(Fetch(elsewhere.Address())->Error(), "");

    const auto cancelled = WebRequest::Get(good.Address());
    Loop::Frame(0.01);
    cancelled->Cancel();
    EXPECT_TRUE(cancelled->IsDone());
    Loop::Frame(0.01);
}

TEST(WebRequestTest, OnlyTheNetIsAskedThroughAProxy)
{
    const SmallServer proxy("HTTP/1.1 403 Forbidden\r\nContent-Length: 0\r\n\r\n");
    const Proxies surroundings(fmt::format("http://127.0.0.1:{}", proxy.port));
    const SmallServer here("HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nhello");
    EXPECT_EQ(Fetch(here.Address())->Body(), "hello");
    // The request to this machine went past the proxy, which was asked nothing.
    EXPECT_EQ(proxy.asked, "");
    // The proxy refuses, so the request ends there. For https it is first asked to open a tunnel,
    // and that question is what the next line checks.
    EXPECT_NE(Fetch("https://example.org/file")->Error(), "");
    EXPECT_TRUE(proxy.asked.starts_with("CONNECT example.org:443")) << proxy.asked;
}
