/*
 * Drives the Http client against small servers on the local machine and checks replies, errors,
 * limits, order and cancelling. In the fixture, listen() sets up a server that answers by a
 * function and say() one that sends a fixed text; get() starts a request whose reply ends up in
 * replies, and run() polls servers and client in turn until a condition holds. The last test has a
 * TLS server of its own in a thread.
 */
#include "engine/basics/log.hpp"
#include "engine/device/http.hpp"
#include "peer/http.hpp"
#include <boost/asio.hpp>
#include <boost/asio/ssl.hpp>
#include <chrono>
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <openssl/x509v3.h>
#include <thread>

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Says the same to everyone, whatever they ask.
struct Parrot : peer::Talk {
    Parrot(peer::Line &line, std::string text) : line(line), text(std::move(text)) {}
    size_t take(std::string_view arrived) override {
        if (arrived.find("\r\n\r\n") != arrived.npos)
            line.send(text);
        return arrived.size();
    }
    peer::Line &line;
    std::string text;
};

struct HttpTest : testing::Test {
    peer::Ports ports;
    Http http{"Test/1"};
    // The clock given to servers and client. It moves when a test adds to it, so a limit of many
    // seconds is tried in an instant.
    double now = 0;
    std::vector<std::string> replies; // in the order of their coming; "!" before an error

    std::string listen(std::function<peer::Reply(const peer::Request &)> answer) {
        return address(ports.listen(0, [=](peer::Line &line) { return peer::http(line, answer); }));
    }
    std::string say(std::string text) {
        return address(ports.listen(0, [=](peer::Line &line) { return std::make_unique<Parrot>(line, text); }));
    }
    static std::string address(int port) { return fmt::format("http://127.0.0.1:{}", port); }

    int get(HttpRequest request) {
        return http.start(std::move(request),
                          [this](HttpReply reply) { replies.push_back((reply.good ? "" : "!") + reply.text); });
    }
    // The condition is asked once more after the loop, so running out of the ten real seconds is a
    // failure.
    void run(std::function<bool()> until) {
        auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (!until() && std::chrono::steady_clock::now() < end) {
            ports.poll(now, 0.002);
            http.poll(now);
        }
        EXPECT_TRUE(until());
    }
    // Meant for one request at a time: it waits until nothing is running, takes the last reply and
    // clears the list.
    std::string reply_to(HttpRequest request) {
        get(std::move(request));
        run([this] { return http.running() == 0; });
        std::string reply = replies.back();
        replies.clear();
        return reply;
    }
};

} // namespace

TEST_F(HttpTest, AsksAndPostsFiles) {
    std::string server = listen([](const peer::Request &r) -> peer::Reply {
        if (r.method == "GET")
            return {r.path + " " + r["q"] + " " + r.header.at("user-agent")};
        return {r.file().name + " " + r.file().bytes};
    });
    EXPECT_EQ(reply_to({.url = server + "/a?q=x%26y"}), "/a x&y Test/1");
    // Holds a zero byte, and a line break with two dashes as at a boundary between the parts of a
    // form; neither may end the file early.
    std::string bytes("\x89PNG\0\r\n--", 9);
    EXPECT_EQ(reply_to({.url = server + "/up", .files = {{"fileupload", "me.png", "image/png", bytes}}}),
              "me.png " + bytes);
}

TEST_F(HttpTest, AnswersInTheOrderOfAskingAndNeverAfterACancel) {
    std::string server = listen([](const peer::Request &r) { return peer::Reply{r.path}; });
    int second = 0;
    // The reply to /2 has already come when this runs, so cancel() must hold back a finished one
    // too. The request started here gets its turn after those already waiting.
    http.start({.url = server + "/1"}, [&](HttpReply reply) {
        replies.push_back(reply.text);
        http.cancel(second);
        get({.url = server + "/4"});
    });
    second = get({.url = server + "/2"});
    get({.url = server + "/3"});
    EXPECT_EQ(http.running(), 3);
    auto end = std::chrono::steady_clock::now() + std::chrono::milliseconds(200);
    while (std::chrono::steady_clock::now() < end) // all have ended before the first look
        ports.poll(now, 0.01);
    run([&] { return http.running() == 0; });
    EXPECT_THAT(replies, ElementsAre("/1", "/3", "/4"));
    // Cancelling an ended or unknown request must do no harm.
    http.cancel(second);
    http.cancel(77);
}

