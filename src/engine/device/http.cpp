#include "engine/device/http.hpp"
#include <algorithm>
#include <atomic>
#include <csignal>
#include <curl/curl.h>
#include <fmt/format.h>
#include <fstream>
#include <mutex>
#include <thread>

constexpr double longest_silence = 30; // seconds

// What goes to this machine never leaves it by way of a proxy.
static const std::string direct = [] {
    const char *others = std::getenv("no_proxy");
    return std::string("localhost,127.0.0.1,[::1]") + (others && *others ? std::string(",") + others : "");
}();

template <auto Free> struct Freer {
    template <class T> void operator()(T *x) const { Free(x); }
};

// Belongs to the thread until `ended`, then to the caller's.
struct Http::Job {
    HttpRequest request;
    HttpReply reply;
    std::atomic<bool> cancelled = false, ended = false;
    std::atomic<int64_t> bytes = 0; // that have come and gone
    std::atomic<double> progress = 0;
    size_t size = 0; // of the reply as far as it has come
    std::ofstream file;

    std::unique_ptr<CURL, Freer<curl_easy_cleanup>> curl;
    std::unique_ptr<curl_mime, Freer<curl_mime_free>> form; // freed before `curl`

    ~Job() {
        if (file.is_open())
            keep(false);
    }
    void prepare(const std::string &user_agent);
    void end(CURLcode);
    std::string unfinished() const { return fmt::format("{}.{}", request.file.string(), fmt::ptr(this)); }
    void keep(bool whole);
    static size_t receive(char *bytes, size_t, size_t count, Job *);
    static int watch(Job *, curl_off_t size, curl_off_t received, curl_off_t, curl_off_t sent);
};

size_t Http::Job::receive(char *bytes, size_t, size_t count, Job *job) {
    job->size += count;
    if (job->size > job->request.most_bytes)
        return 0;
    if (job->request.file.empty())
        job->reply.text.append(bytes, count);
    else
        job->file.write(bytes, std::streamsize(count));
    return count;
}

// Gives the file its name, or removes it.
void Http::Job::keep(bool whole) {
    file.close();
    std::error_code failed;
    if (whole && file)
        std::filesystem::rename(unfinished(), request.file, failed);
    else
        std::filesystem::remove(unfinished(), failed);
}

int Http::Job::watch(Job *job, curl_off_t size, curl_off_t received, curl_off_t, curl_off_t sent) {
    job->bytes = received + sent;
    job->progress = size > 0 ? double(received) / double(size) : 0;
    return 0;
}

void Http::Job::prepare(const std::string &user_agent) {
    curl.reset(curl_easy_init());
    auto set = [this](CURLoption option, auto value) { curl_easy_setopt(curl.get(), option, value); };
    const bool plain = request.url.starts_with("http:");
    set(CURLOPT_URL, request.url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, plain ? "http,https" : "https");
    set(CURLOPT_NOPROXY, direct.c_str());
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 5L);
    set(CURLOPT_FAILONERROR, 1L);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_USERAGENT, user_agent.c_str());
    set(CURLOPT_PRIVATE, this);
    set(CURLOPT_WRITEFUNCTION, receive);
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_XFERINFOFUNCTION, watch);
    set(CURLOPT_XFERINFODATA, this);
    set(CURLOPT_NOPROGRESS, 0L);
    if (!request.file.empty()) {
        std::error_code exists;
        std::filesystem::create_directories(request.file.parent_path(), exists);
        file.open(unfinished(), std::ios::binary);
    }
    if (request.files.empty())
        return;
    form.reset(curl_mime_init(curl.get()));
    for (auto &file : request.files) {
        curl_mimepart *part = curl_mime_addpart(form.get());
        curl_mime_name(part, file.field.c_str());
        curl_mime_filename(part, file.name.c_str());
        curl_mime_type(part, file.type.c_str());
        curl_mime_data(part, file.bytes.data(), file.bytes.size());
    }
    set(CURLOPT_MIMEPOST, form.get());
}

