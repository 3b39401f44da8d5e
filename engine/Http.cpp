/*
 * Runs web requests on one thread of its own and brings their results to the stage's thread.
 * start() wraps a request in a Transfer and queues it under a mutex; the thread takes it up,
 * drives all transfers through one curl multi handle and ends those that are done. There finish
 * works on the answer, and the function it returns is posted to the stage, which calls it only if
 * the owner still lives. Apart from that, network() judges the connection by the system's
 * interfaces, unless pretend() has set an answer.
 */
#include "engine/Http.h"

#include "engine/Stage.h"

#include <curl/curl.h>

#include <atomic>
#include <mutex>
#include <thread>

#if __has_include(<ifaddrs.h>)
#include <ifaddrs.h>
#include <net/if.h>
#endif

namespace Http {

namespace {

// Counted in underWay until the last holder lets go, the posted call included. Copies would upset
// the count.
struct Transfer {
    Transfer() { underWay++; }
    ~Transfer() { underWay--; }
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;

    Request request;
    std::weak_ptr<const char> owner;
    Finish finish;
    Answer answer;
    // Written by the transfer thread and read by the stage's, hence atomic.
    std::atomic<size_t> received = 0, total = 0;
    std::atomic<bool> progressWaits = false;
    // Weak, since a transfer that owned itself would never end.
    std::weak_ptr<Transfer> self;
};

size_t takeBody(char* bytes, size_t, size_t count, void* to)
{
    Transfer& transfer = *static_cast<Transfer*>(to);
    std::string& body = transfer.answer.body;
    // Taking less than was offered makes curl stop with CURLE_WRITE_ERROR, which end() puts into
    // words. With a limit of 10 and 8 there, 2 more bytes pass and 3 don't.
    if (body.size() + count > transfer.request.limit)
        return 0;
    body.append(bytes, count);
    return count;
}

// Asked about once a second at least, so that a request whose owner has ended stops soon.
int takeProgress(void* to, curl_off_t total, curl_off_t received, curl_off_t, curl_off_t)
{
    Transfer& transfer = *static_cast<Transfer*>(to);
    // Anything but 0 makes curl break off the transfer.
    if (transfer.owner.expired())
        return 1;
    const bool news = transfer.received != size_t(received) || transfer.total != size_t(total);
    transfer.received = size_t(received);
    transfer.total = size_t(total);
    // One call at most waits on the stage for each transfer, however often curl reports.
    if (news && transfer.request.progress && !transfer.progressWaits.exchange(true))
        Stage::post([transfer = transfer.self.lock()] {
            // Cleared before the numbers are read, so that news arriving during the call posts
            // another one.
            transfer->progressWaits = false;
            if (!transfer->owner.expired())
                transfer->request.progress(transfer->received, transfer->total);
        });
    return 0;
}

CURL* prepare(Transfer& transfer)
{
    const Request& request = transfer.request;
    CURL* curl = curl_easy_init();
    curl_easy_setopt(curl, CURLOPT_URL, request.url.c_str());
    if (request.post) {
        curl_easy_setopt(curl, CURLOPT_POST, 1L);
        // curl doesn't copy these bytes, so the transfer must live as long as its handle;
        // m_running sees to that.
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, request.post->data());
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.post->size()));
        // On a kept connection that turns out to be dead, curl sends again what may have been done already.
        curl_easy_setopt(curl, CURLOPT_FRESH_CONNECT, 1L);
    }
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    // What is posted may be a purchase or bear a session: it goes once, and to nobody else.
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, request.post ? 0L : 1L);
    curl_easy_setopt(curl, CURLOPT_MAXREDIRS, 10L);
    curl_easy_setopt(curl, CURLOPT_NOPROXY, "localhost,127.0.0.1,::1");
    curl_easy_setopt(curl, CURLOPT_TIMEOUT_MS, long(request.timeout.count()));
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, long(request.silence.count()));
    // Less than a byte a second for the whole time of silence ends the transfer. A slow answer
    // that keeps flowing is bounded only by the timeout above.
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_TIME, long(request.silence.count()));
    // curl's timeouts must not use signals in a program with several threads.
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, takeBody);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &transfer);
    // Progress is off by default; without this takeProgress() would not be called and requests
    // without an owner would run on.
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, takeProgress);
    curl_easy_setopt(curl, CURLOPT_XFERINFODATA, &transfer);
    curl_easy_setopt(curl, CURLOPT_PRIVATE, &transfer);
    return curl;
}

