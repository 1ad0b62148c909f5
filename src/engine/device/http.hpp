#pragma once
#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

struct HttpRequest {
    std::string url; // http or https, with its query; never log it: it may hold a password
    struct File {
        std::string field, name, type, bytes;
    };
    std::vector<File> files;      // any: a multipart form is posted; none: a GET
    double seconds = 60;          // for all of it; 0: as long as something moves
    size_t most_bytes = 16 << 20; // of the reply
    std::filesystem::path file;   // keeps the reply in place of its text, if it can be written; there when all has come
};

struct HttpReply {
    bool good = false; // the server has sent what was asked for
    std::string text;  // that, or what went wrong
};

// Web requests, on a thread of their own. All else happens on the caller's thread: poll() answers those that have
// ended, in the order in which they were started. Certificates are checked, and nothing falls back from https to http.
class Http {
  public:
    using Answer = std::function<void(HttpReply)>;
    explicit Http(std::string user_agent);
    ~Http(); // ends what is under way, without an answer
    Http(const Http &) = delete;

    int start(HttpRequest, Answer);
    void cancel(int request);           // there will be no answer; nothing happens if there was one
    double progress(int request) const; // of the reply, 0 to 1; 0 as long as its size is unknown
    int running() const;                // requests without an answer yet
    bool busy() const;                  // some of them are still under way; poll() answers the others

    void poll(double now); // once a frame; time-outs go by this clock

  private:
    struct Thread;
    struct Job;
    struct Running {
        std::shared_ptr<Job> job;
        Answer answer;
        double started, moved; // when it began, when bytes were last seen to come or go
        int64_t bytes = 0;
    };
    std::map<int, Running> all;
    int next = 1;
    double now = 0;
    std::unique_ptr<Thread> thread;
};