void Http::Job::end(CURLcode result) {
    long status = 0;
    curl_easy_getinfo(curl.get(), CURLINFO_RESPONSE_CODE, &status);
    reply.good = result == CURLE_OK;
    if (!request.file.empty())
        keep(reply.good);
    if (result == CURLE_HTTP_RETURNED_ERROR)
        reply.text = fmt::format("HTTP status {}", status);
    else if (result == CURLE_WRITE_ERROR)
        reply.text = "The reply is too large";
    else if (!reply.good)
        reply.text = curl_easy_strerror(result);
    form.reset();
    curl.reset();
    ended = true;
}

struct Http::Thread {
    explicit Thread(std::string name) : user_agent(std::move(name)), thread([this] { run(); }) {}
    ~Thread() {
        stopping = true;
        wake();
        thread.join();
    }
    void add(std::shared_ptr<Job> job) {
        {
            std::lock_guard lock(guard);
            added.push_back(std::move(job));
        }
        wake();
    }
    void wake() { curl_multi_wakeup(multi.get()); }

  private:
    void run();
    void begin_added();

    const std::string user_agent;
    std::unique_ptr<CURLM, Freer<curl_multi_cleanup>> multi{curl_multi_init()};
    std::vector<std::shared_ptr<Job>> jobs;
    std::mutex guard;
    std::vector<std::shared_ptr<Job>> added; // guarded
    std::atomic<bool> stopping = false;
    std::thread thread;
};

void Http::Thread::begin_added() {
    std::lock_guard lock(guard);
    for (auto &job : added) {
        job->prepare(user_agent);
        curl_multi_add_handle(multi.get(), job->curl.get());
        jobs.push_back(std::move(job));
    }
    added.clear();
}

void Http::Thread::run() {
    while (!stopping) {
        begin_added();
        int left = 0;
        curl_multi_perform(multi.get(), &left);
        while (CURLMsg *message = curl_multi_info_read(multi.get(), &left)) {
            Job *job = nullptr;
            CURL *curl = message->easy_handle;
            CURLcode result = message->data.result;
            curl_easy_getinfo(curl, CURLINFO_PRIVATE, &job);
            curl_multi_remove_handle(multi.get(), curl);
            job->end(result);
        }
        std::erase_if(jobs, [this](auto &job) {
            if (job->cancelled && job->curl)
                curl_multi_remove_handle(multi.get(), job->curl.get());
            return job->cancelled || job->ended;
        });
        curl_multi_poll(multi.get(), nullptr, 0, 1000, nullptr);
    }
    for (auto &job : jobs)
        curl_multi_remove_handle(multi.get(), job->curl.get());
}

Http::Http(std::string user_agent) {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    std::signal(SIGPIPE, SIG_IGN); // a server that hangs up while we write must not end the program
    thread = std::make_unique<Thread>(std::move(user_agent));
}
Http::~Http() = default;

int Http::start(HttpRequest request, Answer answer) {
    auto job = std::make_shared<Job>();
    job->request = std::move(request);
    all.emplace(next, Running{job, std::move(answer), now, now});
    thread->add(job);
    return next++;
}

void Http::cancel(int request) {
    auto found = all.find(request);
    if (found == all.end())
        return;
    found->second.job->cancelled = true;
    all.erase(found);
    thread->wake();
}

double Http::progress(int request) const {
    auto found = all.find(request);
    return found == all.end() ? 1 : found->second.job->progress.load();
}

int Http::running() const { return int(all.size()); }

bool Http::busy() const {
    return std::ranges::any_of(all, [](auto &request) { return !request.second.job->ended; });
}

void Http::poll(double time) {
    now = time;
    std::vector<std::pair<int, HttpReply>> ended;
    for (auto &[request, running] : all) {
        if (running.job->ended) {
            ended.emplace_back(request, std::move(running.job->reply));
            continue;
        }
        if (int64_t bytes = running.job->bytes; bytes != running.bytes) {
            running.bytes = bytes;
            running.moved = now;
        }
        const double limit = running.job->request.seconds;
        if (limit > 0 ? now - running.started > limit : now - running.moved > longest_silence)
            ended.emplace_back(request, HttpReply{false, "The server does not answer"});
    }
    for (auto &[request, reply] : ended)
        if (auto found = all.find(request); found != all.end()) { // an answer may have cancelled the next
            Answer answer = std::move(found->second.answer);
            cancel(request);
            answer(std::move(reply));
        }
}