class Transfers {
public:
    Transfers()
    {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        m_multi = curl_multi_init();
        // Started here and not among the initializers: members declared after m_thread, such as
        // the mutex, must exist before work() uses them.
        m_thread = std::thread([this] { work(); });
    }
    ~Transfers()
    {
        // The flag comes first, then the wake-up, so that the thread leaves its poll and sees it.
        // Only after the join may this thread touch the handles. Requests still running end
        // without a word to their owners.
        m_over = true;
        curl_multi_wakeup(m_multi);
        m_thread.join();
        for (const auto& [curl, transfer] : m_running)
            drop(curl);
        curl_multi_cleanup(m_multi);
    }
    void add(std::shared_ptr<Transfer> transfer)
    {
        {
            const std::lock_guard lock(m_mutex);
            m_new.push_back(std::move(transfer));
        }
        // Otherwise a new request could lie for up to half a second until the poll ends.
        curl_multi_wakeup(m_multi);
    }

private:
    void work()
    {
        while (!m_over) {
            // Comes before curl's turn, which would otherwise check the old timeouts first.
            forgiveSleep();
            begin();
            int running = 0, left = 0;
            curl_multi_perform(m_multi, &running);
            // end() frees the handle, and the message doesn't survive that, so both values are
            // handed over beforehand.
            while (const CURLMsg* message = curl_multi_info_read(m_multi, &left))
                if (message->msg == CURLMSG_DONE)
                    end(message->easy_handle, message->data.result);
            curl_multi_poll(m_multi, nullptr, 0, 500, nullptr);
        }
    }

    // Who comes back gets what has arrived meanwhile, and no word of a server that was too slow.
    void forgiveSleep()
    {
        constexpr std::chrono::seconds asleep(2);  // Awake, a turn takes half a second at most.
        const auto before = std::exchange(m_turn, std::chrono::steady_clock::now());
        if (m_turn - before < asleep)
            return;
        for (const auto& [curl, transfer] : m_running) {
            auto& timeout = transfer->request.timeout;
            // Stored in the request, so that several sleeps add up: 30 seconds and a sleep of 60
            // make 90.
            timeout += std::chrono::duration_cast<std::chrono::milliseconds>(m_turn - before);
            curl_easy_setopt(curl, CURLOPT_TIMEOUT_MS, long(timeout.count()));
        }
    }

    void begin()
    {
        std::vector<std::shared_ptr<Transfer>> fresh;
        {
            const std::lock_guard lock(m_mutex);
            // The swap keeps the lock short: add() needn't wait while handles are set up.
            fresh.swap(m_new);
        }
        for (auto& transfer : fresh) {
            CURL* curl = prepare(*transfer);
            // Moving the pointer leaves the Transfer where it is, so the addresses that prepare()
            // gave to curl still hold.
            m_running.emplace(curl, std::move(transfer));
            curl_multi_add_handle(m_multi, curl);
        }
    }