TEST_F(HttpTest, SaysWhatWentWrong) {
    LogCapture log;
    std::string missing = listen([](auto &) { return peer::Reply{.body = "page", .status = 404}; });
    std::string large = listen([](auto &) { return peer::Reply{std::string(5000, 'x')}; });
    std::string file = say("HTTP/1.1 302 Found\r\nLocation: file:///etc/passwd\r\nContent-Length: 0\r\n\r\n");
    std::string cut = say("HTTP/1.1 200 OK\r\nContent-Length: 10\r\nConnection: close\r\n\r\nabc");
    std::string no_http = say("\1\2\3\r\n\r\n");
    int closed = ports.listen(0, nullptr);
    ports.refuse(closed);
    EXPECT_EQ(reply_to({.url = missing + "/?passwd=secret"}), "!HTTP status 404");
    // The limit itself is still allowed: 5,000 bytes pass with 5,000 and fail with 4,999.
    EXPECT_EQ(reply_to({.url = large, .most_bytes = 4999}), "!The reply is too large");
    EXPECT_EQ(reply_to({.url = large, .most_bytes = 5000}).size(), 5000u);
    for (std::string url : {file, no_http, address(closed), std::string("file:///etc/passwd"), std::string("")})
        EXPECT_THAT(reply_to({.url = url}), testing::StartsWith("!")) << url;

    get({.url = cut, .seconds = 0}); // the rest of the reply never comes
    run([&] { return !ports.lines(std::stoi(cut.substr(cut.rfind(':') + 1))).empty(); });
    // With seconds at 0 the request does not end at once: it still runs at 29 seconds, and by 60
    // the silence has ended it.
    now += 29;
    run([&, until = std::chrono::steady_clock::now() + std::chrono::milliseconds(100)] {
        return std::chrono::steady_clock::now() > until;
    });
    EXPECT_EQ(http.running(), 1);
    now += 31;
    http.poll(now);
    EXPECT_THAT(replies, ElementsAre("!The server does not answer"));
    EXPECT_EQ(log.text(), "");
}

TEST_F(HttpTest, ATimeLimitHoldsForAllOfARequestAndProgressCanBeRead) {
    std::string server = say("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nabc");
    int request = get({.url = server, .seconds = 5});
    // Three of the four promised bytes have come, and the fourth does not follow.
    run([&] { return http.progress(request) == 0.75; });
    now += 5.1;
    http.poll(now);
    EXPECT_THAT(replies, ElementsAre("!The server does not answer"));
    // A failed request counts as 1 too, so 1 means ended and not well received.
    EXPECT_EQ(http.progress(request), 1);
}

// A server whose certificate nobody vouches for.
TEST_F(HttpTest, SpeaksToNoServerWithAFalseCertificate) {
    std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(EVP_RSA_gen(2048), EVP_PKEY_free);
    std::unique_ptr<X509, decltype(&X509_free)> paper(X509_new(), X509_free);
    // Valid from an hour ago until an hour from now, so the date cannot be the reason for the
    // refusal.
    X509_gmtime_adj(X509_getm_notBefore(paper.get()), -3600);
    X509_gmtime_adj(X509_getm_notAfter(paper.get()), 3600);
    X509_set_pubkey(paper.get(), key.get());
    auto *name = X509_get_subject_name(paper.get());
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, (const unsigned char *)"127.0.0.1", -1, -1, 0);
    // Names itself as issuer and is signed with its own key, so no known authority stands behind
    // it.
    X509_set_issuer_name(paper.get(), name);
    X509_sign(paper.get(), key.get(), EVP_sha256());

    using boost::asio::ip::tcp;
    boost::asio::io_context io;
    boost::asio::ssl::context tls(boost::asio::ssl::context::tls_server);
    SSL_CTX_use_certificate(tls.native_handle(), paper.get());
    SSL_CTX_use_PrivateKey(tls.native_handle(), key.get());
    tcp::acceptor acceptor(io, {boost::asio::ip::address_v4::loopback(), 0});
    boost::system::error_code refused;
    // Accepting and the handshake block, so they need a thread beside the one in which reply_to()
    // polls.
    std::thread server([&] {
        boost::asio::ssl::stream<tcp::socket> line(acceptor.accept(), tls);
        line.handshake(line.server, refused);
        if (!refused)
            boost::asio::write(line, boost::asio::buffer("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nok", 40),
                               refused);
        boost::system::error_code end;
        char any[1000];
        // If the request did come, this read succeeds, refused stays empty and the test fails.
        line.read_some(boost::asio::buffer(any), end);
        refused = refused ? refused : end;
    });
    std::string reply =
        reply_to({.url = fmt::format("https://127.0.0.1:{}/?passwd=secret", acceptor.local_endpoint().port())});
    // The thread writes to refused, so it is looked at after the join.
    server.join();
    EXPECT_THAT(reply, HasSubstr("certificate"));
    EXPECT_TRUE(refused) << "nothing was sent, not even the request";
}