    void end(CURL* curl, CURLcode result)
    {
        const auto found = m_running.find(curl);
        std::shared_ptr<Transfer> transfer = std::move(found->second);
        m_running.erase(found);
        Answer& answer = transfer->answer;
        curl_off_t readyToSend = 0;
        // Stays 0 if the transfer failed before the request could go out, for instance while
        // connecting.
        curl_easy_getinfo(curl, CURLINFO_PRETRANSFER_TIME_T, &readyToSend);
        answer.sent = readyToSend > 0;
        // Only the transfer itself is judged: a 404 comes through here too, with its status and
        // body and no error.
        if (result == CURLE_OK) {
            long status = 0;
            curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
            answer.status = int(status);
        } else {
            // Half an answer must not pass for a whole one.
            answer.body.clear();
            answer.error
                = result == CURLE_WRITE_ERROR ? "the answer is too long" : curl_easy_strerror(result);
        }
        drop(curl);

        // Stays empty if the owner has ended; the posted call then finds it ended as well and
        // doesn't call it.
        std::function<void()> tell;
        try {
            if (!transfer->owner.expired())
                tell = transfer->finish(std::move(answer));
        } catch (...) {
            // An exception that left this thread would end the program, so it is carried over and
            // thrown on the stage's thread.
            tell = [error = std::current_exception()] { std::rethrow_exception(error); };
        }
        // What the callbacks hold belongs to the stage's thread, so it ends there too.
        Stage::post([transfer = std::move(transfer), tell = std::move(tell)] {
            if (!transfer->owner.expired())
                tell();
        });
    }

    void drop(CURL* curl)
    {
        // curl wants a handle taken out of the multi handle before it is freed.
        curl_multi_remove_handle(m_multi, curl);
        curl_easy_cleanup(curl);
    }

    CURLM* m_multi = nullptr;
    std::chrono::steady_clock::time_point m_turn = std::chrono::steady_clock::now();
    std::thread m_thread;
    std::atomic<bool> m_over = false;
    std::mutex m_mutex;
    std::vector<std::shared_ptr<Transfer>> m_new;
    std::map<CURL*, std::shared_ptr<Transfer>> m_running;
};

std::optional<Network> s_pretended;

std::string hostOf(const std::string& url)
{
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parts(curl_url(), curl_url_cleanup);
    char* host = nullptr;
    if (curl_url_set(parts.get(), CURLUPART_URL, url.c_str(), 0)
        || curl_url_get(parts.get(), CURLUPART_HOST, &host, 0))
        return {};
    // The string belongs to curl, so it is copied before being given back.
    const std::string found = host;
    curl_free(host);
    return found;
}

}

void start(Request request, const Life& owner, Finish finish)
{
    // Made at the first request, and its thread with it.
    static Transfers transfers;
    auto transfer = std::make_shared<Transfer>();
    transfer->request = std::move(request);
    transfer->owner = owner.watch();
    transfer->finish = std::move(finish);
    transfer->self = transfer;
    transfers.add(std::move(transfer));
}

Network network()
{
    if (s_pretended)
        return *s_pretended;
#if __has_include(<ifaddrs.h>)
    Network best = Network::None;
    ifaddrs* all = nullptr;
    getifaddrs(&all);
    for (const ifaddrs* one = all; one; one = one->ifa_next) {
        const unsigned needed = IFF_UP | IFF_RUNNING;
        // Counts only interfaces that are up and running, bear an IPv4 or IPv6 address and lead
        // beyond this machine.
        if (!one->ifa_addr || (one->ifa_addr->sa_family != AF_INET && one->ifa_addr->sa_family != AF_INET6)
            || (one->ifa_flags & needed) != needed || (one->ifa_flags & IFF_LOOPBACK))
            continue;
        const std::string_view name = one->ifa_name;
        const bool modem = name.starts_with("ww") || name.starts_with("ppp") || name.starts_with("rmnet");
        // Relies on the values of Network rising from None through Mobile to Free: with rmnet0 and
        // wlan0 both up, the answer is Free.
        best = std::max(best, modem ? Network::Mobile : Network::Free);
    }
    freeifaddrs(all);
    return best;
#else
    return Network::Free;
#endif
}

bool reachable(std::string_view url)
{
    // This machine is reached without a network, but a pretended None holds for it too.
    if (!s_pretended) {
        const std::string host = hostOf(std::string(url));
        if (host == "localhost" || host == "[::1]" || host.starts_with("127."))
            return true;
    }
    return network() != Network::None;
}

void pretend(std::optional<Network> network)
{
    s_pretended = network;
}

}
